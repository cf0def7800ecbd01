/**
 * A window's page remembers its focused field while another window has the keyboard. A browser forgets that of a frame, so
 * the field takes the keyboard when the frame gets it back.
 */
export function keepFocusedField(): void {
  let blurred: EventTarget | null = null;
  let kept: EventTarget | null = null;
  addEventListener("focusout", ({ target }) => {
    blurred = target;
    // Whatever loses the keyboard by itself, and not with the whole page, has lost it for good.
    setTimeout(() => {
      blurred = null;
    });
  });
  addEventListener("blur", () => {
    kept = blurred;
  });
  // A press chooses anew.
  addEventListener("pointerdown", () => (kept = null), true);
  addEventListener("focus", () => {
    if (kept instanceof HTMLElement && document.activeElement === document.body) kept.focus({ preventScroll: true });
  });
}
