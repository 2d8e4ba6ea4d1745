/*
 * Lets the player look through three lists of games by tab, search text and page. The games on
 * screen are not stored but worked out at each rendering: the tab picks a list of the view, the
 * search narrows it, `chunkList` cuts it into pages, and one page is drawn. A change of tab or
 * search goes back to the first page.
 */
import { Fragment, useState } from "react";
import {
  MdArrowBackIosNew,
  MdArrowForwardIos,
  MdClose,
  MdFiberNew,
  MdSearch,
  MdWhatshot,
} from "react-icons/md";
import { IconButton } from "~/controls/IconButton";
import { Tabs } from "~/controls/Tabs";
import { filterBySearch } from "~/core/search";
import { t } from "~/core/texts/texts";
import { chunkList } from "../chunkList";
import type { HomeView } from "../homeView";
import styles from "./GameBrowser.module.css";
import { GameButton, TilePicture } from "./GameButton";
import { casinoPictureUrl, gamePictureUrl } from "./homePictures";

/**
 * `list` names a field of `HomeView` and `picture` the function that finds a game's image. `as
 * const` keeps the names as literal types, without which `view[tab.list]` would not compile.
 */
const tabs = [
  { name: "Recommendation", Icon: undefined, list: "recommendedGames", picture: casinoPictureUrl },
  { name: "Hot", Icon: MdWhatshot, list: "hotGames", picture: gamePictureUrl },
  { name: "New", Icon: MdFiberNew, list: "newGames", picture: gamePictureUrl },
] as const;

const gamesPerPage = 9;

/** Three lists of games as tabs, with a search field and nine games per page. */
export function GameBrowser({ view }: { view: HomeView }) {
  const [tab, setTab] = useState<(typeof tabs)[number]>(tabs[0]);
  const [search, setSearch] = useState("");
  // This is the page asked for, which may lie beyond the end of the list. The page on screen is
  // `page`, worked out below.
  const [requestedPage, setPage] = useState(0);
  // There is at least one page, even when nothing matches, so the pager then shows 1 / 1 with both
  // arrows disabled. Twenty matches give pages of 9, 9 and 2.
  const pages = chunkList(
    filterBySearch(view[tab.list], search, ({ name }) => [name]),
    gamesPerPage,
  );
  // Shows the last page if a refetch has made the list shorter.
  const page = Math.min(requestedPage, pages.length - 1);
  const games = pages[page] ?? [];

  const changeSearch = (text: string) => {
    setSearch(text);
    // A page number from the old results means nothing in the new ones.
    setPage(0);
  };
  // The arrows count from `page` and not from `requestedPage`. If index 4 was asked for and three
  // pages are left, index 2 is shown and "Previous" leads to 1, where counting from 4 would seem
  // to do nothing.
  return (
    <div className={styles.browser}>
      <div className={styles.search}>
        <input
          type="search"
          enterKeyHint="search"
          autoCorrect="off"
          aria-label={t("Search")}
          placeholder={t("Search")}
          value={search}
          onChange={(event) => changeSearch(event.currentTarget.value)}
        />
        {search ? (
          <IconButton icon={MdClose} label={t("Clear")} onClick={() => changeSearch("")} />
        ) : (
          <MdSearch aria-hidden="true" />
        )}
      </div>
      <Tabs
        tabs={tabs.map(({ name, Icon }) => [
          name,
          <Fragment key={name}>
            {Icon && <Icon aria-hidden="true" />}
            <span>{t(name)}</span>
          </Fragment>,
        ])}
        chosen={tab.name}
        onChoose={(name) => {
          setTab(tabs.find((entry) => entry.name === name) ?? tabs[0]);
          // Empties the search field, and with it resets the page, so the new tab isn't narrowed
          // by words typed for another list.
          changeSearch("");
        }}
        label={t("MenuGames")}
        className={styles.tabs}
      />
      {games.length === 0 ? (
        <p className={styles.empty}>{`${t(tab.name)}: ${t("noGames")}`}</p>
      ) : (
        <div className={styles.grid}>
          {games.map((game) => (
            <GameButton key={game.id} game={game} className={styles.game}>
              <TilePicture category={game.category} url={tab.picture(game)} className={styles.picture} />
              <span className={styles.name}>{game.name}</span>
            </GameButton>
          ))}
        </div>
      )}
      <div className={styles.pager}>
        <IconButton
          icon={MdArrowBackIosNew}
          label={t("Previous")}
          disabled={page === 0}
          onClick={() => setPage(page - 1)}
        />
        <IconButton
          icon={MdArrowForwardIos}
          label={t("Next")}
          disabled={page + 1 === pages.length}
          onClick={() => setPage(page + 1)}
        />
        <span aria-live="polite">{`${t("Page")} ${page + 1} / ${pages.length}`}</span>
      </div>
    </div>
  );
}
