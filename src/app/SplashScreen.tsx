import { LoadingIndicator } from "~/controls/LoadingIndicator";
import { NetworkPicture } from "~/controls/NetworkPicture";
import { messageOf } from "~/core/api/failures";
import { siteTitle } from "~/core/texts/texts";
import { ConnectionError } from "./ConnectionError";
import styles from "./SplashScreen.module.css";
import { useSiteLogo } from "./siteLook";
import { startClient, useStart } from "./start";

export function SplashScreen() {
  const { trying, failure } = useStart();
  const logo = useSiteLogo();
  if (failure) return <ConnectionError message={messageOf(failure)} busy={trying} onRetry={startClient} />;
  return (
    <main className={`readable ${styles.splash}`}>
      {logo && <NetworkPicture className={styles.logo} address={logo} alt="" eager failed={<span />} />}
      <div className={styles.spinner}>
        <LoadingIndicator />
      </div>
      <h1 className={styles.title}>{siteTitle()}</h1>
    </main>
  );
}
