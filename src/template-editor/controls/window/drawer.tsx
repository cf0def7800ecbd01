import { type ReactNode, useId, useLayoutEffect, useRef } from "react";
import { useLocalizedMessages } from "../../../shell/window/desktop-i18n";
import { Button } from "../../../ui/button";
import type { Cloth } from "../../../ui/card";
import { Eyebrow } from "../../../ui/screen";
import { showModal } from "../../../ui/show-modal";
import { TEMPLATE_EDITOR_MESSAGES } from "../../editor-texts";
import styles from "./drawer.module.css";

interface DrawerProps {
  kicker: string;
  title: string;
  cloth: Cloth;
  /** Buttons before "Done". */
  tools?: ReactNode;
  /** Stays in place above what scrolls. */
  rail?: ReactNode;
  footer?: ReactNode;
  /** Names what the drawer shows; another page starts at its top. */
  page?: string;
  /** The next step is a button inside, and "Done" only closes. */
  hasNextStep?: boolean;
  /** Called on "Done", on Escape and on a press beside the drawer. It is open for as long as it is rendered. */
  onClose(): void;
  children: ReactNode;
}

/** A modal dialog that covers the workbench and leaves the preview in plain sight. */
export function Drawer({ kicker, title, cloth, tools, rail, footer, page, hasNextStep, ...drawer }: DrawerProps) {
  const words = useLocalizedMessages(TEMPLATE_EDITOR_MESSAGES);
  const dialog = useRef<HTMLDialogElement>(null);
  const done = useRef<HTMLButtonElement>(null);
  const titleId = useId();

  useLayoutEffect(() => {
    showModal(dialog.current);
    done.current?.focus();
  }, []);

  return (
    <dialog
      ref={dialog}
      closedby="any"
      data-drawer
      aria-labelledby={titleId}
      data-cloth={cloth}
      className={styles.drawer}
      onClose={drawer.onClose}
    >
      <header className={styles.header}>
        <div>
          <Eyebrow>{kicker}</Eyebrow>
          <h2 id={titleId}>{title}</h2>
        </div>
        {tools}
        <Button
          ref={done}
          tone={hasNextStep ? "plain" : "primary"}
          size="small"
          onClick={() => dialog.current?.close()}
        >
          {words.done}
        </Button>
      </header>
      {rail}
      <div key={page} className={styles.page}>
        {drawer.children}
      </div>
      {footer && <footer className={styles.footer}>{footer}</footer>}
    </dialog>
  );
}

interface RailProps<Id extends string> {
  label: string;
  tabs: readonly { id: Id; label: string; picture: ReactNode; mark?: ReactNode }[];
  /** Absent while the pages are in a drawer that is closed. */
  current?: Id;
  onChoose(id: NoInfer<Id>): void;
}

/** Round pictures in a line, each of which leads to a page. */
export function Rail<Id extends string>({ label, tabs, current, onChoose }: RailProps<Id>) {
  return (
    <nav aria-label={label} className={styles.rail}>
      {tabs.map(({ id, label, picture, mark }) => (
        <button
          key={id}
          type="button"
          aria-current={id === current}
          aria-haspopup={current ? undefined : "dialog"}
          onClick={() => onChoose(id)}
        >
          <span className={styles.medallion}>{picture}</span>
          {mark && <span className={styles.mark}>{mark}</span>}
          {label}
        </button>
      ))}
    </nav>
  );
}
