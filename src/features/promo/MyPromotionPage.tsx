import { useState } from "react";
import { Tabs } from "~/controls/Tabs";
import { t } from "~/core/texts/texts";
import { Bonus } from "./Bonus";
import { MyPromotion } from "./MyPromotion";
import styles from "./MyPromotionPage.module.css";

const tabs = ["MyPromo", "Bonus"] as const;

/** The promotion of the player's last deposit, and his bonus. */
export function MyPromotionPage() {
  const [chosen, setChosen] = useState<(typeof tabs)[number]>("MyPromo");
  return (
    <div className={styles.page}>
      <h1 className={`readable ${styles.title}`}>{t("MyPromo")}</h1>
      <Tabs
        tabs={tabs.map((tab) => [tab, <TabName key={tab} tab={tab} />])}
        chosen={chosen}
        onChoose={setChosen}
        label={t("MyPromo")}
        className={styles.tabs}
        panelClassName={styles.panel}
      >
        {(tab) => (tab === "MyPromo" ? <MyPromotion /> : <Bonus />)}
      </Tabs>
    </div>
  );
}

const TabName = ({ tab }: { tab: (typeof tabs)[number] }) => <span className="readable">{t(tab)}</span>;
