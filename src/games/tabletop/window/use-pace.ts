/*
 * Derives the pace of the timed phases from the reduced-motion setting and the page's query
 * string.
 */
import { useMemo } from "react";
import { useReducedMotion } from "../../kit/window/use-reduced-motion";
import type { Pace } from "../tabletop-rules";

const PLAYTEST_TIMELINE_SCALE = 3;

export function usePace(): Pace {
  const reducedMotion = useReducedMotion();
  // The same object is returned until the setting changes, and the query is read again only then.
  return useMemo(() => {
    const isPlaytest = new URLSearchParams(location.search).get("tabletopPlaytest") === "1";
    // Reduced motion wins over slow motion and keeps the scale at 1.
    return { reducedMotion, timelineScale: isPlaytest && !reducedMotion ? PLAYTEST_TIMELINE_SCALE : 1 };
  }, [reducedMotion]);
}
