/*
 * Shows one guide chapter's answer with two reply buttons, and carries out the reply that the user
 * picks. A click marks the reply as chosen at once, then asks the main process for that chapter's
 * action. The notice is worked out on each render from the chosen and the refused reply, so it
 * thanks the user first and turns into a failure only if the action is refused.
 */
import { useState } from "react";
import { formatMessage } from "../../shell/texts";
import { bridgeFor } from "../../shell/window/bridge-access";
import { useLocalizedMessages } from "../../shell/window/desktop-i18n";
import { Button } from "../../ui/button";
import { Card } from "../../ui/card";
import { Notices } from "../../ui/notice";
import { guideChannels } from "../channels";
import type { GuideChapter } from "../guide-chapters";
import { ONBOARDING_MESSAGES } from "../onboarding-texts";
import styles from "./onboarding-guide.module.css";
import { RigWaveDemo } from "./rig-wave-demo";

type ReplyId = keyof GuideChapter["actions"];

/** A chapter's answer and its two replies. Give it the chapter as its key: a new chapter starts with nothing chosen. */
export function ChapterCard({ chapter }: { chapter: GuideChapter }) {
  const words = useLocalizedMessages(ONBOARDING_MESSAGES);
  const [chosen, setChosen] = useState<ReplyId | null>(null);
  // Holds which reply failed, not just that one did: a late refusal of "a" stays hidden once "b"
  // is chosen.
  const [refused, setRefused] = useState<ReplyId | null>(null);

  async function choose(reply: ReplyId) {
    setChosen(reply);
    const action = chapter.actions[reply];
    // A reply without an action, such as "b" of chapter c3, is only acknowledged.
    if (!action) return;
    const done = await bridgeFor(guideChannels)
      .performOnboardingAction(action)
      .catch(() => false);
    // A rejected call counts as false here, the same as an action that can't be carried out.
    setRefused(done ? null : reply);
  }

  const acknowledgement = chosen && formatMessage(words.reply, { choice: words[`${chapter.key}${chosen}`] });
  return (
    <Card className={styles.answer}>
      <h2>{words[`${chapter.key}Title`]}</h2>
      <p>
        <strong>{words.guideAnswers}</strong>
        {words[`${chapter.key}Answer`]}
      </p>
      <Notices notice={chosen && chosen === refused ? words.failed : acknowledgement} />
      <fieldset aria-label={words.choicesLabel} className={styles.replies}>
        {(["a", "b"] as const).map((reply) => (
          <Button key={reply} aria-pressed={reply === chosen} onClick={() => choose(reply)}>
            {words[`${chapter.key}${reply}`]}
          </Button>
        ))}
      </fieldset>
      {chapter.hasRigDemo && <RigWaveDemo />}
    </Card>
  );
}
