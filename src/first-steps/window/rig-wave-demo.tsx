/*
 * Animates a line-drawn figure waving one hand. The frame number drives the motion: the hand's
 * place, the arm that ends in it, the third joint and the count in the captions are worked out
 * from it on each render. The button only switches playing, and an effect runs the timer while
 * that is true, so a pause keeps the current frame and the next start goes on from there.
 */
import { useEffect, useState } from "react";
import { TAU } from "../../shell/numbers";
import { formatMessage } from "../../shell/texts";
import { useLocalizedMessages } from "../../shell/window/desktop-i18n";
import { Button } from "../../ui/button";
import { ONBOARDING_MESSAGES } from "../onboarding-texts";
import styles from "./rig-wave-demo.module.css";

const FRAME_COUNT = 30;
const FRAME_MS = 85;

/** The hand draws a figure of eight; the last frame repeats the first. */
function handAt(frame: number) {
  // Dividing by 29 rather than 30 brings the last frame to a full turn: frames 0 and 29 both put
  // the hand at (94, 22).
  const angle = (frame / (FRAME_COUNT - 1)) * TAU;
  return { x: 82 + 12 * Math.cos(angle), y: 22 + 12 * Math.sin(2 * angle) };
}

/** A small stuffed figure with buttons for joints, which shows how they make a wave. */
export function RigWaveDemo() {
  const words = useLocalizedMessages(ONBOARDING_MESSAGES);
  const [playing, setPlaying] = useState(false);
  const [frame, setFrame] = useState(0);

  useEffect(() => {
    if (!playing) return;
    // The updater form reads the newest frame, as a change of frame doesn't run this effect again.
    // 30 frames of 85 ms make a round of 2.55 seconds.
    const timer = setInterval(() => setFrame((shown) => (shown + 1) % FRAME_COUNT), FRAME_MS);
    return () => clearInterval(timer);
  }, [playing]);

  const hand = handAt(frame);
  const limbs = `M46 34V58M30 84L46 58L62 84M24 56L46 42L76 52L${hand.x} ${hand.y}`;
  const joints = [{ x: 46, y: 58 }, { x: 76, y: 52 }, hand];
  // Frames count from 0, while the texts get 1 to 30.
  const count = { current: frame + 1 };
  return (
    <section aria-label={words.rigLabel} className={styles.demo}>
      <svg viewBox="0 0 120 100" role="img" aria-label={formatMessage(words.rigFrameLabel, count)}>
        <path d={limbs} className={styles.seam} />
        <path d={limbs} />
        <path d={limbs} className={styles.stitches} />
        <circle cx={46} cy={20} r={15} className={styles.head} />
        <circle cx={46} cy={20} r={12} className={styles.stitches} />
        <path d="M41 18v1M51 18v1M43 24q3 3 6 0" className={styles.face} />
        {joints.map(({ x, y }, index) => (
          <g key={index} transform={`translate(${x} ${y})`}>
            <circle r={5} />
            <path d="M-1.5 0h0M1.5 0h0" className={styles.holes} />
          </g>
        ))}
      </svg>
      <Button size="small" onClick={() => setPlaying(!playing)}>
        {playing ? words.rigPause : words.rigPlay}
      </Button>
      <p>{playing ? formatMessage(words.rigPlaying, count) : words.rigIdle}</p>
    </section>
  );
}
