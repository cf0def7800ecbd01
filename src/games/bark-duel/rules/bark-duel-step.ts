/*
 * Advances a duel by one step of time. `stepBarkDuel` copies the record, then lets the duelists,
 * which point into that copy, change it in place. The order is fixed: both fighters' timers run
 * down first, then the actions are applied, then the shots fly, and last comes the check for an
 * end. A timer that an action sets is thus not shortened until the next step.
 */
import { clamp } from "../../../shell/numbers";
import { PLAYER_IDS, type PlayerId } from "../../host/session/participants";
import { applyDuelAction } from "./actions";
import { type BarkDuelState, type DuelAction, type DuelTimer, STOPPED_TIMERS } from "./duel-state";
import { type Duelist, duelistOf, emit, isSkillBusy } from "./duelist";
import { advanceDuelProjectiles, resolveDuelSkill } from "./hits";
import { traitsOf } from "./trait-table";

const LONGEST_STEP_MS = 1000;
/**
 * Taken from the record of stopped timers, so a timer added there is counted down here without
 * further work.
 */
const TIMERS = Object.keys(STOPPED_TIMERS) as DuelTimer[];

export type DuelActions = Partial<Record<PlayerId, readonly DuelAction[]>>;

function tickDuelPlayer(duelist: Duelist, stepMs: number): void {
  const { self } = duelist;
  // Has to be asked before the countdown below: afterwards a timer that has just ended and one
  // that never ran are both 0.
  const endsNow = (timer: DuelTimer) => self[timer] > 0 && self[timer] <= stepMs;
  const [windupEnds, effectEnds] = [endsNow("skillWindupMs"), endsNow("skillEffectMs")];
  for (const timer of TIMERS) self[timer] = Math.max(0, self[timer] - stepMs);
  if (self.actionMs === 0 && !isSkillBusy(self)) self.action = "idle";
  // Comes after the countdown so that locks set by the skill keep their full length: a corgi that
  // misses is left with 400 ms, not 400 less this step.
  if (windupEnds) resolveDuelSkill(duelist);
  if (effectEnds) traitsOf(self).onEffectEnded?.(duelist);
  traitsOf(self).onTick?.(duelist, stepMs);
}

function finishBarkDuel(state: BarkDuelState): void {
  const lead = state.players.p1.hp - state.players.p2.hp;
  state.phase = "finished";
  // Equal hp is a draw, also when both stand at 0.
  state.winnerId = lead === 0 ? "draw" : lead > 0 ? "p1" : "p2";
  emit(state, { type: "finished" });
}

/** Returns the next record, and never changes the one it is given. Actions during the countdown are dropped. */
export function stepBarkDuel(previous: BarkDuelState, elapsedMs: number, actions: DuelActions = {}): BarkDuelState {
  // The players are copied one by one because the rules write to them. Of the projectiles just the
  // array is copied, so a shot in it is still the previous record's object and must be replaced,
  // not written to.
  const players = { p1: { ...previous.players.p1 }, p2: { ...previous.players.p2 } };
  const state: BarkDuelState = { ...previous, players, projectiles: [...previous.projectiles], events: [] };
  const stepMs = Number.isFinite(elapsedMs) ? clamp(elapsedMs, 0, LONGEST_STEP_MS) : 0;
  if (state.phase === "finished" || stepMs === 0) return state;
  if (state.phase === "countdown") {
    state.countdownMs = Math.max(0, state.countdownMs - stepMs);
    if (state.countdownMs === 0) state.phase = "playing";
    return state;
  }

  state.elapsedMs += stepMs;
  state.remainingMs = Math.max(0, state.remainingMs - stepMs);
  const duelists = PLAYER_IDS.map((id) => duelistOf(state, id));
  // Both seats tick before either acts, so neither fighter's action meets an opponent whose timers
  // are a step behind.
  for (const duelist of duelists) tickDuelPlayer(duelist, stepMs);
  for (const duelist of duelists) {
    for (const action of actions[duelist.id] ?? []) applyDuelAction(duelist, action);
  }
  advanceDuelProjectiles(state, stepMs);
  if (players.p1.hp === 0 || players.p2.hp === 0 || state.remainingMs === 0) finishBarkDuel(state);
  return state;
}
