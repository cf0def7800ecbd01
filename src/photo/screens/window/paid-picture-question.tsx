import { useLocalizedMessages } from "../../../shell/window/desktop-i18n";
import { Question } from "../../../ui/question";
import { paidPictureTexts } from "../texts/paid-picture-texts";

/** Whether the cloud's picture may go. A new one would be paid for again. */
export function PaidPictureQuestion({ onKeep, onDiscard }: { onKeep(): void; onDiscard(): void }) {
  const words = useLocalizedMessages(paidPictureTexts);
  return (
    <Question title={words.question} no={words.keep} yes={words.discard} onNo={onKeep} onYes={onDiscard}>
      {words.consequence}
    </Question>
  );
}
