import { beforeEach, vi } from "vitest";
import { forgetCsrfToken } from "~/core/api/csrfToken";
import { queryClient } from "~/core/api/queryClient";
import { readSiteConfig } from "~/core/records/siteConfig";
import { useSiteState } from "~/core/siteState";
import type { HttpReply, HttpRequest } from "~/platform/http";
import { platformFetch } from "~/platform/platformFetch";

class Whole {
  constructor(readonly reply: HttpReply) {}
}

/** An answer with another status than 200. */
export const withStatus = (status: number, body: unknown = {}) =>
  new Whole({ status, body: JSON.stringify(body) });

/** An answer that is no JSON. */
export const webPage = (body = "<html>Bad Gateway</html>", status = 200) => new Whole({ status, body });

/** An answer, or a function that makes one, perhaps later. */
type Answer = unknown | ((request: HttpRequest) => unknown);

/**
 * For tests: answers by the end of the address, the longest one that fits. "" answers all the rest; what nothing fits
 * fails as without a network. Each test begins with `first`.
 */
export const fakeBackOffice = (first: Record<string, Answer> = {}) => {
  const sent = vi.mocked(platformFetch);
  const office = {
    answers: {} as Record<string, Answer>,
    requests: (end = "") =>
      sent.mock.calls.map(([request]) => request).filter(({ address }) => address.endsWith(end)),
    /** The last part of each address, in the order in which they came. */
    asked: () => sent.mock.calls.map(([{ address }]) => address.split("/").at(-1)),
    forget: () => sent.mockClear(),
  };
  const answer = async (request: HttpRequest): Promise<HttpReply> => {
    const [end] = Object.keys(office.answers)
      .filter((key) => request.address.endsWith(key))
      .sort((a, b) => b.length - a.length);
    if (end === undefined) throw new TypeError("offline");
    const found = office.answers[end];
    const said = await (typeof found === "function" ? found(request) : found);
    return said instanceof Whole ? said.reply : { status: 200, body: JSON.stringify(said ?? null) };
  };

  beforeEach(() => {
    let tokens = 0;
    office.answers = { ajaxCSRFToken: () => ({ data: `token${++tokens}` }), ...first };
    sent.mockReset();
    // As a browser does, it gives nothing to whoever has broken off.
    sent.mockImplementation((request, _timeout, signal) => {
      const brokenOff = new Promise<never>((_, fail) => signal.addEventListener("abort", fail));
      return Promise.race([answer(request), brokenOff]);
    });
    useSiteState.setState({ config: readSiteConfig({}, "https://office.example/") });
    queryClient.clear();
    forgetCsrfToken();
  });
  return office;
};
