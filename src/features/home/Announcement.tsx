import { type PointerEvent, useEffect, useRef } from "react";
import { MdCampaign } from "react-icons/md";
import { useSiteState } from "~/core/siteState";
import styles from "./Announcement.module.css";
import { useSelfMotion } from "./useSelfMotion";

const pixelsPerSecond = 50;

/** The text twice, one after the other: when the first has gone by, the second stands in its place. */
function RunningText({ text }: { text: string }) {
  const track = useRef<HTMLDivElement>(null);
  const run = useRef<Animation>(undefined);

  useSelfMotion(track, true, () => {
    run.current ??= track.current?.animate([{}, { translate: "-50%" }], {
      duration: (500 * track.current.offsetWidth) / pixelsPerSecond,
      iterations: Number.POSITIVE_INFINITY,
    });
    run.current?.play();
    return () => run.current?.pause();
  });

  // The document holds on to an animation, and with it to the whole page that is gone.
  useEffect(
    () => () => {
      run.current?.cancel();
      run.current = undefined;
    },
    [],
  );

  /** Whoever has missed something pushes the text back. */
  const push = ({ buttons, movementX }: PointerEvent) => {
    if (!buttons || !run.current) return;
    const moved = Number(run.current.currentTime) - (1000 * movementX) / pixelsPerSecond;
    run.current.currentTime = Math.max(0, moved);
  };
  return (
    <div ref={track} className={styles.track} onPointerMove={push}>
      <p>{text}</p>
      <p aria-hidden="true">{text}</p>
    </div>
  );
}

export function Announcement() {
  const text = useSiteState((s) => s.common?.announcement);
  if (!text) return null;
  return (
    <div className={styles.bar}>
      <MdCampaign className={styles.icon} aria-hidden="true" />
      <div className={styles.window}>
        <RunningText key={text} text={text} />
      </div>
    </div>
  );
}
