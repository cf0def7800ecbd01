/*
 * Shows how a captured clip came about: a table of facts taken from the stored capture, and below
 * it a small drawing of the confidence over the samples. Everything is read from the capture that
 * is passed in; nothing is edited here. Samples go through two scaling helpers into one SVG
 * polyline, beside a level line at the least pose confidence.
 */
import type { VideoMocapCapture } from "../../../../rig/document/rig-clip";
import { withOneDecimal } from "../../../../shell/decimals";
import { asPercent } from "../../../../shell/slider-range";
import { formatMessage } from "../../../../shell/texts";
import { useDesktopI18n, useLocalizedMessages } from "../../../../shell/window/desktop-i18n";
import { Hint } from "../../../../ui/group";
import { LEAST_POSE_CONFIDENCE } from "../../../capture/pose-gaps";
import { capturePanelTexts } from "../../texts/capture-panel-texts";
import styles from "./capture.module.css";
import { Facts } from "./controls";

const MODEL_NAMES = { lite: "Lite", full: "Full", heavy: "Heavy" };
/**
 * The SVG's own units. The drawing is stretched to its box without keeping proportions, so only
 * relative places matter.
 */
const CURVE = { width: 180, height: 44 };

/**
 * SVG counts y downwards, so confidence is turned over: 1 gives 0.0 at the top, 0.5 gives 22.0 and
 * 0 gives 44.0 at the bottom.
 */
const heightOf = (confidence: number) => (CURVE.height * (1 - confidence)).toFixed(1);

function ConfidenceCurve({ values }: { values: readonly number[] }) {
  const words = useLocalizedMessages(capturePanelTexts);
  if (values.length === 0) return <Hint>{words.noCurve}</Hint>;
  // Spreads the samples evenly from edge to edge: three samples land at 0.0, 90.0 and 180.0. A
  // single sample goes to the middle, since index / (length - 1) would be 0 / 0 and put NaN into
  // the points.
  const placeOf = (index: number) => (CURVE.width * (values.length > 1 ? index / (values.length - 1) : 0.5)).toFixed(1);
  return (
    <figure className={styles.curve}>
      <figcaption>{words.curve}</figcaption>
      <svg
        role="img"
        aria-label={words.curvePicture}
        viewBox={`0 0 ${CURVE.width} ${CURVE.height}`}
        preserveAspectRatio="none"
      >
        <path d={`M0 ${heightOf(LEAST_POSE_CONFIDENCE)}H${CURVE.width}`} />
        <polyline points={values.map((value, index) => `${placeOf(index)},${heightOf(value)}`).join(" ")} />
      </svg>
    </figure>
  );
}

/** How a captured action came about. */
export function CaptureRecord({ capture }: { capture: VideoMocapCapture }) {
  const words = useLocalizedMessages(capturePanelTexts);
  const { locale } = useDesktopI18n();
  // The short names are also the placeholder names handed to the message texts, so renaming one
  // here means changing the texts too.
  const { detectedFrameCount: detected, sampledFrameCount: sampled } = capture;
  const { interpolatedFrameCount: interpolated, droppedFrameCount: dropped } = capture;
  return (
    <>
      <Facts
        rows={[
          [words.source, capture.videoName],
          [words.model, MODEL_NAMES[capture.modelVariant]],
          [words.inference, words[capture.inferenceMode]],
          [words.sampling, `${capture.sampleRate} fps`],
          [words.found, formatMessage(words.frames, { detected, sampled })],
          [words.gaps, formatMessage(words.gapCounts, { interpolated, dropped })],
          [words.confidence, asPercent(capture.averageConfidence, locale)],
          [words.perFrame, `${withOneDecimal(capture.averageInferenceMs, locale)} ms`],
        ]}
      />
      <ConfidenceCurve values={capture.confidenceSamples} />
    </>
  );
}
