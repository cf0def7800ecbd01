/*
 * Shows one notice in the task bar and tells the host when it is over. A timer, the dismiss button
 * or a click on a notification or link ends it, and each way goes through `end`. The component
 * never hides itself; it stays until the host's state drops the notice.
 */
import { useEffect, useState } from "react";
import type { DeskNotice } from "../messages";
import { deskWords } from "./desk-texts";
import { connection } from "./desktop";

const NOTICE_MS = 12_000;

/** A browser may refuse the clipboard; the text is shown, so that it can be copied by hand then. */
function ClipboardNotice({ text }: { text: string }) {
  // Null while the browser hasn't decided yet, so that no heading claims an outcome too early.
  const [copied, setCopied] = useState<boolean | null>(null);
  // Runs again only for another text, so a new render doesn't write to the clipboard a second
  // time.
  useEffect(() => {
    navigator.clipboard.writeText(text).then(
      () => setCopied(true),
      () => setCopied(false),
    );
  }, [text]);
  return (
    <div title={text}>
      {copied !== null && <strong>{deskWords()[copied ? "copied" : "copyByHand"]}</strong>}
      <code>{text}</code>
    </div>
  );
}

const end = (noticeId: number, clicked: boolean) => connection.send({ type: "notice", noticeId, clicked });

export function Notice({ notice }: { notice: DeskNotice }) {
  const { id } = notice;
  const words = deskWords();
  useEffect(() => {
    // The time counts from when the notice appears, and new renders with the same id don't restart
    // it. A notice that goes earlier clears its timer, so it isn't ended again later.
    const timer = setTimeout(() => end(id, false), NOTICE_MS);
    return () => clearTimeout(timer);
  }, [id]);

  return (
    <div role="status" className="notice">
      {notice.kind === "notification" && (
        <button type="button" title={notice.body} onClick={() => end(id, true)}>
          <strong>{notice.title}</strong>
          {notice.body}
        </button>
      )}
      {notice.kind === "clipboard" && <ClipboardNotice text={notice.text} />}
      {notice.kind === "link" && (
        <a href={notice.address} title={notice.address} target="_blank" rel="noreferrer" onClick={() => end(id, true)}>
          <strong>{words.openLink}</strong>
          {notice.address}
        </a>
      )}
      <button
        type="button"
        className="dismiss"
        aria-label={words.dismiss}
        // The keyboard stays where it is, since this button is about to go.
        onMouseDown={(press) => press.preventDefault()}
        onClick={() => end(id, false)}
      >
        ×
      </button>
    </div>
  );
}
