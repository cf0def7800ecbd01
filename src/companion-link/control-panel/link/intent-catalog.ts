import type { CompanionIntent } from "../../commands/companion-intent";
import type { CompanionActionId, CompanionExpressionId } from "../../companion-commands";

export type IntentId = CompanionActionId | CompanionExpressionId;

export interface CompanionIntentOption {
  /** Also the key of its label. */
  id: IntentId;
  icon: string;
  /** An interaction is done to the companion; a gesture is its own. */
  group: "interaction" | "gesture";
  intent: CompanionIntent;
}

const actions = (
  group: CompanionIntentOption["group"],
  icons: Partial<Record<CompanionActionId, string>>,
): CompanionIntentOption[] =>
  (Object.entries(icons) as [CompanionActionId, string][]).map(([id, icon]) => ({
    id,
    icon,
    group,
    intent: { type: "action", actionId: id },
  }));

const expression = (id: CompanionExpressionId, icon: string): CompanionIntentOption => ({
  id,
  icon,
  group: "gesture",
  intent: { type: "expression", expressionId: id },
});

export const COMPANION_ACTION_INTENTS = [
  ...actions("gesture", { greet: "👋", blowKiss: "💋", hug: "🤗" }),
  ...actions("interaction", {
    headPat: "🫳",
    whipStrike: "➰",
    slap: "🖐️",
    pistolShot: "🔫",
    rocketBlast: "🚀",
    grenadeBlast: "💣",
    kiss: "💋",
    fingerPress: "👇",
    lift: "🤏",
    frisbeeCatch: "🥏",
    waterSplash: "💦",
    roseGift: "🌹",
    giftBox: "🎁",
    lipstickGift: "💄",
    consoleGift: "🎮",
    cakeGift: "🎂",
    springChair: "🪑",
    earTug: "👂",
    loveHeart: "💗",
    plushCar: "🚗",
    balloonFly: "🎈",
    massage: "💆",
    handsHug: "🫂",
    handsCradle: "🤲",
    burgerCola: "🍔",
  }),
  ...actions("gesture", { talk: "💬", smile: "😊", sleep: "💤", jump: "🦘", stretch: "🙆", dance: "💃", cheer: "🎊" }),
];

export const COMPANION_EXPRESSION_INTENTS = [
  expression("heart-eyes", "😍"),
  expression("star-eyes", "🤩"),
  expression("blush", "😳"),
  expression("sparkle", "✨"),
];

const COMPANION_INTENT_OPTIONS = [...COMPANION_ACTION_INTENTS, ...COMPANION_EXPRESSION_INTENTS];
const DEFAULT_QUICK_INTENT_IDS: readonly IntentId[] = ["greet", "smile", "heart-eyes", "cheer"];

/** The recent ones first, filled up with the defaults. */
export function pickQuickIntents(recentIds: readonly string[]): CompanionIntentOption[] {
  return [...new Set([...recentIds, ...DEFAULT_QUICK_INTENT_IDS])]
    .flatMap((id) => COMPANION_INTENT_OPTIONS.find((option) => option.id === id) ?? [])
    .slice(0, DEFAULT_QUICK_INTENT_IDS.length);
}
