import type { VideoCharacter } from "../../companions/actions/menu-character";
import type { VideoAction } from "../../video-actions/video-action";
import { buildCompanionMenu, type MenuContext, menuText } from "./companion-menu";
import { command, type MenuEntry, note, submenu } from "./menu-entry";

export interface VideoMenuInput {
  character: VideoCharacter;
  /** The actions that passed their review, in pack order. */
  actions: readonly VideoAction[];
  /** Newest first. */
  recentIds: readonly string[];
  play(actionId: string): void;
  returnToDefault(): void;
  close(): void;
}

/** The context menu of a video character. */
export function buildVideoMenu(context: MenuContext, input: VideoMenuInput): MenuEntry[] {
  const { character, actions } = input;
  const entryOf = (action: VideoAction, label: string) => ({ label, click: () => input.play(action.actionId) });
  const isDefault = (action: VideoAction) => action.actionId === character.defaultActionId;
  const all = actions.map((action) =>
    entryOf(action, `${isDefault(action) ? "✓ " : ""}${action.displayName} · ${action.durationSeconds.toFixed(1)}s`),
  );
  return buildCompanionMenu(context, {
    title: menuText(context, "currentUltra", { count: actions.length }),
    recent: input.recentIds
      .flatMap((id) => actions.find(({ actionId }) => actionId === id) ?? [])
      .map((action) => entryOf(action, action.displayName)),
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
