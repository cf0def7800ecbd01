/*
 * Shows the ways to make a character as a row of buttons and reports presses to the owner. It
 * keeps no state: the pressed look follows the mode passed in, so a press shows only once the
 * owner passes the new mode back.
 */
import { useLocalizedMessages } from "../../shell/window/desktop-i18n";
import { Badge } from "../../ui/card";
import { creatorPageTexts } from "../creator-page-texts";
import styles from "./mode-tabs.module.css";

/**
 * The CreatorMode type is derived from this list. A new mode also needs a button written out below
 * and a route in CharacterCreator's table.
 */
export const CREATOR_MODES = ["template-face", "photo-rig"] as const;
export type CreatorMode = (typeof CREATOR_MODES)[number];

interface ModeTabsProps {
  mode: CreatorMode;
  onChoose(mode: CreatorMode): void;
  /**
   * Separate from onChoose because video is not a CreatorMode, so the owner leaves its mode as it
   * is.
   */
  onVideo(): void;
}

/** The ways to make a character. Video characters have a page of their own, so their tab is never the chosen one. */
export function ModeTabs({ mode, onChoose, onVideo }: ModeTabsProps) {
  const words = useLocalizedMessages(creatorPageTexts);
  return (
    <fieldset aria-label={words.modeLabel} title={`${words.title}\n${words.subtitle}`} className={styles.tabs}>
      <button type="button" aria-pressed={mode === "template-face"} onClick={() => onChoose("template-face")}>
        {words.dollMode} <Badge className={styles.recommended}>{words.recommended}</Badge>
      </button>
      <button type="button" aria-pressed={mode === "photo-rig"} onClick={() => onChoose("photo-rig")}>
        {words.photoMode}
      </button>
      <button type="button" aria-pressed={false} onClick={onVideo}>
        {words.ultraMode}
      </button>
    </fieldset>
  );
}
