/*
 * Tests `useCaptcha` together with `CaptchaField` in a small form, against a fake back office. The
 * cases cover a check that fails for technical reasons, pictures that arrive in the wrong order,
 * expired and wrong codes, and a form that is hidden and shown again. Each test sets the responses
 * it needs on the shared `office` before it renders the form.
 */
import { QueryClientProvider } from "@tanstack/react-query";
import { fireEvent, render, screen, waitFor } from "@testing-library/react";
import { Activity, useState } from "react";
import { expect, test } from "vitest";
import { queryClient } from "~/core/api/queryClient";
import type { HttpRequest } from "~/platform/http";
import { fakeBackOffice, webPage, withStatus } from "~/testing/fakeBackOffice";
import { show } from "~/testing/show";
import { CaptchaField } from "./CaptchaField";
import { useCaptcha } from "./captcha";

const office = fakeBackOffice();
const shownPicture = () => document.querySelector("img")?.getAttribute("src");

/**
 * `validate` resolves to something truthy if the captcha is refused, so the button only reads
 * `Sent` after a check that found no error.
 */
function Form() {
  const captcha = useCaptcha("form");
  const [sent, setSent] = useState(false);
  return (
    <>
      <CaptchaField captcha={captcha} />
      <button type="button" onClick={async () => setSent(!(await captcha.validate()))}>
        {sent ? "Sent" : "Send"}
      </button>
    </>
  );
}

// None of these responses says that the code is wrong, so the player must not be held up by them.
// The typed text has to survive as well.
test.each([
  ["status 429", withStatus(429, { message: "Too Many Attempts." })],
  ["status 503", withStatus(503, { message: "Service Unavailable" })],
  ["an HTML page", webPage()],
  ["the JSON value `null`", null],
])("sends the form if the captcha can't be checked, because the response is %s", async (_, response) => {
  office.responses["captcha-image-form"] = { data: "data:image/png;base64,one" };
  office.responses.checkFormCaptcha = response;
  show(<Form />);
  await waitFor(() => expect(shownPicture()).toContain("one"));
  fireEvent.change(screen.getByRole("textbox"), { target: { value: "1234" } });
  fireEvent.click(screen.getByRole("button", { name: "Send" }));
  await screen.findByRole("button", { name: "Sent" });
  expect(screen.getByRole<HTMLInputElement>("textbox").value).toBe("1234");
});

test("shows the newest captcha image, and loads another one if the captcha has expired or a wrong captcha is sent", async () => {
  // One resolver for each requested picture, in the order of the requests. This lets the test
  // answer them late or in a different order, and the length shows how many were requested.
  const pictures: ((name: string) => void)[] = [];
  office.responses["captcha-image-form"] = () =>
    new Promise((resolve) => pictures.push((name) => resolve({ data: `data:image/png;base64,${name}` })));
  // `0000` stands for an expired captcha, answered with a message object. Otherwise the response
  // is a boolean, which is only `true` for `1234`.
  office.responses.checkFormCaptcha = ({ json }: HttpRequest) => {
    const typed = (json as { captcha: string }).captcha;
    return typed === "0000" ? { message: "Expired" } : typed === "1234";
  };
  show(<Form />);
  const type = (value: string) => fireEvent.change(screen.getByRole("textbox"), { target: { value } });

  // The first picture is still loading at this point, so two requests are open at once.
  fireEvent.click(screen.getByRole("button", { name: "New picture" }));
  await waitFor(() => expect(pictures).toHaveLength(2));
  pictures[1]?.("second");
  await waitFor(() => expect(shownPicture()).toContain("second"));
  // The older request is answered last. Its picture must not replace the second one, which is
  // checked after the next response has arrived.
  pictures[0]?.("first");
  // The code is checked without a tap on `Send`. A wrong code only shows the error here and keeps
  // the picture.
  type("9999");
  await screen.findByText("CaptchaValidToast");
  expect(shownPicture()).toContain("second");
  type("1234");
  await waitFor(() => expect(screen.queryByText("CaptchaValidToast")).toBeNull());

  // An expired captcha can't be solved any more, so a third picture is requested and the text is
  // emptied without sending the form.
  type("0000");
  await waitFor(() => expect(pictures).toHaveLength(3));
  expect(screen.getByRole<HTMLInputElement>("textbox").value).toBe("");

  pictures[2]?.("third");
  await waitFor(() => expect(shownPicture()).toContain("third"));
  // The same wrong code as before, but now it is sent: this requests a fourth picture and empties
  // the field, while the error stays visible.
  type("9999");
  fireEvent.click(screen.getByRole("button", { name: "Send" }));
  await waitFor(() => expect(pictures).toHaveLength(4));
  expect(screen.getByRole<HTMLInputElement>("textbox").value).toBe("");
  expect(screen.getByText("CaptchaValidToast")).toBeTruthy();
});

test("the error of an empty captcha disappears when the form is hidden and shown again", async () => {
  office.responses["captcha-image-form"] = { data: "data:image/png;base64,one" };
  // Both modes return the same tree, so `rerender` keeps the state of `Form`. A hidden `Activity`
  // also keeps state but cleans up effects, so the error would remain if nothing reset it.
  const form = (mode: "visible" | "hidden") => (
    <QueryClientProvider client={queryClient}>
      <Activity mode={mode}>
        <Form />
      </Activity>
    </QueryClientProvider>
  );
  const { rerender } = render(form("visible"));
  fireEvent.click(screen.getByRole("button", { name: "Send" }));
  // The field has this description whether it is valid or not.
  const ariaInvalid = () =>
    screen.getByRole("textbox", { description: "ErrorCaptchaRequired" }).getAttribute("aria-invalid");
  // Sending waits for `validate`, so the error appears asynchronously.
  await waitFor(() => expect(ariaInvalid()).toBe("true"));
  rerender(form("hidden"));
  rerender(form("visible"));
  expect(ariaInvalid()).toBe("false");
});
