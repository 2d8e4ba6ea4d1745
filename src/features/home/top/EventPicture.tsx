import { type PointerEvent, useRef, useState } from "react";
import { EventGameBanner } from "~/games/EventGameBanner";
import styles from "./EventPicture.module.css";
import { useAvoidButtons } from "./useAvoidButtons";

const dragThreshold = 6;

const clamp = (min: number, value: number, max: number) => Math.min(max, Math.max(min, value));

/** Image of the current event, which floats above the page. The player can drag it away without opening the event. */
export function EventPicture() {
  // Offset in fractions of the page's width and height, so that the image stays visible when the phone is rotated.
  const [offset, setOffset] = useState<{ x: number; y: number }>();
  const start = useRef<{ x: number; y: number; offset: { x: number; y: number }; dragged: boolean }>(
    undefined,
  );
  const box = useRef<HTMLDivElement>(null);
  // The image avoids buttons only until the player has moved it.
  const avoidanceShift = useAvoidButtons(box, !offset);
  const { x: across, y: down } = offset ?? { x: 0, y: 0 };

  const startDrag = ({ clientX: x, clientY: y, currentTarget }: PointerEvent) => {
    const height = currentTarget.closest("main")?.clientHeight ?? 1;
    start.current = { x, y, offset: { x: across, y: down + avoidanceShift / height }, dragged: false };
  };
  const drag = ({ clientX, clientY, currentTarget, pointerId }: PointerEvent<HTMLElement>) => {
    const from = start.current;
    const page = currentTarget.closest("main");
    if (!from || !page) return;
    const [toRight, toBottom] = [clientX - from.x, clientY - from.y];
    if (!from.dragged && Math.hypot(toRight, toBottom) < dragThreshold) return;
    if (!from.dragged) currentTarget.setPointerCapture(pointerId);
    from.dragged = true;
    const { clientWidth: width, clientHeight: height } = page;
    const maxLeft = 1 - (currentTarget.offsetWidth + 10) / width;
    const maxDown = (1 - currentTarget.offsetHeight / height) / 2;
    setOffset({
      x: clamp(-maxLeft, from.offset.x + toRight / width, 0),
      y: clamp(-maxDown, from.offset.y + toBottom / height, maxDown),
    });
  };
  return (
    <div className={styles.layer} style={{ top: `${50 + 100 * down}%` }}>
      <div
        ref={box}
        className={`${styles.event} ${offset ? "" : styles.free}`}
        style={{ translate: `${100 * across}cqw ${avoidanceShift}px` }}
        onPointerDown={startDrag}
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
