import { createFishingDuelState } from "./fishing-rules";
import type { FishingDuelState, FishState, RodState, TideState } from "./fishing-state";

type Changes = Partial<
  Omit<FishingDuelState, "fish" | "rod" | "tide"> & {
    fish: Partial<FishState>;
    rod: Partial<RodState>;
    tide: Partial<TideState>;
  }
>;

/** A duel of two people in the middle of its first round, with p1 as the fish. */
export function duelWith({ fish, rod, tide, ...rest }: Changes = {}): FishingDuelState {
  const state = createFishingDuelState({ mode: "versus" });
  return {
    ...state,
    phase: "playing",
    ...rest,
    fish: { ...state.fish, ...fish },
    rod: { ...state.rod, ...rod },
    tide: { ...state.tide, ...tide },
  };
}
