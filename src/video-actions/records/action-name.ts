import type { DesktopLocale } from "../../shell/locale";
import { actionNameTexts } from "./action-name-texts";

/** Under this name a character's first action is stored, whatever the locale. */
export const RESTING_ACTION_NAME = actionNameTexts.resting["zh-CN"];

/** The name of an action or a task as the user reads it. */
export function actionNameIn(locale: DesktopLocale, { displayName }: { displayName: string }): string {
  return displayName === RESTING_ACTION_NAME ? actionNameTexts.resting[locale] : displayName;
}
