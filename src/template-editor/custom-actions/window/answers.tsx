import type { MouseEvent } from "react";
import { useDesktopI18n } from "../../../shell/window/desktop-i18n";
import { Button } from "../../../ui/button";
import { Row } from "../../../ui/group";
import { mediaTexts } from "../../media-texts";
import styles from "./custom-actions.module.css";

interface AnswersProps {
  yes: string;
  onNo(): void;
  onYes(): void;
}

/** The second half of a double click on the button that asks is no answer, and leaves the keyboard with the harmless one. */
const answering = (answer: () => void) => ({
  onMouseDown: (event: MouseEvent) => event.detail > 1 && event.preventDefault(),
  onClick: ({ detail }: MouseEvent) => detail < 2 && answer(),
});

/** The answers to a question about a saved action. They take the place of the button that asks it. */
export function Answers({ yes, onNo, onYes }: AnswersProps) {
  const { locale } = useDesktopI18n();
  return (
    <Row>
      <Button size="small" autoFocus {...answering(onNo)}>
        {mediaTexts.cancel[locale]}
      </Button>
      <Button size="small" className={styles.delete} {...answering(onYes)}>
        {yes}
      </Button>
    </Row>
  );
}
