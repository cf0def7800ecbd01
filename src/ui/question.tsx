import type { ReactNode } from "react";
import { Button } from "./button";
import { Dialog } from "./dialog";
import { Row } from "./group";

interface QuestionProps {
  title: string;
  /** The labels of the two answers. */
  no: string;
  yes: string;
  /** Also called on Escape. */
  onNo(): void;
  onYes(): void;
  /** What the user would lose. */
  children: ReactNode;
}

/** Asks before something that can't be undone. The harmless answer comes first, and so has the keyboard. */
export function Question({ title, no, yes, onNo, onYes, children }: QuestionProps) {
  return (
    <Dialog title={title} onClose={onNo}>
      <p>{children}</p>
      <Row>
        <Button onClick={onNo}>{no}</Button>
        <Button tone="primary" onClick={onYes}>
          {yes}
        </Button>
      </Row>
    </Dialog>
  );
}
