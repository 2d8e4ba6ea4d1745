import { QueryClientProvider } from "@tanstack/react-query";
import { DialogHost } from "~/controls/dialogs/DialogHost";
import { ToastHost } from "~/controls/ToastHost";
import { queryClient } from "~/core/api/queryClient";
import { useNavigationState } from "~/core/navigationState";
import { useTextTable } from "~/core/texts/texts";
import { Dashboard } from "./Dashboard";
import { GoneNotice } from "./GoneNotice";
import { Screen, startScreenOf } from "./Screen";
import { SplashScreen } from "./SplashScreen";
import { useStart } from "./start";

const maintenance = startScreenOf(() => import("./MaintenanceScreen"), "MaintenanceScreen");
const update = startScreenOf(() => import("./UpdateScreen"), "UpdateScreen");

function Route() {
  const route = useNavigationState((s) => s.route);
  const dashboardAhead = useStart((s) => s.dashboardAhead);
  if (route === "/maintenance") return <Screen screen={maintenance} />;
  if (route === "update") return <Screen screen={update} />;
  return (
    <>
      {dashboardAhead && <Dashboard />}
      {route === "/splash" && <SplashScreen />}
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
