/**
 * Call when something opens that may lie under the pointer: the second click of a double click on what has opened it is
 * for nothing in it. Returns a function that ends this.
 */
export function dropLeftOverClicks(opened: HTMLElement | null): () => void {
  const leftOver = new AbortController();
  const drop = (event: MouseEvent) => {
    if (event.detail < 2) return leftOver.abort();
    event.preventDefault();
    event.stopPropagation();
  };
  for (const type of ["mousedown", "click"] as const) {
    opened?.addEventListener(type, drop, { capture: true, signal: leftOver.signal });
  }
  return () => leftOver.abort();
}
