import { useEffect } from "react";
import { createPlayerStore, onSessionEnd } from "~/core/session";
import { readPreference } from "~/platform/preferences";
import { readSessionStorage, writeSessionStorage } from "~/platform/run";

/** What was entered in forms that players leave and come back to. The names of a form's entries begin alike. */
export const useDrafts = createPlayerStore<Record<string, unknown>>({});

/** Fills in what is known before the form opens. */
export const setDraft = (draftKey: string, value: unknown) => useDrafts.setState({ [draftKey]: value });

const entriesOf = (form: string) =>
  Object.entries(useDrafts.getState()).filter(([name]) => name.startsWith(form));

/** Forgets all entries whose names begin with `form`. */
export const clearDrafts = (form: string) => {
  const gone = entriesOf(form).map(([name]) => [name, undefined]);
  useDrafts.setState(Object.fromEntries(gone));
};

/** Hands the entries of one form on to another, in place of what was left half-filled there. */
export const moveDrafts = (from: string, to: string) => {
  const moved = entriesOf(from).map(([name, value]) => [to + name.slice(from.length), value]);
  clearDrafts(from);
  clearDrafts(to);
  useDrafts.setState(Object.fromEntries(moved));
};

const shortMemory = 10 * 60_000;
const leftAt = new Map<string, number>();

/**
 * For a form that says where money goes. Some minutes after its page was left it is empty: whoever borrows the phone might
 * have entered an account of his own.
 */
export const useDraftExpiry = (form: string) =>
  useEffect(() => {
    if (Date.now() - (leftAt.get(form) ?? Date.now()) > shortMemory) clearDrafts(form);
    return () => void leftAt.set(form, Date.now());
  }, [form]);

const inTab = "draft";
onSessionEnd(() => writeSessionStorage(inTab, undefined));

type Copy = { owner?: string; entries?: [name: string, value: unknown][] };

/**
 * Lays the entries of a form into the tab as well, for a phone may throw the page away while its player pays at his bank.
 * Not while they are being `sent`: they would come back with the page and go out twice.
 */
export const useDraftBackup = (form: string, sent: boolean) => {
  useEffect(() => {
    const { owner, entries = [] }: Copy = JSON.parse(readSessionStorage(inTab) ?? "{}");
    // By now somebody else may have logged in.
    if (owner !== readPreference("loginUserName")) return;
    useDrafts.setState((drafts) => ({ ...Object.fromEntries(entries), ...drafts }));
  }, []);
  useEffect(() => {
    const copy = () => {
      const entries = entriesOf(form).filter(([, value]) => value !== undefined);
      const kept: Copy = { owner: readPreference("loginUserName"), entries };
      writeSessionStorage(inTab, sent || entries.length === 0 ? undefined : JSON.stringify(kept));
    };
    copy();
    return useDrafts.subscribe(copy);
  }, [form, sent]);
};
