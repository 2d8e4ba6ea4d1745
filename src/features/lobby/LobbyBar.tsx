import { useRef, useState } from "react";
import { MdFilterList, MdSearch } from "react-icons/md";
import { openPopup } from "~/controls/dialogs/openPopup";
import { IconButton } from "~/controls/IconButton";
import { Tabs, tabName } from "~/controls/Tabs";
import { t } from "~/core/texts/texts";
import styles from "./LobbyBar.module.css";
import { LobbyFilter } from "./LobbyFilter";
import { LobbySearch } from "./LobbySearch";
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

/** Tabs, search and filter, to find a game by. What is in use is marked: it tells why the list is short. */
export function LobbyBar({ filter, types, search, onFilter, onSearch }: Props) {
  const [searching, setSearching] = useState(false);
  const searchButton = useRef<HTMLButtonElement>(null);
  const ownFilter = lobbyTabs.some((tab) => tab === filter) ? undefined : filter;
  const words = search.trim();
  return (
    <div className={styles.bar}>
      <Tabs
        className={styles.tabs}
        label={t("selectFilter")}
        tabs={lobbyTabs.map((tab) => [tab, tabName(tabTexts[tab])])}
        chosen={lobbyTabs.find((tab) => tab === filter)}
        onChoose={onFilter}
        // A tap on the chosen tab shows all its games again, whatever was searched for.
        onTap={() => onSearch("")}
      />
      <IconButton
        ref={searchButton}
        icon={MdSearch}
        label={words ? `${t("Search")}: ${words}` : t("Search")}
        className={`readable ${styles.icon} ${words ? styles.inUse : ""}`}
        onClick={() => setSearching(true)}
      />
      <IconButton
        icon={MdFilterList}
        label={ownFilter ? `${t("selectFilter")}: ${ownFilter}` : t("selectFilter")}
        className={`readable ${styles.icon} ${ownFilter ? styles.inUse : ""}`}
        onClick={() =>
          openPopup((close) => (
            <LobbyFilter types={types} chosen={ownFilter} onApply={onFilter} onClose={close} />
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
