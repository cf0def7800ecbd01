/*
 * Shows a game's sound, pause and restart buttons as a row of icons. The row keeps no state of its
 * own: `audio`, `paused` and `ended` decide how the buttons look, and a click goes out through the
 * handlers passed in. A button whose handle or handler is missing is left out. The pause and
 * result cards take the same `RestartControl` shape, so one object can serve them all.
 */
import type { ComponentProps } from "react";
import { useLocalizedMessages } from "../../../../shell/window/desktop-i18n";
import { Button } from "../../../../ui/button";
import { GAME_FRAME_TEXTS } from "../../frame-texts";
import type { TabletopAudioHandle } from "../use-tabletop-audio";
import styles from "./frame-controls.module.css";

const SPEAKER = "M4 10v4h3l4.5 4V6L7 10z";
/**
 * `filled` is painted in the text colour and `line` gets no fill. An empty `line` draws nothing,
 * so pause and resume need no case of their own.
 */
const ICONS = {
  soundOn: { filled: SPEAKER, line: "M15.5 9.5q2 2.5 0 5M18.5 7q4 5 0 10" },
  soundOff: { filled: SPEAKER, line: "m16 9.5 5 5m0-5-5 5" },
  pause: { filled: "M7.5 6.5h1.8v11H7.5zm7.2 0h1.8v11h-1.8z", line: "" },
  resume: { filled: "M8.5 6.5v11l9-5.5z", line: "" },
  restart: { filled: "M5 5.5V10h4.5z", line: "M7 8.5a6.4 6.4 0 1 1-1 6.5" },
};

interface IconButtonProps extends ComponentProps<"button"> {
  icon: keyof typeof ICONS;
  label: string;
}

/**
 * `rest` is spread last, so a caller's `className` or `onMouseDown` replaces the one set here.
 */
function IconButton({ icon, label, ...rest }: IconButtonProps) {
  return (
    // A click must not focus the button, or Space would press it again instead of playing.
    <Button
      size="small"
      className={styles.button}
      aria-label={label}
      title={label}
      onMouseDown={(event) => event.preventDefault()}
      {...rest}
    >
      <svg viewBox="0 0 24 24" aria-hidden="true">
        <path d={ICONS[icon].filled} fill="currentColor" />
        <path d={ICONS[icon].line} fill="none" />
      </svg>
    </Button>
  );
}

/** The way to another match. */
export interface RestartControl {
  label: string;
  run(): void;
}

interface FrameControlsProps {
  audio?: TabletopAudioHandle;
  paused: boolean;
  /**
   * Disables the pause button but leaves it in its place.
   */
  ended: boolean;
  onPausedChange?(paused: boolean): void;
  restart?: RestartControl;
}

export function FrameControls({ audio, paused, ended, onPausedChange, restart }: FrameControlsProps) {
  const texts = useLocalizedMessages(GAME_FRAME_TEXTS);
  // Names what a click will do, so a paused game shows "resume". The sound icon instead shows the
  // present state.
  const pauseAction = paused ? "resume" : "pause";
  return (
    <fieldset aria-label={texts.controls} className={styles.controls} data-runtime-i18n-ignore="true">
      {audio && (
        <IconButton
          icon={audio.enabled ? "soundOn" : "soundOff"}
          label={texts.sound}
          role="switch"
          aria-checked={audio.enabled}
          onClick={audio.toggle}
        />
      )}
      {onPausedChange && (
        <IconButton
          icon={pauseAction}
          label={texts[pauseAction]}
          disabled={ended}
          onClick={() => onPausedChange(!paused)}
        />
      )}
      {restart && <IconButton icon="restart" label={restart.label} onClick={restart.run} />}
    </fieldset>
  );
}
