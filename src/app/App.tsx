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
import { showSplash } from "./splash";
import { type Start, startClient, useStart } from "./start";

const maintenance = startScreenOf(() => import("./MaintenanceScreen"), "MaintenanceScreen");
const update = startScreenOf(() => import("./UpdateScreen"), "UpdateScreen");

const screenAt = (route: string) => {
  if (route === "/maintenance") return maintenance;
  if (route === "update") return update;
  return pageScreen(pageOf(useNavigationState.getState().pageKey) ?? "Home");
};

/** How long the splash waits for the code of what comes next: otherwise a loading sign would come between. */
const codeTimeout = 3000;

/** The same route, once its code is there or `codeTimeout` is over. */
const useReady = (route: Start["nextRoute"]) => {
  const [ready, setReady] = useState<Start["nextRoute"]>();
  useEffect(() => {
    if (!route) return;
    const tell = () => setReady(route);
    screenAt(route).load().then(tell, tell);
    const timer = setTimeout(tell, codeTimeout);
    return () => clearTimeout(timer);
  }, [route]);
  return ready;
};

/** A component of its own, so that what it covers isn't rendered again when the splash leaves. */
function Splash({ waits }: { waits: boolean }) {
  const starting = useNavigationState((s) => s.route === "/splash");
  const failed = useStart((s) => s.failure !== undefined);
  useLayoutEffect(() => showSplash(!failed && (starting || waits)), [failed, starting, waits]);
  return null;
}

function StartFailure() {
  const { trying, failure } = useStart();
  if (failure === undefined) return null;
  return <ConnectionError message={messageOf(failure)} busy={trying} onRetry={startClient} />;
}

function Route() {
  const nextRoute = useStart((s) => s.nextRoute);
  const route = useReady(nextRoute);
  return (
    <>
      <Splash waits={!route} />
      <StartFailure />
      {route && (route === "/dashboard" ? <Dashboard /> : <Screen screen={screenAt(route)} />)}
    </>
  );
}

export function App() {
  // Texts are looked up while rendering: another language renders everything again.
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
