/*
 * Shows how the present rig was found and offers to find it anew. Everything comes from the
 * editor's state, so the facts change by themselves once a run has put its result there. The
 * button only starts the run; its hints and errors are handled by the editor.
 */
import { asPercent } from "../../../../shell/slider-range";
import { formatMessage } from "../../../../shell/texts";
import { useDesktopI18n, useLocalizedMessages } from "../../../../shell/window/desktop-i18n";
import type { Picture } from "../../../../shell/window/surface";
import { Button } from "../../../../ui/button";
import { Hint } from "../../../../ui/group";
import { automationTexts } from "../../texts/automation-texts";
import { runEditorAutoRigging } from "../editor-auto-rigging";
import { useEditor } from "../editor-context";
import styles from "./automation-panel.module.css";
import { Facts, StoredWarnings } from "./controls";

/**
 * Model names are the same in every language. The null lets the localized word for a guess take
 * their place.
 */
const DETECTORS = { "mediapipe-pose": "MediaPipe Pose", "rtmpose-ap10k": "RTMPose / AP-10K", heuristic: null };

export function AutomationPanel({ picture }: { picture: Picture | null }) {
  const words = useLocalizedMessages(automationTexts);
  const { locale } = useDesktopI18n();
  const { editor, state } = useEditor();
  const { automation, cutout } = state.rig;
  const { keypointSource, keypointConfidence: confidence } = automation;
  const isScored = keypointSource === "rtmpose-ap10k";
  // The same number reads in two ways: 0.83 from the scored detector becomes a score of 83 in a
  // sentence, from another source a percentage in the locale's form.
  const grade = (share: number) =>
    isScored ? formatMessage(words.passed, { score: Math.round(share * 100) }) : asPercent(share, locale);
  const partCount = formatMessage(words.partCount, {
    count: cutout.parts.length,
    quality: asPercent(cutout.quality.score, locale),
  });

  // The button stands out only while the joints are guessed and there are no unsaved edits.
  // Confidence can be null, which shows as a dash, whereas 0 is graded like any other value.
  return (
    <>
      <h2>{words.title}</h2>
      <Hint>{words.intro}</Hint>
      <Button
        tone={keypointSource === "heuristic" && !editor.hasUnsavedEdits ? "primary" : "plain"}
        size="large"
        className={styles.find}
        disabled={!picture}
        onClick={() => picture && void runEditorAutoRigging(editor, picture)}
      >
        {state.busy === "auto-rigging" ? words.running : words.run}
      </Button>
      <Facts
        rows={[
          [words.keypoints, DETECTORS[keypointSource] ?? words.heuristic],
          [isScored ? words.score : words.confidence, confidence === null ? "—" : grade(confidence)],
          [words.layers, words[automation.layerSource]],
          [words.parts, cutout.enabled ? partCount : words.partsOff],
        ]}
      />
      <StoredWarnings warnings={automation.warnings} />
      <Hint>{words.local}</Hint>
    </>
  );
}
