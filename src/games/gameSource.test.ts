import { expect, onTestFinished, test, vi } from "vitest";
import { findSource } from "./gameSource";

const address = `${location.origin}/launch`;
const game = "https://games.example/play?a=1&b=2";
const frame = (source = game) => `<iframe src="${source.replaceAll("&", "&amp;")}"></iframe>`;
const own = { address, isOwn: true };

const pages: [string, string, object][] = [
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

type Case = [name: string, answers: string[], source: object];

test.each<Case>([
  ...pages.map(([name, page, source]): Case => [name, [page], source]),
  ["leads on to another server", ["redirect"], { address, isOwn: false }],
  ["leads on to a page of its own", ["redirect", "<canvas></canvas>"], own],
])("an address of the client's own server that %s", async (_, answers, source) => {
  const asked: unknown[] = [];
  vi.stubGlobal("fetch", async (_address: string, { mode, redirect }: RequestInit) => {
    const answer = answers[asked.length];
    asked.push(mode ?? redirect);
    if (!answer) throw new TypeError("Failed to fetch");
    return answer === "redirect" ? { type: "opaqueredirect" } : new Response(answer);
  });
  onTestFinished(() => void vi.unstubAllGlobals());
  expect(await findSource({ address })).toEqual(source);
  // Only "same-origin" stops at another server: any other mode would follow there, and use up the launch.
  expect(asked).toEqual(answers[0] === "redirect" ? ["manual", "same-origin"] : ["manual"]);
});

const lost = () => Promise.reject(new TypeError("Lost"));

test.each([
  ["no answer", lost],
  ["half an answer", async () => ({ text: lost })],
])("after %s nobody knows where the game is: so it doesn't open", async (_, fetch) => {
  vi.stubGlobal("fetch", fetch);
  onTestFinished(() => void vi.unstubAllGlobals());
  await expect(findSource({ address })).rejects.toThrow("Lost");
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
