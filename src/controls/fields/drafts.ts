import { playerStore } from "~/core/session";

/** What was entered in forms that one leaves and comes back to. */
export const useDrafts = playerStore<Record<string, unknown>>({});

/** Fills in what is known before the form opens. */
export const keepEntry = (keptAs: string, value: unknown) => useDrafts.setState({ [keptAs]: value });

/** All whose name begins so. */
export const forgetEntries = (keptAs: string) =>
  useDrafts.setState(
    (drafts) => Object.fromEntries(Object.entries(drafts).filter(([name]) => !name.startsWith(keptAs))),
    true,
  );
