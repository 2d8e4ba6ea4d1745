/*
 * Shows the logo, spinner and title while the client starts, and replaces them with a connection
 * error if the start fails. `useStart` supplies the state for both, and the error's retry button
 * calls `startClient` again.
 */
import { useEffect, useLayoutEffect, useRef } from "react";
import { LoadingIndicator } from "~/controls/LoadingIndicator";
import { NetworkPicture } from "~/controls/NetworkPicture";
import { messageOf } from "~/core/api/failures";
import { siteTitle } from "~/core/texts/texts";
import { writeText } from "~/platform/preferences";
import { ConnectionError } from "./ConnectionError";
import styles from "./SplashScreen.module.css";
import { useSiteLogo } from "./siteLook";
import { startClient, useStart } from "./start";

/** How `index.html` paints it at the next start, before any file has come. */
const rememberLook = (splash: HTMLElement) => {
  // Computed values are already resolved, so the stored text works without the stylesheet's
  // classes and variables.
  const { backgroundImage, color } = getComputedStyle(splash);
  const spinner = splash.querySelector("[role=status] > *");
  writeText(
    "splash",
    `background: ${backgroundImage}; color: ${color}; --spinner: ${spinner && getComputedStyle(spinner).color}`,
  );
};

export function SplashScreen() {
  const { trying, failure, dashboardAhead } = useStart();
  const logo = useSiteLogo();
  const box = useRef<HTMLElement>(null);
  // The spinner of `index.html` turns on.
  useLayoutEffect(() => {
    // A start time of 0 ties each animation to the origin of the document's timeline instead of
    // the moment of mounting. The layout effect does this before the first paint, so that the
    // spinner doesn't visibly jump.
    for (const turn of box.current?.getAnimations?.({ subtree: true }) ?? []) turn.startTime = 0;
  }, []);
  // By then the site's own colours are there.
  useEffect(() => {
    // While the connection error is shown, `box` is empty and nothing is stored.
    if (dashboardAhead && box.current) rememberLook(box.current);
  }, [dashboardAhead]);
  if (failure) return <ConnectionError message={messageOf(failure)} busy={trying} onRetry={startClient} />;
  return (
    <main ref={box} className={`readable ${styles.splash}`}>
      {logo && <NetworkPicture className={styles.logo} address={logo} alt="" eager failed={<span />} />}
      <div className={styles.spinner}>
        <LoadingIndicator />
      </div>
      <h1 className={styles.title}>{siteTitle()}</h1>
    </main>
  );
}
