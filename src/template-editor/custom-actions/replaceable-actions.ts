import type { TemplateDefinition } from "../../character/templates/template-definition";
import type { AnimationState } from "../../rig/clips/clip";
import { parseState } from "../../rig/clips/parse-state";
import type { LocaleRow } from "../../shell/texts";
import { actionDisplayName } from "../preview/action-groups";

export interface ReplaceableAction {
  state: AnimationState;
  name: LocaleRow;
}

/** The actions that a template draws from frames. One without a name is in no menu, so nobody could play it. */
export function replaceableActions({ spriteActionIds }: TemplateDefinition): ReplaceableAction[] {
  return [...new Set(spriteActionIds)].flatMap((id) => {
    const state = parseState(id);
    const name = state && actionDisplayName(state);
    return name ? [{ state, name }] : [];
  });
}
