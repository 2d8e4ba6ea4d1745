import { cleanup, configure } from "@testing-library/react";
import { afterAll, afterEach, vi } from "vitest";

// The client's tests have no network access. Those of the demo site need `fetch` to reach their own server.
if ("document" in globalThis) globalThis.fetch = () => Promise.reject(new TypeError("No network"));

// Timeout of `findBy…`. The default of one second is too short on a busy machine.
configure({ asyncUtilTimeout: 20_000 });
afterEach(cleanup);
// Waits, because pending work of the last test may finish shortly after it and needs `window`.
afterAll(() => new Promise((resolve) => setTimeout(resolve, 50)));

// Lets tests replace the server's responses, see fakeBackOffice.ts.
vi.mock("~/platform/platformFetch", { spy: true });
