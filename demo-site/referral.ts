/*
 * Serves the terms and rates of the referral programme and the list of invited players, either
 * whole or limited to a range of registration days. The members are example data with ages in
 * days, turned into times on each request, so their dates move along with the clock. Players who
 * aren't referrers get an empty list. Days are compared as text with the year first, whose
 * alphabetical order is also the order in time.
 */
import type { BackOffice } from "./backOffice.ts";
import { readJson } from "./requestBody.ts";
import { requirePlayer } from "./sessions.ts";
import { formatSiteDay, formatSiteTime } from "./siteTime.ts";

const day = 24 * 60 * 60 * 1000;

/** Invited players, with the number of days since their registration, first deposit and last deposit. */
const exampleMembers: [userName: string, joined: number, firstDeposit?: number, lastDeposit?: number][] = [
  ["budi88", 0],
  ["sitirahayu", 1, 1, 0],
  ["wijaya", 5, 5, 5],
  ["maria.k", 12, 3, 3],
  ["christopherus2024", 25, 20, 2],
  ["agung", 40],
  ["dewi_lestari", 61, 60, 30],
  ["nguyen", 200, 199, 100],
];

/**
 * At 10:00 site time, `budi88` joined today at 10:00, and `sitirahayu` joined yesterday at
 * 14:05:09.
 */
const createMembers = () =>
  exampleMembers.map(([user_name, joined, first, last], index) => {
    // The time is 14:05 on that day, or the current time if 14:05 is still in the future.
    const getTimeDaysAgo = (days: number) =>
      formatSiteTime(
        Math.min(Date.now(), Date.parse(`${formatSiteDay(Date.now() - days * day)}T14:05:09+07:00`)),
      );
    // The padded index brings each `_id` to 24 characters. Absence takes three forms: `last_login`
    // is left out of the JSON for members who joined today, a missing first deposit is "-", and a
    // missing last deposit is null. The deposits are compared with undefined because 0 is a valid
    // value that means today.
    return {
      _id: `64f1d0de${String(index).padStart(16, "0")}`,
      user_name,
      created_on: getTimeDaysAgo(joined),
      last_login: joined ? getTimeDaysAgo(0) : undefined,
      fst_depo: first === undefined ? "-" : getTimeDaysAgo(first),
      lst_depo: last === undefined ? null : getTimeDaysAgo(last),
    };
  });

/** Reads a day such as "15/03/2024", or the day of a timestamp in another format. */
const parseDay = (written: string) => {
  // "15/03/2024" becomes "2024-03-15". If the pattern doesn't match, the empty array leaves `date`
  // undefined, which selects the other format.
  const [, date, month, year] = /^(\d\d)\/(\d\d)\/(\d{4})$/.exec(written) ?? [];
  return date ? `${year}-${month}-${date}` : formatSiteDay(Date.parse(written));
};

/**
 * A level that isn't passed is undefined and disappears from the JSON, whereas null is kept.
 * Sports therefore passes null for its second and third level.
 */
const createRates = (title: string, ...levels: unknown[]) => ({
  Title: title,
  ReffLvl1: levels[0],
  ReffLvl2: levels[1],
  ReffLvl3: levels[2],
});

export const addReferralEndpoints = (backOffice: BackOffice) => {
  backOffice.get(
    "/referral-downline",
    requirePlayer((c, player) => c.json({ data: { ref_down: player.isReferrer ? createMembers() : [] } })),
  );

  backOffice.post(
    "/getReferalDownline",
    requirePlayer(async (c, player) => {
      // The range is written as two days with " - " between them, such as "01/03/2024 -
      // 15/03/2024".
      const [from = "", to = ""] = String((await readJson(c)).daterange).split(" - ");
      const [first, last] = [parseDay(from), parseDay(to)];
      const joined = createMembers().filter(({ created_on }) => {
        const joinedOn = created_on.slice(0, 10);
        // Both ends belong to the range, so the same day twice finds the members who joined on
        // that day.
        return joinedOn >= first && joinedOn <= last;
      });
      return c.json({ data: { ref_down: player.isReferrer ? joined : [] } });
    }),
  );

  backOffice.get(
    "/referral",
    requirePlayer((c, player) =>
      c.json({
        data: {
          Type: "turnover",
          MaxLvl: 3,
          commisions: {
            slots: createRates("Slots", "0.30%", "0.10%", "0.05%"),
            casino: createRates("Live casino", "0.20%", "0.05%", "0.01%"),
            sports: createRates("Sports", "0.25%", null, null),
            lottery: createRates("Lottery and keno, all markets", "1.00%", "0.50%", "0.25%"),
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
