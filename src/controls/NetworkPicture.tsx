import { type ReactNode, useEffect, useRef, useState } from "react";
import { MdBrokenImage } from "react-icons/md";
import { onConnectionChange } from "~/platform/connectivity";
import styles from "./NetworkPicture.module.css";
import { normalizeImageUrl } from "./normalizeImageUrl";

type Size = number | string;

type Props = {
  address: string | undefined;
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

/** Without an `address`, the placeholder stays. */
export function NetworkPicture({
  alt,
  width,
  height,
  fit = "contain",
  className = "",
  eager,
  ...rest
}: Props) {
  const address = normalizeImageUrl(rest.address);
  const [outcome, setOutcome] = useState<{ address?: string; loaded: boolean }>();
  // Ignores the outcome of a previous URL.
  const state = !address || outcome?.address !== address ? "waiting" : outcome.loaded ? "loaded" : "failed";
  const failed = state === "failed";

  // A page that is rendered while hidden misses the `load` events of its images. Setting `src` again repeats the event.
  const picture = useRef<HTMLImageElement>(null);
  useEffect(() => {
    if (address && state === "waiting" && picture.current?.complete) picture.current.src = address;
  }, [address, state]);

  // Reloads a failed image when the connection is back.
  useEffect(() => {
    if (failed) return onConnectionChange((connected) => connected && setOutcome(undefined));
  }, [failed]);

  return (
    <span className={`${styles.box} ${styles[state] ?? ""} ${className}`} style={{ width, height }}>
      {address && !failed && (
        <img
          ref={picture}
          key={address}
          src={address}
          alt={alt}
          loading={eager ? "eager" : "lazy"}
          decoding="async"
          draggable={false}
          style={{ objectFit: fit }}
          onLoad={({ currentTarget }) => {
            setOutcome({ address, loaded: true });
            rest.onLoad?.(currentTarget);
          }}
          onError={() => {
            setOutcome({ address, loaded: false });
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
