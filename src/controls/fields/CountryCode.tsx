import type { Country } from "~/core/records/commonViewData";
import { useSiteState } from "~/core/siteState";
import { t } from "~/core/texts/texts";
import styles from "./CountryCode.module.css";
import { Select } from "./Select";

const indonesia: Country = { code: "ID", name: "Indonesia", phone: "62" };

/**
 * The site's countries for phone numbers. The first one is the default. Without any, the list only contains Indonesia.
 */
export const useCountries = (): [Country, ...Country[]] => {
  const [first = indonesia, ...others] = useSiteState((s) => s.common?.countries) ?? [];
  return [first, ...others];
};

type Props = { countries: Country[]; value: string; onChange: (code: string) => void };

/** Select for the dialling code, inside a phone number field. */
export function CountryCode({ countries, value, onChange }: Props) {
  const chosen = countries.find(({ code }) => code === value);
  return (
    <Select
      className={styles.code}
      label={t("Country code")}
      labelHidden
      entries={countries.map(({ code, name, phone }) => ({ value: code, label: `${name} (+ ${phone})` }))}
      value={value}
      selectedLabel={`+ ${chosen?.phone}`}
      onChange={onChange}
    />
  );
}
