import { useQuery } from "@tanstack/react-query";
import { useState } from "react";
import { Tabs, tabLabel } from "~/controls/Tabs";
import { fetchData } from "~/core/api/fetchData";
import { t } from "~/core/texts/texts";
import { openAddAccount } from "~/money/AddAccountDialog";
import { useDepositInfo } from "~/money/depositInfo";
import { Bonus } from "./Bonus";
import { MyPromotion } from "./MyPromotion";
import styles from "./MyPromotionPage.module.css";

const tabs = ["MyPromo", "Bonus"] as const;
type Tab = (typeof tabs)[number];

/**
 * Returns a function that resolves to whether the player may open the bonuses. Players without a bank account or
 * e-wallet first have to add one, if the site allows that.
 */
const useBonusAccess = () => {
  const accountMissing = !!useDepositInfo().data?.accountMissing;
  const offered = useQuery({
    queryKey: ["register-acc", "offered"],
    queryFn: () => fetchData("register-acc", () => true),
    enabled: accountMissing,
  });
  return async () => !accountMissing || !offered.data || openAddAccount({ reason: "bonusNeedsAccount" });
};

/** The promotion of the player's last deposit, and the player's bonus. */
export function MyPromotionPage() {
  const [chosen, setChosen] = useState<Tab>("MyPromo");
  const mayOpenBonus = useBonusAccess();
  const choose = async (tab: Tab) => {
    if (tab === "MyPromo" || (await mayOpenBonus())) setChosen(tab);
  };
  return (
    <div className={styles.page}>
      <h1 className={`readable ${styles.title}`}>{t("MyPromo")}</h1>
      <Tabs
        tabs={tabs.map((tab) => [tab, tabLabel(tab)])}
        chosen={chosen}
        onChoose={choose}
        label={t("MyPromo")}
        className={styles.tabs}
        panelClassName={styles.panel}
      >
        {(tab) => (tab === "MyPromo" ? <MyPromotion /> : <Bonus />)}
      </Tabs>
    </div>
  );
}
