import type { TemplateDefinition } from "../../character/templates/template-definition";
import type { LocaleRow } from "../../shell/texts";
import { actionDisplayName } from "../preview/action-groups";

export interface ReplaceableAction {
  state: string;
  name: LocaleRow;
}

/** The actions that a template draws from frames. One without a name is in no menu, so nobody could play it. */
export function replaceableActions({ spriteActionIds }: TemplateDefinition): ReplaceableAction[] {
  return [...new Set(spriteActionIds)].flatMap((state) => {
    const name = actionDisplayName(state);
    return name ? [{ state, name }] : [];
  });
}
