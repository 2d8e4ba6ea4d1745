import { QueryClientProvider } from "@tanstack/react-query";
import { useEffect, useLayoutEffect, useState } from "react";
import { DialogHost } from "~/controls/dialogs/DialogHost";
import { ToastHost } from "~/controls/ToastHost";
import { messageOf } from "~/core/api/errors";
import { queryClient } from "~/core/api/queryClient";
import { useNavigationState } from "~/core/navigationState";
import { pageOf } from "~/core/pages";
import { useTextTable } from "~/core/texts/texts";
import { ConnectionError } from "./ConnectionError";
import { Dashboard } from "./Dashboard";
import { GoneNotice } from "./GoneNotice";
import { pageScreen } from "./pageTable";
import { Screen, startScreenOf } from "./Screen";
import { setSplashVisible } from "./splash";
import { type Start, startClient, useStart } from "./start";

const maintenance = startScreenOf(() => import("./MaintenanceScreen"), "MaintenanceScreen");
const update = startScreenOf(() => import("./UpdateScreen"), "UpdateScreen");

const screenForRoute = (route: string) => {
  if (route === "/maintenance") return maintenance;
  if (route === "update") return update;
  return pageScreen(pageOf(useNavigationState.getState().pageKey) ?? "Home");
};

/**
 * Maximum time in milliseconds that the splash screen waits for the code of the next page. Without this wait, a loading
 * indicator would follow the splash screen.
 */
const codeTimeout = 3000;

/** Returns the route when its code has loaded, or after `codeTimeout`. */
const useLoadedRoute = (route: Start["nextRoute"]) => {
  const [loadedRoute, setLoadedRoute] = useState<Start["nextRoute"]>();
  useEffect(() => {
    if (!route) return;
    const finish = () => setLoadedRoute(route);
    screenForRoute(route).load().then(finish, finish);
    const timer = setTimeout(finish, codeTimeout);
    return () => clearTimeout(timer);
  }, [route]);
  return loadedRoute;
};

/** A separate component, so that the page isn't rendered again when the splash screen is hidden. */
function Splash({ loading }: { loading: boolean }) {
  const starting = useNavigationState((s) => s.route === "/splash");
  const failed = useStart((s) => s.failure !== undefined);
  useLayoutEffect(() => setSplashVisible(!failed && (starting || loading)), [failed, starting, loading]);
  return null;
}

function StartFailure() {
  const { isStarting, failure } = useStart();
  if (failure === undefined) return null;
  return <ConnectionError message={messageOf(failure)} busy={isStarting} onRetry={startClient} />;
}

function Route() {
  const nextRoute = useStart((s) => s.nextRoute);
  const route = useLoadedRoute(nextRoute);
  return (
    <>
      <Splash loading={!route} />
      <StartFailure />
      {route && (route === "/dashboard" ? <Dashboard /> : <Screen screen={screenForRoute(route)} />)}
    </>
  );
}

export function App() {
  // Translations are read while rendering, so a change of the language has to render everything again.
  useTextTable((s) => s.table);
  return (
    <QueryClientProvider client={queryClient}>
      <Route />
      <DialogHost />
      <GoneNotice />
      <ToastHost />
    </QueryClientProvider>
  );
}
