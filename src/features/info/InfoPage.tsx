/*
 * Shows the information area as tabs, one for each entry of a single table that holds the label,
 * the icon and the component. The chosen tab lives in the selection state, so other code can open
 * a section by setting it. Choosing a tab also clears the open question, because the sections
 * share that one index.
 */
import { MdDescription, MdGroupAdd, MdHelpOutline, MdSportsEsports } from "react-icons/md";
import { Tabs } from "~/controls/Tabs";
import { useSelectionState } from "~/core/selectionState";
import { t } from "~/core/texts/texts";
import { AffiliateInfo } from "./AffiliateInfo";
import { Faq } from "./Faq";
import { HowToPlay } from "./HowToPlay";
import styles from "./InfoPage.module.css";
import { Terms } from "./Terms";

/**
 * The keys are the values of `infoSection`, so they must match it even in spelling. Their order is
 * the order of the tabs.
 */
const sections = {
  Terms: { label: "Terms & Conditions", icon: MdDescription, Content: Terms },
  Faq: { label: "FAQ", icon: MdHelpOutline, Content: Faq },
  Play: { label: "How to Play", icon: MdSportsEsports, Content: HowToPlay },
  Affliates: { label: "Referral", icon: MdGroupAdd, Content: AffiliateInfo },
} as const;

type Section = keyof typeof sections;

/**
 * Called on each render instead of once at import, so that the labels follow the current language.
 */
const createTabs = () =>
  (Object.keys(sections) as Section[]).map((key) => {
    const { label, icon: Icon } = sections[key];
    return [
      key,
      <span key={key} className={`readable ${styles.entry}`}>
        <Icon aria-hidden="true" />
        <span>{t(label)}</span>
      </span>,
    ] as const;
  });

export function InfoPage() {
  const section = useSelectionState((s) => s.infoSection);
  return (
    <>
      <h1 className="visually-hidden">{t("MenuInfo")}</h1>
      <Tabs
        tabs={createTabs()}
        chosen={section}
        onChoose={(infoSection) => useSelectionState.setState({ infoSection, faqItemIndex: undefined })}
        label={t("MenuInfo")}
        className={styles.menu}
        panelClassName={styles.section}
      >
        {(key) => {
          const { Content } = sections[key];
          return <Content />;
        }}
      </Tabs>
    </>
  );
}
