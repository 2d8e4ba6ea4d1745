import { expect, onTestFinished, test, vi } from "vitest";
import { resolveGameSource } from "./gameSource";

const address = `${location.origin}/launch`;
const game = "https://games.example/play?a=1&b=2";
const frame = (source = game) => `<iframe src="${source.replaceAll("&", "&amp;")}"></iframe>`;
const ownPage = { address, isOwn: true };

const pages: [string, string, object][] = [
  ["contains a game", "<canvas></canvas>", ownPage],
  [
    "only shows an iframe with a game",
    `<title>Game</title><style></style><div>${frame()}</div>`,
    { address: game },
  ],
  [
    "posts a form to a game",
    `<form method="post" action="${game}"><input name="a" value="b" type="hidden"></form><script>submit()</script>`,
    { address: game, fields: [["a", "b"]] },
  ],
  ["contains a game and an iframe", `<div id="game"></div>${frame()}`, ownPage],
  ["only has an iframe in its noscript element", `<noscript>${frame()}</noscript>`, ownPage],
  ["shows an iframe with a page of the site", frame("/launch?again"), ownPage],
];

type Case = [name: string, answers: string[], source: object];

test.each<Case>([
  ...pages.map(([name, page, source]): Case => [name, [page], source]),
  ["redirects to another server", ["redirect"], { address, isOwn: false }],
  ["redirects to a page on the same server", ["redirect", "<canvas></canvas>"], ownPage],
])("finds the source of the game if a URL on the client's own server %s", async (_, responses, source) => {
  const modes: unknown[] = [];
  vi.stubGlobal("fetch", async (_address: string, { mode, redirect }: RequestInit) => {
    const result = responses[modes.length];
    modes.push(mode ?? redirect);
    if (!result) throw new TypeError("Failed to fetch");
    return result === "redirect" ? { type: "opaqueredirect" } : new Response(result);
  });
  onTestFinished(() => void vi.unstubAllGlobals());
  expect(await resolveGameSource({ address })).toEqual(source);
  // With "same-origin", a redirect to another server isn't followed, because that would use up a single-use URL.
  expect(modes).toEqual(responses[0] === "redirect" ? ["manual", "same-origin"] : ["manual"]);
});

const fail = () => Promise.reject(new TypeError("Lost"));

test.each([
  ["missing", fail],
  ["incomplete", async () => ({ text: fail })],
])("rejects if the response is %s", async (_, fetch) => {
  vi.stubGlobal("fetch", fetch);
  onTestFinished(() => void vi.unstubAllGlobals());
  await expect(resolveGameSource({ address })).rejects.toThrow("Lost");
});

test.each(pages)("finds the source of the game if an HTML document %s", async (_, html, source) => {
  expect(await resolveGameSource({ html })).toEqual(source === ownPage ? { html } : source);
});

test("doesn't request URLs on other servers, because they may be single-use", async () => {
  const fetch = vi.fn();
  vi.stubGlobal("fetch", fetch);
  onTestFinished(() => void vi.unstubAllGlobals());
  expect(await resolveGameSource({ address: game })).toEqual({ address: game });
  expect(fetch).not.toHaveBeenCalled();
});
