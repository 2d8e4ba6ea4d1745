import { title } from "~/core/records/plainText";
import { integer, object } from "~/core/records/read";
import { createPlayerStore } from "~/core/session";

/** Something has happened to the player's account, or to the whole site. */
export type Notice = {
  message: string;
  /** 1: accepted, 2: refused, 4: merely worth knowing. */
  status?: number;
};

/** How many milliseconds each notice stays. */
export const noticeTime = 5000;

const decoded = (data: unknown): unknown => {
  try {
    return typeof data === "string" ? JSON.parse(data) : data;
  } catch {
    return undefined;
  }
};

/** The data of an event, as text or as it is. */
export const readNotice = (data: unknown): Notice | undefined => {
  const raw = object(decoded(data));
  const message = title(raw?.message);
  return message === undefined ? undefined : { message, status: integer(raw?.notification_status) };
};

let heard = 0;

/** In order of arrival; the first one shows. The number tells two with the same text apart. */
export const useNotices = createPlayerStore<{ waiting: (Notice & { number: number })[] }>({ waiting: [] });

export const addNotice = (notice: Notice) =>
  useNotices.setState(({ waiting }) => ({ waiting: [...waiting, { ...notice, number: ++heard }] }));

export const showNextNotice = () => useNotices.setState(({ waiting }) => ({ waiting: waiting.slice(1) }));
