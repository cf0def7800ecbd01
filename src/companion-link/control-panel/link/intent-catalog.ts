/*
 * Builds the list of things a friend's companion can be asked to do, each with its picture state,
 * icon, label and the command to send. The two tables of companion commands are turned into
 * options once, when the module loads. The palette shows both lists whole, while pickQuickIntents
 * chooses a few from them by recent use.
 */
import { ACTIONS, type ActionState } from "../../../actions/actions";
import { isInteractionState } from "../../../rig/clips/interaction-states";
import type { LocaleRow, TextTable } from "../../../shell/texts";
import type { CompanionIntent } from "../../commands/companion-intent";
import {
  COMPANION_ACTIONS,
  COMPANION_EXPRESSIONS,
  type CompanionActionId,
  type CompanionExpressionId,
} from "../../companion-commands";
import { INTENT_TEXTS } from "./intent-texts";

export type IntentId = CompanionActionId | CompanionExpressionId;

export interface CompanionIntentOption {
  id: IntentId;
  /** What plays for it. */
  state: ActionState;
  /**
   * Taken from the action's own entry, with its emoji as the second choice; "smile" has a fixed
   * one.
   */
  icon: string;
  /**
   * A text from INTENT_TEXTS goes before the action's usual name, so "greet" reads "Wave hello"
   * here.
   */
  label: LocaleRow;
  /** An interaction is done to the companion; a gesture is its own. */
  group: "interaction" | "gesture";
  /**
   * What is sent, naming the id and not the state that plays for it.
   */
  intent: CompanionIntent;
}

function optionOf(id: IntentId, state: ActionState, intent: CompanionIntent): CompanionIntentOption {
  const { icon, emoji, names } = ACTIONS[state];
  // Seen as partial, so that an id without a text of its own may be looked up and gives undefined.
  const ownLabels: Partial<TextTable> = INTENT_TEXTS;
  return {
    id,
    state,
    icon: id === "smile" ? "😊" : (icon ?? emoji!),
    label: ownLabels[id] ?? names!,
    group: isInteractionState(state) ? "interaction" : "gesture",
    intent,
  };
}

/**
 * Object.entries gives plain strings as keys; the cast brings the ids back. The options keep the
 * order of the table.
 */
const entriesOf = <Id extends IntentId>(states: Readonly<Record<Id, ActionState>>) =>
  Object.entries(states) as [Id, ActionState][];

export const COMPANION_ACTION_INTENTS = entriesOf(COMPANION_ACTIONS).map(([actionId, state]) =>
  optionOf(actionId, state, { type: "action", actionId }),
);

export const COMPANION_EXPRESSION_INTENTS = entriesOf(COMPANION_EXPRESSIONS).map(([expressionId, state]) =>
  optionOf(expressionId, state, { type: "expression", expressionId }),
);

/**
 * Actions come first, so find() would take the action if an id stood in both tables.
 */
const COMPANION_INTENT_OPTIONS = [...COMPANION_ACTION_INTENTS, ...COMPANION_EXPRESSION_INTENTS];
/**
 * Its length is also the number of quick intents, so adding a default makes the row longer.
 */
const DEFAULT_QUICK_INTENT_IDS: readonly IntentId[] = ["greet", "smile", "heart-eyes", "cheer"];

/** The recent ones first, filled up with the defaults. */
export function pickQuickIntents(recentIds: readonly string[]): CompanionIntentOption[] {
  // The Set keeps the first place of an id, so a recent default is not shown twice. Unknown ids
  // are dropped before the cut, so they cost no place. With "cheer" and an unknown "gone" as
  // recent, the result is cheer, greet, smile, heart-eyes; cutting first would leave three.
  return [...new Set([...recentIds, ...DEFAULT_QUICK_INTENT_IDS])]
    .flatMap((id) => COMPANION_INTENT_OPTIONS.find((option) => option.id === id) ?? [])
    .slice(0, DEFAULT_QUICK_INTENT_IDS.length);
}
