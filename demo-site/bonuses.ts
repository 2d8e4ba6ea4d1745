/*
 * Lets players check a bonus code, apply the bonus, follow its progress and list their earlier
 * bonuses. Applying puts a new entry at the front of the account's `bonuses` and adds the credit
 * to the main wallet. After that, `recordBonusProgress` adds stakes and winnings to the running
 * entry until both targets are reached. The endpoints and the progress function share no state
 * except the account, and the status of its entries decides which bonus counts.
 */
import type { Account } from "./accounts.ts";
import type { BackOffice } from "./backOffice.ts";
import { formatShortAmount } from "./formatShortAmount.ts";
import { readJson } from "./requestBody.ts";
import { requirePlayer } from "./sessions.ts";
import { formatUtcTime } from "./siteTime.ts";

/** A bonus that players get with a code. */
type BonusEvent = {
  id: string;
  code: string;
  title: string;
  frequency: string;
  credit: number;
  /** The required turnover and winnings are the credit times these factors. */
  turnoverFactor: number;
  /**
   * With a factor of 0, the bonus has no winning target, and the entries for the client report
   * this.
   */
  winningFactor: number;
  /**
   * Only applying the bonus looks at this. A check of the code still finds the event and returns
   * its details.
   */
  soldOut?: boolean;
};

export type Bonus = {
  /**
   * The ID and code aren't kept, so the title is what connects a player's bonus with its event.
   */
  event: Omit<BonusEvent, "id" | "code">;
  turnover: number;
  winnings: number;
  startedAt: string;
  /**
   * A player gets no second bonus while one is "Running", because `applyBonusEvent` refuses it.
   */
  status: "Running" | "Completed" | "Expired" | "Cancelled";
};

/**
 * Codes have to be in upper case, because typed codes are converted before the comparison. Titles
 * have to be unique, because they show whether a player has used an event. The IDs follow the
 * position: the first ends in 101, the second in 102, so a new event belongs at the end if
 * existing IDs should stay the same.
 */
const events: BonusEvent[] = [
  {
    code: "WELCOME10",
    title: "Welcome 10",
    frequency: "One time",
    credit: 50_000,
    turnoverFactor: 5,
    winningFactor: 0,
  },
  {
    code: "WIN5",
    title: "Lucky winner",
    frequency: "Weekly",
    credit: 20_000,
    turnoverFactor: 3,
    winningFactor: 5,
  },
  {
    code: "SOLDOUT",
    title: "First ten players",
    frequency: "Daily",
    credit: 500_000,
    turnoverFactor: 1,
    winningFactor: 0,
    soldOut: true,
  },
].map((event, index) => ({ ...event, id: `64f1b0000000000000000${101 + index}` }));

const day = 24 * 60 * 60 * 1000;

/** Past bonuses, newest first. */
export const createExampleBonuses = (): Bonus[] =>
  Array.from({ length: 12 }, (_, index) => ({
    event: {
      title:
        index === 3
          ? "Birthday gift for members who have been with us for three years"
          : `Weekly bonus ${12 - index}`,
      frequency: "Weekly",
      credit: 5_000 * ((index % 5) + 1),
      turnoverFactor: 3,
      winningFactor: index % 4 === 2 ? 2 : 0,
    },
    turnover: index % 3 ? 15_000 * ((index % 5) + 1) : 91_234.5,
    winnings: index % 4 === 2 ? 12_500 : 0,
    startedAt: formatUtcTime(Date.now() - (index + 1) * 7 * day),
    status: (["Completed", "Expired", "Cancelled"] as const)[index % 3] ?? "Completed",
  }));

const findRunningBonus = ({ bonuses }: Account) => bonuses.find(({ status }) => status === "Running");

/**
 * For WIN5, it's 20,000 times 3, so bets of 60,000 in total.
 */
const getTurnoverTarget = ({ event }: Bonus) => event.credit * event.turnoverFactor;
/**
 * For WIN5, it's 20,000 times 5, so 100,000. A factor of 0 gives a target of 0, which the initial
 * winnings of 0 already reach.
 */
const getWinningTarget = ({ event }: Bonus) => event.credit * event.winningFactor;

/**
 * Changes the account's bonus in place, and does nothing for players without a running bonus.
 */
export const recordBonusProgress = (player: Account, stake: number, winnings: number) => {
  const bonus = findRunningBonus(player);
  if (!bonus) return;
  bonus.turnover += stake;
  bonus.winnings += winnings;
  // Both targets are needed: WIN5 with a turnover of 60,000 and winnings of 40,000 keeps running.
  // Once completed, the bonus is no longer found above, so later bets don't change its numbers.
  if (bonus.turnover >= getTurnoverTarget(bonus) && bonus.winnings >= getWinningTarget(bonus))
    bonus.status = "Completed";
};

/**
 * The "T" and "Z" turn the stored text into an ISO time in UTC. Without the "Z", it would be
 * parsed as local time and the end would shift by the server's offset.
 */
const getEndTime = ({ startedAt }: Bonus) =>
  formatUtcTime(Date.parse(`${startedAt.replace(" ", "T")}Z`) + 30 * day);

/**
 * The percentage isn't capped. If WIN5 has a turnover of 90,000 but still lacks winnings, it's
 * 150.00.
 */
const createRunningBonusEntry = (bonus: Bonus) => ({
  event_title: bonus.event.title,
  bonus_freq_type: bonus.event.frequency,
  bonus_credit: formatShortAmount(bonus.event.credit),
  turnover_multiply: bonus.event.turnoverFactor,
  reached_turnover: formatShortAmount(bonus.turnover),
  turnover_target: formatShortAmount(getTurnoverTarget(bonus)),
  reached_turnover_progress_percent: ((bonus.turnover / getTurnoverTarget(bonus)) * 100).toFixed(2),
  winning_multiply_check: bonus.event.winningFactor ? 1 : 0,
  winning_target: getWinningTarget(bonus),
  winning_multiply: bonus.event.winningFactor,
  reached_winning: bonus.winnings,
});

/**
 * `index` is the position in the list and selects the key of the title. The fields about winnings
 * are absent if the factor is 0, because spreading 0 adds nothing.
 */
const createPastBonusEntry = (bonus: Bonus, index: number) => ({
  // The key of the title varies, as on real sites.
  [index % 2 ? "event_title" : "bonus_event"]: bonus.event.title,
  bonus_credit_amount: String(bonus.event.credit),
  turnover_multiply: bonus.event.turnoverFactor,
  turnover_target: getTurnoverTarget(bonus),
  reached_turnover: bonus.turnover,
  ...(bonus.event.winningFactor && {
    winning_multiply: bonus.event.winningFactor,
    winning_target: String(getWinningTarget(bonus)),
    reached_winning: String(bonus.winnings),
  }),
  created_at: bonus.startedAt,
  bonus_end_at: getEndTime(bonus),
  bonus_status_code: bonus.status,
});

export const addBonusEndpoints = (backOffice: BackOffice) => {
  backOffice.get(
    "/ajaxmyBonus",
    requirePlayer((c, player) => {
      const bonus = findRunningBonus(player);
      const myBonus = bonus
        ? { status: 1, data: createRunningBonusEntry(bonus) }
        : { status: 0, message: "You have no running bonus." };
      return c.json({ data: { currency: "IDR", myBonus } });
    }),
  );

  // Bonuses of any status count, so a completed or cancelled one also blocks its code.
  const isUsed = (player: Account, { title }: BonusEvent) =>
    player.bonuses.some(({ event }) => event.title === title);

  backOffice.post(
    "/checkBonusEvent",
    requirePlayer(async (c, player) => {
      const { bonus_code } = await readJson(c);
      // A missing code becomes the text "UNDEFINED", which matches no event, so it gets the same
      // 422 response as an unknown code.
      const event = events.find(({ code }) => code === String(bonus_code).trim().toUpperCase());
      if (!event) return c.json({ data: { status: 0, message: "There is no such bonus code." } }, 422);
      return c.json({
        data: {
          message: isUsed(player, event) ? "You have already used this code." : "Success",
          data: {
            event_title: event.title,
            bonus_type: event.frequency,
            turnovers: event.turnoverFactor,
            max_bonus_credit: event.credit,
            bonus_id: event.id,
          },
        },
      });
    }),
  );

  backOffice.post(
    "/applyBonusEvent",
    requirePlayer(async (c, player) => {
      // This is the last `await` before the checks. From here to the change of the wallet, nothing
      // else can run, so two simultaneous requests can't both pass.
      const { bonus_id } = await readJson(c);
      const event = events.find(({ id }) => id === bonus_id);
      // The first check that fails provides the message. If all pass, the value is falsy.
      const error =
        (!event && "There is no such bonus.") ||
        (event?.soldOut && "Unsuccessful: no bonus left") ||
        (findRunningBonus(player) && "Another bonus of yours is still running.") ||
        (event && isUsed(player, event) && "You have already used this code.");
      if (!event || error) return c.json({ data: { status: 0, message: error } });
      const startedAt = formatUtcTime(Date.now());
      // Adding at the front keeps the list sorted from newest to oldest, like the example bonuses.
      player.bonuses.unshift({ event, turnover: 0, winnings: 0, startedAt, status: "Running" });
      player.wallets.main += event.credit;
      return c.json({
        data: { status: 1, message: "Bonus applied successfully", credit_balance: player.wallets.main },
      });
    }),
  );

  backOffice.post(
    "/checkBonusHistory",
    requirePlayer((c, { bonuses }) =>
      c.json({ status: 1, message: "Success", data: bonuses.map(createPastBonusEntry) }),
    ),
  );
};
