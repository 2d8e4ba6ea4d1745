import { showToast } from "~/controls/toast";
import { goToPageBefore } from "~/core/goToPageKey";
import { useNavigationState } from "~/core/navigationState";
import { t } from "~/core/texts/texts";
import { hasConnection } from "~/platform/connectivity";

let lastHint = Number.NEGATIVE_INFINITY;
// Two presses leave only when nothing was done between them.
addEventListener(
  "click",
  () => {
    lastHint = Number.NEGATIVE_INFINITY;
  },
  true,
);

/** The back key, when nothing lies over the page. False leaves the client. */
export const goBack = (): boolean => {
  const { route, gameListType } = useNavigationState.getState();
  if (route !== "/dashboard") return false;
  // Without connection a notice hides the page: it doesn't change unseen.
  if (hasConnection()) {
    if (gameListType === "subList") {
      useNavigationState.setState({ gameListType: "main" });
      return true;
    }
    if (goToPageBefore()) return true;
  }
  if (Date.now() - lastHint <= 2000) return false;
  lastHint = Date.now();
  showToast(t("Press again to exit"));
  return true;
};
