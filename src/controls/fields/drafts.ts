import { useEffect } from "react";
import { createPlayerStore, onSessionEnd } from "~/core/session";
import { readSessionStorage, writeSessionStorage } from "~/platform/clientRun";
import { readPreference } from "~/platform/preferences";

/** Values of forms that players leave and return to. All keys of a form start with the same prefix. */
export const useDrafts = createPlayerStore<Record<string, unknown>>({});

/** Saves a draft. Can also fill in a value before the form opens. */
export const setDraft = (draftKey: string, value: unknown) => useDrafts.setState({ [draftKey]: value });

const findDrafts = (form: string) =>
  Object.entries(useDrafts.getState()).filter(([name]) => name.startsWith(form));

/** Deletes all drafts whose keys start with `form`. */
export const clearDrafts = (form: string) => {
  const cleared = findDrafts(form).map(([name]) => [name, undefined]);
  useDrafts.setState(Object.fromEntries(cleared));
};

/** Moves the drafts of one form to another form, and replaces the other form's drafts. */
export const moveDrafts = (from: string, to: string) => {
  const moved = findDrafts(from).map(([name, value]) => [to + name.slice(from.length), value]);
  clearDrafts(from);
  clearDrafts(to);
  useDrafts.setState(Object.fromEntries(moved));
};

const maxDraftAge = 10 * 60_000;
const leftAt = new Map<string, number>();

/**
 * For forms that define where money is sent. Drafts expire ten minutes after the player has left the page, because
 * somebody who borrowed the phone may have entered their own account.
 */
export const useDraftExpiry = (form: string) =>
  useEffect(() => {
    if (Date.now() - (leftAt.get(form) ?? Date.now()) > maxDraftAge) clearDrafts(form);
    return () => void leftAt.set(form, Date.now());
  }, [form]);

const storageKey = "draft";
onSessionEnd(() => writeSessionStorage(storageKey, undefined));

type Copy = { owner?: string; entries?: [name: string, value: unknown][] };

/**
 * Also saves the drafts of a form in `sessionStorage`, because phones may unload the page while the player pays in a
 * banking app. While `isSending`, there is no saved copy, because the player could send the restored form again.
 */
export const useDraftBackup = (form: string, isSending: boolean) => {
  useEffect(() => {
    const { owner, entries = [] }: Copy = JSON.parse(readSessionStorage(storageKey) ?? "{}");
    // Another player may have logged in after the copy was saved.
    if (owner !== readPreference("loginUserName")) return;
    useDrafts.setState((drafts) => ({ ...Object.fromEntries(entries), ...drafts }));
  }, []);
  useEffect(() => {
    const copy = () => {
      const entries = findDrafts(form).filter(([, value]) => value !== undefined);
      const copied: Copy = { owner: readPreference("loginUserName"), entries };
      writeSessionStorage(storageKey, isSending || entries.length === 0 ? undefined : JSON.stringify(copied));
    };
    copy();
    return useDrafts.subscribe(copy);
  }, [form, isSending]);
};
