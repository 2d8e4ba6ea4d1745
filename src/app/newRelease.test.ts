import { expect, test, vi } from "vitest";
import { reloadOnNewRelease } from "./newRelease";

reloadOnNewRelease();
const reload = vi.spyOn(location, "reload").mockImplementation(() => {});

test.each([
  ["<input type=checkbox checked><input><textarea></textarea>", 1],
  ["<input value=250000>", 0],
  ["<input value=250000 style='display: none'>", 1],
  ["<textarea>Hello</textarea>", 0],
  ["<div role=alertdialog>Success</div>", 0],
  ["<div role=dialog><iframe></iframe></div>", 0],
  ["<iframe width=1 height=1></iframe>", 1],
])(
  "if a file of an old release is missing and the page contains %s, the client reloads %i times",
  async (body, times) => {
    document.body.innerHTML = body;
    reload.mockClear();
    vi.stubGlobal("fetch", async () => new Response("<style>#splash {}</style>"));
    dispatchEvent(new Event("vite:preloadError"));
    await new Promise((resolve) => setTimeout(resolve));
    expect(reload).toHaveBeenCalledTimes(times);
  },
);
