import { onSessionEnd } from "~/core/session";
import { readText } from "~/platform/preferences";
import { readInTab, writeInTab } from "~/platform/run";

/** What was typed for one of the site's accounts. A phone may throw the page away while its player pays at his bank. */
export type Draft = {
  sender?: string;
  amount?: number;
  reference?: string;
  /** Not typed: the number that he was told to pay to. */
  target?: string;
};

const name = "depositDraft";

const kept = (): { owner?: string; draft?: Draft } => JSON.parse(readInTab(name) ?? "{}");

/** By now somebody else may have logged in. */
const ownerOf = (accountId: string | undefined) => `${readText("loginUserName")} ${accountId}`;

export const draftFor = (accountId: string | undefined): Draft => {
  const { owner, draft } = kept();
  return (owner === ownerOf(accountId) && draft) || {};
};

/** The last one only. An empty one takes away that of its own account. */
export const keepDraft = (accountId: string | undefined, draft: Draft) => {
  const owner = ownerOf(accountId);
  const { target: _, ...typed } = draft;
  if (Object.values(typed).some(Boolean)) writeInTab(name, JSON.stringify({ owner, draft }));
  else if (kept().owner === owner) writeInTab(name, undefined);
};

onSessionEnd(() => writeInTab(name, undefined));
