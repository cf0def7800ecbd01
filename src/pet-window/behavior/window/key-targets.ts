/**
 * Decides from the element that has the focus whether a key press belongs to it or may steer the
 * companion; a target that is no HTMLElement, such as null or the document, doesn't claim the key.
 */
const FIELDS = "input, textarea, select";
const BUTTONS = 'button, a[href], summary, [role="button"]';
const SHORTCUT_FREE = `${FIELDS}, option, [role="textbox"], [data-conversation-shortcut-recorder]`;

function isEditableOr(selector: string, target: EventTarget | null): boolean {
  return target instanceof HTMLElement && (target.isContentEditable || target.matches(selector));
}

export const isEditableElement = (target: EventTarget | null) => isEditableOr(FIELDS, target);

/** Whether Space already means something on this element: a blank, or a press. */
export const takesSpaceKey = (target: EventTarget | null) => isEditableOr(`${FIELDS}, ${BUTTONS}`, target);

/**
 * Looks at the whole path, so a press inside a marked container or an open shadow tree counts too.
 */
export function isShortcutTextTarget(event: KeyboardEvent): boolean {
  return event.composedPath().some((target) => isEditableOr(SHORTCUT_FREE, target));
}
