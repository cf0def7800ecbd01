/*
 * Builds the context menu for characters made of video actions. It gives buildCompanionMenu a
 * title with the number of actions, the recent ones, the full list with lengths, and the tools.
 * Both lists make their entries with the same helper, so a click reaches input.play with the
 * action's id.
 */
import type { VideoCharacter } from "../../companions/actions/menu-character";
import { withOneDecimal } from "../../shell/decimals";
import { actionNameIn } from "../../video-actions/records/action-name";
import type { UltraVideoAction } from "../../video-actions/records/video-action";
import { buildCompanionMenu, type MenuContext, menuText } from "./companion-menu";
import { command, type MenuEntry, note, submenu } from "./menu-entry";

export interface VideoMenuInput {
  character: VideoCharacter;
  /** The actions that passed their review, in pack order. */
  actions: readonly UltraVideoAction[];
  /** Newest first. */
  recentIds: readonly string[];
  play(actionId: string): void;
  returnToDefault(): void;
  close(): void;
}

/** The context menu of a video character. */
export function buildVideoMenu(context: MenuContext, input: VideoMenuInput): MenuEntry[] {
  const { character, actions } = input;
  // The label is passed in because the full list adds a tick and the length, while the recent list
  // shows the bare name.
  const entryOf = (action: UltraVideoAction, label: string) => ({ label, click: () => input.play(action.actionId) });
  const nameOf = (action: UltraVideoAction) => actionNameIn(context.locale, action);
  // The default id may match no action, in which case nothing is ticked and returning to the
  // default is disabled.
  const isDefault = (action: UltraVideoAction) => action.actionId === character.defaultActionId;
  const all = actions.map((action) =>
    entryOf(
      action,
      `${isDefault(action) ? "✓ " : ""}${nameOf(action)} · ${withOneDecimal(action.durationSeconds, context.locale)}s`,
    ),
  );
  // Exactly one action takes the singular title; zero takes the other, with a count of 0. Recent
  // ids are looked up one by one, which keeps their order and skips those whose action is gone.
  return buildCompanionMenu(context, {
    title: menuText(context, actions.length === 1 ? "currentUltraOne" : "currentUltra", { count: actions.length }),
    recent: input.recentIds
      .flatMap((id) => actions.find(({ actionId }) => actionId === id) ?? [])
      .map((action) => entryOf(action, nameOf(action))),
    actions: [
      submenu(menuText(context, "allVideoActions"), all.length > 0 ? all : [note(menuText(context, "noVideoActions"))]),
      command(menuText(context, "returnDefaultVideo"), input.returnToDefault, { enabled: actions.some(isDefault) }),
    ],
    tools: [
      command(menuText(context, "manageVideoActions"), context.open.videoCreator),
      command(menuText(context, "switchCompanionMode"), context.open.characterCreator),
    ],
    close: input.close,
  });
}
