import { type PointerEvent, useRef, useState } from "react";
import { EventGameBanner } from "~/games/EventGameBanner";
import styles from "./EventPicture.module.css";

const slop = 6;

const within = (least: number, wanted: number, most: number) => Math.min(most, Math.max(least, wanted));

/** The running event floats over the page. Whoever finds it in the way pushes it aside; that is no tap. */
export function EventPicture() {
  // In parts of the page's width and height: it stays in sight when the phone is turned.
  const [moved, setMoved] = useState({ x: 0, y: 0 });
  const start = useRef<{ x: number; y: number; moved: typeof moved; dragged: boolean }>(undefined);

  const grip = ({ clientX: x, clientY: y }: PointerEvent) => {
    start.current = { x, y, moved, dragged: false };
  };
  const drag = ({ clientX, clientY, currentTarget, pointerId }: PointerEvent<HTMLElement>) => {
    const from = start.current;
    const page = currentTarget.closest("main");
    if (!from || !page) return;
    const [right, down] = [clientX - from.x, clientY - from.y];
    if (!from.dragged && Math.hypot(right, down) < slop) return;
    if (!from.dragged) currentTarget.setPointerCapture(pointerId);
    from.dragged = true;
    const { clientWidth: width, clientHeight: height } = page;
    const across = 1 - (currentTarget.offsetWidth + 10) / width;
    const half = (1 - currentTarget.offsetHeight / height) / 2;
    setMoved({
      x: within(-across, from.moved.x + right / width, 0),
      y: within(-half, from.moved.y + down / height, half),
    });
  };
  return (
    <div className={styles.layer} style={{ top: `${50 + 100 * moved.y}%` }}>
      <div
        className={styles.event}
        style={{ translate: `${100 * moved.x}cqw` }}
        onPointerDown={grip}
        onPointerMove={drag}
        onClickCapture={(event) => {
          if (start.current?.dragged) event.stopPropagation();
          start.current = undefined;
        }}
      >
        <EventGameBanner />
      </div>
    </div>
  );
}
