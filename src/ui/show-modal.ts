import { dropLeftOverClicks } from "./left-over-clicks";

/** Shows the dialog, which may open under the pointer. */
export function showModal(dialog: HTMLDialogElement | null): void {
  dropLeftOverClicks(dialog);
  dialog?.showModal();
}
