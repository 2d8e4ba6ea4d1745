/*
 * Shows one tab for each store and, in the chosen tab, a button for each app that opens its page
 * in that store. The chosen store is the only state, and it selects the link from `apps`.
 */
import { useState } from "react";
import { NetworkPicture } from "~/controls/NetworkPicture";
import { openExternal } from "~/controls/outside/openExternal";
import { Tabs } from "~/controls/Tabs";
import { staticFile } from "~/core/staticFiles";
import { t } from "~/core/texts/texts";
import styles from "./AuthenticatorApps.module.css";

const playStoreUrl = (id: string) => `https://play.google.com/store/apps/details?id=${id}`;
const appStoreUrl = (id: string) => `https://apps.apple.com/app/id${id}`;

/**
 * These names are the tabs' keys and labels and also the property names in `apps`, so a new store
 * needs a link in each app.
 */
const stores = ["Android", "iOS"] as const;

const apps = [
  {
    name: "Authenticator",
    picture: "googleAuth-150x150.webp",
    Android: playStoreUrl("com.google.android.apps.authenticator2"),
    iOS: appStoreUrl("388497605"),
  },
  {
    name: "Authy",
    picture: "authy-150x150.webp",
    Android: playStoreUrl("com.authy.authy"),
    iOS: appStoreUrl("494168017"),
  },
];

/** Links to authenticator apps in the Android and iOS stores. */
export function AuthenticatorApps() {
  const [store, setStore] = useState<(typeof stores)[number]>("Android");
  // The picture's URL is built during rendering rather than stored in `apps`, because the file
  // server may change after the start.
  return (
    <Tabs
      className={styles.stores}
      panelClassName={styles.apps}
      label={t("Download the app")}
      tabs={stores.map((name) => [name, name])}
      chosen={store}
      onChoose={setStore}
    >
      {() =>
        apps.map((app) => (
          <button
            key={app.name}
            type="button"
            className={styles.app}
            onClick={() => openExternal(app[store])}
          >
            <NetworkPicture
              className={styles.picture}
              url={staticFile("/assets/imgs/", app.picture)}
              alt=""
              width={90}
              height={90}
            />
            {app.name}
          </button>
        ))
      }
    </Tabs>
  );
}
