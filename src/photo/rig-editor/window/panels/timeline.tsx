/*
 * Draws the selected clip's keyframes and a time slider over the same stretch, with buttons to
 * play, add, delete and try the clip on the pet. Time is a fraction of the clip from 0 to 1,
 * turned into seconds only for the clock. While the clip plays, the model advances `timelineTime`
 * on each frame and this renders again, but the memoised track is skipped as long as its props
 * keep their identity.
 */
import { type CSSProperties, memo } from "react";
import type { RigKeyframe } from "../../../../rig/document/rig-clip";
import { withOneDecimal } from "../../../../shell/decimals";
import type { DesktopLocale } from "../../../../shell/locale";
import { asPercent } from "../../../../shell/slider-range";
import { useDesktopI18n, useLocalizedMessages } from "../../../../shell/window/desktop-i18n";
import { Button } from "../../../../ui/button";
import { Card } from "../../../../ui/card";
import { Slider } from "../../../../ui/slider";
import { selectedClip, selectedKeyframe } from "../../editor-state";
import {
  addKeyframeAtTime,
  deleteKeyframe,
  isInnerKeyframe,
  showKeyframe,
  togglePlayback,
} from "../../edits/clip-edits";
import { motionTexts } from "../../texts/motion-texts";
import { useEditor } from "../editor-context";
import type { RigEditorModel } from "../rig-editor-model";
import { DeleteButton } from "./controls";
import styles from "./timeline.module.css";

/** With more keyframes than this, their markers are drawn as slim beads. */
const ROOMY_KEYFRAMES = 16;

/**
 * `memo` compares these four by identity. A fresh array or a wrapped editor on each render would
 * draw all markers again on every frame.
 */
interface KeyframeTrackProps {
  editor: RigEditorModel;
  locale: DesktopLocale;
  keyframes: readonly RigKeyframe[];
  /**
   * Has to be the very object from `keyframes`, because the pressed marker is found with `===`.
   * With undefined, no marker is pressed.
   */
  selected: RigKeyframe | undefined;
}

/** Left alone while the time runs, since a captured clip has hundreds of markers. */
const KeyframeTrack = memo(({ editor, locale, keyframes, selected }: KeyframeTrackProps) => (
  <div className={styles.track} data-crowded={keyframes.length > ROOMY_KEYFRAMES}>
    {keyframes.map((keyframe) => (
      <button
        key={keyframe.id}
        type="button"
        title={asPercent(keyframe.time, locale)}
        aria-pressed={keyframe === selected}
        style={{ "--time": keyframe.time } as CSSProperties}
        onClick={() => editor.show(showKeyframe(keyframe))}
      />
    ))}
  </div>
));

/** The selected clip as a length of yarn with a marker for each keyframe. */
export function Timeline() {
  const words = useLocalizedMessages(motionTexts);
  const { locale } = useDesktopI18n();
  const { editor, state } = useEditor();
  const clip = selectedClip(state);
  // Comes after the hooks, whose order must not depend on whether there is a clip.
  if (!clip) return null;
  const { isPlaying } = state.tools;
  const selected = selectedKeyframe(state);

  // Moving the slider sets the time and `isPlaying: false` in one change, so no frame can carry
  // the time on in between. The clock shows 0.5 s for a time of 0.25 in a clip of 2000 ms. Playing
  // on the pet is only offered if the host can do it, and is disabled while a task is busy, as
  // `run` would then return null at once.
  return (
    <Card aria-label={words.time} className={styles.timeline}>
      <Button
        aria-label={isPlaying ? words.pause : words.play}
        data-playing={isPlaying}
        className={styles.play}
        onClick={() => editor.adjust(togglePlayback)}
      />
      <div data-cloth="scarf">
        <KeyframeTrack {...{ editor, locale, selected }} keyframes={clip.keyframes} />
        <Slider
          hideLabel
          label={words.time}
          value={state.view.timelineTime}
          min={0}
          max={1}
          step={0.005}
          format={asPercent}
          onChange={(timelineTime) => editor.show({ view: { timelineTime }, tools: { isPlaying: false } })}
        />
      </div>
      <span className={styles.clock}>
        {withOneDecimal((state.view.timelineTime * clip.durationMs) / 1000, locale)} s
      </span>
      <div className={styles.buttons}>
        <Button size="small" onClick={() => editor.edit(addKeyframeAtTime(editor.newId("key")))}>
          {words.addKeyframe}
        </Button>
        <DeleteButton disabled={!isInnerKeyframe(selected)} onClick={() => editor.edit(deleteKeyframe)}>
          {words.deleteKeyframe}
        </DeleteButton>
        {editor.canPlayOnPet && (
          <Button size="small" disabled={state.busy !== null} onClick={() => void editor.playClipOnPet()}>
            {words.playOnPet}
          </Button>
        )}
      </div>
    </Card>
  );
}
