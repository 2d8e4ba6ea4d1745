/*
 * Fires `vite:preloadError` at pages with different contents and counts the reloads, to pin down
 * which contents count as in use.
 */
import { expect, test, vi } from "vitest";
import { reloadOnNewRelease } from "./newRelease";

// Registered once for all cases, since every further listener would add its own reload to the
// count.
reloadOnNewRelease();
const reload = vi.spyOn(location, "reload").mockImplementation(() => {});

test.each([
  [
    "reloads a page with a ticked box and empty fields",
    "<input type=checkbox checked><input><textarea></textarea>",
    1,
  ],
  ["doesn't reload a page with a filled field", "<input value=250000>", 0],
  ["reloads a page on which only a hidden field is filled", "<input value=250000 style='display: none'>", 1],
  ["doesn't reload a page with a filled text area", "<textarea>Hello</textarea>", 0],
  ["doesn't reload a page with an open message", "<div role=alertdialog>Success</div>", 0],
  ["doesn't reload a page with an iframe in a dialog", "<div role=dialog><iframe></iframe></div>", 0],
  ["reloads a page with an iframe outside of dialogs", "<iframe width=1 height=1></iframe>", 1],
])("if a file of an old release is missing, the client %s", async (_, body, times) => {
  document.body.innerHTML = body;
  reload.mockClear();
  // The response has "#splash" but no release file name, like the page of a newer release, so the
  // body alone decides.
  vi.stubGlobal("fetch", async () => new Response("<style>#splash {}</style>"));
  dispatchEvent(new Event("vite:preloadError"));
  // Lets the listener's awaited fetch and text finish before the count is checked.
  await new Promise((resolve) => setTimeout(resolve));
  expect(reload).toHaveBeenCalledTimes(times);
});
