/// <reference types="vite/client" />

declare const __APP_VERSION__: string;
/** Folder of the themes' stylesheets, relative to the client's root. */
declare const __THEME_FILES__: string;
/**
 * Defined in `index.html`. Downloads the client's files again and reloads the page, unless the splash screen is hidden.
 */
declare const retryLoading: () => void;

interface ImportMetaEnv {
  readonly VITE_APP_ID?: string;
  readonly VITE_APP_NAME?: string;
  readonly VITE_CONFIG_URL?: string;
  readonly VITE_STATIC_URL?: string;
  readonly VITE_CSS_URL?: string;
  readonly VITE_REALTIME_URL?: string;
  readonly VITE_POKER_APP_URL?: string;
  readonly VITE_CRASH_URL?: string;
  readonly VITE_CRASH_KEY?: string;
  readonly VITE_IDENTITY_URL?: string;
  readonly VITE_IDENTITY_KEY?: string;
  readonly VITE_IDENTITY_PROJECT?: string;
  readonly VITE_IDENTITY_DOMAIN?: string;
  readonly VITE_TERMS_SITE?: string;
  readonly VITE_GRID_SITES?: string;
  readonly VITE_PAYMENT_END_HOSTS?: string;
  readonly VITE_HONG_KONG?: string;
}
