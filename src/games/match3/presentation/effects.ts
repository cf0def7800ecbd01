// What each event looks like: lists of plain records, which the scene only has to play.
import type { Point } from "../../../shell/geometry";
import type { LocaleRow, TextValues } from "../../../shell/texts";
import type { PlayerId } from "../../host/session/participants";
import type { GameStrip } from "../../kit/art/game-art";
import type { Match3Event, Match3EventOf, Match3EventType } from "../battle/match3-state";
import { BOARD_SIZE } from "../board/match3-board";
import type { AttackPacket, Match3StatusType } from "../board/move-yield";
import { MATCH3_SPRITES } from "../match3-art";
import { statusTexts, effectTexts as TEXTS } from "../match3-texts";
import { boardPoint, coordinateCenter, MATCH3_STAGE, match3CellCenter } from "./layout";
import {
  MATCH3_PRESENTATION_ASSETS as ASSETS,
  MATCH3_CHARGE_ASSETS,
  MATCH3_SKILL_FLIGHT_ASSETS,
  MATCH3_STATUS_ASSETS,
  match3AttackTier,
  match3CascadeTier,
} from "./sheets";

/** Translates a label into the current locale. */
export type Wording = (say: (row: LocaleRow, values?: TextValues) => string) => string;

/** A `size` is in stage pixels: a strip's side, or a label's letters. A `route` names the effect for play tests. */
export type Effect =
  | { kind: "strip"; strip: GameStrip; at: Point; size: number; route?: string }
  /** Starts where `from` last cleared pieces, and flies in a bow. */
  | { kind: "flight"; strip: GameStrip; from: PlayerId; to: Point; size: number; lift: number; route: string }
  /** Shoots straight along a line of the board. */
  | { kind: "dart"; strip: GameStrip; from: Point; to: Point; size: number }
  | { kind: "label"; words: Wording; at: Point; color: string; size: number }
  | { kind: "badge"; at: Point; cascade: number }
  | { kind: "cross"; at: Point }
  | { kind: "barrier-flash"; player: PlayerId }
  | { kind: "shake"; durationMs: number; intensity: number };

/**
 * The most pop strips that one cascade may start, however many pieces it clears.
 */
const MAX_POPS = 8;
/** The stage's rows in which things show over a board. */
const ROW = { critical: 196, effect: 226, status: 230, damage: 276, shield: 322, detail: 368 };
/** The felt of the labels. */
const TAG = { harm: "#c13941", heal: "#3d8f55", shield: "#3a7f88", bonus: "#b9731a", magic: "#8b55bd" };
/**
 * Keyed by the full status type, so a new status won't compile until it has a color.
 */
const STATUS_TAGS: Record<Match3StatusType, string> = {
  regeneration: "#d9566f",
  freeze: "#3389b8",
  wound: TAG.harm,
  cleanse: TAG.heal,
  poison: TAG.magic,
  barrier: TAG.shield,
};
/**
 * Flight and impact are both sized by the tier of the same damage, so a heavy attack flies at 205
 * and bursts at 260.
 */
const ATTACK_SIZES = { light: 130, medium: 165, heavy: 205 };
const IMPACT_SIZES = { light: 150, medium: 195, heavy: 260 };
/**
 * The keys are the tiers of `match3CascadeTier`, and the same words serve as route names.
 */
const CHAIN_SIZES = { "cascade-2": 150, "cascade-3": 190, "cascade-4plus": 250 };

const strip = (sheet: GameStrip, at: Point, size: number, route?: string): Effect => ({
  kind: "strip",
  strip: sheet,
  at,
  size,
  route,
});

/**
 * Row 206 of the stage by default, which leaves the label rows from 230 down to the text that goes
 * with the strip.
 */
const overBoard = (sheet: GameStrip, player: PlayerId, size = 164, route?: string) =>
  strip(sheet, boardPoint(player, ROW.effect - 20), size, route);

/**
 * Keeps the words as a function instead of a finished string, so the text is made with whatever
 * translator the caller of `words` hands in.
 */
const worded = (player: PlayerId, row: number, color: string, words: Wording, size = 19): Effect => ({
  kind: "label",
  words,
  at: boardPoint(player, row),
  color,
  size,
});

const label = (player: PlayerId, row: number, color: string, text: LocaleRow, values?: TextValues, size?: number) =>
  worded(player, row, color, (say) => say(text, values), size);

const shake = (durationMs: number, intensity: number): Effect => ({ kind: "shake", durationMs, intensity });

/**
 * Used when a status is applied, when it ticks and when it skips a turn. The status name is
 * translated first and then put into the sentence; it is spread last, so it wins over a `status`
 * among the values.
 */
const statusOn = (player: PlayerId, type: Match3StatusType, text: LocaleRow, values?: TextValues) => [
  overBoard(MATCH3_STATUS_ASSETS[type], player),
  worded(player, ROW.damage, STATUS_TAGS[type], (say) => say(text, { ...values, status: say(statusTexts[type]) })),
];

/**
 * The strip stands 110 px to the right, while the healing strip stands 110 px to the left, so a
 * move that yields both shows them side by side.
 */
const shieldOn = (player: PlayerId, amount: number) => [
  strip(MATCH3_SPRITES.shield, { x: boardPoint(player).x + 110, y: ROW.effect - 20 }, 130),
  label(player, ROW.shield, TAG.shield, TEXTS.shieldGained, { amount }),
];

/**
 * Lists only the sources that added to the attack. Group damage 6 and a multiplier of 1.5, with
 * the rest at 0, give two parts with a dot between them.
 */
const breakdownOf =
  ({ groupDamage, specialDamage, powerDamage, criticalMultiplier }: AttackPacket): Wording =>
  (say) => {
    // A multiplier of 1 changes nothing, so it is turned into 0 and drops out with the other empty
    // sources.
    const parts = [
      [TEXTS.fromGroups, groupDamage],
      [TEXTS.fromSpecials, specialDamage],
      [TEXTS.fromPower, powerDamage],
      [TEXTS.fromCritical, criticalMultiplier > 1 ? criticalMultiplier : 0],
    ] as const;
    return parts.flatMap(([text, amount]) => (amount > 0 ? [say(text, { amount })] : [])).join(" · ");
  };

/** An entry that is false is left out. */
type EffectTable = { [Type in Match3EventType]?: (event: Match3EventOf<Type>) => (Effect | false)[] };

/**
 * Rows may hold conditions that come out as false, since `lookUp` removes those. An event type
 * without a row shows nothing.
 */
const ON_START: EffectTable = {
  "swap-rejected": ({ player, from, to }) => [{ kind: "cross", at: coordinateCenter(player, [from, to]) }],
  swap: ({ player, from, to }) => [strip(ASSETS.swap, coordinateCenter(player, [from, to]), 112, "swap:piece")],
  // The first cascade of a move gets only its pops, unless a special piece went off in it. The
  // badge starts at the second cascade and the shake at the third.
  cascade: ({ player, summary: { cascade, clearedPieces, specialActivations } }) => {
    const cells = clearedPieces.map((piece) => piece.at);
    const at = coordinateCenter(player, cells);
    const tier = match3CascadeTier(cascade);
    // Rounding up keeps the pops within the limit: 20 pieces give a stride of 3 and pops at
    // indexes 0, 3, 6 and so on to 18, seven in all. Up to 8 pieces give a stride of 1, so each
    // one pops. With no pieces the stride is 0, but then nothing is divided by it.
    const stride = Math.ceil(clearedPieces.length / MAX_POPS);
    // The shake grows with the chain: cascade 3 has an intensity of 0.00255, cascade 4 one of
    // 0.0029.
    return [
      (cascade > 1 || specialActivations.length > 0) && strip(ASSETS.chain[tier], at, CHAIN_SIZES[tier], tier),
      ...clearedPieces.map(({ at: cell, color }, index) => {
        // A piece without a color uses the pop under "special", and its route says so too.
        const pop = color ?? "special";
        return index % stride === 0 && strip(ASSETS.pop[pop], match3CellCenter(player, cell), 88, `clear-${pop}`);
      }),
      cascade > 1 && { kind: "badge", at, cascade },
      cascade > 2 && shake(90, 0.0015 + 0.00035 * cascade),
    ];
  },
  "natural-group": ({ player, summary: { color, cells, uniqueCount: count, multiplier, statusEligible } }) => [
    count > 3 && strip(MATCH3_CHARGE_ASSETS[color], coordinateCenter(player, cells), statusEligible ? 200 : 140),
    count > 3 && label(player, ROW.detail, TAG.bonus, TEXTS.group, { count, multiplier: multiplier.toFixed(2) }),
  ],
  "special-created": ({ player, creation }) => [
    strip(ASSETS.chain["cascade-2"], match3CellCenter(player, creation.at), 96, "cascade-2"),
  ],
  "special-activated": ({ player, activation: { at, special } }) => {
    const from = match3CellCenter(player, at);
    // Whole numbers are the centers of cells, so an end of -0.5 or `BOARD_SIZE - 0.5` lies on the
    // board's edge. Only a row keeps its y; any other special would be sent along its column,
    // which is why the darts are used for rows and columns alone.
    const dartTo = (end: number): Effect => {
      const to = match3CellCenter(player, special === "row" ? { ...at, x: end } : { ...at, y: end });
      return { kind: "dart", strip: ASSETS.attack.light, from, to, size: 120 };
    };
    // Two darts leave the piece in opposite directions, so together they sweep the whole line
    // wherever the piece stood.
    const line = [dartTo(-0.5), dartTo(BOARD_SIZE - 0.5)];
    // All four lists are built and one is picked. That costs little, as effects are plain records
    // and nothing plays until the scene takes them.
    return {
      row: line,
      column: line,
      bomb: [strip(ASSETS.impact.medium, from, 190), shake(90, 0.002)],
      nova: [strip(MATCH3_SPRITES.critical, from, 240)],
    }[special];
  },
  "board-shuffled": ({ player }) => [strip(ASSETS.chain["cascade-4plus"], boardPoint(player), 300, "cascade-4plus")],
  critical: ({ player, attackPacket }) => [
    strip(MATCH3_SPRITES.critical, boardPoint(player), 280),
    label(player, ROW.critical, TAG.magic, TEXTS.critical, { amount: attackPacket.criticalMultiplier }, 22),
    shake(100, 0.0018),
  ],
  "healing-resolved": ({ player, actual, blocked }) => [
    actual > 0 && strip(MATCH3_SPRITES.healCoral, { x: boardPoint(player).x - 110, y: ROW.effect - 20 }, 150),
    blocked > 0
      ? label(player, ROW.status, TAG.harm, TEXTS.healingBlocked, { amount: blocked })
      : label(player, ROW.status, TAG.heal, actual > 0 ? TEXTS.healed : TEXTS.hpFull, { amount: actual }),
  ],
  "shield-gained": ({ player, amount }) => shieldOn(player, amount),
  "power-burst": ({ player, attack }) => [
    strip(MATCH3_CHARGE_ASSETS.sun, boardPoint(player), 240),
    label(player, ROW.detail, TAG.bonus, TEXTS.powerBurst, { amount: attack }, 22),
  ],
  // Shows the flight alone. Impact, damage label and shake wait in `ON_LANDING`, so the numbers
  // don't appear before the attack arrives.
  attack: ({ player, target, damage }) => {
    const tier = match3AttackTier(damage);
    // Aims at the same row of the target's board at which the impact is drawn on landing; change
    // both together, or the burst will miss the end of the flight.
    const flight = { from: player, to: boardPoint(target, ROW.effect), size: ATTACK_SIZES[tier] };
    // The two attacks of a pair cross in the air, so one goes over and one under.
    const lift = player === "p1" ? 160 : -40;
    return [{ kind: "flight", strip: ASSETS.attack[tier], ...flight, lift, route: `attack-${tier}` }];
  },
  "shield-absorbed": ({ player, amount, remaining }) => [
    { kind: "barrier-flash", player },
    remaining > 0 && label(player, ROW.shield, TAG.shield, TEXTS.barrierAbsorbed, { amount, remaining }),
  ],
  "shield-broken": ({ player, absorbed: amount, reason }) => [
    overBoard(MATCH3_SPRITES.shieldBreak, player, 164, `shield-break:${reason}`),
    label(player, ROW.shield, TAG.shield, reason === "expired" ? TEXTS.barrierExpired : TEXTS.barrierBroken, {
      amount,
    }),
  ],
  "status-applied": ({ status: { type, sourcePlayer: from, targetPlayer } }) => [
    {
      kind: "flight",
      strip: MATCH3_SKILL_FLIGHT_ASSETS[type],
      from,
      to: boardPoint(targetPlayer, ROW.effect - 20),
      size: 120,
      lift: from === targetPlayer ? 72 : 116,
      route: `skill-flight-${type}:${from}->${targetPlayer}`,
    },
  ],
  "status-blocked": ({ status: { type, targetPlayer } }) => [
    overBoard(MATCH3_SPRITES.statusBlocked, targetPlayer),
    worded(targetPlayer, ROW.damage, TAG.heal, (say) => say(TEXTS.blocked, { status: say(statusTexts[type]) })),
  ],
  "status-tick": ({ player, status, damage, healing, remainingActions: turns }) =>
    statusOn(player, status, TEXTS.tick, { change: status === "poison" ? `-${damage}` : `+${healing}`, turns }),
  "frozen-turn-skipped": ({ player }) => statusOn(player, "freeze", TEXTS.skipped),
  "turn-timeout": ({ player }) => [label(player, ROW.shield, TAG.harm, TEXTS.timeout, {}, 22)],
  "match-over": ({ result: { winner } }) => [
    winner
      ? strip(ASSETS.terminal.win, boardPoint(winner, 300), 360, "terminal-win")
      : strip(ASSETS.terminal.draw, { x: MATCH3_STAGE.width / 2, y: 330 }, 320, "terminal-draw"),
    shake(120, 0.0016),
  ],
};

/**
 * The second half of the events that fly. Both rows show their effects on the target's board, not
 * on that of the player who acted.
 */
const ON_LANDING: EffectTable = {
  attack: ({ target, damage, absorbed, attackPacket }) => {
    // Must be worked out from the same value as at the start, or a light flight could end in a
    // heavy impact.
    const tier = match3AttackTier(damage);
    // A shield that took only part of the attack gets another text than one that took it all. The
    // shake stops growing at 12 damage: 5 gives 0.0026, and 12 or more gives 0.00344.
    return [
      strip(ASSETS.impact[tier], boardPoint(target, ROW.effect), IMPACT_SIZES[tier], `impact-${tier}`),
      damage > 0 && label(target, ROW.damage, TAG.harm, TEXTS.damage, { amount: damage }, 28),
      absorbed > 0 &&
        label(target, ROW.shield, TAG.shield, damage > 0 ? TEXTS.shieldLost : TEXTS.absorbed, { amount: absorbed }),
      worded(target, ROW.detail, TAG.bonus, breakdownOf(attackPacket), 15),
      damage > 0 && shake(115, 0.002 + 0.00012 * Math.min(12, damage)),
    ];
  },
  "status-applied": ({ status: { type, sourcePlayer, targetPlayer, remainingActions } }) => [
    ...statusOn(targetPlayer, type, TEXTS.applied, { turns: remainingActions }),
    sourcePlayer !== targetPlayer && shake(90, 0.0014),
  ],
};

function lookUp(table: EffectTable, event: Match3Event): Effect[] {
  // TypeScript can't tell that the row found under `event.type` takes just this event, so the cast
  // says it. It holds because `EffectTable` ties each key to its own event.
  const row = table[event.type] as ((event: Match3Event) => (Effect | false)[]) | undefined;
  // A missing row gives an empty list, so callers can loop over the result for any event.
  return row?.(event).filter((effect) => effect !== false) ?? [];
}

/**
 * The two lookups fit the two moments that `DuelListener` reports. An event that lands at once
 * still goes through both, so an effect listed in both tables would play twice.
 */
export const effectsOnStart = (event: Match3Event) => lookUp(ON_START, event);
export const effectsOnLanding = (event: Match3Event) => lookUp(ON_LANDING, event);
