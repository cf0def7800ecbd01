import type { PlayerInput } from "../kit/player-input";

/** What one player does in one step. The keys travel to a friend's machine in this order. */
export const NEUTRAL_FISHING_INPUT = Object.freeze<FishingInput>({
  moveX: 0,
  moveY: 0,
  primaryHeld: false,
  secondaryHeld: false,
  abilityHeld: false,
  primaryPressed: false,
  secondaryPressed: false,
  abilityPressed: false,
});

export type FishingInput = Omit<PlayerInput, "targetHoleIndex">;

export const toFishingInput = ({ targetHoleIndex, ...input }: PlayerInput): FishingInput => ({
  ...NEUTRAL_FISHING_INPUT,
  ...input,
});

/** The fish struggles with this button, the angler hooks and reels with it. */
export const usesPrimary = (input: FishingInput) => input.primaryHeld || input.primaryPressed;
