import type { AnimationState } from "../rig/clips/clip";

/** The longest text, in characters, that one companion may have another say. */
export const SPEECH_TEXT_MAX_LENGTH = 200;

/** What one companion may have another do, and the state that plays for it. */
export const COMPANION_ACTIONS = {
  greet: "greet",
  blowKiss: "blowKiss",
  talk: "talk",
  smile: "smile",
  sleep: "sleep",
  hug: "hug",
  headPat: "remoteHeadPat",
  whipStrike: "remoteWhip",
  slap: "remoteSlap",
  pistolShot: "remotePistolShot",
  rocketBlast: "remoteRocketBlast",
  grenadeBlast: "remoteGrenadeBlast",
  kiss: "remoteKiss",
  fingerPress: "remoteFingerPress",
  lift: "remoteLift",
  frisbeeCatch: "remoteFrisbeeCatch",
  waterSplash: "remoteWaterSplash",
  roseGift: "remoteRoseGift",
  giftBox: "remoteGiftBox",
  lipstickGift: "remoteLipstickGift",
  consoleGift: "remoteConsoleGift",
  cakeGift: "remoteCakeGift",
  springChair: "remoteSpringChair",
  earTug: "remoteEarTug",
  loveHeart: "remoteLoveHeart",
  plushCar: "remotePlushCar",
  balloonFly: "remoteBalloonFly",
  massage: "remoteMassage",
  handsHug: "remoteHandsHug",
  handsCradle: "remoteHandsCradle",
  burgerCola: "remoteBurgerCola",
  jump: "jump",
  stretch: "stretch",
  dance: "dance",
  cheer: "cheer",
} as const;

export const COMPANION_EXPRESSIONS = {
  "heart-eyes": "exprHeartEyes",
  "star-eyes": "exprStarEyes",
  blush: "exprBlush",
  sparkle: "exprSparkle",
} as const;

export type CompanionActionId = keyof typeof COMPANION_ACTIONS;
export type CompanionExpressionId = keyof typeof COMPANION_EXPRESSIONS;

export const isCompanionActionId = (value: unknown): value is CompanionActionId =>
  typeof value === "string" && Object.hasOwn(COMPANION_ACTIONS, value);

export const isCompanionExpressionId = (value: unknown): value is CompanionExpressionId =>
  typeof value === "string" && Object.hasOwn(COMPANION_EXPRESSIONS, value);

export const companionActionState = (id: CompanionActionId): AnimationState => COMPANION_ACTIONS[id];

export const companionExpressionState = (id: CompanionExpressionId): AnimationState => COMPANION_EXPRESSIONS[id];
