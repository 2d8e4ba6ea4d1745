/*
 * Checks where `resolveGameSource` lets a game start: from launch pages that are fetched, pages
 * sent as HTML, and URLs on other servers. One table of pages serves both the fetched and the HTML
 * tests, so both paths must find the same targets. Tests that start from a URL replace `fetch` and
 * restore it when they finish, so that no replacement leaks into the next test.
 */
import { expect, onTestFinished, test, vi } from "vitest";
import { resolveGameSource } from "./gameSource";

const url = `${location.origin}/launch`;
const game = "https://games.example/play?a=1&b=2";
/**
 * "&" is escaped as in a real attribute. The HTML parser turns "&amp;" back into "&", so the
 * expected URL equals `game`.
 */
const createIframe = (source = game) => `<iframe src="${source.replaceAll("&", "&amp;")}"></iframe>`;
const ownPage = { url, isOwn: true };

const pages: [condition: string, start: string, html: string, source: object][] = [
  ["contains a game", "that page", "<canvas></canvas>", ownPage],
  [
    "only shows an iframe with a game",
    "the URL of the iframe",
    `<title>Game</title><style></style><div>${createIframe()}</div>`,
    { url: game },
  ],
  [
    "posts a form to a game",
    "the URL of the form",
    `<form method="post" action="${game}"><input name="a" value="b" type="hidden"></form><script>submit()</script>`,
    { url: game, fields: [["a", "b"]] },
  ],
  ["contains a game and an iframe", "that page", `<div id="game"></div>${createIframe()}`, ownPage],
  [
    "only has an iframe in its noscript element",
    "that page",
    `<noscript>${createIframe()}</noscript>`,
    ownPage,
  ],
  ["shows an iframe with a page of the site", "that page", createIframe("/launch?again"), ownPage],
];

type Case = [condition: string, start: string, responses: string[], source: object];

test.each<Case>([
  ...pages.map(([condition, start, page, source]): Case => [condition, start, [page], source]),
  ["redirects to another server", "the original URL", ["redirect"], { url, isOwn: false }],
  ["redirects to a page on the same server", "the original URL", ["redirect", "<canvas></canvas>"], ownPage],
])("if a same-origin launch page %s, the game starts from %s", async (_, __, responses, source) => {
  const modes: unknown[] = [];
  // Gives the responses in order. The number of recorded modes is the index of the next one, so it
  // has to be read before the push. With a single "redirect", the second request finds nothing and
  // fails, as a browser does for a redirect to another server in the mode "same-origin".
  vi.stubGlobal("fetch", async (_url: string, { mode, redirect }: RequestInit) => {
    const result = responses[modes.length];
    modes.push(mode ?? redirect);
    if (!result) throw new TypeError("Failed to fetch");
    return result === "redirect" ? { type: "opaqueredirect" } : new Response(result);
  });
  onTestFinished(() => void vi.unstubAllGlobals());
  expect(await resolveGameSource({ url })).toEqual(source);
  // With "same-origin", a redirect to another server isn't followed, because that would use up a single-use URL.
  expect(modes).toEqual(responses[0] === "redirect" ? ["manual", "same-origin"] : ["manual"]);
});

const failWithoutResponse = () => Promise.reject(new TypeError("Lost"));

// The second response has no `type`, so it doesn't count as a redirect, and reading its text is
// what fails.
test.each([
  ["missing", failWithoutResponse],
  ["incomplete", async () => ({ text: failWithoutResponse })],
])("rejects if the response for a same-origin launch page is %s", async (_, fetch) => {
  vi.stubGlobal("fetch", fetch);
  onTestFinished(() => void vi.unstubAllGlobals());
  await expect(resolveGameSource({ url })).rejects.toThrow("Lost");
});

test.each(pages)("if a launch page sent as HTML %s, the game starts from %s", async (_, __, html, source) => {
  // `ownPage` stands for the page itself. For HTML, that is the unchanged source without `isOwn`,
  // because nothing was fetched.
  expect(await resolveGameSource({ html })).toEqual(source === ownPage ? { html } : source);
});

test("starts a game on another server without requesting its URL first, because it may be single-use", async () => {
  const fetch = vi.fn();
  vi.stubGlobal("fetch", fetch);
  onTestFinished(() => void vi.unstubAllGlobals());
  expect(await resolveGameSource({ url: game })).toEqual({ url: game });
  expect(fetch).not.toHaveBeenCalled();
});
