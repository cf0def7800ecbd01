/**
 * Where the windows lie in a browser's tab, each page hears this before the tab is closed or loads anew. The browser asks its
 * user when a page prevents it.
 */
export const TAB_LEAVING = "tab-leaving";

/** For a page whose window would ask before it closes. The returned function ends it. */
export function askBeforeTabIsLeft(wouldWindowAsk: () => boolean): () => void {
  const listener = (leaving: Event) => {
    if (wouldWindowAsk()) leaving.preventDefault();
  };
  addEventListener(TAB_LEAVING, listener);
  return () => removeEventListener(TAB_LEAVING, listener);
}
