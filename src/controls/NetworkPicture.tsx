import { type ReactNode, useEffect, useRef, useState } from "react";
import { MdBrokenImage } from "react-icons/md";
import { onConnectionChange } from "~/platform/connectivity";
import styles from "./NetworkPicture.module.css";
import { normalizeImageUrl } from "./normalizeImageUrl";

type Size = number | string;

type Props = {
  url: string | undefined;
  /** Empty if the text next to the image says the same. */
  alt: string;
  width?: Size;
  height?: Size;
  fit?: "contain" | "cover";
  className?: string;
  /** Loads the image immediately instead of when it comes into view. */
  eager?: boolean;
  /** Shown while the image is loading. */
  placeholder?: ReactNode;
  /** Shown if the image can't be loaded. */
  fallback?: ReactNode;
  onError?: () => void;
  onLoad?: (picture: HTMLImageElement) => void;
};

/** Without a `url`, the placeholder is shown. */
export function NetworkPicture({
  alt,
  width,
  height,
  fit = "contain",
  className = "",
  eager,
  ...rest
}: Props) {
  const url = normalizeImageUrl(rest.url);
  const [outcome, setOutcome] = useState<{ url?: string; loaded: boolean }>();
  // Ignores the outcome of a previous URL.
  const state = !url || outcome?.url !== url ? "waiting" : outcome.loaded ? "loaded" : "failed";
  const failed = state === "failed";

  // Sets `src` again to repeat the `load` event, because a page that is rendered while hidden misses the events of its
  // images.
  const picture = useRef<HTMLImageElement>(null);
  useEffect(() => {
    if (url && state === "waiting" && picture.current?.complete) picture.current.src = url;
  }, [url, state]);

  // Reloads a failed image when the connection is back.
  useEffect(() => {
    if (failed) return onConnectionChange((connected) => connected && setOutcome(undefined));
  }, [failed]);

  return (
    <span className={`${styles.box} ${styles[state] ?? ""} ${className}`} style={{ width, height }}>
      {url && !failed && (
        <img
          ref={picture}
          key={url}
          src={url}
          alt={alt}
          loading={eager ? "eager" : "lazy"}
          decoding="async"
          draggable={false}
          style={{ objectFit: fit }}
          onLoad={({ currentTarget }) => {
            setOutcome({ url, loaded: true });
            rest.onLoad?.(currentTarget);
          }}
          onError={() => {
            setOutcome({ url, loaded: false });
            rest.onError?.();
          }}
        />
      )}
      {state === "waiting" && rest.placeholder && <span className={styles.overlay}>{rest.placeholder}</span>}
      {failed && (
        <span className={styles.overlay}>
          {rest.fallback ?? (
            <MdBrokenImage
              className={styles.icon}
              {...(alt ? { role: "img", "aria-label": alt } : { "aria-hidden": true })}
            />
          )}
        </span>
      )}
    </span>
  );
}
