/*
 * Paces frames by the browser's animation frames and keeps the page clock's other members.
 */
import { pageClock } from "../../rig/engine/window/page-clock";
import type { FrameClock } from "../frame-clock";

export const displayClock: FrameClock = {
  ...pageClock,
  nextFrame(callback) {
    const request = requestAnimationFrame(callback);
    return () => cancelAnimationFrame(request);
  },
};
