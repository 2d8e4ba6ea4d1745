import { showToast } from "~/controls/toast";
import { goToPreviousPage } from "~/core/goToPageKey";
import { useNavigationState } from "~/core/navigationState";
import { t } from "~/core/texts/texts";
import { hasConnection } from "~/platform/connectivity";

let lastHintAt = Number.NEGATIVE_INFINITY;
// After a tap, Back has to be pressed twice again to leave the client.
addEventListener(
  "click",
  () => {
    lastHintAt = Number.NEGATIVE_INFINITY;
  },
  true,
);

/** Handles the back key if no menu or dialog is open. Returns `false` if the caller should close the client. */
export const goBack = (): boolean => {
  const { route, gameListType } = useNavigationState.getState();
  if (route !== "/dashboard") return false;
  // While offline, a notice covers the page, so Back doesn't change the page below it.
  if (hasConnection()) {
    if (gameListType === "subList") {
      useNavigationState.setState({ gameListType: "main" });
      return true;
    }
    if (goToPreviousPage()) return true;
  }
  if (Date.now() - lastHintAt <= 2000) return false;
  lastHintAt = Date.now();
  showToast(t("Press again to exit"));
  return true;
};
