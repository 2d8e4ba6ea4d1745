import { siteCurrency } from "~/core/amounts";
import { t } from "~/core/texts/texts";
import styles from "./CryptoRates.module.css";
import type { CryptoRate } from "./gatewayOffer";

/** Five digits after the point; of a tiny rate the first five that aren't 0. */
const rateText = (rate: number | undefined) => {
  if (rate === undefined) return "-";
  const digits = Math.abs(rate) < 1 && rate !== 0 ? 4 - Math.floor(Math.log10(Math.abs(rate))) : 5;
  const [units = "", parts] = rate
    .toFixed(Math.min(20, digits))
    .replace(/\.?0+$/, "")
    .split(".");
  return [units.replace(/\B(?=(\d{3})+$)/g, ","), parts].filter(Boolean).join(".");
};

/** What the site gives for each coin. */
export function CryptoRates({ rates }: { rates: CryptoRate[] }) {
  return (
    <table className={`readable ${styles.rates}`}>
      <thead>
        <tr>
          <th>{t("Token (Per unit)")}</th>
          <th>{t("Rate (USD)")}</th>
          <th>{t("Estimate Price ({currency})", { currency: siteCurrency() })}</th>
        </tr>
      </thead>
      <tbody>
        {rates.map(({ token, network, price, credit }) => (
          <tr key={`${token} ${network}`}>
            <th scope="row">
              {token} <wbr />({network})
            </th>
            <td>{rateText(price)}</td>
            <td>{rateText(credit)}</td>
          </tr>
        ))}
      </tbody>
    </table>
  );
}
