import { QueryClientProvider } from "@tanstack/react-query";
import { useEffect, useLayoutEffect, useState } from "react";
import { DialogHost } from "~/controls/dialogs/DialogHost";
import { ToastHost } from "~/controls/ToastHost";
import { messageOf } from "~/core/api/failures";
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
import { startClient, useStart } from "./start";

const maintenance = startScreenOf(() => import("./MaintenanceScreen"), "MaintenanceScreen");
const update = startScreenOf(() => import("./UpdateScreen"), "UpdateScreen");

const screenAt = (route: string) => {
  if (route === "/maintenance") return maintenance;
  if (route === "update") return update;
  return pageScreen(pageOf(useNavigationState.getState().pageKey) ?? "Home");
};

/** So much longer the splash stands for what comes next, so that no loading sign comes between. */
const patience = 3000;

/** Whether its code is there, or there is no more waiting for it. */
const useReady = (route: string | undefined) => {
  const [ready, setReady] = useState(false);
  useEffect(() => {
    if (!route) return;
    const tell = () => setReady(true);
    screenAt(route).load().then(tell, tell);
    const timer = setTimeout(tell, patience);
    return () => clearTimeout(timer);
  }, [route]);
  return ready;
};

function Route() {
  const starting = useNavigationState((s) => s.route === "/splash");
  const { trying, failure, ahead } = useStart();
  const ready = useReady(ahead);
  const failed = starting && failure !== undefined;
  useLayoutEffect(() => showSplash(!failed && (starting || !ready)), [failed, starting, ready]);
  if (failed) return <ConnectionError message={messageOf(failure)} busy={trying} onRetry={startClient} />;
  if (!ahead) return null;
  return ahead === "/dashboard" ? <Dashboard /> : <Screen screen={screenAt(ahead)} />;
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
