import { type ReactNode, useEffect, useRef } from "react";
import { useLayer } from "~/controls/layers";
import { closeMenus } from "~/core/goToPageKey";
import { useFocusTrap } from "./useFocusTrap";

type Props = { menu: "wallet" | "contact"; label: string; className?: string; children: ReactNode };

/** Small menu on top of the page, which stays usable. The button that opens it has the menu's name in `data-menu`. */
export function QuickMenu({ menu, label, className, children }: Props) {
  const box = useRef<HTMLDivElement>(null);
  useLayer(true, closeMenus);
  useFocusTrap(box, true);

  useEffect(() => {
    const closeOutside = ({ target }: MouseEvent) => {
      if (!(target instanceof Element) || box.current?.contains(target)) return;
      // The menu's button closes the menu itself. If the menu were already closed, the button would open it again.
      if (!target.closest(`[data-menu=${menu}]`)) closeMenus();
    };
    // Uses `click` instead of `pointerdown`, because closing the menu blocks taps briefly, and the click would be lost.
    document.addEventListener("click", closeOutside, true);
    return () => document.removeEventListener("click", closeOutside, true);
  }, [menu]);

  return (
    <div ref={box} className={className} role="dialog" aria-label={label} tabIndex={-1}>
      {children}
    </div>
  );
}
