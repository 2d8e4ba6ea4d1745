import { beforeEach, vi } from "vitest";
import { forgetCsrfToken } from "~/core/api/csrfToken";
import { queryClient } from "~/core/api/queryClient";
import { readSiteConfig } from "~/core/records/siteConfig";
import { useSiteState } from "~/core/siteState";
import type { HttpRequest, RawResponse } from "~/platform/http";
import { platformFetch } from "~/platform/platformFetch";

class FullResponse {
  constructor(readonly response: RawResponse) {}
}

/** JSON response with a status other than 200. */
export const withStatus = (status: number, body: unknown = {}) =>
  new FullResponse({ status, body: JSON.stringify(body) });

/** Response that isn't JSON. */
export const webPage = (body = "<html>Bad Gateway</html>", status = 200) =>
  new FullResponse({ status, body });

/** JSON body, response of `withStatus` or `webPage`, promise of either, or a function that returns one of these. */
type FakeResponse = unknown | ((request: HttpRequest) => unknown);

/**
 * Fake back office for tests. The keys of `responses` are compared with the end of the URL, and the longest match is
 * used. The key "" matches every URL. Requests without a match fail as if offline. Each test starts with
 * `initialResponses`.
 */
export const fakeBackOffice = (initialResponses: Record<string, FakeResponse> = {}) => {
  const sent = vi.mocked(platformFetch);
  const office = {
    responses: {} as Record<string, FakeResponse>,
    requests: (end = "") =>
      sent.mock.calls.map(([request]) => request).filter(({ url }) => url.endsWith(end)),
    /** Last path segment of each requested URL, in the order of the requests. */
    requestedPaths: () => sent.mock.calls.map(([{ url }]) => url.split("/").at(-1)),
    clearRequests: () => sent.mockClear(),
  };
  const respond = async (request: HttpRequest): Promise<RawResponse> => {
    const [end] = Object.keys(office.responses)
      .filter((key) => request.url.endsWith(key))
      .sort((a, b) => b.length - a.length);
    if (end === undefined) throw new TypeError("offline");
    const found = office.responses[end];
    const value = await (typeof found === "function" ? found(request) : found);
    return value instanceof FullResponse
      ? value.response
      : { status: 200, body: JSON.stringify(value ?? null) };
  };

  beforeEach(() => {
    let tokens = 0;
    office.responses = { ajaxCSRFToken: () => ({ data: `token${++tokens}` }), ...initialResponses };
    sent.mockReset();
    // Rejects when the request is aborted, like a browser.
    sent.mockImplementation((request, _timeout, signal) => {
      const aborted = new Promise<never>((_, fail) => signal.addEventListener("abort", fail));
      return Promise.race([respond(request), aborted]);
    });
    useSiteState.setState({ config: readSiteConfig({}, "https://office.example/") });
    queryClient.clear();
    forgetCsrfToken();
  });
  return office;
};
