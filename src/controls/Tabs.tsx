import { Tabs as Base } from "@base-ui/react/tabs";
import { type ReactNode, useState } from "react";
import { type TextKey, t } from "~/core/texts/texts";
import styles from "./Tabs.module.css";

type Props<K extends string> = {
  /** Key and label of each tab. */
  tabs: readonly (readonly [key: K, name: ReactNode])[];
  chosen: K | undefined;
  onChoose: (key: K) => void;
  /** Called for a tap on any tab, also on the selected one. */
  onTap?: () => void;
  /** Accessible name of the tab list. */
  label: string;
  /** Class of the tab list. Style its tabs with selectors such as `.strip [aria-selected="true"]`. */
  className?: string;
  panelClassName?: string;
  /** Keeps panels mounted after they have been opened. */
  keepMounted?: boolean;
  /** Returns the content of a tab. Omit it if the caller shows the content elsewhere. */
  children?: (key: K) => ReactNode;
};

/** A tab label that is legible on every theme's tab colour. */
export const tabLabel = (name: TextKey) => <span className="readable">{t(name)}</span>;

/**
 * Tabs with the panel of the selected tab below them. Arrow keys only move the focus. A tap or Enter selects the tab.
 * If the focus alone selected a tab, a closing dialog that returns the focus could switch tabs.
 */
export function Tabs<K extends string>({
  tabs,
  chosen,
  onChoose,
  onTap,
  label,
  className = "",
  panelClassName,
  keepMounted = false,
  children,
}: Props<K>) {
  const [opened, setOpened] = useState(() => new Set([chosen]));
  if (keepMounted && !opened.has(chosen)) setOpened(new Set(opened).add(chosen));
  return (
    <Base.Root className={styles.root} value={chosen ?? null} onValueChange={onChoose}>
      <Base.List className={`${styles.strip} ${className}`} aria-label={label}>
        {tabs.map(([key, name]) => (
          <Base.Tab key={key} value={key} onClick={onTap}>
            {name}
          </Base.Tab>
        ))}
      </Base.List>
      {(children ? tabs : [])
        .filter(([key]) => key === chosen || (keepMounted && opened.has(key)))
        .map(([key]) => (
          <Base.Panel key={key} className={panelClassName} value={key} keepMounted={keepMounted}>
            {children?.(key)}
          </Base.Panel>
        ))}
    </Base.Root>
  );
}
