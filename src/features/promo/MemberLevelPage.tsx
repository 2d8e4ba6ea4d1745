/*
 * Loads the player's level data and shows the current level and amounts, a row of all known
 * levels, and what the next level requires and offers. `MemberLevelPage` runs the query and
 * `Level` lays out the loaded result. Much of the page depends on `info.next`: without it, the
 * required amounts, the requirements and the benefits are left out.
 */
import { useQuery } from "@tanstack/react-query";
import type { CSSProperties } from "react";
import { NetworkPicture } from "~/controls/NetworkPicture";
import { QueryContent } from "~/controls/QueryContent";
import { fetchData } from "~/core/api/fetchData";
import { type MemberLevelInfo, readMemberLevel } from "~/core/records/memberLevel";
import { staticFile } from "~/core/staticFiles";
import { type TextKey, t } from "~/core/texts/texts";
import { LevelBadge } from "~/player/LevelBadge";
import { memberLevels, parseMemberLevel } from "~/player/memberLevel";
import styles from "./MemberLevelPage.module.css";

/**
 * For example, "medal_Regular" becomes the file name `medal_Regular.png` under `/assets/imgs/`.
 */
const pictureUrl = (name: string) => staticFile("/assets/imgs/", `${name}.png`);

/** Shows the player's level, and the requirements and benefits of the next level. */
export function MemberLevelPage() {
  const info = useQuery({
    queryKey: ["member-level"],
    // `readMemberLevel` turns the response into a `MemberLevelInfo`, so the components below don't
    // handle raw data.
    queryFn: () => fetchData("member-level", readMemberLevel),
  });
  return (
    <div className={styles.page}>
      <h1 className={`readable ${styles.title}`}>{t("memberLevel")}</h1>
      <QueryContent query={info}>{(found) => <Level info={found} />}</QueryContent>
    </div>
  );
}

/**
 * Shows the name and level first, then the detail rows, then the cards. The benefits need
 * `next.level` and not just `next`, because their texts contain the level's name. A level picture
 * that can't be shown is replaced by a `LevelBadge`.
 */
function Level({ info }: { info: MemberLevelInfo }) {
  const { next } = info;
  // The order here is the order on the page. The third element hides a row if it is false, and a
  // row without it is shown. Without a next level, the two required amounts are dropped and four
  // of the six rows remain. A row that is shown but has no value reads "-".
  const rows: [value: string | undefined, name: TextKey, shown?: boolean][] = [
    [info.deposits, "currentDepositAmt"],
    [next?.deposits, "reqDepositAmt", !!next],
    [info.turnover, "currentTurnOver"],
    [next?.turnover, "reqTurnOverAmt", !!next],
    [info.since, "levelUpgradeOn"],
    [info.until, "leveleXpOn"],
  ];
  return (
    <>
      <dl className={`readable ${styles.player}`}>
        <dt>{`${t("UserNameProfile")}:`}</dt>
        <dd className={styles.name}>{info.playerName ?? "-"}</dd>
        <dt>{`${t("memberLevel")}:`}</dt>
        <dd>{info.level ? <LevelLabel level={info.level} /> : "-"}</dd>
      </dl>
      <dl className={`readable ${styles.details}`}>
        {rows
          .filter(([, , shown = true]) => shown)
          .map(([value, name]) => (
            <div key={name}>
              <dt>{t(name)}</dt>
              <dd>{value ?? "-"}</dd>
            </div>
          ))}
      </dl>
      <section className={styles.card}>
        <ul className={styles.levels}>
          {memberLevels.map((level) => (
            <li key={level}>
              {level}
              <NetworkPicture
                url={pictureUrl(`member_level_${level}`)}
                alt=""
                width={50}
                height={50}
                fallback={<LevelBadge level={level} size={44} />}
              />
            </li>
          ))}
        </ul>
        {next && <NextLevel next={next} />}
      </section>
      {next?.level && <ExclusiveBenefits level={next.level} />}
    </>
  );
}

/** Name of a level on a metallic background. Levels with a custom name are silver. */
function LevelLabel({ level }: { level: string }) {
  // Affects only the background picture and the class. The label still contains the level's own
  // name, so a custom level reads correctly on silver.
  const metal = parseMemberLevel(level) ?? "Silver";
  // The picture's address depends on the level, so it reaches the stylesheet through a custom
  // property. The cast is needed because `CSSProperties` doesn't know `--picture`.
  const style = { "--picture": `url("${pictureUrl(`bg_${metal}`)}")` } as CSSProperties;
  return (
    <span className={`${styles.label} ${styles[metal]}`} style={style}>
      {t("{level} member level", { level })}
    </span>
  );
}

/**
 * `Level` renders this only if `next` exists, hence `NonNullable`. The fields inside may still be
 * missing: without a level name the label is left out, while missing amounts and months read "-".
 */
function NextLevel({ next }: { next: NonNullable<MemberLevelInfo["next"]> }) {
  return (
    <div className={styles.next}>
      <div className={styles.requirements}>
        {next.level && <LevelLabel level={next.level} />}
        <dl>
          <dt>{t("Required Accumulated Deposit")}</dt>
          <dd>{next.deposits ?? "-"}</dd>
          <dt>{t("Required Accumulated Turnover")}</dt>
          <dd>{next.turnover ?? "-"}</dd>
        </dl>
        <div className={styles.medal}>
          <NetworkPicture
            url={pictureUrl("medal_Regular")}
            alt=""
            width={100}
            height={150}
            fallback={<span />}
          />
          <b>{next.id}</b>
        </div>
      </div>
      <p className={styles.note}>
        {t("inactivityAllowed", {
          months: next.months ?? "-",
        })}
      </p>
    </div>
  );
}

/**
 * Gets the name of the next level, not the current one. The two benefits are the same for every
 * level, and only the name in the texts changes. The pictures are decorative, so they have an
 * empty `alt` and an empty fallback.
 */
function ExclusiveBenefits({ level }: { level: string }) {
  return (
    <section className={styles.card}>
      <h2 className={styles.exclusive}>{t("{level} Exclusive", { level })}</h2>
      <ul className={styles.gifts}>
        <li>
          <NetworkPicture url={pictureUrl("rebate_rate")} alt="" width={70} height={70} fallback={<span />} />
          <span>{t("rebateRate")}</span>
        </li>
        <li>
          <NetworkPicture url={pictureUrl("gold_level")} alt="" width={70} height={70} fallback={<span />} />
          <span>{t("Unlock {level} level Promotions/Bonus", { level })}</span>
        </li>
      </ul>
    </section>
  );
}
