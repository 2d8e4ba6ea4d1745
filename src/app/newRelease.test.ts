import { expect, test, vi } from "vitest";
import { reloadOnNewRelease } from "./newRelease";

reloadOnNewRelease();
const reload = vi.spyOn(location, "reload").mockImplementation(() => {});

test.each([
  ["<input type=checkbox checked><input><textarea></textarea>", "reloads", 1],
  ["<input value=250000>", "doesn't reload", 0],
  ["<input value=250000 style='display: none'>", "reloads", 1],
  ["<textarea>Hello</textarea>", "doesn't reload", 0],
  ["<div role=alertdialog>Success</div>", "doesn't reload", 0],
  ["<div role=dialog><iframe></iframe></div>", "doesn't reload", 0],
  ["<iframe width=1 height=1></iframe>", "reloads", 1],
])(
  "if a file of an old release is missing and the page contains %s, the client %s",
  async (body, _, times) => {
    document.body.innerHTML = body;
    reload.mockClear();
    vi.stubGlobal("fetch", async () => new Response("<style>#splash {}</style>"));
    dispatchEvent(new Event("vite:preloadError"));
    await new Promise((resolve) => setTimeout(resolve));
    expect(reload).toHaveBeenCalledTimes(times);
  },
);
