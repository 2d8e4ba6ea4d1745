import { useState } from "react";
import { MdFilterList, MdSearch } from "react-icons/md";
import { t } from "~/core/texts/texts";
import styles from "./LobbyBar.module.css";
import { LobbyFilterDialog } from "./LobbyFilterDialog";
import { LobbySearchDialog } from "./LobbySearchDialog";
import { lobbyTabs } from "./lobbyFilter";

const tabTexts = { new: "newSlots", top: "topSlots", all: "allSlots" } as const;

type Props = {
  /** One of the tabs, or one of the provider's own kinds of games. */
  filter: string;
  types: string[];
  search: string;
  onFilter: (filter: string) => void;
  onSearch: (search: string) => void;
};

/** By what a player finds a game. A short list explains itself by the mark on what is in use. */
export function LobbyBar({ filter, types, search, onFilter, onSearch }: Props) {
  const [open, setOpen] = useState<"search" | "filter">();
  const close = () => setOpen(undefined);
  const ownFilter = lobbyTabs.some((tab) => tab === filter) ? undefined : filter;
  const words = search.trim();
  return (
    <div className={styles.bar}>
      <div className={styles.tabs}>
        {lobbyTabs.map((tab) => (
          <button key={tab} type="button" aria-pressed={tab === filter} onClick={() => onFilter(tab)}>
            {t(tabTexts[tab])}
          </button>
        ))}
      </div>
      <button
        type="button"
        className={`${styles.icon} ${words ? styles.inUse : ""}`}
        aria-label={words ? `${t("Search")}: ${words}` : t("Search")}
        onClick={() => setOpen("search")}
      >
        <MdSearch aria-hidden="true" />
      </button>
      <button
        type="button"
        className={`${styles.icon} ${ownFilter ? styles.inUse : ""}`}
        aria-label={ownFilter ? `${t("selectFilter")}: ${ownFilter}` : t("selectFilter")}
        onClick={() => setOpen("filter")}
      >
        <MdFilterList aria-hidden="true" />
      </button>
      <LobbySearchDialog open={open === "search"} text={search} onSearch={onSearch} onClose={close} />
      <LobbyFilterDialog
        open={open === "filter"}
        types={types}
        chosen={ownFilter}
        onApply={onFilter}
        onClose={close}
      />
    </div>
  );
}
