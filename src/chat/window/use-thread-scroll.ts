import { useEffect, useLayoutEffect, useRef, useState } from "react";

/** A reader this close to the end is taken along when more is written. */
const NEAR_END_PX = 72;

interface Line {
  id: string;
  isMine: boolean;
}

/** The first of these that reaches below `top`, or else the last. */
function firstBelow(elements: HTMLCollection, top: number) {
  // Halving what is left: there may be many, and this runs with every turn of the wheel.
  let [first, end] = [0, elements.length - 1];
  while (first < end) {
    const middle = (first + end) >> 1;
    const { offsetTop, offsetHeight } = elements[middle] as HTMLElement;
    if (offsetTop + offsetHeight > top) end = middle;
    else first = middle + 1;
  }
  return elements[first] as HTMLElement | undefined;
}

/** How far down the list a line is. Its own offset counts from its group. */
const topOf = (line: HTMLElement) => line.offsetTop + line.parentElement!.offsetTop;

/** The topmost line in sight, and how far down the list it was. */
function anchorIn(scroller: HTMLElement) {
  const group = firstBelow(scroller.querySelector("ol")!.children, scroller.scrollTop);
  const line = group && firstBelow(group.children, scroller.scrollTop - group.offsetTop);
  return line && { line, top: topOf(line) };
}

/**
 * Keeps a thread at its end while the reader is there. Elsewhere it keeps the lines in sight where they are, whatever
 * is added above them, and counts what others add below. A new `revealKey` leads to the end from anywhere.
 */
export function useThreadScroll(lines: readonly Line[], revealKey: unknown) {
  const scroller = useRef<HTMLDivElement>(null);
  const view = useRef({ isAtEnd: true, anchor: undefined as ReturnType<typeof anchorIn>, revealKey });
  const [lastSeenId, setLastSeenId] = useState<string>();
  const lastId = lines.at(-1)?.id;

  const onScroll = () => {
    const list = scroller.current;
    if (!list) return;
    view.current.isAtEnd = list.scrollHeight - list.scrollTop - list.clientHeight < NEAR_END_PX;
    view.current.anchor = anchorIn(list);
    if (view.current.isAtEnd) setLastSeenId(lastId);
  };

  useLayoutEffect(() => {
    const list = scroller.current;
    if (!list) return;
    const { isAtEnd, anchor } = view.current;
    if (isAtEnd || view.current.revealKey !== revealKey) {
      list.scrollTop = list.scrollHeight;
      view.current.isAtEnd = true;
      setLastSeenId(lines.at(-1)?.id);
    } else if (anchor?.line.isConnected && topOf(anchor.line) !== anchor.top) {
      list.scrollTop += topOf(anchor.line) - anchor.top;
    }
    Object.assign(view.current, { anchor: anchorIn(list), revealKey });
  }, [lines, revealKey]);

  // A notice that appears beside the list takes room from it, and must not push the last line out of sight.
  useEffect(() => {
    const list = scroller.current;
    if (!list) return;
    const observer = new ResizeObserver(() => view.current.isAtEnd && list.scrollTo(0, list.scrollHeight));
    observer.observe(list);
    return () => observer.disconnect();
  }, []);

  const unseen = lines.slice(lines.findIndex(({ id }) => id === lastSeenId) + 1).filter(({ isMine }) => !isMine).length;
  const showLatest = () => scroller.current?.scrollTo({ top: scroller.current.scrollHeight, behavior: "smooth" });
  return { scroller, onScroll, unseen, showLatest };
}
