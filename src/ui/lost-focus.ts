/**
 * The `ref` of a screen's heading. Whoever leads to another screen in the same window goes with the old one, and so would
 * the focus: the new heading takes it, and is read out.
 */
export function takeLostFocus(heading: HTMLElement | null): void {
  if (document.hasFocus() && document.activeElement === document.body) heading?.focus({ preventScroll: true });
}
