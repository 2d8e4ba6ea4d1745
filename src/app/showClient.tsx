import { StrictMode } from "react";
import { createRoot } from "react-dom/client";
import { ErrorBoundary } from "~/controls/ErrorBoundary";
import { onBackKey } from "~/platform/backKey";
import { App } from "./App";
import { CrashNotice } from "./CrashNotice";
import { goBack } from "./goBack";
import { watchSessionNotice } from "./sessionNotice";

/** Renders the client behind the splash screen, which is hidden when the first page is ready. */
export const showClient = () => {
  watchSessionNotice();
  // The handler that was added first is called last, so open menus and dialogs handle the key first.
  onBackKey(goBack);
  createRoot(document.getElementById("root") as HTMLElement).render(
    <StrictMode>
      <ErrorBoundary fallback={() => <CrashNotice />}>
        <App />
      </ErrorBoundary>
    </StrictMode>,
  );
};
