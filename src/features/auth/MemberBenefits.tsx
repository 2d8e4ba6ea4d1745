/*
 * Shows a link that opens a modal popover with the names of the promotions, or a sentence if there
 * are none. The open state is controlled here, so the popover's own events, a click in the box and
 * the layer handling all act on the same flag.
 */
import { Popover } from "@base-ui/react/popover";
import { useState } from "react";
import { useLayer } from "~/controls/layers";
import { t } from "~/core/texts/texts";
import styles from "./MemberBenefits.module.css";

/** Link that shows the promotions for new members. */
export function MemberBenefits({ benefits }: { benefits: string[] }) {
  const [open, setOpen] = useState(false);
  // Passes the layer handling a way to close the popover from outside, which works because `open`
  // is held here and not inside the popover.
  useLayer(open, () => setOpen(false));
  // The popup sits in a portal, outside the panel's elements, and keeps a distance of 10 pixels
  // from the edges of the page body. Its content is plain text, so a click anywhere in it can
  // close it.
  return (
    <Popover.Root open={open} onOpenChange={setOpen} modal>
      <Popover.Trigger className={styles.link}>{t("memberBenefitsText")}</Popover.Trigger>
      <Popover.Portal>
        <Popover.Backdrop className={styles.backdrop} />
        <Popover.Positioner
          className={styles.positioner}
          align="end"
          collisionBoundary={document.body}
          collisionPadding={10}
        >
          <Popover.Popup className={styles.box} onClick={() => setOpen(false)}>
            <Popover.Title className={styles.title}>{t("memberbenefit")}</Popover.Title>
            {benefits.length === 0 ? (
              <p>{t("There are no offers for new members at the moment.")}</p>
            ) : (
              <ul className={styles.list}>
                {benefits.map((benefit, index) => (
                  // biome-ignore lint/suspicious/noArrayIndexKey: two promotions may have the same name
                  <li key={index}>{benefit}</li>
                ))}
              </ul>
            )}
          </Popover.Popup>
        </Popover.Positioner>
      </Popover.Portal>
    </Popover.Root>
  );
}
