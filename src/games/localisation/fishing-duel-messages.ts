import type { DesktopLocale } from "../../shell/locale";
import { bindMarks } from "../../shell/texts";
import { FISHING_DUEL_TEXT_ROWS } from "./tables/fishing-duel";

export type FishingDuelTextKey = (typeof FISHING_DUEL_TEXT_ROWS)[number][0];
export type FishingDuelMessages = Readonly<Record<FishingDuelTextKey, string>>;

const column = (cell: number, written = (text: string) => text) =>
  Object.fromEntries(FISHING_DUEL_TEXT_ROWS.map((row) => [row[0], written(row[cell]!)])) as FishingDuelMessages;

/** The texts of the fishing duel with a friend, placeholders unfilled. */
export const FISHING_DUEL_MESSAGES: Readonly<Record<DesktopLocale, FishingDuelMessages>> = {
  "zh-CN": column(1),
  "zh-TW": column(2),
  en: column(3),
  es: column(4, bindMarks),
  fr: column(5, bindMarks),
  ja: column(6),
};

/** The duel raises its own failures in simplified Chinese. Any other message is too technical to be shown. */
export function localizeFishingDuelError(message: string, messages: FishingDuelMessages): string {
  const row = FISHING_DUEL_TEXT_ROWS.find(([, source]) => source === message);
  return messages[row?.[0] ?? "cannotConnect"];
}
