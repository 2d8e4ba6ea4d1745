import { type ReactNode, useEffect, useRef } from "react";
import { useLayer } from "~/controls/layers";
import { closeMenus } from "~/core/goToPageKey";
import { useFocusTrap } from "./useFocusTrap";

type Props = { menu: "wallet" | "contact"; label: string; className?: string; children: ReactNode };

/** A few choices over the page, opened by a button that carries the menu's name. The page stays in reach. */
export function QuickMenu({ menu, label, className, children }: Props) {
  const box = useRef<HTMLDivElement>(null);
  useLayer(true, closeMenus);
  useFocusTrap(box, true);

  useEffect(() => {
    const closeOutside = ({ target }: MouseEvent) => {
      if (!(target instanceof Element) || box.current?.contains(target)) return;
      // The menu's own button closes it by itself: closed here already, it would open again.
      if (!target.closest(`[data-menu=${menu}]`)) closeMenus();
    };
    // Not before the click: what closes is covered for a moment, and the tap would end there.
    document.addEventListener("click", closeOutside, true);
    return () => document.removeEventListener("click", closeOutside, true);
  }, [menu]);

  return (
    <div ref={box} className={className} role="dialog" aria-label={label} tabIndex={-1}>
      {children}
    </div>
  );
}
