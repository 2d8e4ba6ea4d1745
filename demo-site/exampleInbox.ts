/*
 * Builds the inbox that a player of the demo site starts with: messages, the IDs of the unread
 * ones, and announcements. Handwritten examples and generated weekly news are partial messages,
 * which `createExampleInbox` completes with defaults. Times are relative to the current time, so
 * the inbox never looks old when it is created.
 */
import { letterFromMail, noticeFromWord } from "./pastedTexts.ts";
import { formatUtcTime } from "./siteTime.ts";

/** A message to one player or to all players. */
export type Message = {
  id: string;
  topic: string;
  subject: string;
  content: string;
  recipient_name: string;
  /**
   * The examples cover null, a missing value and single file names. "my slip #1.jpg" has to be
   * encoded in a URL, because "#" would otherwise start the fragment.
   */
  attachments?: string | null;
  created_at: string;
  /** 1: to one player, 2: to all players. */
  recp_status: string;
};

export type Announcement = {
  id: number;
  topic: string;
  subject: string;
  content: string;
  /**
   * Can be one name, a list or an empty string, unlike the attachments of messages.
   */
  attachments?: string | string[];
  created_at: string;
  /** 2: read. All other announcements are unread. */
  read_status?: number;
};

/**
 * Messages don't know whether they are read: `unread` holds their IDs. Announcements carry this
 * state themselves in `read_status`.
 */
export type Inbox = { messages: Message[]; unread: string[]; announcements: Announcement[] };

/**
 * Returns new arrays on each call, so that inboxes can be changed independently.
 */
export const createEmptyInbox = (): Inbox => ({ messages: [], unread: [], announcements: [] });

const conditions = `<p>Dear player,</p>
<table><tr><th>Turnover</th><th>Bonus</th></tr><tr><td>IDR 1,000,000</td><td>0.5 %</td></tr><tr><td>IDR 10,000,000</td><td>0.8 %</td></tr></table>
<p>You will find all rates on <a href="https://demo.example/cashback">our cashback page</a>.</p>
<script>document.title = "A message ran its script"</script>`;

/** Different types of messages, newest first. */
const exampleMessages: Partial<Message>[] = [
  {
    topic: "Deposit",
    subject: "Your deposit slip",
    content:
      "Thank you, we have received your slip.\n\nThe amount will be in your main wallet in a few minutes.\nPlease keep the slip until then, because we may need it if the bank is late.",
    attachments: "slip.png",
  },
  {
    topic: "Cashback",
    subject: "New rates of the weekly cashback",
    content: conditions,
    attachments: null,
  },
  {
    topic: "Account",
    subject: "The picture for your account",
    content: "Thank you for your new picture. Your friends can see it from today.",
    attachments: "PHOTO.PNG",
  },
  {
    topic: "News",
    subject: "Maintenance on Monday morning",
    content: "Our games are closed from 04:00 to 05:00.\nDeposits and withdrawals stay open.",
    recp_status: "2",
  },
  {
    topic: "Deposit",
    subject: "A slip that can't be read",
    content:
      "The lower half of your slip is missing, and its amount is too low (<IDR 50,000). Please send it once more.",
    attachments: "my slip #1.jpg",
  },
  {
    topic: "Rules",
    subject: "House rules of the Saturday tournament",
    content: "Please read the attached rules before you take part.",
    attachments: "rules.pdf",
  },
  { topic: "Bonus", subject: "One year with us", content: letterFromMail },
];

/**
 * Week 20 is 7 days ago and week 6 is 105 days ago, so the news continues after the handwritten
 * messages, the last of which is 6 days old.
 */
const createWeeklyNews = (week: number): Partial<Message> => ({
  topic: "News",
  created_at: getTimeDaysAgo(7 * (21 - week)),
  subject: `Weekly news ${week}`,
  content: `New games and tournaments of week ${week}.`,
});

/**
 * The two extra hours keep day 0 in the past. This constant must stay above `announcements`, which
 * calls it while the module loads.
 */
const getTimeDaysAgo = (daysAgo: number) => formatUtcTime(Date.now() - (daysAgo * 24 + 2) * 60 * 60 * 1000);

/**
 * These times are calculated once, when the module loads, whereas those of the messages are
 * calculated for each inbox.
 */
const announcements: Announcement[] = [
  {
    id: 7,
    topic: "Bank transfers",
    subject: "Ocean Bank is back",
    content: "Transfers from Ocean Bank arrive within a minute again.\nThank you for your patience.",
    created_at: getTimeDaysAgo(1),
    read_status: 1,
  },
  {
    id: 8,
    topic: "Tournament",
    subject: "The winners of the Saturday tournament at the Golden Hall",
    content: "<p>Congratulations to <b>all winners</b>!</p><p>The pictures are below.</p>",
    attachments: ["winners 1000x400.png", "hall 600x600.png"],
    created_at: getTimeDaysAgo(3),
  },
  {
    id: 9,
    topic: "Safety",
    subject: "We never ask for your password",
    content: "Not by telephone, by e-mail or in the live chat.",
    attachments: "safety.png",
    created_at: getTimeDaysAgo(8),
    read_status: 2,
  },
  {
    id: 10,
    topic: "",
    subject: "",
    content: noticeFromWord,
    attachments: "",
    created_at: getTimeDaysAgo(20),
    read_status: 2,
  },
];

/** 22 messages, three of them unread, and four announcements. */
export const createExampleInbox = (recipient: string): Inbox => {
  // The spread comes last, so values of an example replace the defaults. IDs fall from 523 to 502
  // and the default age grows by a day per message, which keeps the newest message first.
  const messages = [
    ...exampleMessages,
    ...Array.from({ length: 15 }, (_, index) => createWeeklyNews(20 - index)),
  ].map(
    (message, index): Message => ({
      id: String(523 - index),
      topic: "",
      subject: "",
      content: "",
      recipient_name: recipient,
      created_at: getTimeDaysAgo(index),
      recp_status: "1",
      ...message,
    }),
  );
  // The announcements are cloned because they are a constant of the module: a change of
  // `read_status` in one inbox would otherwise show up in all others.
  return {
    messages,
    unread: messages.slice(0, 3).map(({ id }) => id),
    announcements: structuredClone(announcements),
  };
};
