/** Calls back whenever the window loses the keyboard or is hidden, until the returned function is called. */
export function onFocusLoss(callback: () => void): () => void {
  const listening = new AbortController();
  const { signal } = listening;
  addEventListener("blur", callback, { signal });
  document.addEventListener("visibilitychange", () => document.hidden && callback(), { signal });
  return () => listening.abort();
}
