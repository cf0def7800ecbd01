import type { FaceMood } from "../../actions/faces/face-mood";
import { LOOKS } from "../../actions/faces/looks";
import type { SpriteFacing } from "../../character/sprites/sprite-frames";
import type { CompanionRole } from "../kit/companion-role";
import { bomberCellKey, collectDangerCells } from "./bomber-board";
import type { BomberDirection, BomberPlayer, BomberState } from "./bomber-state";

/** The states of the companion that a doll may play as sprites. */
export const HERO_SPRITES = ["walk", "cheer"] as const;

const FACINGS: Record<BomberDirection, SpriteFacing> = { up: "back", right: "right", down: "front", left: "left" };

const ALARMED: FaceMood = { eyes: "startled", brows: "worried", mouth: "mouth-wave" };
const EAGER: CompanionRole = { state: "idle", look: LOOKS.eager };
const DELIGHTED: CompanionRole = { state: "skeletalIdle", look: LOOKS.laughing, arms: [0.9, 0.9] };

export const BLOWN_UP: CompanionRole = { state: "skeletalIdle", look: LOOKS.dazed, arms: [0.8, 0.8] };

/** What the companion does on the board: it walks where it is sent, and worries as soon as a bomb can reach it. */
export function heroRole(
  state: BomberState,
  hero: BomberPlayer,
  doing: { isWalking: boolean; isPleased: boolean },
): CompanionRole {
  if (state.phase === "round-over")
    return state.winnerTeam === hero.team ? { state: "cheer", every: 1600 } : { state: "idle", look: LOOKS.sulking };
  if (state.phase === "ready") return EAGER;
  const isInDanger = collectDangerCells(state).has(bomberCellKey(hero));
  if (doing.isWalking)
    return { state: "walk", facing: FACINGS[hero.lastDirection], ...(isInDanger && { look: ALARMED }) };
  if (doing.isPleased) return DELIGHTED;
  return isInDanger ? { state: "skeletalIdle", look: ALARMED, arms: [0.5, 0.5] } : { state: "idle" };
}
