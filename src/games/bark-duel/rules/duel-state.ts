import type { PlayerId } from "../../host/session/participants";
import { type BarkDuelCharacterId, barkDuelCharacters } from "./characters";

/** From the left. Both rows share them. */
export const LANES = [0, 1, 2] as const;
export type Lane = (typeof LANES)[number];

export const DUEL_ACTIONS = ["attack", "defend", "move-left", "move-right", "jump", "combo", "skill"] as const;
export type DuelAction = (typeof DUEL_ACTIONS)[number];
export type DuelMove = Extract<DuelAction, `move-${string}`>;

export const COUNTDOWN_MS = 3000;
const MATCH_MS = 60_000;

/** Each counts down to 0, and "runs" while it is above that. */
export const STOPPED_TIMERS = {
  airborneMs: 0,
  /** Blocks moves and jumps. */
  moveCooldownMs: 0,
  attackCooldownMs: 0,
  comboCooldownMs: 0,
  defendMs: 0,
  defendCooldownMs: 0,
  /** Blocks every action. */
  attackLockedMs: 0,
  /** For how long `action` is shown. */
  actionMs: 0,
  /** The recoil from a hit. */
  hitMs: 0,
  /** The skill resolves when this ends. */
  skillWindupMs: 0,
  skillEffectMs: 0,
  skillBurstCooldownMs: 0,
  /** The next basic shot is a strong one. */
  empoweredAttackMs: 0,
  /** The next basic shot is a fast one. */
  fastAttackMs: 0,
  /** The next shot that would hit is dodged and answered. */
  counterWindowMs: 0,
  controlImmunityCooldownMs: 0,
  softWindowMs: 0,
  poseCooldownMs: 0,
  /** The opponent has just changed lane by its own move. */
  opponentMoveWindowMs: 0,
};

export type DuelTimer = keyof typeof STOPPED_TIMERS;

export interface BarkDuelPlayer extends Record<DuelTimer, number> {
  characterId: BarkDuelCharacterId;
  lane: Lane;
  hp: number;
  maxHp: number;
  action: DuelAction | "idle";
  skillProgress: number;
  /** One bit for each lane that the calico has hit in. */
  skillProgressMask: number;
  skillReady: boolean;
  /** How many more times a lasting skill can take effect. */
  skillCharges: number;
  /** Where the skill aims, and where the fighter stood when it began. */
  skillTargetLane: Lane | null;
  skillOriginLane: Lane | null;
  skillBurstsRemaining: number;
  /** The damage that the ragdoll has caught on its pillow, and throws back. */
  storedDamage: number;
  /** For how long the calico has stood still; it counts up. */
  poseBuildMs: number;
  poseReady: boolean;
  lastAction: DuelAction | null;
  /** Set while the last action was a move that changed lane. */
  lastMoveAction: DuelMove | null;
}

export type ShotKind = "basic" | "combo" | "skill";

export interface DuelProjectile {
  /** Not unique: shots that are fired with no event in between share their id. */
  id: number;
  ownerId: PlayerId;
  lane: Lane;
  damage: number;
  kind: ShotKind;
  /** The share of its way that the shot has flown: it lands at 1. */
  progress: number;
  travelMs: number;
  /** When it was fired, the opponent stood in its way. */
  threatenedAtFire: boolean;
  /** When it was fired, the opponent had just changed lane. */
  qualifiesForBorderProgress: boolean;
}

export type DuelHappening =
  | { type: "skill-progress"; actorId: PlayerId; progress: number }
  | { type: "skill-ready"; actorId: PlayerId }
  | {
      type:
        | "skill-activated"
        | "attack-fired"
        | "combo-fired"
        | "moved"
        | "bonk"
        | "jumped"
        | "forced-moved"
        | "control-blocked";
      actorId: PlayerId;
      lane: Lane;
    }
  /** The actor of "defended" is the one who guards; the hit of the same damage follows it. */
  | { type: "defended" | "hit" | "skill-hit"; actorId: PlayerId; targetId: PlayerId; lane: Lane; damage: number }
  | { type: "miss" | "skill-missed"; actorId: PlayerId; targetId: PlayerId; lane: Lane }
  | { type: "finished" };

export type DuelEvent = DuelHappening & { id: number };

export interface BarkDuelState {
  phase: "countdown" | "playing" | "finished";
  countdownMs: number;
  remainingMs: number;
  /** The time since the countdown. */
  elapsedMs: number;
  players: Record<PlayerId, BarkDuelPlayer>;
  /** In firing order. */
  projectiles: DuelProjectile[];
  /** What the last step alone has brought. */
  events: DuelEvent[];
  nextEventId: number;
  winnerId: PlayerId | "draw" | null;
}

function createDuelPlayer(characterId: BarkDuelCharacterId): BarkDuelPlayer {
  const { maxHp } = barkDuelCharacters[characterId];
  return {
    ...STOPPED_TIMERS,
    characterId,
    lane: 1,
    hp: maxHp,
    maxHp,
    action: "idle",
    skillProgress: 0,
    skillProgressMask: 0,
    skillReady: false,
    skillCharges: 0,
    skillTargetLane: null,
    skillOriginLane: null,
    skillBurstsRemaining: 0,
    storedDamage: 0,
    poseBuildMs: 0,
    poseReady: false,
    lastAction: null,
    lastMoveAction: null,
  };
}

export function createBarkDuelState(
  first: BarkDuelCharacterId = "corgi",
  second: BarkDuelCharacterId = "maine-coon",
): BarkDuelState {
  return {
    phase: "countdown",
    countdownMs: COUNTDOWN_MS,
    remainingMs: MATCH_MS,
    elapsedMs: 0,
    players: { p1: createDuelPlayer(first), p2: createDuelPlayer(second) },
    projectiles: [],
    events: [],
    nextEventId: 1,
    winnerId: null,
  };
}
