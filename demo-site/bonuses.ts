import type { Account } from "./accounts.ts";
import type { BackOffice } from "./backOffice.ts";
import { jsonFields } from "./requestBody.ts";
import { forPlayer } from "./sessions.ts";
import { shortAmountText } from "./shortAmountText.ts";
import { utcTime } from "./siteDays.ts";

/** What a bonus code stands for. */
type BonusEvent = {
  id: string;
  code: string;
  title: string;
  kind: string;
  credit: number;
  /** So many times the credit is to be played for, and to be won. */
  turnovers: number;
  winning: number;
  soldOut?: boolean;
};

export type Bonus = {
  event: Omit<BonusEvent, "id" | "code">;
  turnover: number;
  won: number;
  startedAt: string;
  status: "Running" | "Completed" | "Expired" | "Cancelled";
};

const events: BonusEvent[] = [
  { code: "WELCOME10", title: "Welcome 10", kind: "One time", credit: 50_000, turnovers: 5, winning: 0 },
  { code: "WIN5", title: "Lucky winner", kind: "Weekly", credit: 20_000, turnovers: 3, winning: 5 },
  {
    code: "SOLDOUT",
    title: "First ten players",
    kind: "Daily",
    credit: 500_000,
    turnovers: 1,
    winning: 0,
    soldOut: true,
  },
].map((event, index) => ({ ...event, id: `64f1b0000000000000000${101 + index}` }));

const day = 24 * 60 * 60 * 1000;

/** Newest first. */
export const bonusesAtStart = (): Bonus[] =>
  Array.from({ length: 12 }, (_, index) => ({
    event: {
      title:
        index === 3
          ? "Birthday gift for members who have been with us for three years"
          : `Weekly bonus ${12 - index}`,
      kind: "Weekly",
      credit: 5_000 * ((index % 5) + 1),
      turnovers: 3,
      winning: index % 4 === 2 ? 2 : 0,
    },
    turnover: index % 3 ? 15_000 * ((index % 5) + 1) : 91_234.5,
    won: index % 4 === 2 ? 12_500 : 0,
    startedAt: utcTime(Date.now() - (index + 1) * 7 * day),
    status: (["Completed", "Expired", "Cancelled"] as const)[index % 3] ?? "Completed",
  }));

const runningBonus = ({ bonuses }: Account) => bonuses.find(({ status }) => status === "Running");

const turnoverTarget = ({ event }: Bonus) => event.credit * event.turnovers;
const winningTarget = ({ event }: Bonus) => event.credit * event.winning;

export const countBonusBet = (player: Account, stake: number, won: number) => {
  const bonus = runningBonus(player);
  if (!bonus) return;
  bonus.turnover += stake;
  bonus.won += won;
  if (bonus.turnover >= turnoverTarget(bonus) && bonus.won >= winningTarget(bonus))
    bonus.status = "Completed";
};

const endOf = ({ startedAt }: Bonus) => utcTime(Date.parse(`${startedAt.replace(" ", "T")}Z`) + 30 * day);

const active = (bonus: Bonus) => ({
  event_title: bonus.event.title,
  bonus_freq_type: bonus.event.kind,
  bonus_credit: shortAmountText(bonus.event.credit),
  turnover_multiply: bonus.event.turnovers,
  reached_turnover: shortAmountText(bonus.turnover),
  turnover_target: shortAmountText(turnoverTarget(bonus)),
  reached_turnover_progress_percent: ((bonus.turnover / turnoverTarget(bonus)) * 100).toFixed(2),
  winning_multiply_check: bonus.event.winning ? 1 : 0,
  winning_target: winningTarget(bonus),
  winning_multiply: bonus.event.winning,
  reached_winning: bonus.won,
});

const past = (bonus: Bonus, index: number) => ({
  // An older name of the same.
  [index % 2 ? "event_title" : "bonus_event"]: bonus.event.title,
  bonus_credit_amount: String(bonus.event.credit),
  turnover_multiply: bonus.event.turnovers,
  turnover_target: turnoverTarget(bonus),
  reached_turnover: bonus.turnover,
  ...(bonus.event.winning && {
    winning_multiply: bonus.event.winning,
    winning_target: String(winningTarget(bonus)),
    reached_winning: String(bonus.won),
  }),
  created_at: bonus.startedAt,
  bonus_end_at: endOf(bonus),
  bonus_status_code: bonus.status,
});

export const addBonuses = (backOffice: BackOffice) => {
  backOffice.get(
    "/ajaxmyBonus",
    forPlayer((c, player) => {
      const bonus = runningBonus(player);
      const myBonus = bonus
        ? { status: 1, data: active(bonus) }
        : { status: 0, message: "You have no running bonus." };
      return c.json({ data: { currency: "IDR", myBonus } });
    }),
  );

  const wasUsed = (player: Account, { title }: BonusEvent) =>
    player.bonuses.some(({ event }) => event.title === title);

  backOffice.post(
    "/checkBonusEvent",
    forPlayer(async (c, player) => {
      const { bonus_code } = await jsonFields(c);
      const event = events.find(({ code }) => code === String(bonus_code).trim().toUpperCase());
      if (!event) return c.json({ data: { status: 0, message: "There is no such bonus code." } }, 422);
      return c.json({
        data: {
          message: wasUsed(player, event) ? "You have already used this code." : "Success",
          data: {
            event_title: event.title,
            bonus_type: event.kind,
            turnovers: event.turnovers,
            max_bonus_credit: event.credit,
            bonus_id: event.id,
          },
        },
      });
    }),
  );

  backOffice.post(
    "/applyBonusEvent",
    forPlayer(async (c, player) => {
      const { bonus_id } = await jsonFields(c);
      const event = events.find(({ id }) => id === bonus_id);
      const refusal =
        (!event && "There is no such bonus.") ||
        (event?.soldOut && "Unsuccessful: no bonus left") ||
        (runningBonus(player) && "Another bonus of yours is still running.") ||
        (event && wasUsed(player, event) && "You have already used this code.");
      if (!event || refusal) return c.json({ data: { status: 0, message: refusal } });
      const startedAt = utcTime(Date.now());
      player.bonuses.unshift({ event, turnover: 0, won: 0, startedAt, status: "Running" });
      player.wallets.main += event.credit;
      return c.json({
        data: { status: 1, message: "Bonus applied successfully", credit_balance: player.wallets.main },
      });
    }),
  );

  backOffice.post(
    "/checkBonusHistory",
    forPlayer((c, { bonuses }) => c.json({ status: 1, message: "Success", data: bonuses.map(past) })),
  );
};
