import { openDialog } from "~/controls/dialogs/dialogs";
import { LanguageDialog } from "./LanguageDialog";

export const openLanguages = () =>
  openDialog({ kind: "popup", popup: <LanguageDialog /> }, { blurred: true });
