/*
 * Shows a dialog that the host asked for as a modal element, and sends back what the user answers.
 * `NativeDialog` opens the element and fills it with a message box or a file chooser, which both
 * report through the one `answer` function. An answer doesn't close the dialog here while the
 * connection lasts: the dialog goes when the host's state no longer lists it. Browsing to a folder
 * is an answer too, after which the same dialog can come back with another listing.
 */
import { useEffect, useLayoutEffect, useRef, useState } from "react";
import type { DeskDialog, DeskMessages } from "../messages";
import { deskWords } from "./desk-texts";
import { connection } from "./desktop";

type Answer = (answer: DeskMessages["dialog"]["answer"]) => void;
/**
 * Narrows the union to the dialogs of one kind, so that each component can read the fields of its
 * own kind without a check.
 */
type DialogOf<Kind> = Extract<DeskDialog, { kind: Kind }>;

/**
 * The answer is the position of the button, not its label: with two buttons, the second gives `{
 * button: 1 }`. Labels serve as React keys, so they must differ within one dialog.
 */
function MessageBox({ dialog, answer }: { dialog: DialogOf<"message">; answer: Answer }) {
  return (
    <>
      <p>{dialog.message}</p>
      {dialog.detail && <p className="detail">{dialog.detail}</p>}
      <footer>
        {dialog.buttons.map((label, button) => (
          <button key={label} type="button" onClick={() => answer({ button })}>
            {label}
          </button>
        ))}
      </footer>
    </>
  );
}

/**
 * A click on a folder browses into it at once, while a click on a file only puts its path into the
 * field. Enter in the field browses to the path, and the primary button chooses whatever the field
 * holds by then.
 */
function FileChooser({ dialog, answer }: { dialog: DialogOf<"open">; answer: Answer }) {
  const { path: folder, parent, entries } = dialog.listing;
  // Only the first render takes the folder as the value. While the listing stays at the same path,
  // typed text survives new state from the host; another path brings a new chooser through its
  // key.
  const [path, setPath] = useState(folder);
  const field = useRef<HTMLInputElement>(null);
  // Every folder gets a chooser of its own, and the keyboard must come along.
  useEffect(() => field.current?.focus(), []);
  const words = deskWords();
  return (
    <>
      <div className="location">
        <button
          type="button"
          aria-label={words.parentFolder}
          disabled={!parent}
          onClick={() => answer({ browse: ".." })}
        >
          ↑
        </button>
        <input
          ref={field}
          aria-label={words.location}
          value={path}
          onChange={({ target }) => setPath(target.value)}
          onKeyDown={({ key }) => key === "Enter" && answer({ browse: path })}
        />
      </div>
      <ul className="entries">
        {entries.map((entry) => (
          <li key={entry.name}>
            <button
              type="button"
              data-folder={entry.isFolder || undefined}
              onClick={() => (entry.isFolder ? answer({ browse: entry.path }) : setPath(entry.path))}
            >
              {entry.name}
            </button>
          </li>
        ))}
      </ul>
      <footer>
        {dialog.missing && <p role="alert">{words.missing}</p>}
        <button type="button" onClick={() => answer({ choose: null })}>
          {words.cancel}
        </button>
        <button type="button" className="primary" onClick={() => answer({ choose: path })}>
          {dialog.buttonLabel ?? words.open}
        </button>
      </footer>
    </>
  );
}

export function NativeDialog({ dialog }: { dialog: DeskDialog }) {
  const element = useRef<HTMLDialogElement>(null);
  // Before any effect of its content, which may take the keyboard.
  useLayoutEffect(() => element.current?.showModal(), []);
  const answer: Answer = (given) => {
    // Once the application has quit, nobody else is there to take the dialog away.
    if (connection.ending) element.current?.close();
    else connection.send({ type: "dialog", dialogId: dialog.id, answer: given });
  };

  // Escape raises the cancel event, so it must give an answer as well: no path for a file chooser,
  // the dialog's own cancel button for a message box.
  return (
    <dialog
      ref={element}
      aria-label={dialog.title}
      onCancel={() => answer(dialog.kind === "open" ? { choose: null } : { button: dialog.cancelButton })}
    >
      <h2>{dialog.title}</h2>
      {dialog.kind === "open" ? (
        <FileChooser key={dialog.listing.path} dialog={dialog} answer={answer} />
      ) : (
        <MessageBox dialog={dialog} answer={answer} />
      )}
    </dialog>
  );
}
