/*
 * Puts the state of a duel into words for one player. The player's role selects the advice, which
 * consists of keys into the copy and a cooldown; describeFishingCoach translates those keys at the
 * end, so the functions that choose a line need no locale. The state is only read.
 */
import type { DesktopLocale } from "../../shell/locale";
import { translate } from "../../shell/texts";
import type { PlayerId } from "../host/session/participants";
import { outcomeFor } from "../kit/dual-roles";
import { formatTenths } from "../kit/time-left";
import { DASH_ENERGY, HOOK_GRACE_MS } from "./constants";
import {
  canDash,
  canHook,
  type FishingDuelState,
  type FishingRole,
  hookDistance,
  inPerfectWindow,
} from "./fishing-state";
import { FISHING_COPY } from "./fishing-texts";
import { braceGradeOf } from "./rod";

type Line = keyof typeof FISHING_COPY;

/** What a screen tells one player, in that player's language. */
export interface FishingCoach {
  role: FishingRole;
  headline: string;
  detail: string;
  /** How the last round ended, and the match once that is over. */
  result: string;
  /** A dash of the fish would be perfect now. */
  timingReady: boolean;
  objective: string;
  skillName: string;
  skillLabel: string;
  skillReady: boolean;
  /** Empty while the water is still. */
  tideNote: string;
}

interface Advice {
  headline: Line;
  detail: Line;
  skillLabel: Line;
  cooldownMs: number;
}

/** From this distance on the fish is warned of the hook, and the hook shows its reach. */
export const HOOK_NEARBY = 112;

const BRACE_LINES = { good: "braceGood", wrong: "braceWrong", loose: "braceWait" } as const;
const MATCH_LINES = { win: "matchWin", loss: "matchLoss", draw: "matchDraw" } as const;

/** Returns the arrows that point against a pull. */
export function braceArrow(pullX: number, pullY: number): string {
  // Gives one axis its arrow. A pull of 0.35 or less counts as none, so a slightly slanted pull
  // shows a single arrow.
  const against = (pull: number, ofNegative: string, ofPositive: string) => {
    if (Math.abs(pull) <= 0.35) return "";
    return pull < 0 ? ofNegative : ofPositive;
  };
  // The two parts are joined before the fallback applies, so the neutral arrow appears only when
  // both axes are empty.
  return against(pullY, "↓", "↑") + against(pullX, "→", "←") || "↔";
}

export const currentArrow = (directionX: number) => (directionX < 0 ? "←" : "→");

/**
 * The first obstacle wins: a fish on cooldown that also lacks energy reads about the cooldown. The
 * grace matters only on the hook, so at 300 of its 450 ms the label is "arming", while a free fish
 * gets "skillReady".
 */
function dashLabel({ fish }: FishingDuelState): Line {
  if (fish.dashCooldownMs > 0) return "cooldown";
  if (fish.energy < DASH_ENERGY) return "needEnergy";
  return fish.hooked && fish.hookedMs < HOOK_GRACE_MS ? "arming" : "skillReady";
}

/**
 * Ordered by urgency, as several conditions can hold at once. A falling net comes before
 * everything else, and the advice to dash needs canDash, so a hooked fish in the green zone with
 * 20 energy gets "fishHooked" instead.
 */
function fishHeadline(state: FishingDuelState): Line {
  const { fish, rod } = state;
  if (rod.netWindupMs > 0) return "netFish";
  if (fish.netSnareMs > 0 && canDash(state)) return "snared";
  if (inPerfectWindow(state) && canDash(state)) return "fishDashNow";
  if (fish.hooked) return fish.energy < 8 ? "fishRest" : "fishHooked";
  if (fish.hookImmunityMs > 0) return "fishImmune";
  return hookDistance(state) <= HOOK_NEARBY ? "fishClose" : "fishFree";
}

function netLabel({ rod }: FishingDuelState): Line {
  if (rod.netWindupMs > 0) return "netCharging";
  if (rod.netFxMs > 0) return "netActive";
  return rod.netCooldownMs > 0 ? "cooldown" : "skillReady";
}

function rodHeadline(state: FishingDuelState): Line {
  if (state.fish.hooked) return "rodHooked";
  if (state.rod.hookCooldownMs > 0) return "hookRecover";
  return canHook(state) ? "rodHookNow" : "rodFree";
}

function adviceFor(role: FishingRole, state: FishingDuelState): Advice {
  const { fish, rod } = state;
  if (role === "fish") {
    return {
      headline: fishHeadline(state),
      detail: fish.hooked ? "fishPull" : "fishGoal",
      skillLabel: dashLabel(state),
      cooldownMs: fish.dashCooldownMs,
    };
  }
  // The brace is graded only while a fish is hooked; the caught-up detail is then overridden below
  // while a net winds up.
  const detail = fish.hooked ? BRACE_LINES[braceGradeOf(rod)] : "rodGoal";
  return {
    headline: rodHeadline(state),
    detail: rod.netWindupMs > 0 ? "netRod" : detail,
    skillLabel: netLabel(state),
    cooldownMs: rod.netCooldownMs,
  };
}

/**
 * A winner of the match takes precedence over the rounds. Otherwise the last record decides, and
 * its capture flag tells a win by catching from a win by staying free. An empty list gives the
 * neutral line.
 */
function resultLine({ winnerId, records }: FishingDuelState, playerId: PlayerId): Line {
  if (winnerId) return MATCH_LINES[outcomeFor(playerId, winnerId)];
  const round = records.at(-1);
  if (!round) return "roundOver";
  if (round.winnerId !== playerId) return "resultLoss";
  return round.capture ? "resultRod" : "resultFish";
}

function tideLine({ tide }: FishingDuelState): Line | null {
  // Comes before the phase, since a current that the net holds back is still in its active phase.
  if (tide.netCancelled) return "tideStopped";
  return ({ idle: null, warning: "tideWarning", active: "tideFlow" } as const)[tide.phase];
}

export function describeFishingCoach(state: FishingDuelState, playerId: PlayerId, locale: DesktopLocale): FishingCoach {
  const { phase, fish, tide } = state;
  const role = state.roles[playerId];
  const advice = adviceFor(role, state);
  // The values fill the gaps in a line, such as the seconds of a cooldown or the direction of an
  // arrow.
  const say = (line: Line, values = {}) => translate(locale, FISHING_COPY[line], values);
  const result = say(resultLine(state, playerId));
  // Outside these two phases the result replaces the headline. In "ready" the headline already
  // advises on the coming round, while the result field still tells of the last one.
  const isOn = phase === "ready" || phase === "playing";
  const current = tideLine(state);
  // The objective's key is built from the role, so the copy needs a line for each role's name
  // followed by "Goal". The ready flag compares the label's key, not its translated text.
  return {
    role,
    headline: isOn ? say(advice.headline, { direction: braceArrow(fish.pullX, fish.pullY) }) : result,
    detail: say(advice.detail),
    result,
    timingReady: inPerfectWindow(state) && canDash(state),
    objective: say(`${role}Goal`),
    skillName: say(role === "fish" ? "dash" : "net"),
    skillLabel: say(advice.skillLabel, { seconds: formatTenths(advice.cooldownMs, locale) }),
    skillReady: advice.skillLabel === "skillReady",
    tideNote: current ? say(current, { direction: currentArrow(tide.directionX) }) : "",
  };
}
