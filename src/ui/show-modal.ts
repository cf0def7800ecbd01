/**
 * Shows the dialog. It may open under the pointer, and the second click of a double click on what has opened it is for
 * nothing in it.
 */
export function showModal(dialog: HTMLDialogElement | null): void {
  const leftOver = new AbortController();
  const drop = (event: MouseEvent) => {
    if (event.detail < 2) return leftOver.abort();
    event.preventDefault();
    event.stopPropagation();
  };
  for (const type of ["mousedown", "click"] as const) {
    dialog?.addEventListener(type, drop, { capture: true, signal: leftOver.signal });
  }
  dialog?.showModal();
}
