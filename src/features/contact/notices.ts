import { title } from "~/core/records/plainText";
import { integer, object } from "~/core/records/read";
import { createPlayerStore } from "~/core/session";

/** Message about the player's account or the whole site, shown for a few seconds. */
export type Notice = {
  message: string;
  /** 1: success, 2: rejected, 4: information. Other notices have no title. */
  status?: number;
};

/** Time for which a notice is shown, in milliseconds. */
export const noticeDuration = 5000;

const parseIfJson = (data: unknown): unknown => {
  try {
    return typeof data === "string" ? JSON.parse(data) : data;
  } catch {
    return undefined;
  }
};

/** Reads the data of an event, which may be a JSON string or an object. */
export const readNotice = (data: unknown): Notice | undefined => {
  const raw = object(parseIfJson(data));
  const message = title(raw?.message);
  return message === undefined ? undefined : { message, status: integer(raw?.notification_status) };
};

let noticeCount = 0;

/** Notices in order of arrival. The first one is shown. `number` distinguishes notices with the same text. */
export const useNotices = createPlayerStore<{ queue: (Notice & { number: number })[] }>({ queue: [] });

export const addNotice = (notice: Notice) =>
  useNotices.setState(({ queue }) => ({ queue: [...queue, { ...notice, number: ++noticeCount }] }));

export const showNextNotice = () => useNotices.setState(({ queue }) => ({ queue: queue.slice(1) }));
