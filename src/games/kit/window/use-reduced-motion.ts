/*
 * Reads the system's wish for reduced motion, once or as a hook that renders again when it
 * changes.
 */
import { useSyncExternalStore } from "react";

const preference = () => matchMedia("(prefers-reduced-motion: reduce)");

export const prefersReducedMotion = () => preference().matches;

function subscribe(onChange: () => void): () => void {
  // Each `matchMedia` call makes a new object, so the listener must be removed from this same one.
  const query = preference();
  query.addEventListener("change", onChange);
  return () => query.removeEventListener("change", onChange);
}

export const useReducedMotion = () => useSyncExternalStore(subscribe, prefersReducedMotion);
