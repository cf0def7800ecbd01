import { menuChannels } from "../../../companions/channels";
import { bridgeFor } from "../../../shell/window/bridge-access";
import { useLocalizedMessages } from "../../../shell/window/desktop-i18n";
import { Button } from "../../../ui/button";
import { Card } from "../../../ui/card";
import { videoTexts } from "../video-texts";
import { useWindowHandling } from "./use-window-handling";
import styles from "./video-pet.module.css";

/** Stands in for a companion that has no video to show. It can be dragged, and has the companion's menu. */
export function RepairSign() {
  const words = useLocalizedMessages(videoTexts);
  return (
    <div className={styles.sign} {...useWindowHandling()}>
      <Card cloth="honey" aria-label={words.nothingToPlay}>
        <img src="/assets/creator/green-screen-example.webp" alt="" />
        <p role="alert">{words.nothingToPlay}</p>
        <Button tone="primary" size="small" onClick={() => bridgeFor(menuChannels).openImportWindow()}>
          {words.repair}
        </Button>
      </Card>
    </div>
  );
}
