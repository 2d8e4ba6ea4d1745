import type { ComponentProps } from "react";
import { toOpenableUrl } from "~/platform/links";
import { type ContactChannel, contactLink, openContactLink } from "./contactLinks";

type Props = Omit<ComponentProps<"a">, "href"> & { channel: ContactChannel };

/** A contact channel as a real link, so that its URL can be copied. */
export function ContactLink({ channel, onClick, ...rest }: Props) {
  return (
    <a
      {...rest}
      // Uses "#" for a channel that can't be opened, because the keyboard couldn't reach a link without `href`. A tap
      // on the link shows a message.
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
