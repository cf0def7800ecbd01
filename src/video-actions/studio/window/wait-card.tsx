/*
 * Shows a card while a cloud task runs, with a title, the time waited, three stages and a hint.
 * The kind picks an entry of the table below, and whether the task is finishing picks the phase
 * within it, so title, hint and marked stage change together. The card holds only a clock; start
 * and phase come from its caller.
 */
import { useEffect, useState } from "react";
import { Badge, Card } from "../../../ui/card";
import { waitTexts as words } from "../task-texts";
import { formatElapsed } from "../wording";
import { useStudio } from "./use-studio";
import styles from "./wait-card.module.css";

const WAITS = {
  video: {
    titles: [words.videoCloudTitle, words.videoFinishingTitle],
    hints: [words.videoWaitHint, words.finishingWaitHint],
    stages: [words.taskSubmitted, words.creatingVideo, words.finalizingAction],
  },
  "full-body": {
    titles: [words.fullBodyCloudTitle, words.fullBodyFinishingTitle],
    hints: [words.fullBodyWaitHint, words.fullBodyWaitHint],
    stages: [words.taskSubmitted, words.creatingPicture, words.finalizingCharacter],
  },
} as const;

interface WaitCardProps {
  kind: keyof typeof WAITS;
  /** Epoch milliseconds. */
  startedAt: number;
  /** The cloud has answered, and its work is being checked. */
  isFinishing: boolean;
}

export function WaitCard({ kind, startedAt, isFinishing }: WaitCardProps) {
  const { say } = useStudio();
  // React calls the function itself on the first render only.
  const [now, setNow] = useState(Date.now);
  useEffect(() => {
    // Reading the clock anew, not adding a second, keeps the time right when ticks come late.
    const ticking = setInterval(() => setNow(Date.now()), 1000);
    return () => clearInterval(ticking);
  }, []);

  const { titles, hints, stages } = WAITS[kind];
  // Phase 0 marks stage 0 as done and stage 1 as current; phase 1 moves both marks on by one.
  const phase = isFinishing ? 1 : 0;
  return (
    <Card cloth="plum" className={styles.card}>
      <img src="/assets/creator/cloud-method.webp" alt="" />
      <h2 aria-live="polite">{say(titles[phase])}</h2>
      <Badge cloth="cream">{say(words.waited, { time: formatElapsed((now - startedAt) / 1000) })}</Badge>
      <ol>
        {stages.map((stage, index) => (
          <li key={stage.en} aria-current={index === phase + 1 && "step"} data-done={index <= phase}>
            {say(stage)}
          </li>
        ))}
      </ol>
      <p>{say(hints[phase])}</p>
    </Card>
  );
}
