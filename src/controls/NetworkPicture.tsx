import { type ReactNode, useEffect, useRef, useState } from "react";
import { MdBrokenImage } from "react-icons/md";
import { onConnectionChange } from "~/platform/connectivity";
import styles from "./NetworkPicture.module.css";
import { pictureAddress } from "./pictureAddress";

type Size = number | string;

type Props = {
  address: string | undefined;
  /** "" when the text beside it says the same. */
  alt: string;
  width?: Size;
  height?: Size;
  fit?: "contain" | "cover";
  className?: string;
  /** Loads at once, not only when it comes into view. */
  eager?: boolean;
  /** Stands there until the picture has come. */
  waiting?: ReactNode;
  /** Stands there when it doesn't come. */
  failed?: ReactNode;
  onFail?: () => void;
  onCome?: (picture: HTMLImageElement) => void;
};

/** Without an address the placeholder stays. Animated pictures play by themselves. */
export function NetworkPicture({
  alt,
  width,
  height,
  fit = "contain",
  className = "",
  eager,
  ...rest
}: Props) {
  const address = pictureAddress(rest.address);
  const [outcome, setOutcome] = useState<{ address?: string; loaded: boolean }>();
  // What came of a former address says nothing about this one.
  const state = !address || outcome?.address !== address ? "waiting" : outcome.loaded ? "loaded" : "failed";
  const failed = state === "failed";

  // A page that is built before it is shown misses the "load" of its pictures. Asked for again, they send another.
  const picture = useRef<HTMLImageElement>(null);
  useEffect(() => {
    if (address && state === "waiting" && picture.current?.complete) picture.current.src = address;
  }, [address, state]);

  // Pictures that a lost connection has cost load once it is back.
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
            rest.onCome?.(currentTarget);
          }}
          onError={() => {
            setOutcome({ address, loaded: false });
            rest.onFail?.();
          }}
        />
      )}
      {state === "waiting" && rest.waiting && <span className={styles.instead}>{rest.waiting}</span>}
      {failed && (
        <span className={styles.instead}>
          {rest.failed ?? (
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
