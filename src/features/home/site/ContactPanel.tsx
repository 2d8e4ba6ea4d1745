/*
 * Offers the site's contact channels as buttons in a carousel. The channels come from the site's
 * common data through `homeContacts`, are split into pages of three and are drawn by one of two
 * tile components, depending on the look. In both, a tap passes the channel to `openContactLink`.
 */
import { Carousel } from "~/controls/Carousel";
import { ContactIcon } from "~/controls/outside/ContactIcon";
import {
  type ContactChannel,
  contactLabel,
  displayedValue,
  openContactLink,
} from "~/controls/outside/contactLinks";
import { homeContacts } from "~/controls/outside/offeredContacts";
import { useSiteState } from "~/core/siteState";
import { localised, t } from "~/core/texts/texts";
import { chunkList } from "../chunkList";
import { SectionHeading } from "../SectionHeading";
import styles from "./ContactPanel.module.css";

/**
 * Each name is also looked up as a class in the stylesheet. "icons" changes the content as well:
 * chat first, a heading, dots and round tiles.
 */
type ContactLook = "wide" | "icons" | "plain" | "compact";

/** The site's contact channels, three per page. */
export function ContactPanel({ look }: { look: ContactLook }) {
  const site = useSiteState((s) => s.common);
  // The common data may still be absent, which counts as having no channels, so the panel renders
  // nothing until it is there.
  const channels = site ? homeContacts(site, { chatFirst: look === "icons" }) : [];
  if (channels.length === 0) return null;
  // The name starts with a capital because JSX treats lower-case names as HTML elements. Both
  // components are defined at module level, so a new render doesn't mount the tiles again.
  const Tile = look === "icons" ? CircularChannelTile : SupportCard;
  // Seven channels give pages of 3, 3 and 1. The first channel of a page is the page's key, so no
  // channel may occur twice.
  return (
    <div className={`${styles.panel} ${styles[look]}`}>
      {look === "icons" && <SectionHeading text="memberServiceText" />}
      <Carousel label={t("MenuContactUs")} interval={8000} dots={look === "icons"}>
        {chunkList(channels, 3).map((page) => (
          <div key={page[0]} className={styles.page}>
            {page.map((channel) => (
              <Tile key={channel} channel={channel} />
            ))}
          </div>
        ))}
      </Carousel>
    </div>
  );
}

function SupportCard({ channel }: { channel: ContactChannel }) {
  return (
    <button type="button" className={styles.card} onClick={() => openContactLink(channel)}>
      <span className={styles.disc}>
        <ContactIcon channel={channel} />
      </span>
      <span className={styles.texts}>
        <span className={`few-lines ${styles.label}`}>{localised(contactLabel(channel))}</span>
        <span className={`few-lines ${styles.value}`}>{displayedValue(channel)}</span>
        <span className="few-lines">{t("24/7 Support")}</span>
      </span>
    </button>
  );
}

function CircularChannelTile({ channel }: { channel: ContactChannel }) {
  // Compares the label before `localised` translates it, so the result doesn't depend on the
  // language.
  const telegram = contactLabel(channel) === "Telegram";
  return (
    <button type="button" className={styles.tile} onClick={() => openContactLink(channel)}>
      <span className={`${styles.circle} ${telegram ? styles.telegram : ""}`}>
        <ContactIcon channel={channel} />
      </span>
      <b className={`few-lines ${styles.label}`}>{localised(contactLabel(channel))}</b>
      <span className="few-lines">{displayedValue(channel)}</span>
    </button>
  );
}
