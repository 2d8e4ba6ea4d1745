import { NetworkPicture } from "~/controls/NetworkPicture";
import { useSiteState } from "~/core/siteState";
import { staticBase, staticFile, templateLogo } from "~/core/staticFiles";
import { siteTitle, t } from "~/core/texts/texts";
import styles from "./SiteFooter.module.css";

/** Who runs the platform, and how players pay. `logo` names the template whose logo stands here. */
export function SiteFooter({ logo, paymentFirst }: { logo: string; paymentFirst?: boolean }) {
  const platformShown = useSiteState(({ config }) => config?.merchantLogoVisible ?? true);
  const payments = useSiteState(({ common }) => common?.footerPaymentLogos);
  if (!platformShown && !payments?.length) return null;
  return (
    <div className={`${styles.footer} ${paymentFirst ? styles.paymentFirst : ""}`}>
      {platformShown && (
        <section>
          <p className="readable">{t("dashboardPlatformHint")}</p>
          <FooterLogo template={logo} />
        </section>
      )}
      {!!payments?.length && (
        <section>
          <p className="readable">{t("dashboardPaymentHint")}</p>
          <div className={styles.payments}>
            {[...new Set(payments)].map((address) => (
              <span key={address}>
                <NetworkPicture address={address} alt="" width="100%" height="100%" failed={<span />} />
              </span>
            ))}
          </div>
        </section>
      )}
    </div>
  );
}

function FooterLogo({ template }: { template: string }) {
  const own = useSiteState(({ config }) => config?.showAgentLogo);
  const ownLogo = useSiteState(({ common }) => common?.settings.logo);
  const address = own ? ownLogo && staticFile("/ImageFile/", ownLogo) : templateLogo(template);
  const name = <b className={`readable ${styles.name}`}>{siteTitle()}</b>;
  return address ? (
    <NetworkPicture className={styles.logo} address={address} alt={siteTitle()} failed={name} />
  ) : (
    name
  );
}

/** The partner of one template's sites, and the banks that they work with. */
export function PartnerLogos() {
  return (
    <div className={styles.partners}>
      <NetworkPicture
        className={styles.logo}
        address={`${staticBase()}/images/mervik-2logo.png`}
        alt=""
        failed={<span />}
      />
      <NetworkPicture
        className={styles.banks}
        address={`${staticBase()}/sprites/bank_logos/bank_col.jpg?v=2`}
        alt=""
        failed={<span />}
      />
    </div>
  );
}
