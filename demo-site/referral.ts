import type { BackOffice } from "./backOffice.ts";
import { jsonFields } from "./requestBody.ts";
import { forPlayer } from "./sessions.ts";
import { siteDay, siteTime } from "./siteDays.ts";

const day = 24 * 60 * 60 * 1000;

/** Who came with a link of `demo`, and how many days ago; then the days since the first and the last deposit. */
const friends: [userName: string, joined: number, firstDeposit?: number, lastDeposit?: number][] = [
  ["budi88", 0],
  ["sitirahayu", 1, 1, 0],
  ["wijaya", 5, 5, 5],
  ["maria.k", 12, 3, 3],
  ["christopherus2024", 25, 20, 2],
  ["agung", 40],
  ["dewi_lestari", 61, 60, 30],
  ["nguyen", 200, 199, 100],
];

const members = () =>
  friends.map(([user_name, joined, first, last], index) => {
    // After noon, unless that is still to come.
    const daysAgo = (days: number) =>
      siteTime(Math.min(Date.now(), Date.parse(`${siteDay(Date.now() - days * day)}T14:05:09+07:00`)));
    return {
      _id: `64f1d0de${String(index).padStart(16, "0")}`,
      user_name,
      created_on: daysAgo(joined),
      last_login: joined ? daysAgo(0) : undefined,
      fst_depo: first === undefined ? "-" : daysAgo(first),
      lst_depo: last === undefined ? null : daysAgo(last),
    };
  });

/** "15/03/2024" is a day; any other form is a moment, of which the day counts. */
const dayOf = (written: string) => {
  const [, date, month, year] = /^(\d\d)\/(\d\d)\/(\d{4})$/.exec(written) ?? [];
  return date ? `${year}-${month}-${date}` : siteDay(Date.parse(written));
};

const rate = (title: string, ...levels: unknown[]) => ({
  Title: title,
  ReffLvl1: levels[0],
  ReffLvl2: levels[1],
  ReffLvl3: levels[2],
});

export const addReferral = (backOffice: BackOffice) => {
  backOffice.get(
    "/referral-downline",
    forPlayer((c, player) => c.json({ data: { ref_down: player.referrer ? members() : [] } })),
  );

  backOffice.post(
    "/getReferalDownline",
    forPlayer(async (c, player) => {
      const [from = "", to = ""] = String((await jsonFields(c)).daterange).split(" - ");
      const [first, last] = [dayOf(from), dayOf(to)];
      const joined = members().filter(({ created_on }) => {
        const joinedOn = created_on.slice(0, 10);
        return joinedOn >= first && joinedOn <= last;
      });
      return c.json({ data: { ref_down: player.referrer ? joined : [] } });
    }),
  );

  backOffice.get(
    "/referral",
    forPlayer((c, player) =>
      c.json({
        data: {
          Type: "turnover",
          MaxLvl: 3,
          commisions: {
            slots: rate("Slots", "0.30%", "0.10%", "0.05%"),
            casino: rate("Live casino", "0.20%", "0.05%", "0.01%"),
            sports: rate("Sports", "0.25%", null, null),
            lottery: rate("Lottery and keno, all markets", "1.00%", "0.50%", "0.25%"),
          },
          referral_tnc: `<h3>Terms of the referral programme</h3><p>The commission of a day is paid at noon of the next one. Bets that were drawn or cancelled don't count.</p>`,
          details: `<p>Your friends register with your link. From then on you earn a part of <b>all</b> that they play for, on up to three levels. <a href="https://help.example/referral">How it works</a></p>`,
          ref_code: player.referralCode,
          is_use_affiliate: false,
        },
      }),
    ),
  );
};
