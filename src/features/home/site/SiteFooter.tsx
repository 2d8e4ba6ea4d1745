/*
 * Draws the logos at the foot of the page: the platform's or the site's own, those of the payment
 * methods and, in a separate component, those of partners. The site's config and common data
 * decide which sections appear. `FooterLogo` chooses a single logo and falls back to the site's
 * title as text.
 */
import { NetworkPicture } from "~/controls/NetworkPicture";
import { useSiteState } from "~/core/siteState";
import { staticBase, staticFile, templateLogo } from "~/core/staticFiles";
import { siteTitle, t } from "~/core/texts/texts";
import styles from "./SiteFooter.module.css";

/**
 * Logos of the platform and of the payment methods. The platform has the logo of the template `logo`. If the site's
 * `showAgentLogo` is set, the site's own logo is shown instead.
 */
export function SiteFooter({ logo, paymentFirst }: { logo: string; paymentFirst?: boolean }) {
  // Without a config or a value the platform section is shown; it takes an explicit false to hide
  // it.
  const platformShown = useSiteState(({ config }) => config?.merchantLogoVisible ?? true);
  const payments = useSiteState(({ common }) => common?.footerPaymentLogos);
  if (!platformShown && !payments?.length) return null;
  // `paymentFirst` adds a class and leaves the order of the elements as it is. The set removes
  // repeated payment logos, which would otherwise share a React key: [a, b, a] becomes [a, b], in
  // order of first appearance.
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
            {[...new Set(payments)].map((url) => (
              <span key={url}>
                <NetworkPicture url={url} alt="" width="100%" height="100%" fallback={<span />} />
              </span>
            ))}
          </div>
        </section>
      )}
    </div>
  );
}

function FooterLogo({ template }: { template: string }) {
  const showsSiteLogo = useSiteState(({ config }) => config?.showAgentLogo);
  const siteLogo = useSiteState(({ common }) => common?.settings.logo);
  // When the site's own logo is wanted but not set, `url` is empty and the title is shown. The
  // template's logo doesn't step in.
  const url = showsSiteLogo ? siteLogo && staticFile("/ImageFile/", siteLogo) : templateLogo(template);
  // Serves two cases: no logo address at all, and a logo that can't be loaded.
  const name = <b className={`readable ${styles.name}`}>{siteTitle()}</b>;
  return url ? <NetworkPicture className={styles.logo} url={url} alt={siteTitle()} fallback={name} /> : name;
}

/** Logos of a partner and of banks, which only one template shows. */
export function PartnerLogos() {
  return (
    <div className={styles.partners}>
      <NetworkPicture
        className={styles.logo}
        url={`${staticBase()}/images/mervik-2logo.png`}
        alt=""
        fallback={<span />}
      />
      <NetworkPicture
        className={styles.banks}
        url={`${staticBase()}/sprites/bank_logos/bank_col.jpg?v=2`}
        alt=""
        fallback={<span />}
      />
    </div>
  );
}
