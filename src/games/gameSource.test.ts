import { expect, onTestFinished, test, vi } from "vitest";
import { findSource } from "./gameSource";

const address = `${location.origin}/launch`;
const game = "https://games.example/play?a=1&b=2";
const frame = (source = game) => `<iframe src="${source.replaceAll("&", "&amp;")}"></iframe>`;
const own = { address, isOwn: true };

const pages: [string, string | undefined, object][] = [
  ["is a game", "<canvas></canvas>", own],
  ["only frames a game", `<title>Game</title><style></style><div>${frame()}</div>`, { address: game }],
  [
    "sends a form on to a game",
    `<form method="post" action="${game}"><input name="a" value="b" type="hidden"></form><script>submit()</script>`,
    { address: game, fields: [["a", "b"]] },
  ],
  ["has a frame beside a game of its own", `<div id="game"></div>${frame()}`, own],
  ["is counted by a frame", `<noscript>${frame()}</noscript>`, own],
  ["frames the site", frame("/launch?again"), own],
];

test.each([
  ...pages,
  ["leads on to another server", "elsewhere", { address, isOwn: false }],
  ["can't be reached", undefined, own],
])("an address of the client's own server that %s", async (_, page, source) => {
  vi.stubGlobal("fetch", async (_address: string, { mode, redirect }: RequestInit) => {
    if (page === "elsewhere" && redirect === "manual") return { type: "opaqueredirect" };
    // Only "same-origin" stops at a redirect: any other mode would follow it, and use up the launch.
    if (mode !== "same-origin" || !page || page === "elsewhere") throw new TypeError("Failed to fetch");
    return new Response(page);
  });
  onTestFinished(() => void vi.unstubAllGlobals());
  expect(await findSource({ address })).toEqual(source);
});

test.each(pages)("a document that %s", async (_, html, source) => {
  expect(await findSource({ html })).toEqual(source === own ? { html } : source);
});

test("another server isn't asked: its address may be good for one look", async () => {
  const fetch = vi.fn();
  vi.stubGlobal("fetch", fetch);
  onTestFinished(() => void vi.unstubAllGlobals());
  expect(await findSource({ address: game })).toEqual({ address: game });
  expect(fetch).not.toHaveBeenCalled();
});
