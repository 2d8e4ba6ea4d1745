import type { ComponentProps } from "react";
import { toOpenableUrl } from "~/platform/links";
import { type ContactChannel, contactLink, openContactLink } from "./contactLinks";

type Props = Omit<ComponentProps<"a">, "href"> & { channel: ContactChannel };

/** A contact channel as a real link, so that its URL can be copied. */
export function ContactLink({ channel, onClick, ...rest }: Props) {
  return (
    <a
      {...rest}
      // Channels that can't be opened show a message when tapped. Without `href`, the keyboard couldn't reach the link.
      href={toOpenableUrl(contactLink(channel) ?? "") ?? "#"}
      target="_blank"
      rel="noreferrer"
      onClick={(event) => {
        event.preventDefault();
        onClick?.(event);
        openContactLink(channel);
      }}
    />
  );
}
