import { onlineManager, QueryClient } from "@tanstack/react-query";
import { onConnectionChange } from "~/platform/connectivity";
import { onSessionEnd } from "../session";
import { SessionChangedError } from "./errors";

onlineManager.setEventListener(onConnectionChange);

/**
 * Data of the back office. Nothing is asked again by itself, except what a change of session cut short, and what has
 * failed once the connection returns.
 * "always": without a connection a request fails, it doesn't wait for ever.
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

/** For what money depends on: the player may come back to an open form from his bank after hours. */
export const staleAfterMinute = {
  staleTime: 60_000,
  gcTime: 0,
  refetchOnWindowFocus: true,
  refetchOnReconnect: true,
} as const;

/** `meta` of what the site shows to everybody: it outlives the session. */
export const forEverybody = { forEverybody: true };

// Mounted views hear of a reset; of a cleared cache they would not.
onSessionEnd(() => void queryClient.resetQueries({ predicate: ({ meta }) => !meta?.forEverybody }));
