import { Dialog } from "@base-ui/react/dialog";
import { LoadingIndicator } from "../LoadingIndicator";
import { openPopup } from "./openPopup";
import styles from "./withLoadingDialog.module.css";

/**
 * Shows a loading dialog that blocks taps until `result` resolves. If the dialog is closed before that, for example by
 * the back key, the function resolves to `undefined`.
 */
export const withLoadingDialog = async <Result extends object>(
  name: string,
  result: Promise<Result>,
): Promise<Result | undefined> => {
  const loader = openPopup(
    () => (
      <div className={styles.loader}>
        <Dialog.Title className="visually-hidden">{name}</Dialog.Title>
        <LoadingIndicator />
      </div>
    ),
    { ignoreOutsideTap: true },
  );
  const first = await Promise.race([result, loader.closed]);
  loader.close();
  return typeof first === "boolean" ? undefined : first;
};
