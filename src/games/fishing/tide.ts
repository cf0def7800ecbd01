/*
 * Works out the current from the time since the round began, instead of counting timers down.
 * `tideStateAt` turns a time into a state, and `advanceTide` stores that state in the draft,
 * reports changes of phase and measures how long the current flowed within the step. Each advance
 * replaces the whole tide, which puts fields such as `flowX` and `netCancelled` back to their
 * neutral values. `endTide` stops the current early when a round is resolved.
 */
import { TIDE_FLOW_MS, TIDE_WARNING_MS } from "./constants";
import {
  EMPTY_SPAN,
  emitFishingEvent,
  type FishingDuelState,
  type StepSpan,
  type TideEventType,
  type TideState,
} from "./fishing-state";

/** The three currents of every round, with their times since the round began. */
const TIDE_SCHEDULE = [
  { warnsAt: 8000, laneY: 184, directionX: 1 },
  { warnsAt: 16_000, laneY: 331, directionX: -1 },
  { warnsAt: 24_000, laneY: 256, directionX: 1 },
].map((current) => ({
  ...current,
  startsAt: current.warnsAt + TIDE_WARNING_MS,
  endsAt: current.warnsAt + TIDE_WARNING_MS + TIDE_FLOW_MS,
}));

/**
 * Also the base for every other state. It is spread into a new object each time, so a draft never
 * holds this one.
 */
const FINISHED_TIDE: TideState = {
  phase: "idle",
  sequenceIndex: TIDE_SCHEDULE.length,
  laneY: 0,
  directionX: 0,
  warningMs: 0,
  activeMs: 0,
  nextMs: 0,
  affectingFish: false,
  netCancelled: false,
  flowX: 0,
  pullMultiplier: 1,
};

export interface TideSpan extends StepSpan {
  laneY: number;
  directionX: number;
}

export function tideStateAt(roundMs: number): TideState {
  // The first current that has not ended yet, even if it is still to come. At 5000 ms that is the
  // first one, idle, with `nextMs` at 3000.
  const sequenceIndex = TIDE_SCHEDULE.findIndex(({ endsAt }) => roundMs < endsAt);
  if (sequenceIndex < 0) return { ...FINISHED_TIDE };
  const { warnsAt, startsAt, endsAt, laneY, directionX } = TIDE_SCHEDULE[sequenceIndex]!;
  const tide = { ...FINISHED_TIDE, sequenceIndex, laneY, directionX };
  if (roundMs < warnsAt) return { ...tide, nextMs: warnsAt - roundMs };
  if (roundMs < startsAt) return { ...tide, phase: "warning", warningMs: startsAt - roundMs };
  return { ...tide, phase: "active", activeMs: endsAt - roundMs };
}

/**
 * Reads the tide from the draft, so an ending must be sent before `advanceTide` replaces it and a
 * beginning after.
 */
function emitTideEvent(draft: FishingDuelState, type: TideEventType) {
  const { sequenceIndex, laneY, directionX } = draft.tide;
  emitFishingEvent(draft, { type, tideIndex: sequenceIndex, tideLaneY: laneY, tideDirectionX: directionX });
}

/** Moves the current from one time of the round to the next, and returns for how much of that step it flowed. */
export function advanceTide(draft: FishingDuelState, fromMs: number, toMs: number): TideSpan {
  const tide = tideStateAt(toMs);
  const changes = tide.phase !== draft.tide.phase;
  if (changes && draft.tide.phase === "active") emitTideEvent(draft, "tide-ended");
  draft.tide = tide;
  if (changes && tide.phase !== "idle") emitTideEvent(draft, `tide-${tide.phase}`);

  for (const { startsAt, endsAt, laneY, directionX } of TIDE_SCHEDULE) {
    // The overlap of the step with the flow. If the flow begins 6 ms into a step of 16 ms, the
    // span runs from 6 to 16 and `activeMs` is 10.
    const start = Math.max(fromMs, startsAt);
    const end = Math.min(toMs, endsAt);
    if (end > start)
      return { activeMs: end - start, activeStartMs: start - fromMs, activeEndMs: end - fromMs, laneY, directionX };
  }
  return { ...EMPTY_SPAN, laneY: 0, directionX: 0 };
}

/**
 * A second call sends no event, since the phase is idle by then.
 */
export function endTide(draft: FishingDuelState) {
  if (draft.tide.phase === "active") emitTideEvent(draft, "tide-ended");
  draft.tide = { ...FINISHED_TIDE };
}
