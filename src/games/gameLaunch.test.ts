/*
 * Checks how asking for a game ends on a platform with an in-app window if the back office answers
 * with a form that submits itself. The fake back office numbers its launches, and the mocked
 * `sendForm` supplies what the form leads to. The result and the number of launches are both
 * compared.
 */
import { expect, test, vi } from "vitest";
import { readGame } from "~/core/records/game";
import { useLoginState } from "~/core/session";
import { sendForm } from "~/platform/inAppWindow";
import { fakeBackOffice } from "~/testing/fakeBackOffice";
import { askForGame, notAtTheMoment } from "./gameLaunch";

vi.mock("~/platform/inAppWindow", () => ({ hasInAppWindow: true, sendForm: vi.fn() }));
const office = fakeBackOffice();

const palace = readGame({ game_name: "Palace", brand_slug: "palace" }, "casino");
const maker = "https://games.example/launch";
const play = (source: object) => ({ is: "play", source });

test.each([
  ["leads to a game", `${maker}/7`, play({ address: `${maker}/7` }), 1],
  ["is answered by the game itself", "<canvas>", play({ address: maker, fields: [["ticket", "2"]] }), 2],
  ["leads home", "https://office.example/?error=closed", notAtTheMoment, 1],
])("Android: a form that %s", async (_, answer, expected, launches) => {
  useLoginState.setState({ loggedIn: true });
  // Becomes the ticket in the form. The second case expects ticket "2", so the game gets a fresh
  // form, not the one already sent.
  let ticket = 0;
  office.answers["casino/palace"] = () => ({
    data: {
      html: `<form method="post" action="${maker}"><input type="hidden" name="ticket" value="${++ticket}"></form><script>submit()</script>`,
    },
  });
  vi.mocked(sendForm).mockResolvedValueOnce(answer);
  expect(await askForGame(palace)).toEqual(expected);
  expect(ticket).toBe(launches);
});
