// The actions that sprite packs are put together from. The ids stay clear of "sit", "bow", "crawl" and "fall-down",
// for which the pet window leaves out a chosen hairstyle or the glasses.

import { DRAWN_GESTURES_ID } from "../../../src/character/sprites/drawn-gestures";
import type { SpriteActionGameplay, SpriteDirection } from "../../../src/character/sprites/sprite-pack";
import type { ActionPlan } from "../exports/sprite-plan";
import { COFFEE, COLA } from "../garments/drinks";
import { blowKiss, smile, sneeze, talk } from "../moves/chatting";
import { HEADINGS, run, walk } from "../moves/gaits";
import {
  bow,
  cheer,
  gulpDown,
  headPat,
  hug,
  passTheTime,
  point,
  salute,
  sipSlowly,
  stretch,
  think,
  wave,
} from "../moves/gestures";
import { FRAME_COUNT, forAWhile, type Move } from "../moves/move";
import { crawl, crouch, idle, kneel, lieAsleep, sit } from "../moves/resting";
import { dance, dangle, lieProne } from "../moves/romping";
import { flurry, kick, punch } from "../moves/sparring";
import { fallDown, getBeaten, getHit, getUp, knockAway } from "../moves/tumbles";

/**
 * One action can serve several states, as the punch does for "attack" and "punch". Timing, props
 * and blows are added by spreading the plan into a new object.
 */
export function action(id: string, displayName: string, states: string[], durationMs: number, move: Move): ActionPlan {
  return { id, displayName, states, durationMs, move };
}

/**
 * Returns a marked copy and leaves the plan it was given as it is.
 */
export const looping = (plan: ActionPlan): ActionPlan => ({ ...plan, loop: true });

/** A drawing that only leads from one pose to the next is shown for this share of its action, and no longer than so. */
const IN_BETWEEN = { share: 1 / 18, longestMs: 66 };
/** The first drawing stays while the figure on its skeleton dissolves into it. */
const FIRST_FRAME_MS = 90;

/** The movement goes by quickly, and the frames with these numbers share the time that is left, in these parts. */
function holding(holds: Readonly<Record<number, number>>, plan: ActionPlan): ActionPlan {
  // The share counts for actions shorter than 1188 ms, the fixed limit for longer ones: 820 ms
  // gives about 45.6 ms, 2000 ms gives 66.
  const inBetweenMs = Math.min(IN_BETWEEN.longestMs, IN_BETWEEN.share * plan.durationMs);
  const passing = Array.from({ length: FRAME_COUNT }, (_, frame) => (frame === 0 ? FIRST_FRAME_MS : inBetweenMs));
  // What is left once each frame has its minimum. For 2000 ms that is 2000 - 90 - 11 × 66 = 1184.
  // An action has to last longer than about 231 ms, or this becomes negative and the held frames
  // shrink.
  const spareMs = passing.reduce((left, ms) => left - ms, plan.durationMs);
  // There is no starting value, so `holds` needs at least one entry; an empty one throws here.
  // Each key must be a frame from 0 to 11, since any other would count as a part but get no time.
  const parts = Object.values(holds).reduce((sum, part) => sum + part);
  // A held frame gets its part on top of the minimum. In `KNEEL` the parts add up to 6.9, so frame
  // 6 lasts 66 + 1184 × 3 / 6.9, about 581 ms, a weight of 8.8. Passing frames weigh 1, and the
  // first 90 / 66, about 1.36. Multiplied by `inBetweenMs`, the weights add up to the whole
  // duration again.
  const frameWeights = passing.map((ms, frame) => (ms + (spareMs * (holds[frame] ?? 0)) / parts) / inBetweenMs);
  return { ...plan, frameWeights };
}

/** The action ends on the ground, from where the doll picks itself up. */
function thenGetUp(plan: ActionPlan): ActionPlan {
  // "getUp" has to match the state of the get-up action below, whose first pose is the last one of
  // both falls. The phases are shares of the duration: for the tumble, "down" begins at 780 ms. By
  // its weights, frame 9, the first dazed one, starts at about 763 ms, so the doll is already
  // sitting by then.
  const gameplay: SpriteActionGameplay = {
    category: "reaction",
    skeletalFallback: "fallDown",
    nextState: "getUp",
    phases: [
      { name: "fall", start: 0, end: 0.6 },
      { name: "down", start: 0.6, end: 1 },
    ],
  };
  return { ...plan, gameplay };
}

/** The end of the action's id, of its state's name and of its display name. */
const DIRECTIONS = {
  front: ["front", "", ""],
  frontRight: ["45-right", "45Right", "（右前）"],
  right: ["right", "Right", "（向右）"],
  backRight: ["back-right", "BackRight", "（右后）"],
  back: ["back", "Back", "（向后）"],
} as const;

/**
 * The order of `DIRECTIONS` carries over to the ids and to the list of gaits. The cast is needed
 * because `Object.keys` gives plain strings.
 */
const eachDirection = Object.keys(DIRECTIONS) as SpriteDirection[];

/**
 * Builds one id per direction, such as "walk-45-right" for `frontRight`. The cast holds because
 * every direction in the table gets an entry.
 */
const gaitIds = (gait: string) =>
  Object.fromEntries(eachDirection.map((to) => [to, `${gait}-${DIRECTIONS[to][0]}`])) as Record<
    SpriteDirection,
    string
  >;

/**
 * The table has front, back and three headings to the right, but none to the left; `mirrorAxis`
 * names the axis for mirroring them. `LOCOMOTION` reads its ids from here, so the two can't drift
 * apart.
 */
export const LOCOMOTION_DIRECTIONS = { mirrorAxis: "vertical", walk: gaitIds("walk"), run: gaitIds("run") } as const;

/**
 * Gives a walk and a run for each direction, ten looping actions in all, with walk and run
 * alternating.
 */
const LOCOMOTION = eachDirection.flatMap((to) => {
  const [, state, name] = DIRECTIONS[to];
  // The front has an empty suffix, so its state is plain "walk", and it alone also serves
  // "skeletalWalk". The others become "walk45Right", "walkBack" and so on.
  const walkStates = to === "front" ? ["walk", "skeletalWalk"] : [`walk${state}`];
  return [
    looping(action(LOCOMOTION_DIRECTIONS.walk[to], `行走${name}`, walkStates, 800, walk(HEADINGS[to]))),
    looping(action(LOCOMOTION_DIRECTIONS.run[to], `奔跑${name}`, [`run${state}`], 540, run(HEADINGS[to]))),
  ];
});

/** Drawings 2 and 3 of each four are held, for as long as a resting gesture lasts. */
export const PASTIMES: ActionPlan = {
  ...action(DRAWN_GESTURES_ID, "小动作", [DRAWN_GESTURES_ID], 6600, passTheTime),
  frameWeights: Array.from({ length: FRAME_COUNT }, (_, frame) => (frame % 4 === 1 || frame % 4 === 2 ? 9 : 1)),
};

/**
 * The crawl is a cycle without a start or an end, so it is wrapped to begin and end standing. The
 * blend in and out takes 16% of the time each, about 304 ms, and the two rounds go on beneath it.
 */
export const CRAWL = action("all-fours", "爬行", ["crawl"], 1900, forAWhile(crawl, 2));
/**
 * The long holds fall on the frames with raised hands, 4, 6 and 8; the lowered ones at 5 and 7
 * only pass by.
 */
export const KNEEL = holding({ 2: 0.4, 4: 1.5, 6: 3, 8: 2 }, action("kneel", "下跪", ["kneel"], 2000, kneel));

/** What both templates with a wardrobe can do. */
export const EVERYDAY_ACTIONS: readonly ActionPlan[] = [
  looping(action("idle-front", "待机", ["idle"], 1800, idle)),
  ...LOCOMOTION,
  holding(
    { 1: 1, 2: 1.5, 4: 1.5, 6: 1.5, 8: 1.5, 9: 1 },
    action("wave", "挥手", ["skeletalWave", "greet"], 1300, wave),
  ),
  holding({ 2: 2, 6: 2, 8: 2, 9: 0.6 }, action("hug", "拥抱", ["hug"], 1400, hug)),
  holding({ 2: 1, 4: 0.6, 6: 1, 8: 0.6, 9: 0.4 }, action("head-pat", "摸摸头", ["headPat"], 1200, headPat)),
  holding({ 1: 1, 3: 1.2, 5: 0.6, 7: 1.2, 9: 0.6 }, action("cheer", "欢呼", ["cheer"], 1150, cheer)),
  holding({ 2: 1, 6: 4, 10: 0.6 }, action("take-bow", "鞠躬", ["bow"], 1500, bow)),
  holding({ 1: 0.6, 5: 4, 7: 1.2 }, action("salute", "敬礼", ["salute"], 1500, salute)),
  {
    ...holding({ 1: 0.3, 3: 0.6, 4: 1.5, 7: 1.5, 10: 1.5, 11: 1.5 }, action("take-seat", "坐下", ["sit"], 2200, sit)),
    restsOn: [0, 24],
  },
  { ...looping(action("lie-sleep", "睡觉", ["lieSleep", "sleep"], 2200, lieAsleep)), restsOn: [36, -40] },
  holding({ 1: 0.6, 4: 2, 6: 2 }, action("crouch", "蹲下", ["crouch"], 1100, crouch)),
  KNEEL,
  CRAWL,
  { ...holding({ 3: 1, 5: 1.5 }, action("punch", "挥拳", ["attack", "punch"], 820, punch)), blows: { 5: "handL" } },
  { ...holding({ 2: 1.3, 5: 1.5 }, action("kick", "踢腿", ["kick"], 980, kick)), blows: { 5: "footR" } },
  holding({ 1: 1, 3: 0.6, 6: 1.4 }, action("flinch", "挨打", ["getHit"], 900, getHit)),
  thenGetUp(holding({ 2: 0.6, 6: 0.6, 9: 1.4, 11: 1.4 }, action("tumble", "摔倒", ["fallDown"], 1300, fallDown))),
  thenGetUp(holding({ 8: 0.6, 9: 1.4, 11: 1.4 }, action("knock-away", "击飞", ["knockAway"], 1160, knockAway))),
  holding({ 1: 1, 2: 0.6, 4: 1, 9: 2 }, action("get-up", "起身", ["getUp"], 1300, getUp)),
  holding({ 3: 2, 5: 2, 6: 0.4, 8: 2.2 }, action("think", "思考", ["think"], 2200, think)),
  holding({ 2: 1.2, 4: 1.4, 6: 3 }, action("point", "指路", ["point"], 1500, point)),
  holding({ 1: 1, 3: 1.5, 5: 2, 8: 2, 10: 1 }, action("stretch", "伸懒腰", ["stretch"], 2000, stretch)),
  {
    ...holding(
      { 1: 1.4, 3: 0.6, 4: 1, 5: 0.6, 6: 1, 7: 0.6, 9: 2.4, 11: 1 },
      action("drink-cola", "喝可乐", ["drinkCola"], 2100, gulpDown),
    ),
    drink: COLA,
  },
  {
    ...holding(
      { 1: 1.4, 3: 0.6, 4: 1, 5: 0.6, 6: 1, 7: 0.6, 9: 2.4, 11: 1 },
      action("drink-coffee", "喝咖啡", ["drinkCoffee"], 2500, sipSlowly),
    ),
    drink: COFFEE,
  },
  holding({ 2: 1, 3: 0.5, 4: 1, 6: 1.4, 7: 0.5, 9: 1.8 }, action("talk", "说话", ["talk"], 2100, talk)),
  holding({ 2: 0.7, 4: 2, 7: 2, 9: 1 }, action("smile", "微笑", ["smile"], 1700, smile)),
  holding({ 2: 0.5, 4: 2.2, 7: 2.5, 9: 1 }, action("blow-kiss", "飞吻", ["blowKiss"], 1600, blowKiss)),
  holding({ 1: 1.2, 2: 0.5, 4: 1.6, 6: 1, 8: 1.2, 9: 1.2 }, action("sneeze", "打喷嚏", ["sneeze"], 1450, sneeze)),
  holding(
    { 1: 0.43, 2: 1, 3: 0.32, 4: 1, 5: 0.32, 6: 1, 7: 0.32, 8: 1.35, 9: 0.95, 10: 0.2 },
    action("dance", "摇摆舞", ["dance"], 2200, dance),
  ),
  looping(action("dangle", "被拎起", ["drag"], 840, dangle)),
  holding({ 1: 0.8, 4: 3, 6: 3, 8: 3, 10: 0.8 }, action("on-tummy", "卧倒", ["prone"], 2200, lieProne)),
  {
    ...holding(
      { 1: 0.8, 2: 1, 4: 1, 6: 1, 7: 0.8, 8: 1.8, 10: 0.6 },
      action("flurry", "连续出拳", ["fight", "comboAttack"], 1420, flurry),
    ),
    blows: { 2: "handR", 4: "handL", 6: "handR", 8: "handR" },
  },
  holding(
    { 1: 1, 2: 0.5, 3: 1, 4: 0.5, 5: 1, 7: 2, 8: 1.4, 10: 1 },
    action("beaten", "挨揍", ["getBeaten", "stunned"], 1700, getBeaten),
  ),
];
