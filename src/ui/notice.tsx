import type { Ref } from "react";
import { classNames } from "./class-names";
import styles from "./notice.module.css";

interface NoticesProps {
  error?: string | null;
  notice?: string | null;
  className?: string;
  ref?: Ref<HTMLDivElement>;
}

/** What went wrong and what went well. The status line is always there, since only its changes are read out. */
export function Notices({ error, notice, className, ref }: NoticesProps) {
  return (
    <div ref={ref} className={classNames(styles.notices, className)}>
      {error && (
        <p role="alert" data-cloth="scarf">
          {error}
        </p>
      )}
      <p role="status" data-cloth="teal">
        {notice}
      </p>
    </div>
  );
}
