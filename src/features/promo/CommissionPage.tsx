import { useQuery } from "@tanstack/react-query";
import { LoginNeeded } from "~/controls/LoginNeeded";
import { HtmlContent } from "~/controls/outside/HtmlContent";
import { QueryContent } from "~/controls/QueryContent";
import { endsSession } from "~/core/api/client";
import { RequestError } from "~/core/api/errors";
import { fetchData } from "~/core/api/fetchData";
import { type ReferralProgramme, readReferralProgramme } from "~/core/records/referral";
import { isLoggedIn } from "~/core/session";
import { localised, t } from "~/core/texts/texts";
import styles from "./CommissionPage.module.css";
import { WideTable } from "./WideTable";

/** Commission rates for referring friends. Guests find the page in the menu, too, but some sites require a login. */
export function CommissionPage() {
  const programme = useQuery({
    queryKey: ["referral"],
    queryFn: () => fetchData("referral", readReferralProgramme),
  });
  const { error } = programme;
  const isLoginNeeded =
    error instanceof RequestError &&
    !isLoggedIn() &&
    endsSession({ status: error.status ?? 0, body: { message: error.serverMessage } });

  return (
    <div className={styles.page}>
      <h1 className={`readable ${styles.title}`}>{t("MenuReferral")}</h1>
      {isLoginNeeded ? (
        <LoginNeeded page="Referral" />
      ) : (
        <QueryContent query={programme}>
          {(found) => (
            <>
              <Commissions programme={found} />
              <div className={styles.text}>
                {found.terms && <HtmlContent html={found.terms} siteStyles />}
                {found.details && <HtmlContent html={found.details} siteStyles />}
              </div>
            </>
          )}
        </QueryContent>
      )}
    </div>
  );
}

const headings = ["Value00", "Value10", "Value20", "Value30", "Value40"] as const;

function Commissions({
  programme: { levels, commissions, terms, details },
}: {
  programme: ReferralProgramme;
}) {
  return (
    <WideTable name={t("MenuReferral")}>
      <thead>
        <tr>
          {headings.slice(0, levels + 2).map((heading) => (
            <th key={heading} scope="col">
              <span className="readable">{t(heading)}</span>
            </th>
          ))}
        </tr>
      </thead>
      <tbody>
        {commissions.map(({ title, rates }, row) => (
          // biome-ignore lint/suspicious/noArrayIndexKey: titles may be missing
          <tr key={row}>
            <th scope="row" className={styles.game}>
              {title ? localised(title) : "-"}
            </th>
            <td className={styles.terms}>{terms || details ? t("Value11") : "-"}</td>
            {rates.map((rate, level) => (
              // biome-ignore lint/suspicious/noArrayIndexKey: the index is the referral level
              <td key={level}>{rate ?? "-"}</td>
            ))}
          </tr>
        ))}
      </tbody>
    </WideTable>
  );
}
