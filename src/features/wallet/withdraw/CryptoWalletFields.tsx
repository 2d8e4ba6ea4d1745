/*
 * Draws the token, network and address inputs of a crypto withdrawal. It keeps no state: values,
 * choices and errors come from the caller through `wallet`, and changes go back through the same
 * object.
 */
import { Select } from "~/controls/fields/Select";
import { TextField } from "~/controls/fields/TextField";
import { t } from "~/core/texts/texts";
import type { Withdrawal } from "./useWithdrawal";

/** Fields for a withdrawal to a crypto wallet. */
export function CryptoWalletFields({ wallet }: { wallet: Withdrawal["cryptoWallet"] }) {
  const { token, network, address, tokens, networks, chooseToken } = wallet;
  // True if there is no token to offer, or if the chosen token has no network. The check of
  // `token.value` keeps the note away before a token is chosen, when an empty network list is
  // normal.
  const closed = tokens.length === 0 || (!!token.value && networks.length === 0);
  return (
    <>
      <Select
        {...token.props}
        onChange={chooseToken}
        label={t("Token")}
        placeholder={t("PleaseSelectBank")}
        entries={tokens.map((name) => ({ value: name, label: name }))}
        note={closed && t("No network is open at the moment")}
      />
      <Select
        {...network.props}
        label={t("Network")}
        placeholder={t("PleaseSelectBank")}
        entries={networks.map(({ name, detail }) => ({ value: name, label: detail }))}
      />
      <TextField
        {...address.props}
        label={t("Wallet Address")}
        lines={2}
        autoComplete="off"
        autoCapitalize="none"
        spellCheck={false}
        enterKeyHint="done"
        mark={undefined}
      />
    </>
  );
}
