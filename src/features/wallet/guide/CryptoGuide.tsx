/*
 * Renders the guide to crypto deposits for the selected coin. A single `chosen` state drives both
 * rows of coin buttons, the explanatory sections and the coin name inserted into the step texts,
 * so a click in either row updates the whole page. The texts come from the constant tables below
 * as translation keys and are translated during rendering. The remaining buttons open the exchange
 * guide in a popup or lead to the deposit.
 */
import { useState } from "react";
import type { IconType } from "react-icons";
import { MdContentCopy, MdDoneAll, MdSend, MdShoppingCart } from "react-icons/md";
import { Button } from "~/controls/Button";
import { openPopup } from "~/controls/dialogs/openPopup";
import { UserGuideDialog } from "~/controls/dialogs/popups";
import { type TextKey, t } from "~/core/texts/texts";
import { openFunds } from "~/money/openFunds";
import styles from "./CryptoGuide.module.css";
import { ExchangeGuide } from "./ExchangeGuide";

/**
 * The first key is the heading and each further key becomes a paragraph: `["tutoHeaderUsdt2",
 * "tutoUSDTContent2", "tutoUSDTContent3"]` gives one heading with two paragraphs. The keys also
 * serve as React keys, so a heading must not occur twice for a coin, nor a text twice in a
 * section.
 */
type Section = [heading: TextKey, ...texts: TextKey[]];

/**
 * The property names are shown to the player as the coin names and are inserted into the step
 * texts, so renaming one changes the page.
 */
const coins: Record<"IDRT" | "USDT", { symbol: string; hint: TextKey; sections: Section[] }> = {
  IDRT: {
    symbol: "Rp",
    hint: "depositIdrtHint",
    sections: [
      ["tutoHeaderIdrt1", "tutoIRDTContent1"],
      ["tutoHeaderIdrt2", "tutoIRDTContent2", "tutoIRDTContent3"],
    ],
  },
  USDT: {
    symbol: "₮",
    hint: "depositUsdtHint",
    sections: [
      ["tutoHeaderUsdt1", "tutoUSDTContent1"],
      ["tutoHeaderUsdt2", "tutoUSDTContent2", "tutoUSDTContent3"],
    ],
  },
};
type Coin = keyof typeof coins;
/**
 * The cast is needed because `Object.keys` returns `string[]`. The buttons follow the order of the
 * properties above, IDRT before USDT.
 */
const names = Object.keys(coins) as Coin[];

/**
 * Both coins share these steps. Each text is translated with the chosen coin as its `coin`
 * parameter, so one set of texts is enough. The list is numbered by its order here.
 */
const steps: [icon: IconType, title: TextKey, text: TextKey][] = [
  [MdShoppingCart, "step1", "stepDesc1"],
  [MdContentCopy, "step2", "stepDesc2"],
  [MdSend, "step3", "stepDesc3"],
  [MdDoneAll, "step4", "stepDesc4"],
];

const showExchangeGuide = () =>
  openPopup(() => (
    <UserGuideDialog>
      <ExchangeGuide />
    </UserGuideDialog>
  ));

/** Explains how to deposit with one of two cryptocurrencies. */
export function CryptoGuide() {
  // IDRT is selected again whenever the page is mounted anew, because the choice isn't stored
  // elsewhere.
  const [chosen, setChosen] = useState<Coin>("IDRT");
  return (
    <div className={styles.page}>
      <h1 className="visually-hidden">{t("cryptoGuide")}</h1>
      <div className={styles.coins}>
        {names.map((coin) => (
          <button key={coin} type="button" aria-pressed={coin === chosen} onClick={() => setChosen(coin)}>
            <span className={styles.symbol} aria-hidden="true">
              {coins[coin].symbol}
            </span>
            <span className={styles.name}>{coin}</span>
          </button>
        ))}
      </div>
      {coins[chosen].sections.map(([heading, ...texts]) => (
        <section key={heading}>
          <h2 className={`readable ${styles.heading}`}>{t(heading)}</h2>
          {texts.map((text) => (
            <p key={text} className={`readable ${styles.text}`}>
              {t(text)}
            </p>
          ))}
        </section>
      ))}
      <section className={styles.exchange}>
        <h2>{t("exchange")}</h2>
        <div>
          <button type="button" onClick={showExchangeGuide}>
            {t("Quick Guide")}
          </button>
        </div>
      </section>
      <section>
        <div className={styles.hints}>
          {names.map((coin) => (
            <button key={coin} type="button" aria-pressed={coin === chosen} onClick={() => setChosen(coin)}>
              {t(coins[coin].hint)}
            </button>
          ))}
        </div>
        <div className={styles.steps}>
          <ol>
            {steps.map(([Icon, title, text]) => (
              <li key={title}>
                <b className={`readable ${styles.title}`}>{t(title)}</b>
                <span className={styles.icon} aria-hidden="true">
                  <Icon />
                </span>
                <p>{t(text, { coin: chosen })}</p>
              </li>
            ))}
          </ol>
          <Button className={styles.deposit} onClick={() => void openFunds("Deposit")}>
            {t("stepTutoDepoBtn")}
          </Button>
        </div>
      </section>
    </div>
  );
}
