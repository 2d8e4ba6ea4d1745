import { StrictMode } from "react";
import { createRoot } from "react-dom/client";
import { ErrorBoundary } from "~/controls/ErrorBoundary";
import { onBackKey } from "~/platform/backKey";
import { App } from "./App";
import { CrashNotice } from "./CrashNotice";
import { goBack } from "./goBack";
import { watchSessionNotice } from "./sessionNotice";

/** Builds the client behind the splash, which gives way as soon as there is something to see. */
export const showClient = () => {
  watchSessionNotice();
  // The first handler is asked last: whatever lies over the page comes before it.
  onBackKey(goBack);
  createRoot(document.getElementById("root") as HTMLElement).render(
    <StrictMode>
      <ErrorBoundary fallback={() => <CrashNotice />}>
        <App />
      </ErrorBoundary>
    </StrictMode>,
  );
};
