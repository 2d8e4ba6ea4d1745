/*
 * Re-renders a component when the connection state changes, through React's external store
 * subscription.
 */
import { useSyncExternalStore } from "react";
import { hasConnection, onConnectionChange } from "~/platform/connectivity";

export const useConnected = () => useSyncExternalStore(onConnectionChange, hasConnection);
