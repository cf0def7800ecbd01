/*
 * Pairs the bounce rules with a climbing player for whole matches, and describes how to play the
 * same game through the keys.
 */
import type { KeyPlay } from "../../kit/key-play.fixture";
import { arcadeMatch, toward } from "../arcade-play.fixture";
import { type ArcadeInput, NO_ARCADE_INPUT } from "../arcade-rules";
import { BOUNCE_RULES, type BounceState } from "./bounce-rules";

/** Heads for the highest platform that the present jump can reach. */
function climb(_: BounceState, { petX, petY, vx, vy, platforms }: BounceState): ArcadeInput {
  const reachable = platforms.filter(({ x, y, width }) => {
    const squared = vy ** 2 + 0.8 * (y + 8 - petY - 24);
    const ticksLeft = (Math.sqrt(squared) - vy) / 0.4;
    return Math.abs(x + width / 2 - petX) - width / 2 - 14 < ticksLeft * 4.6 && ticksLeft > 0;
  });
  // The rules append new platforms above the rest, so the last reachable one is the highest.
  const goal = reachable.at(-1);
  return goal ? toward(petX + vx * 6, goal.x + goal.width / 2, 18) : NO_ARCADE_INPUT;
}

export const bounceMatch = arcadeMatch(BOUNCE_RULES, climb, {});

export const bounceKeys: KeyPlay = {
  game: "bounce",
  // Odd turns go left and even ones right.
  move: (player, turn) => player.hold(120, turn % 2 ? "ArrowLeft" : "ArrowRight"),
  movesToMidPlay: 10,
};
