import { type PointerEvent, useRef, useState } from "react";
import { EventGameBanner } from "~/controls/games/EventGameBanner";
import styles from "./EventPicture.module.css";

const slop = 6;

/** The running event floats over the page. Whoever finds it in the way pushes it aside; that is no tap. */
export function EventPicture() {
  const [moved, setMoved] = useState({ x: 0, y: 0 });
  const start = useRef<{ x: number; y: number; dragged: boolean }>(undefined);

  const grip = ({ clientX, clientY }: PointerEvent) => {
    start.current = { x: clientX - moved.x, y: clientY - moved.y, dragged: false };
  };
  const drag = ({ clientX, clientY, currentTarget, pointerId }: PointerEvent<HTMLElement>) => {
    const from = start.current;
    const page = currentTarget.closest("main");
    if (!from || !page) return;
    const wanted = { x: clientX - from.x, y: clientY - from.y };
    if (!from.dragged && Math.hypot(wanted.x - moved.x, wanted.y - moved.y) < slop) return;
    if (!from.dragged) currentTarget.setPointerCapture(pointerId);
    from.dragged = true;
    const { offsetWidth: width, offsetHeight: height } = currentTarget;
    const [across, half] = [page.clientWidth - width - 10, (page.clientHeight - height) / 2];
    setMoved({
      x: Math.min(0, Math.max(-across, wanted.x)),
      y: Math.min(half, Math.max(-half, wanted.y)),
    });
  };
  return (
    <div className={styles.layer}>
      <div
        className={styles.event}
        style={{ translate: `${moved.x}px ${moved.y}px` }}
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
