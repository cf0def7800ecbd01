import type { ComponentProps, ReactNode } from "react";
import { classNames } from "./class-names";
import { takeLostFocus } from "./lost-focus";
import { Screen } from "./screen";
import styles from "./workbench.module.css";

/** A page of the import window: a slim header, and under it all the room for one workspace. */
export function WorkshopPage({
  title,
  controls,
  children,
}: {
  title: string;
  controls?: ReactNode;
  children: ReactNode;
}) {
  return (
    <Screen className={styles.page}>
      <header className={styles.header}>
        <h1 ref={takeLostFocus} tabIndex={-1}>
          {title}
        </h1>
        {controls}
      </header>
      {children}
    </Screen>
  );
}

interface WorkspaceProps extends ComponentProps<"div"> {
  preview: ReactNode;
  /** Stays in sight under the steps, which scroll. */
  footer: ReactNode;
}

/** What is being made, and beside it the workbench with the steps that change it. */
export function Workspace({ preview, footer, children, className, ...rest }: WorkspaceProps) {
  return (
    <div className={classNames(styles.workspace, className)} {...rest}>
      {preview}
      <div className={styles.bench}>
        <div className={styles.steps}>{children}</div>
        {footer}
      </div>
    </div>
  );
}

/** A workspace's preview: a stage that takes all the room, above a shelf. */
export function PreviewCard({ className, ...rest }: ComponentProps<"section">) {
  return <section className={classNames(styles.preview, className)} {...rest} />;
}
