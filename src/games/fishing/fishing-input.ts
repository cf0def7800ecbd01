import type { Direction, PlayerInput } from "../kit/player-input";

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

/** A dash needs a direction, and who is told to press its key may give none: the fish then dashes to where it looks. */
export function withDashAimed(input: PlayerInput, heading: Direction): PlayerInput {
  const isAimed = input.moveX !== 0 || input.moveY !== 0;
  return (input.secondaryPressed || input.secondaryHeld) && !isAimed ? { ...input, moveX: heading } : input;
}
