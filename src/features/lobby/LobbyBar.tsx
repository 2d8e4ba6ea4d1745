import { useRef, useState } from "react";
import { MdFilterList, MdSearch } from "react-icons/md";
import { openPopup } from "~/controls/dialogs/openPopup";
import { IconButton } from "~/controls/IconButton";
import { Tabs, tabLabel } from "~/controls/Tabs";
import { t } from "~/core/texts/texts";
import { lobbyTabs } from "./filterGames";
import styles from "./LobbyBar.module.css";
import { LobbyFilter } from "./LobbyFilter";
import { LobbySearch } from "./LobbySearch";

const tabTexts = { new: "newSlots", top: "topSlots", all: "allSlots" } as const;

type Props = {
  /** One of `lobbyTabs`, or one of the provider's own game types. */
  filter: string;
  types: string[];
  search: string;
  onFilter: (filter: string) => void;
  onSearch: (search: string) => void;
};

/**
 * Tabs, search and filter for the list of games. An active search or filter is marked, so that players see why the list
 * is short.
 */
export function LobbyBar({ filter, types, search, onFilter, onSearch }: Props) {
  const [searching, setSearching] = useState(false);
  const searchButton = useRef<HTMLButtonElement>(null);
  const typeFilter = lobbyTabs.some((tab) => tab === filter) ? undefined : filter;
  const searchText = search.trim();
  return (
    <div className={styles.bar}>
      <Tabs
        className={styles.tabs}
        label={t("selectFilter")}
        tabs={lobbyTabs.map((tab) => [tab, tabLabel(tabTexts[tab])])}
        chosen={lobbyTabs.find((tab) => tab === filter)}
        onChoose={onFilter}
        // Clears the search on every tap, because `onChoose` isn't called if the tab is already chosen.
        onTap={() => onSearch("")}
      />
      <IconButton
        ref={searchButton}
        icon={MdSearch}
        label={searchText ? `${t("Search")}: ${searchText}` : t("Search")}
        className={`readable ${styles.icon} ${searchText ? styles.active : ""}`}
        onClick={() => setSearching(true)}
      />
      <IconButton
        icon={MdFilterList}
        label={typeFilter ? `${t("selectFilter")}: ${typeFilter}` : t("selectFilter")}
        className={`readable ${styles.icon} ${typeFilter ? styles.active : ""}`}
        onClick={() =>
          openPopup((close) => (
            <LobbyFilter types={types} chosen={typeFilter} onApply={onFilter} onClose={close} />
          ))
        }
      />
      {searching && (
        <LobbySearch
          text={search}
          opener={searchButton}
          onSearch={onSearch}
          onClose={() => setSearching(false)}
        />
      )}
    </div>
  );
}
