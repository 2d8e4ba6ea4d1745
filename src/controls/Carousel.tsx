import useEmblaCarousel from "embla-carousel-react";
import {
  Children,
  type ReactNode,
  type Ref,
  useEffect,
  useEffectEvent,
  useImperativeHandle,
  useRef,
  useState,
} from "react";
import { MdChevronLeft, MdChevronRight } from "react-icons/md";
import { t } from "~/core/texts/texts";
import styles from "./Carousel.module.css";
import { IconButton } from "./IconButton";
import { useSelfSteps } from "./useAutoplay";
import { useNearViewport } from "./useNearViewport";

/** Moves a list from outside, on (1) or back (-1) by a few tiles. It stops at the ends. */
export type Stepper = { step: (direction: 1 | -1) => void };

const slidesPerStep = 5;

type Props = {
  /** What it holds, for those who can't see it. */
  label: string;
  /** One child a slide, each with a key. */
  children: ReactNode;
  /** Part of the width that a slide takes. */
  share?: number;
  /** Milliseconds from one slide to the next. Absent: only the player moves it. */
  every?: number;
  /** A button for each slide, below. */
  marks?: boolean;
  /** Stops at the first slide and at the last, and its arrows with it. */
  ends?: boolean;
  /** A button at each side: over the slides or beside them. */
  arrows?: "over" | "beside";
  className?: string;
  onSlide?: (index: number) => void;
  stepper?: Ref<Stepper>;
};

/** Slides beside each other, to be swiped. Without `ends` it goes round when it holds more than fits. */
export function Carousel({ label, share = 1, every, marks, arrows, className = "", ...rest }: Props) {
  const { children, ends = false, onSlide, stepper } = rest;
  const box = useRef<HTMLElement>(null);
  const place = useRef(0);
  const [viewport, embla] = useEmblaCarousel({ align: "start", loop: !ends, duration: 30 });
  const [shown, setShown] = useState(0);

  useEffect(() => {
    if (!embla) return;
    // A page that is left and opened again gets a new `embla`, which would begin at the first slide.
    embla.scrollTo(place.current, true);
    const follow = () => {
      place.current = embla.selectedScrollSnap();
      setShown(place.current);
      onSlide?.(place.current);
    };
    const arrive = () => {
      const { target, location, scrollBody, dragHandler } = embla.internalEngine();
      const left = Math.abs(target.get() - location.get());
      // The last half pixel, which nobody sees, would take as many frames as all others. With less motion all are left out.
      const seen = left >= 0.5 && !matchMedia("(prefers-reduced-motion: reduce)").matches;
      // biome-ignore lint/correctness/useHookAtTopLevel: no hook, whatever its name says
      if (!seen && !dragHandler.pointerDown()) scrollBody.useDuration(0);
    };
    embla.on("select", follow).on("reInit", follow).on("scroll", arrive);
    return () => void embla.off("select", follow).off("reInit", follow).off("scroll", arrive);
  }, [embla, onSlide]);

  // To the browser the slides at the side are out of sight: their pictures would load only once they have slid in.
  const near = useNearViewport(box);
  const loadAhead = useEffectEvent(() => {
    if (!embla) return;
    const nodes = embla.slideNodes();
    const first = embla.selectedScrollSnap();
    for (const node of [...nodes, ...nodes].slice(first, first + Math.ceil(1 / share) + 1))
      for (const picture of node.querySelectorAll("img")) picture.loading = "eager";
  });
  useEffect(() => {
    if (!near || !embla) return;
    loadAhead();
    embla.on("select", loadAhead);
    return () => void embla.off("select", loadAhead);
  }, [near, embla]);

  const lastPlace = () => (embla?.scrollSnapList().length ?? 1) - 1;
  const goOn = () => {
    if (embla?.canScrollNext()) embla.scrollNext();
    else if (!ends) embla?.scrollTo(0);
  };
  const goBack = () => {
    if (embla?.canScrollPrev()) embla.scrollPrev();
    else if (!ends) embla?.scrollTo(lastPlace());
  };
  useSelfSteps(box, every, goOn);

  useImperativeHandle(stepper, () => ({
    step: (direction) => {
      if (!embla) return;
      const wanted = embla.selectedScrollSnap() + direction * slidesPerStep;
      embla.scrollTo(Math.min(lastPlace(), Math.max(0, wanted)));
    },
  }));

  const count = Children.count(children);
  return (
    <section ref={box} className={`${styles.carousel} ${className}`} aria-label={label}>
      <div className={`${styles.stage} ${arrows === "beside" ? styles.beside : ""}`}>
        <div ref={viewport} className={styles.viewport}>
          <div className={styles.slides}>
            {Children.map(children, (slide) => (
              <div
                className={styles.slide}
                style={{ flexBasis: `calc((100% - var(--slide-gap, 0px)) * ${share})` }}
              >
                {slide}
              </div>
            ))}
          </div>
        </div>
        {arrows && count > 1 && (
          <>
            <IconButton
              icon={MdChevronLeft}
              label={t("Previous")}
              className={`edged ${styles.back}`}
              aria-disabled={ends && shown === 0}
              onClick={goBack}
            />
            <IconButton
              icon={MdChevronRight}
              label={t("Next")}
              className={`edged ${styles.forth}`}
              aria-disabled={ends && shown === lastPlace()}
              onClick={goOn}
            />
          </>
        )}
      </div>
      {marks && count > 1 && (
        <div className={styles.marks}>
          {Array.from({ length: count }, (_, index) => (
            <button
              // biome-ignore lint/suspicious/noArrayIndexKey: a mark is its place
              key={index}
              type="button"
              className="readable"
              aria-label={`${t("Page")} ${index + 1}`}
              aria-current={index === shown}
              onClick={() => embla?.scrollTo(index)}
            />
          ))}
        </div>
      )}
    </section>
  );
}
