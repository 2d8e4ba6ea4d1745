import { siteCurrency } from "~/core/amounts";
import { t } from "~/core/texts/texts";
import styles from "./CryptoRates.module.css";
import type { CryptoRate } from "./gatewayOffer";

/** Formats a rate with up to five decimals, or up to five significant digits if it is below 1. */
const formatRate = (rate: number | undefined) => {
  if (rate === undefined) return "-";
  const digits = Math.abs(rate) < 1 && rate !== 0 ? 4 - Math.floor(Math.log10(Math.abs(rate))) : 5;
  const [units = "", fraction] = rate
    .toFixed(Math.min(20, digits))
    .replace(/\.?0+$/, "")
    .split(".");
  return [units.replace(/\B(?=(\d{3})+$)/g, ","), fraction].filter(Boolean).join(".");
};

/** Table of the price and the credited amount of each token. */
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
            <td>{formatRate(price)}</td>
            <td>{formatRate(credit)}</td>
          </tr>
        ))}
      </tbody>
    </table>
  );
}
