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
  const angle = (frame / (FRAME_COUNT - 1)) * TAU;
  return { x: 82 + 12 * Math.cos(angle), y: 22 + 12 * Math.sin(2 * angle) };
}

/** A line figure that shows how joints make a wave. */
export function RigWaveDemo() {
  const words = useLocalizedMessages(ONBOARDING_MESSAGES);
  const [playing, setPlaying] = useState(false);
  const [frame, setFrame] = useState(0);

  useEffect(() => {
    if (!playing) return;
    const timer = setInterval(() => setFrame((shown) => (shown + 1) % FRAME_COUNT), FRAME_MS);
    return () => clearInterval(timer);
  }, [playing]);

  const hand = handAt(frame);
  const count = { current: frame + 1 };
  return (
    <section aria-label={words.rigLabel} className={styles.demo}>
      <svg viewBox="0 0 120 100" role="img" aria-label={formatMessage(words.rigFrameLabel, count)}>
        <path d={`M56 30V56M36 78L56 56L76 78M56 38L84 50L${hand.x} ${hand.y}`} />
        <circle cx={56} cy={20} r={10} className={styles.head} />
        <circle cx={56} cy={56} r={5} />
        <circle cx={hand.x} cy={hand.y} r={5} />
      </svg>
      <Button size="small" onClick={() => setPlaying(!playing)}>
        {playing ? words.rigPause : words.rigPlay}
      </Button>
      <p>{playing ? formatMessage(words.rigPlaying, count) : words.rigIdle}</p>
    </section>
  );
}
