/*
 * Fetches the banks and e-wallets that the player may add, shows a form for them in a popup and
 * tells the caller whether an account may have been added. The response passes through `readOffer`
 * and the query's `select` before the form gets it. In the other direction, `onSent` is handed
 * down from `openAddAccount` to the form, which calls it before closing the popup.
 */
import { Dialog } from "@base-ui/react/dialog";
import { useQuery } from "@tanstack/react-query";
import { MdClose } from "react-icons/md";
import { Button } from "~/controls/Button";
import { openPopup } from "~/controls/dialogs/openPopup";
import { IconButton } from "~/controls/IconButton";
import { LoadingAnnouncement } from "~/controls/LoadingIndicator";
import { QueryContent } from "~/controls/QueryContent";
import { useIsPending } from "~/controls/useSiteMutation";
import { requestGetParsed } from "~/core/api/client";
import { readResponse } from "~/core/api/fetchData";
import { withQuery } from "~/core/api/paths";
import { freeAccountNumber } from "~/core/availability";
import { accountMethods, readBanks, readWallets } from "~/core/records/accountProvider";
import { flag, object, text } from "~/core/records/read";
import { type TextKey, t } from "~/core/texts/texts";
import styles from "./AddAccountDialog.module.css";
import { AccountHolderField, ReceivingAccount } from "./ReceivingAccount";
import { type AccountOffer, hasNoProviders, useNewAccount } from "./useNewAccount";

/**
 * A kind of account that the player isn't allowed to add becomes `undefined`, even if the response
 * contains a list for it. A missing name becomes an empty string, so the form can rely on `holder`
 * being text.
 */
const readOffer = (body: unknown): AccountOffer | undefined => {
  const raw = object(body);
  return (
    raw && {
      banks: flag(raw.is_user_allow_bank) ? readBanks(raw.bank_arr) : undefined,
      wallets: flag(raw.is_user_allow_e_wallet) ? readWallets(raw.new_fund_banks_list) : undefined,
      holder: text(raw.user_full_name)?.trim() ?? "",
    }
  );
};

type Options = {
  /**
   * Affects the whole path: the request asks for the wallet type, the bank list is dropped, the
   * holder's name isn't asked for, and the form is sent with `viaWalletEndpoint`.
   */
  onlyWallets?: boolean;
  /** Message that explains why the player has to add an account before they can continue. */
  reason?: TextKey;
};

type Props = Options & {
  close: () => void;
  /** Called when the account has been added, and also if the outcome is unknown. */
  onSent: () => void;
};

function AddAccountDialog({ onlyWallets = false, reason, close, onSent }: Props) {
  const busy = useIsPending("account");
  const type = accountMethods[onlyWallets ? "wallet" : "bank"];
  // The type is part of the key, because the two variants get different responses. With `gcTime:
  // 0` the response is dropped once the dialog is gone, so a later opening doesn't start with an
  // old offer.
  const offer = useQuery({
    queryKey: ["regaccform", type],
    queryFn: async () => readResponse(await requestGetParsed(withQuery("regaccform", { type })), readOffer),
    // Removes the banks before `QueryContent` checks whether the offer is empty, so banks alone
    // don't count as a choice here.
    select: (all) => (onlyWallets ? { ...all, banks: undefined } : all),
    gcTime: 0,
  });
  return (
    <div className={styles.dialog}>
      <header className={styles.header}>
        <Dialog.Title className={styles.title}>{t("Add an account")}</Dialog.Title>
        <Dialog.Close render={<IconButton icon={MdClose} label={t("Close")} disabled={busy} />} />
      </header>
      <LoadingAnnouncement busy={busy} />
      {reason && <Dialog.Description className={styles.reason}>{t(reason)}</Dialog.Description>}
      <QueryContent query={offer} isEmpty={hasNoProviders} empty={t("No account can be added at the moment")}>
        {(choices) => <Form offer={choices} onlyWallets={onlyWallets} close={close} onSent={onSent} />}
      </QueryContent>
    </div>
  );
}

/**
 * A component of its own, because `useNewAccount` needs the loaded offer and a hook can't be
 * called conditionally in the dialog.
 */
function Form({ offer, onlyWallets, close, onSent }: Props & { offer: AccountOffer }) {
  const { account, holder, busy, send } = useNewAccount(offer, {
    availability: freeAccountNumber,
    viaWalletEndpoint: onlyWallets,
    // The order matters: closing the popup lets `openAddAccount` continue, and it then returns
    // what `onSent` has recorded.
    onSent: () => {
      onSent();
      close();
    },
  });
  return (
    <form className={styles.form} onSubmit={send} noValidate inert={busy}>
      <ReceivingAccount account={account} hasNextField={!onlyWallets} />
      {!onlyWallets && <AccountHolderField {...holder.props} enterKeyHint="done" />}
      <div className={styles.buttons}>
        <Button className={styles.cancel} onClick={close}>
          {t("Cancel")}
        </Button>
        <Button type="submit" className={styles.send} busy={busy}>
          {t("send")}
        </Button>
      </div>
    </form>
  );
}

/**
 * Opens a dialog in which the player can add an account. Returns `true` if an account may have been added. In that
 * case, all lists of accounts are refetched.
 */
export const openAddAccount = async (options: Options = {}): Promise<boolean> => {
  // The popup only reports that it has closed, not why. This stays `false` after a cancel and is
  // set only through the form.
  let sent = false;
  const onSent = () => {
    sent = true;
  };
  // Ignores taps outside, because an accidental one would discard everything that the player has entered.
  await openPopup((close) => <AddAccountDialog {...options} close={close} onSent={onSent} />, {
    ignoreOutsideTap: true,
  }).closed;
  return sent;
};
