/*
 * Opens the language dialog as a popup with `blurred` set.
 */
import { openPopup } from "~/controls/dialogs/openPopup";
import { LanguageDialog } from "./LanguageDialog";

export const openLanguages = () => openPopup(() => <LanguageDialog />, { blurred: true });
