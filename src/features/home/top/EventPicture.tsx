import { type PointerEvent, useRef, useState } from "react";
import { EventGameBanner } from "~/games/EventGameBanner";
import styles from "./EventPicture.module.css";
import { useAvoidButtons } from "./useAvoidButtons";

const slop = 6;

const clamp = (least: number, wanted: number, most: number) => Math.min(most, Math.max(least, wanted));

/** The running event floats over the page, beside its buttons. Whoever finds it in the way pushes it aside; that is no tap. */
export function EventPicture() {
  // In parts of the page's width and height: it stays in sight when the phone is turned.
  const [moved, setMoved] = useState<{ x: number; y: number }>();
  const start = useRef<{ x: number; y: number; moved: { x: number; y: number }; dragged: boolean }>(
    undefined,
  );
  const box = useRef<HTMLDivElement>(null);
  // It makes way for buttons only until the player has put it somewhere.
  const aside = useAvoidButtons(box, !moved);
  const { x: across, y: down } = moved ?? { x: 0, y: 0 };

  const grip = ({ clientX: x, clientY: y, currentTarget }: PointerEvent) => {
    const height = currentTarget.closest("main")?.clientHeight ?? 1;
    start.current = { x, y, moved: { x: across, y: down + aside / height }, dragged: false };
  };
  const drag = ({ clientX, clientY, currentTarget, pointerId }: PointerEvent<HTMLElement>) => {
    const from = start.current;
    const page = currentTarget.closest("main");
    if (!from || !page) return;
    const [toRight, toBottom] = [clientX - from.x, clientY - from.y];
    if (!from.dragged && Math.hypot(toRight, toBottom) < slop) return;
    if (!from.dragged) currentTarget.setPointerCapture(pointerId);
    from.dragged = true;
    const { clientWidth: width, clientHeight: height } = page;
    const most = 1 - (currentTarget.offsetWidth + 10) / width;
    const half = (1 - currentTarget.offsetHeight / height) / 2;
    setMoved({
      x: clamp(-most, from.moved.x + toRight / width, 0),
      y: clamp(-half, from.moved.y + toBottom / height, half),
    });
  };
  return (
    <div className={styles.layer} style={{ top: `${50 + 100 * down}%` }}>
      <div
        ref={box}
        className={`${styles.event} ${moved ? "" : styles.free}`}
        style={{ translate: `${100 * across}cqw ${aside}px` }}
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
