// The pet's side of the duel. It thinks only now and then, so its skill shows above all in its pace.
import { clamp } from "../../shell/numbers";
import type { BarkDuelState, DuelAction } from "./rules/duel-state";
import { isExposedIn } from "./rules/duelist";

/** Returns a number from 0 up to 1. */
export type Draw = () => number;

/** The skill at which the chances below hold as they are written. */
const AVERAGE_SKILL = 0.54;
/** The share of its way after which a shot is noticed. */
const NOTICED_AT = 0.18;

/** At most one action, for the seat "p2". */
export function chooseDuelAiActions({ players, projectiles }: BarkDuelState, skill: number, draw: Draw): DuelAction[] {
  const { p1: foe, p2: self } = players;
  const dares = (chance: number) => draw() < clamp(chance + (skill - AVERAGE_SKILL) * 0.72, 0.02, 0.98);
  const canMove = self.moveCooldownMs === 0;
  const canAttack = self.attackCooldownMs === 0;
  const isThreatened = projectiles.some(
    ({ ownerId, lane, progress }) => ownerId === "p1" && progress > NOTICED_AT && isExposedIn(self, lane),
  );

  if (self.skillReady && dares(0.72)) return ["skill"];
  if (isThreatened && canMove)
    return [self.lane === 2 || (self.lane === 1 && draw() < 0.5) ? "move-left" : "move-right"];
  if (isThreatened) return [self.defendCooldownMs === 0 && dares(0.62) ? "defend" : "jump"];
  if (self.lane === foe.lane && canAttack) return [dares(0.23) ? "combo" : "attack"];
  if (canMove && dares(0.72)) return [self.lane < foe.lane ? "move-right" : "move-left"];
  return canAttack ? ["attack"] : [];
}

/** The time from one choice to the next. */
export const duelAiPauseMs = (skill: number, draw: Draw) => 800 + (1 - skill) * 1500 + draw() * 320;
