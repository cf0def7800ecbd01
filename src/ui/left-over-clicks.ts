/**
 * Call when something opens that may lie under the pointer: the second click of a double click on what has opened it is
 * for nothing in it. Returns a function that ends this.
 * @param most So many quick clicks on one place are left over. Whoever goes on after them means it.
 */
export function dropLeftOverClicks(opened: HTMLElement | null, most = Number.POSITIVE_INFINITY): () => void {
  const leftOver = new AbortController();
  const drop = (event: MouseEvent) => {
    if (event.detail < 2 || event.detail > most) return leftOver.abort();
    event.preventDefault();
    event.stopPropagation();
  };
  for (const type of ["mousedown", "click"] as const) {
    opened?.addEventListener(type, drop, { capture: true, signal: leftOver.signal });
  }
  return () => leftOver.abort();
}
