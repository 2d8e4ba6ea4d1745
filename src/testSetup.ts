import { cleanup, configure } from "@testing-library/react";
import { afterEach } from "vitest";

// The client's tests reach no server; the demo site's talk to their own.
if ("document" in globalThis) globalThis.fetch = () => Promise.reject(new TypeError("No network"));

// How long `findBy…` waits: the usual second is too short on a busy machine.
configure({ asyncUtilTimeout: 10_000 });
afterEach(cleanup);
