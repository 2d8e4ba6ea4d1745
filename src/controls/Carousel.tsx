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
import { useAutoplayInterval } from "./useAutoplay";
import { useNearViewport } from "./useNearViewport";

/** Lets a parent scroll a carousel or a row of tiles one step forward (1) or back (-1). Stops at both ends. */
export type Stepper = { step: (direction: 1 | -1) => void };

const slidesPerStep = 5;

type Props = {
  /** Accessible name. */
  label: string;
  /** One child per slide, each with a key. */
  children: ReactNode;
  /** Width of a slide as a fraction of the carousel's width. */
  slideWidth?: number;
  /** Autoplay interval in milliseconds. Without it, the slides don't move automatically. */
  interval?: number;
  /** Shows one button per slide below the slides. */
  dots?: boolean;
  /** Stops at the first and the last slide instead of looping, and disables the arrow there. */
  stopAtEnds?: boolean;
  /** Previous and next buttons, over the slides or next to them. */
  arrows?: "over" | "beside";
  className?: string;
  onSlide?: (index: number) => void;
  stepper?: Ref<Stepper>;
};

/** Slides that the player can swipe. They loop if there are enough of them, unless `stopAtEnds` is set. */
export function Carousel({ label, slideWidth = 1, interval, dots, arrows, className = "", ...rest }: Props) {
  const { children, stopAtEnds = false, onSlide, stepper } = rest;
  const container = useRef<HTMLElement>(null);
  const savedIndex = useRef(0);
  const [viewport, embla] = useEmblaCarousel({ align: "start", loop: !stopAtEnds, duration: 30 });
  const [currentIndex, setCurrentIndex] = useState(0);

  useEffect(() => {
    if (!embla) return;
    // Restores the position. After a page was hidden, its carousel gets a new `embla`, which starts at the first slide.
    embla.scrollTo(savedIndex.current, true);
    const updateIndex = () => {
      savedIndex.current = embla.selectedScrollSnap();
      setCurrentIndex(savedIndex.current);
      onSlide?.(savedIndex.current);
    };
    const skipLastFrames = () => {
      const { target, location, scrollBody, dragHandler } = embla.internalEngine();
      const distance = Math.abs(target.get() - location.get());
      // Ends the animation half a pixel before its target, because the rest is invisible but takes many frames. With
      // reduced motion, ends it immediately.
      const isVisible = distance >= 0.5 && !matchMedia("(prefers-reduced-motion: reduce)").matches;
      // biome-ignore lint/correctness/useHookAtTopLevel: a method of Embla, not a React hook
      if (!isVisible && !dragHandler.pointerDown()) scrollBody.useDuration(0);
    };
    embla.on("select", updateIndex).on("reInit", updateIndex).on("scroll", skipLastFrames);
    return () =>
      void embla.off("select", updateIndex).off("reInit", updateIndex).off("scroll", skipLastFrames);
  }, [embla, onSlide]);

  // Loads the images of the next slides in advance, because browsers only load lazy images when they come into view.
  const isNearViewport = useNearViewport(container);
  const preloadImages = useEffectEvent(() => {
    if (!embla) return;
    const nodes = embla.slideNodes();
    const first = embla.selectedScrollSnap();
    for (const node of [...nodes, ...nodes].slice(first, first + Math.ceil(1 / slideWidth) + 1))
      for (const picture of node.querySelectorAll("img")) picture.loading = "eager";
  });
  useEffect(() => {
    if (!isNearViewport || !embla) return;
    preloadImages();
    embla.on("select", preloadImages);
    return () => void embla.off("select", preloadImages);
  }, [isNearViewport, embla]);

  const lastIndex = () => (embla?.scrollSnapList().length ?? 1) - 1;
  const goToNext = () => {
    if (embla?.canScrollNext()) embla.scrollNext();
    else if (!stopAtEnds) embla?.scrollTo(0);
  };
  const goToPrevious = () => {
    if (embla?.canScrollPrev()) embla.scrollPrev();
    else if (!stopAtEnds) embla?.scrollTo(lastIndex());
  };
  useAutoplayInterval(container, interval, goToNext);

  useImperativeHandle(stepper, () => ({
    step: (direction) => {
      if (!embla) return;
      const target = embla.selectedScrollSnap() + direction * slidesPerStep;
      embla.scrollTo(Math.min(lastIndex(), Math.max(0, target)));
    },
  }));

  const count = Children.count(children);
  return (
    <section ref={container} className={`${styles.carousel} ${className}`} aria-label={label}>
      <div className={`${styles.slideArea} ${arrows === "beside" ? styles.arrowsBeside : ""}`}>
        <div ref={viewport} className={styles.viewport}>
          <div className={styles.slides}>
            {Children.map(children, (slide) => (
              <div
                className={styles.slide}
                style={{ flexBasis: `calc((100% - var(--slide-gap, 0px)) * ${slideWidth})` }}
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
              className={`outlined-text ${styles.previous}`}
              aria-disabled={stopAtEnds && currentIndex === 0}
              onClick={goToPrevious}
            />
            <IconButton
              icon={MdChevronRight}
              label={t("Next")}
              className={`outlined-text ${styles.next}`}
              aria-disabled={stopAtEnds && currentIndex === lastIndex()}
              onClick={goToNext}
            />
          </>
        )}
      </div>
      {dots && count > 1 && (
        <div className={styles.dots}>
          {Array.from({ length: count }, (_, index) => (
            <button
              // biome-ignore lint/suspicious/noArrayIndexKey: a dot is identified by its index
              key={index}
              type="button"
              className="readable"
              aria-label={`${t("Page")} ${index + 1}`}
              aria-current={index === currentIndex}
              onClick={() => embla?.scrollTo(index)}
            />
          ))}
        </div>
      )}
    </section>
  );
}
