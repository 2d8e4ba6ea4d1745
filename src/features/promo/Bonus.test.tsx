import { fireEvent, screen } from "@testing-library/react";
import { beforeEach, expect, test } from "vitest";
import { useDialogs } from "~/controls/dialogs/dialogs";
import { OpenDialogs } from "~/controls/dialogs/OpenDialogs";
import { useLoginState } from "~/core/session";
import { fakeBackOffice, webPage } from "~/testing/fakeBackOffice";
import { show } from "~/testing/show";
import { Bonus } from "./Bonus";

const event = { event_title: "Welcome", bonus_id: "b1", max_bonus_credit: 50000 };
const bonusResponse = (data?: object) => ({ data: { myBonus: { data } } });
const office = fakeBackOffice({
  getBal: { data: "0.00" },
  profile: { data: { User: { user_name: "Anna", agent_id: "REF001" } } },
  "ajaxmyBonus?player_id=REF001": bonusResponse(),
  checkBonusEvent: { data: { message: "Sukses", data: event } },
});

const checkCode = async (code: string) => {
  fireEvent.change(await screen.findByRole("textbox"), { target: { value: code } });
  fireEvent.click(screen.getByText("Memeriksa"));
};

beforeEach(() => {
  useLoginState.setState({ loggedIn: true });
  useDialogs.setState({ dialogs: [] });
  show(
    <>
      <Bonus />
      <OpenDialogs />
    </>,
  );
});

test.each([
  ["is HTML", webPage()],
  ["has no data", { data: {} }],
])("a double tap on Apply starts one bonus, even if the response %s", async (_, response) => {
  office.responses.applyBonusEvent = () => {
    office.responses["ajaxmyBonus?player_id=REF001"] = bonusResponse({
      event_title: "Welcome",
      bonus_credit: 50000,
    });
    return response;
  };
  await checkCode(" WELCOME10 ");
  const apply = await screen.findByText("Apply");
  fireEvent.click(apply);
  fireEvent.click(apply);
  expect(await screen.findByText("bonusRuns")).toBeTruthy();
  expect(office.requests("applyBonusEvent").map(({ json }) => json)).toEqual([
    { player_id: "REF001", front_end: "1", bonus_id: "b1" },
  ]);
  expect(screen.queryByText("Memeriksa")).toBeNull();
  expect(screen.getByText("Welcome")).toBeTruthy();
});

test("bonus: shows the site's message for a refusal, even if the response contains a bonus", async () => {
  await checkCode("SOLDOUT");
  office.responses.applyBonusEvent = { data: { message: "Unsuccessful: no bonus left" } };
  fireEvent.click(await screen.findByText("Apply"));
  expect(await screen.findByText("Unsuccessful: no bonus left")).toBeTruthy();
  fireEvent.click(screen.getByText("OK"));

  office.responses.applyBonusEvent = { success: true, data: { status: 400, message: "Bonus has ended" } };
  fireEvent.click(screen.getByText("Apply"));
  expect(await screen.findByText("Bonus has ended")).toBeTruthy();
  expect(screen.queryByText("Success")).toBeNull();
  fireEvent.click(screen.getByText("OK"));

  office.responses.checkBonusEvent = { data: { message: "Already used", data: event } };
  await checkCode("OLD");
  expect(await screen.findByText("Already used")).toBeTruthy();
});
