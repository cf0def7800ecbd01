/*
 * Lets the user choose a video of a person, set how it is to be read, and turn it into a clip. The
 * desk holds the video, its settings and the progress, and the tab draws itself from that store.
 * The busy flag of the editor, not the desk, tells whether a capture is running. Control goes from
 * the file button to the desk, from the video element's events back to the desk, and from the
 * start button to the capture with that same element.
 */
import { useRef } from "react";
import { withOneDecimal } from "../../../../shell/decimals";
import { asPercent } from "../../../../shell/slider-range";
import { formatMessage } from "../../../../shell/texts";
import { useDesktopI18n, useLocalizedMessages } from "../../../../shell/window/desktop-i18n";
import { useStore } from "../../../../shell/window/use-store";
import { Button } from "../../../../ui/button";
import { FileButton } from "../../../../ui/file-button";
import { Hint, Row } from "../../../../ui/group";
import { ProgressBar } from "../../../../ui/progress";
import { MAX_CAPTURE_MS } from "../../../capture/capture-settings";
import { VIDEO_FILE_TYPES } from "../../../video-file";
import type { PoseModelVariant } from "../../../vision/pose";
import { capturePanelTexts } from "../../texts/capture-panel-texts";
import type { CaptureDesk } from "../capture-desk";
import { useEditor } from "../editor-context";
import styles from "./capture.module.css";
import { Facts, Field, RigSlider, Warning } from "./controls";

/**
 * Each name is both a key of the desk's settings and a key of the texts, and "as const" keeps the
 * names literal so that both lookups are type-checked. The sample rate is shown as a plain number,
 * the other two as percentages.
 */
const SLIDERS = [
  { name: "sampleRate", min: 4, max: 15, step: 1, format: String },
  { name: "smoothing", min: 0, max: 1, step: 0.02, format: asPercent },
  { name: "motionScale", min: 0.3, max: 1.5, step: 0.05, format: asPercent },
] as const;

/**
 * Changes go straight to the desk as partial settings with just the changed key; they are not
 * edits of the rig. The model can't be switched while a capture runs.
 */
function CaptureSettings({ desk, isCapturing }: { desk: CaptureDesk; isCapturing: boolean }) {
  const words = useLocalizedMessages(capturePanelTexts);
  // Subscribes to the desk by itself, so a changed setting comes back through the store as the new
  // value of its control.
  const { settings } = useStore(desk);
  return (
    <>
      <Field label={words.poseModel}>
        {(id) => (
          <select
            id={id}
            disabled={isCapturing}
            value={settings.modelVariant}
            onChange={({ target }) => desk.change({ modelVariant: target.value as PoseModelVariant })}
          >
            {(["lite", "full", "heavy"] as const).map((variant) => (
              <option key={variant} value={variant}>
                {words[variant]}
              </option>
            ))}
          </select>
        )}
      </Field>
      {SLIDERS.map(({ name, ...range }) => (
        <RigSlider
          key={name}
          {...range}
          label={words[name]}
          value={settings[name]}
          onChange={(value) => desk.change({ [name]: value })}
        />
      ))}
    </>
  );
}

export function CaptureTab({ desk }: { desk: CaptureDesk }) {
  const words = useLocalizedMessages(capturePanelTexts);
  const { locale } = useDesktopI18n();
  const { editor, state } = useEditor();
  const { video, progress } = useStore(desk);
  // The capture is given the very element on show, so it must stay mounted until the capture ends.
  // The element is keyed by the video's address: another address makes a new element, and this ref
  // then points to that one.
  const view = useRef<HTMLVideoElement>(null);
  const isCapturing = state.busy === "capturing";
  // Poses are captured for human rigs only. The return stands after all the hooks, because React
  // needs them called in the same order on every render, also when the species changes.
  if (state.document.rig.species !== "human") return <Warning>{words.humansOnly}</Warning>;

  // Compares in milliseconds but shows seconds: 12.5 becomes 12500 for the comparison and stays
  // 12.5 in the text. A length of exactly MAX_CAPTURE_MS still gets the plain wording; only a
  // longer one gets the other.
  const lengthOf = (seconds: number) =>
    formatMessage(seconds * 1000 > MAX_CAPTURE_MS ? words.secondsCut : words.seconds, {
      seconds: withOneDecimal(seconds, locale),
    });
  // A duration of 0 stands for a video whose length isn't known yet: the start button stays
  // disabled and the length reads as still being loaded. During a capture the file button, the
  // start button and the video's own controls are off as well, so the user can't replace or move
  // the video from here, and the cancel button appears.
  return (
    <>
      {!video && <Hint>{words.intro}</Hint>}
      <FileButton
        size={video ? "small" : "medium"}
        accept={VIDEO_FILE_TYPES}
        disabled={isCapturing}
        onPick={([file]) => desk.chooseMotionVideo(file)}
      >
        {words.choose}
      </FileButton>
      {video && (
        <>
          <video
            key={video.address}
            ref={view}
            src={video.address}
            controls={!isCapturing}
            muted
            playsInline
            preload="auto"
            className={styles.video}
            onLoadedMetadata={({ currentTarget }) => desk.noteMetadata(currentTarget)}
            onError={() => desk.refuseUnreadable()}
          />
          {progress && (
            <>
              <ProgressBar label={words.capturing} value={progress.completedFrames} max={progress.totalFrames} />
              <Hint>
                {formatMessage(words.progress, {
                  completed: progress.completedFrames,
                  total: progress.totalFrames,
                  detected: progress.detectedFrames,
                  mode: words[progress.inferenceMode],
                })}
              </Hint>
            </>
          )}
          <Row>
            <Button
              tone={editor.hasUnsavedEdits ? "plain" : "primary"}
              disabled={isCapturing || video.duration === 0}
              onClick={() => view.current && void desk.captureClipFromVideo(view.current, locale)}
            >
              {isCapturing ? words.capturing : words.start}
            </Button>
            {isCapturing && <Button onClick={editor.cancelTask}>{words.cancel}</Button>}
          </Row>
          <Facts
            rows={[
              [words.file, video.name],
              [words.duration, video.duration > 0 ? lengthOf(video.duration) : words.reading],
            ]}
          />
          <CaptureSettings desk={desk} isCapturing={isCapturing} />
        </>
      )}
    </>
  );
}
