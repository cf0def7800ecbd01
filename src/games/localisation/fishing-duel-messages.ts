import type { DesktopLocale } from "../../shell/locale";
import { bindMarks } from "../../shell/texts";
import { FISHING_DUEL_TEXT_ROWS } from "./tables/fishing-duel";

export type FishingDuelTextKey = (typeof FISHING_DUEL_TEXT_ROWS)[number][0];
type FishingDuelMessages = Readonly<Record<FishingDuelTextKey, string>>;

const column = (cell: number, written = (text: string) => text) =>
  Object.fromEntries(FISHING_DUEL_TEXT_ROWS.map((row) => [row[0], written(row[cell]!)])) as FishingDuelMessages;

/** The texts of the fishing duel with a friend, its failures among them, placeholders unfilled. */
export const FISHING_DUEL_MESSAGES: Readonly<Record<DesktopLocale, FishingDuelMessages>> = {
  "zh-CN": column(1),
  "zh-TW": column(2),
  en: column(3),
  es: column(4, bindMarks),
  fr: column(5, bindMarks),
  ja: column(6),
};
