// @vitest-environment node
import { describe, expect, it } from "vitest";
import { TestClient } from "./testClient.ts";
import { startTestServer } from "./testServer.ts";

/**
 * All tests share this server, and several expect a balance of 1,250,000.50 at their start, so
 * what one test spends mustn't show up for the player of the next.
 */
const server = startTestServer();

const anyText = expect.any(String);

describe("game launch", () => {
  // The third column only completes the test's title. The expected bodies are subsets, so a
  // response may hold more fields than its row lists.
  it.each([
    ["casino/golden-hall", 200, "a URL", { data: { launch_url: anyText } }],
    ["casino/source-casino", 200, "a URL", { data: { GameUrlSrc: anyText } }],
    ["casino/royal-token", 200, "a token", { data: { url: anyText, username: "demo", token: anyText } }],
    ["casino/casino-collection", 200, "games", { data: expect.arrayContaining([expect.anything()]) }],
    ["casino/casino-collection-2", 200, "a URL", { data: { launch_url: anyText } }],
    ["casino/zud-casino/zud-live", 200, "a URL", { data: { launch_url: anyText } }],
    ["lottery/city-pools", 200, "games", { data: { pool_1: { Name: anyText } } }],
    ["rng/thunder-dice", 422, "a message", { message: anyText }],
    ["casino/no-such-game", 404, "a message", { message: "Not found" }],
  ])("%s responds with status %i and %s", async (path, status, _, body) => {
    const { status: responseStatus, body: responseBody } = await (await server.logIn()).get(path);
    expect(responseStatus).toBe(status);
    expect(responseBody).toMatchObject(body);
  });

  // A client that hasn't logged in stands for the guest. Both launches at the end name the same
  // game and differ only in `isDemo`, so the 401 can only come from playing for money.
  it("guests can list games and open demos, but not play for money", async () => {
    const guest = new TestClient(server.origin);
    expect((await guest.get("casino/casino-collection")).status).toBe(200);
    expect((await guest.get("casino/golden-hall")).status).toBe(401);
    const game = "gameID=1000003&gameCode=PRAGMATICPLAY&subGameID=0";
    expect((await guest.get(`subGameLaunch?isDemo=1&${game}`)).status).toBe(200);
    expect((await guest.get(`subGameLaunch?isDemo=0&${game}`)).status).toBe(401);
  });

  it("a demo can't be opened with the game code of another provider", async () => {
    const guest = new TestClient(server.origin);
    // The game ID is the one that opens as a demo in the test above, so the refusal is due to the
    // code that doesn't belong to it.
    const path = "subGameLaunch?isDemo=1&gameID=1000003&gameCode=JOKERGAMING&subGameID=0";
    expect((await guest.get(path)).status).toBe(422);
  });
});

// The result is certain, because only every third round of a game wins: the first one costs the
// stake of 5,000, and 1,250,000.50 becomes 1,245,000.50.
it("a lost round reduces the player's balance", async () => {
  const player = await server.logIn();
  const { data } = (await player.get("casino/golden-hall")).body as { data: { launch_url: string } };
  expect(await (await fetch(data.launch_url)).text()).toContain("IDR 1,250,000.50");
  // Swapping the game's name in the path for "spin" keeps the token in the query. The token alone
  // identifies the game, as this plain `fetch` sends no session.
  await fetch(data.launch_url.replace("golden-hall", "spin"), { method: "POST" });
  expect((await player.get("getBal")).body).toEqual({ data: "1,245,000.50" });
});

// The paths differ in the type they accept, hence numbers in some rows and strings in others.
// 4,999 is one below the minimum, and "1250001.0" exceeds the balance by 0.50.
it.each([
  ["transfertoZUD", "accepts", 50_000, "1,200,000.50", { s: "s" }],
  ["transferto/idn_p2p", "accepts", "50000.0", "1,200,000.50", { s: "s" }],
  ["transfertoZUD", "refuses", 0, "1,250,000.50", { s: "f" }],
  ["transfertoZUD", "refuses", 4_999, "1,250,000.50", { s: "f" }],
  ["transCMDWallet", "refuses", "1250001.0", "1,250,000.50", { s: "f" }],
])(
  "the endpoint %s %s the amount %j and leaves a balance of %s",
  async (path, _, transfer_amount, balance, expectedBody) => {
    const player = await server.logIn();
    const response = await player.postJson(path, { mainwallet_amount: 1_250_000.5, transfer_amount });
    expect(response.body).toMatchObject(expectedBody);
    // The balance is read by a request of its own, which shows that a refused transfer has moved
    // nothing.
    expect((await player.get("getBal")).body).toEqual({ data: balance });
  },
);
