import { NET_ESCAPE_FX_MS, NET_OPEN_MS, NET_RADIUS, NET_SNARE_MS } from "./constants";
import {
  countDown,
  EMPTY_SPAN,
  emitFishEvent,
  emitRodEvent,
  type FishingDuelState,
  netDistance,
  type StepSpan,
} from "./fishing-state";
import { hookFish } from "./rod";

/** Runs the net's timers, and returns for how much of the step it was open. */
export function advanceNet(draft: FishingDuelState, dtMs: number): StepSpan {
  const { rod } = draft;
  const woundMs = Math.min(dtMs, rod.netWindupMs);
  if (rod.netWindupMs > 0) {
    countDown(rod, dtMs, "netWindupMs");
    if (rod.netWindupMs > 0) return EMPTY_SPAN;
    rod.netFxMs = NET_OPEN_MS;
    emitRodEvent(draft, "net-active");
  }
  const openMs = Math.min(dtMs - woundMs, rod.netFxMs);
  countDown(rod, openMs, "netFxMs");
  return { activeMs: openMs, activeStartMs: woundMs, activeEndMs: woundMs + openMs };
}

export function loosenSnare(draft: FishingDuelState, byMs: number) {
  const { fish } = draft;
  if (fish.netSnareMs <= 0) return;
  countDown(fish, byMs, "netSnareMs");
  if (fish.netSnareMs > 0) return;
  fish.netEscapeFxMs = NET_ESCAPE_FX_MS;
  emitFishEvent(draft, "net-broken");
}

/** The snare tightens while the fish is in the open net, and loosens twice as fast at all other times. */
export function stepNetSnare(draft: FishingDuelState, dtMs: number, net: StepSpan) {
  const { fish } = draft;
  if (fish.hooked) return;
  if (netDistance(draft) > NET_RADIUS || net.activeMs <= 0) return loosenSnare(draft, 2 * dtMs);

  loosenSnare(draft, 2 * net.activeStartMs);
  if (fish.netSnareMs <= 0) emitRodEvent(draft, "net-snared");
  fish.netSnareMs = Math.min(NET_SNARE_MS, fish.netSnareMs + net.activeMs);
  if (fish.netSnareMs >= NET_SNARE_MS) hookFish(draft);
  else loosenSnare(draft, 2 * Math.max(0, dtMs - net.activeEndMs));
}
