import { INTERACTIONS } from "../actions/interactions";

/** The longest text, in characters, that one companion may have another say. */
export const SPEECH_TEXT_MAX_LENGTH = 200;

type Interactions = typeof INTERACTIONS;
type InteractionCommands = { [State in keyof Interactions as Interactions[State]["command"]]: State };

/** Done to the companion, by the id that its friend sends. */
export const INTERACTION_COMMANDS = Object.fromEntries(
  Object.entries(INTERACTIONS).map(([state, { command }]) => [command, state]),
) as InteractionCommands;

/** What one companion may have another do, and the state that plays for it. In the order in which the panel offers it. */
export const COMPANION_ACTIONS = {
  greet: "greet",
  blowKiss: "blowKiss",
  hug: "hug",
  ...INTERACTION_COMMANDS,
  talk: "talk",
  smile: "smile",
  sleep: "sleep",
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

/** The state that plays for what a friend has asked, on whatever way it came. */
export const stateAskedFor = (asked: { actionId: CompanionActionId } | { expressionId: CompanionExpressionId }) =>
  "actionId" in asked ? COMPANION_ACTIONS[asked.actionId] : COMPANION_EXPRESSIONS[asked.expressionId];

export const isCompanionActionId = (value: unknown): value is CompanionActionId =>
  typeof value === "string" && Object.hasOwn(COMPANION_ACTIONS, value);

export const isCompanionExpressionId = (value: unknown): value is CompanionExpressionId =>
  typeof value === "string" && Object.hasOwn(COMPANION_EXPRESSIONS, value);
