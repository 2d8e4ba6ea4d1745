import { cleanup, configure } from "@testing-library/react";
import { afterAll, afterEach, vi } from "vitest";

// The client's tests reach no server; the demo site's talk to their own.
if ("document" in globalThis) globalThis.fetch = () => Promise.reject(new TypeError("No network"));

// How long `findBy…` waits: the usual second is too short on a busy machine.
configure({ asyncUtilTimeout: 20_000 });
afterEach(cleanup);
// What the last test has set going may end a moment after it, and still needs a window.
afterAll(() => new Promise((resolve) => setTimeout(resolve, 50)));

// So that a test can answer in the server's place: see fakeBackOffice.ts.
vi.mock("~/platform/platformFetch", { spy: true });
