import { onlineManager, QueryClient } from "@tanstack/react-query";
import { onConnectionChange } from "~/platform/connectivity";
import { onSessionEnd } from "../session";
import { SessionChangedError } from "./errors";

onlineManager.setEventListener(onConnectionChange);

/**
 * Cache for data from the back office. Failed queries are repeated automatically in two cases: after a change of
 * session that aborted them, and when the connection returns.
 * Without a connection, the network mode "always" makes requests fail instead of waiting.
 */
export const queryClient = new QueryClient({
  defaultOptions: {
    queries: {
      retry: (_, error) => error instanceof SessionChangedError,
      retryDelay: 0,
      refetchOnWindowFocus: false,
      refetchOnReconnect: ({ state }) => state.status === "error",
      networkMode: "always",
      staleTime: 0,
    },
    mutations: { retry: false, networkMode: "always" },
  },
});

/**
 * Options for data that payments depend on. Data older than a minute is reloaded when the player returns to the client,
 * because a form may have been open in the background for hours.
 */
export const staleAfterMinute = {
  staleTime: 60_000,
  gcTime: 0,
  refetchOnWindowFocus: true,
  refetchOnReconnect: true,
} as const;

/** `meta` for data that is the same for all players and guests. It stays cached when the session ends. */
export const publicData = { publicData: true };

// Resets the queries instead of calling `clear()`, because mounted components aren't notified of `clear()`.
onSessionEnd(() => void queryClient.resetQueries({ predicate: ({ meta }) => !meta?.publicData }));
