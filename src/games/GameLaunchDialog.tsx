/*
 * Shows a game's picture and name with buttons that start it through `onPlay`. The component only
 * tracks which button was tapped; launching is up to the caller. It has to be rendered inside a
 * Base UI dialog, because `Dialog.Title` needs the dialog's context.
 */
import { Dialog } from "@base-ui/react/dialog";
import { useState } from "react";
import { Button } from "~/controls/Button";
import { NetworkPicture } from "~/controls/NetworkPicture";
import type { GameRecord } from "~/core/records/game";
import { t } from "~/core/texts/texts";
import styles from "./GameLaunchDialog.module.css";
import { gameImageUrl } from "./gamePictures";

type Props = {
  game: GameRecord;
  /** Starts the game. The buttons are disabled until the promise resolves. */
  onPlay: (demo: boolean) => Promise<void>;
};

/** Lets the player start a game for real money, or as a demo if there is one. */
export function GameLaunchDialog({ game, onPlay }: Props) {
  // Holds the tapped button, or undefined when idle. Only that button shows as busy, but any value
  // disables both, so a demo and a real game can't be started together.
  const [busy, setBusy] = useState<"demo" | "real">();
  const play = async (demo: boolean) => {
    setBusy(demo ? "demo" : "real");
    // The reset below runs only after this promise resolves, so `onPlay` is expected to handle its
    // own failures.
    await onPlay(demo);
    setBusy(undefined);
  };
  return (
    <div className={styles.card}>
      <NetworkPicture className={styles.picture} url={gameImageUrl(game)} alt="" eager />
      <Dialog.Title className={`readable ${styles.name}`}>{game.name}</Dialog.Title>
      {game.hasDemo && (
        <Button
          className={`readable ${styles.demo}`}
          busy={busy === "demo"}
          disabled={!!busy}
          onClick={() => void play(true)}
        >
          {t("Demo")}
        </Button>
      )}
      <Button
        className={`readable ${styles.play}`}
        busy={busy === "real"}
        disabled={!!busy}
        onClick={() => void play(false)}
      >
        {t("Play now")}
      </Button>
    </div>
  );
}
