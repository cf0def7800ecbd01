import { useEffect, useState } from "react";
import { Badge, Card } from "../../../ui/card";
import { waitTexts as words } from "../task-texts";
import { formatElapsed } from "../wording";
import { useStudio } from "./use-studio";
import styles from "./wait-card.module.css";

const WAITS = {
  video: {
    titles: [words.videoCloudTitle, words.videoFinishingTitle],
    hint: words.videoWaitHint,
    stages: [words.taskSubmitted, words.creatingVideo, words.finalizingAction],
  },
  "full-body": {
    titles: [words.fullBodyCloudTitle, words.fullBodyFinishingTitle],
    hint: words.fullBodyWaitHint,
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
  const [now, setNow] = useState(Date.now);
  useEffect(() => {
    const ticking = setInterval(() => setNow(Date.now()), 1000);
    return () => clearInterval(ticking);
  }, []);

  const { titles, hint, stages } = WAITS[kind];
  const current = isFinishing ? 2 : 1;
  return (
    <Card cloth="plum" className={styles.card}>
      <img src="/assets/creator/cloud-method.webp" alt="" />
      <h2 aria-live="polite">{say(titles[isFinishing ? 1 : 0])}</h2>
      <Badge cloth="cream">{say(words.waited, { time: formatElapsed((now - startedAt) / 1000) })}</Badge>
      <ol>
        {stages.map((stage, index) => (
          <li key={stage.en} aria-current={index === current && "step"} data-done={index < current}>
            {say(stage)}
          </li>
        ))}
      </ol>
      <p>{say(hint)}</p>
    </Card>
  );
}
