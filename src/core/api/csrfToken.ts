import { sendRequest } from "~/platform/http";
import { object, text } from "../records/read";
import { onSessionEnd, sessionSignal } from "../session";
import { SessionChangedError } from "./errors";
import { backOfficeAddress, defaultHeaders } from "./headers";

let token: Promise<string | undefined> | undefined;
let known: string | undefined;

/** `undefined` while there is none: questions go out without it and don't wait. */
export const knownCsrfToken = () => known;

/** At login, logout, end of a session and whenever the back office refuses it. */
export const forgetCsrfToken = () => {
  token = undefined;
  known = undefined;
};
onSessionEnd(forgetCsrfToken);

let heardAt = 0;

/** The site has answered just now. */
export const markConnectionAlive = () => {
  heardAt = Date.now();
};

/**
 * An iPhone, the only device with this mark, loses a POST on a line that the server has closed meanwhile. A GET it
 * repeats by itself, on a new line: so a GET for a new token goes first.
 */
const mayLosePost = () => "standalone" in navigator && Date.now() - heardAt > 4_000;

const fetchToken = async () => {
  const signal = sessionSignal();
  const reply = await sendRequest({
    method: "GET",
    address: backOfficeAddress("ajaxCSRFToken"),
    headers: defaultHeaders(),
    signal,
  }).catch((error) => {
    throw signal.aborted ? new SessionChangedError() : error;
  });
  markConnectionAlive();
  return text(object(JSON.parse(reply.body))?.data);
};

/** The token of this session; all who wait share one request. If it brings no token, whoever comes next asks again. */
export const csrfToken = (): Promise<string | undefined> => {
  if (known && mayLosePost()) forgetCsrfToken();
  if (!token) {
    const asked = fetchToken();
    const keep = (found?: string) => {
      if (token !== asked) return;
      if (found) known = found;
      else forgetCsrfToken();
    };
    asked.then(keep, () => keep());
    token = asked;
  }
  return token;
};
