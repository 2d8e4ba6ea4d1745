import { Tabs as Base } from "@base-ui/react/tabs";
import { type ReactNode, useState } from "react";
import { type TextKey, t } from "~/core/texts/texts";
import styles from "./Tabs.module.css";

type Props<K extends string> = {
  /** Key and name of each. */
  tabs: readonly (readonly [key: K, name: ReactNode])[];
  chosen: K | undefined;
  onChoose: (key: K) => void;
  /** Called for a tap on any tab, also on the chosen one. */
  onTap?: () => void;
  /** What they divide, for those who don't see it. */
  label: string;
  /** Of the strip; its buttons are painted by it: `.strip [aria-selected="true"]`. */
  className?: string;
  panelClassName?: string;
  /** Panels that were opened stay as they were left. */
  keepMounted?: boolean;
  /** Content of a tab. Absent where the caller shows it elsewhere. */
  children?: (key: K) => ReactNode;
};

/** For strips that themes fill in any colour. */
export const tabName = (name: TextKey) => <span className="readable">{t(name)}</span>;

/**
 * A strip of tabs over what the chosen one holds. Arrow keys move along it, a tap or Enter chooses: focus alone, which
 * a closed dialog gives back, opens nothing.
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
