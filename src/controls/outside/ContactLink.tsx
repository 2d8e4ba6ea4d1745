import type { ComponentProps } from "react";
import { openable } from "~/platform/links";
import { type ContactChannel, contactLink, openContactLink } from "./contactLinks";

type Props = Omit<ComponentProps<"a">, "href"> & { channel: ContactChannel };

/** A channel as a real link, so that its address can be copied. A tap opens it as it opens everywhere else. */
export function ContactLink({ channel, onClick, ...rest }: Props) {
  return (
    <a
      {...rest}
      // A channel that can't be opened says so at the tap. Without any address the keyboard would pass it by.
      href={openable(contactLink(channel) ?? "") ?? "#"}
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
