// The rival's moods are drawn from the seed and the time of the round, its mistakes from the seed and the number of
// attacks.
import { lerp } from "../../shell/numbers";
import { type AiDifficultyProfile, reflexMs } from "../host/session/ai-difficulty";
import { matchSeed } from "../kit/match-seed";
import { nextXorshift, unitOf } from "../kit/seeded-random";
import { counterChances, nextBlowOf, reachOf } from "./next-blow";
import type { CombatArenaState } from "./rules/arena-state";
import { type CombatInput, NEUTRAL_COMBAT_INPUT } from "./rules/combat-input";
import type { Axis } from "./rules/fighter";
import { StrikingHabit } from "./striking-habit";

/** How well the rival fights, whatever the difficulty. */
const STRENGTH = {
  /** The share of the blows that the rival would defend itself against without mistakes. */
  defends: 0.6,
  /** The rival notices a blow after its reflex time, times a factor between these two. */
  notices: [0.6, 1.3],
  /** From how far out of reach a rival without any skill strikes, at most. */
  eagerness: 30,
  /** How often the rival fights with care, for each unit of skill: at even health, and more for a whole health behind. */
  care: 0.2,
  careBehind: 2,
  /** The same against a player who doesn't look. */
  careOfBlind: 2,
} as const;
/** How long the rival keeps to one mood. */
const BEAT_MS = 680;
const BACK_OFF_MS = 420;
/** A parry or an evade that begins longer than this before the blow lands is over too soon. */
const DEFENSE_LEAD_MS = 155;
/** A guard that is raised between these times before the blow protects soon enough, and costs little. */
const GUARD_LEAD_MS = [205, 265] as const;
/** After so long without a blow the rival waits no more for the next one. */
const QUIET_MS = 1600;
/** How far inside the player's reach the rival waits for a blow. */
const WAITING_DEPTH = 20;
/** The rival doesn't strike in a shorter opening, because both would be hit. */
const LEAST_OPENING_MS = 250;
const AIMS: readonly Axis[] = [-1, 0, 0, 1, 0];

/** Gives each kind of decision random numbers of its own. */
const SALTS = { defends: 0, notices: 1, parries: 2, punishes: 3, misjudges: 4, mood: 5, takesCare: 6 };

function intention(
  state: CombatArenaState,
  profile: AiDifficultyProfile,
  seed: number,
  habit: StrikingHabit,
): Partial<CombatInput> {
  const { fighters, elapsedMs, activeElapsedMs, lastImpact, round, sequence } = state;
  const { player, rival } = fighters;
  const accuracy = 1 - profile.mistakeRate;
  const beat = Math.floor(activeElapsedMs / BEAT_MS);
  const draw = (what: keyof typeof SALTS) => {
    const occasion = (what === "mood" ? beat : sequence) + 1000 * SALTS[what];
    return unitOf(nextXorshift(nextXorshift(matchSeed(matchSeed(seed, round), occasion))));
  };

  const distance = Math.abs(player.position.x - rival.position.x);
  const toward: Axis = player.position.x >= rival.position.x ? 1 : -1;
  const theirReach = reachOf(player);
  const isGuarding = rival.defenseMode === "guard";

  function strike(wants = true): Partial<CombatInput> {
    const reach = reachOf(rival);
    const eagerness = STRENGTH.eagerness * (1 - profile.skill) * draw("misjudges");
    const judged = reach + eagerness;
    return {
      moveX: distance > judged - 8 ? toward : distance < 0.6 * reach ? (-toward as Axis) : 0,
      aimY: distance < 0.7 * reach ? AIMS[beat % AIMS.length]! : 0,
      attackPressed: wants && rival.attackCooldownMs === 0 && rival.stunMs === 0 && distance <= judged,
    };
  }

  const expectedInMs = habit.nextBlowInMs(elapsedMs);
  const { isComing, openMs, landsInMs } = nextBlowOf(player, expectedInMs);
  const isInReach = distance < theirReach + 10;

  /** Strikes only when it can defend itself again before the next blow, however soon that comes. */
  function takeCare(): Partial<CombatInput> {
    const { busyMs, afterBlock, afterParry } = counterChances(rival, player);
    // With a slow weapon it is never ready in time. The longest opening is then the best.
    const isBestChance = !afterBlock && player.stunMs > 300;
    if (landsInMs > busyMs + (isGuarding ? 0 : rival.defenseRemainingMs) || isBestChance) return strike();
    if (!isInReach) return { moveX: isComing ? 0 : toward };
    if (isGuarding) return { guardHeld: true };
    if (landsInMs > GUARD_LEAD_MS[1]) return { moveX: distance > reachOf(rival) - 8 ? toward : 0 };
    if (landsInMs > GUARD_LEAD_MS[0]) return { guardHeld: afterBlock && !afterParry };
    return { parryPressed: isComing && landsInMs <= DEFENSE_LEAD_MS };
  }
  const care = habit.isBlind
    ? STRENGTH.careOfBlind
    : STRENGTH.care + (STRENGTH.careBehind * (player.hp - rival.hp)) / rival.maxHp;
  const isExchanging = expectedInMs > 0 || (lastImpact !== null && lastImpact.ageMs < QUIET_MS);
  if (isExchanging && draw("takesCare") < care * profile.skill) return takeCare();

  const noticedMs = reflexMs(profile) * lerp(...STRENGTH.notices, draw("notices"));
  if (isComing && player.attack!.elapsedMs >= noticedMs && isInReach) {
    if (isGuarding) return { guardHeld: true };
    if (draw("defends") > STRENGTH.defends * accuracy || landsInMs > DEFENSE_LEAD_MS) return {};
    return draw("parries") < 0.6 ? { parryPressed: true } : { evadePressed: true };
  }
  if (lastImpact?.attackerId === "player" && lastImpact.ageMs < reflexMs(profile)) return { guardHeld: isGuarding };

  if (openMs > LEAST_OPENING_MS) return strike(draw("punishes") < accuracy);
  if (isComing && isInReach) return { moveX: distance > theirReach - WAITING_DEPTH ? toward : 0 };

  if (lastImpact?.attackerId === "rival" && lastImpact.ageMs < BACK_OFF_MS) return { moveX: -toward as Axis };
  const mood = draw("mood") / accuracy;
  if (mood < 0.6) return strike();
  if (mood < 1 && isInReach) return openMs > 120 && distance > reachOf(rival) ? { moveX: toward } : { guardHeld: true };
  return { moveX: distance > theirReach + 30 ? toward : 0 };
}

/** The player's opponent. All that it remembers is how they struck in this round. */
export class CombatRival {
  readonly #profile: AiDifficultyProfile;
  readonly #seed: number;
  #round = 0;
  #habit = new StrikingHabit();

  constructor(profile: AiDifficultyProfile, seed: number) {
    this.#profile = profile;
    this.#seed = seed;
  }

  /** The rival's input for one frame. Call once a frame. */
  act(state: CombatArenaState): CombatInput {
    if (state.phase !== "active" || state.winner) return NEUTRAL_COMBAT_INPUT;
    if (state.round !== this.#round) {
      this.#round = state.round;
      this.#habit = new StrikingHabit();
    }
    this.#habit.watch(state);
    return { ...NEUTRAL_COMBAT_INPUT, ...intention(state, this.#profile, this.#seed, this.#habit) };
  }
}
