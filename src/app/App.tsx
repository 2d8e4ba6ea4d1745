import { QueryClientProvider } from "@tanstack/react-query";
import { useLayoutEffect } from "react";
import { DialogHost } from "~/controls/dialogs/DialogHost";
import { ToastHost } from "~/controls/ToastHost";
import { messageOf } from "~/core/api/failures";
import { queryClient } from "~/core/api/queryClient";
import { useNavigationState } from "~/core/navigationState";
import { useTextTable } from "~/core/texts/texts";
import { ConnectionError } from "./ConnectionError";
import { Dashboard } from "./Dashboard";
import { GoneNotice } from "./GoneNotice";
import { Screen, startScreenOf } from "./Screen";
import { showSplash } from "./splash";
import { startClient, useStart } from "./start";

const maintenance = startScreenOf(() => import("./MaintenanceScreen"), "MaintenanceScreen");
const update = startScreenOf(() => import("./UpdateScreen"), "UpdateScreen");

function Route() {
  const starting = useNavigationState((s) => s.route === "/splash");
  const { trying, failure, ahead } = useStart();
  useLayoutEffect(() => showSplash(starting && !failure), [starting, failure]);
  if (starting && failure)
    return <ConnectionError message={messageOf(failure)} busy={trying} onRetry={startClient} />;
  if (ahead === "/maintenance") return <Screen screen={maintenance} />;
  if (ahead === "update") return <Screen screen={update} />;
  return ahead && <Dashboard />;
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
