import type { COLOR_PRESET_NAMES } from "./wardrobe-texts";

export type ColorPresets = Partial<Record<keyof typeof COLOR_PRESET_NAMES, string>>;

export const ACCENT_COLOR_PRESETS: ColorPresets = {
  red: "#d33843",
  orange: "#e37a32",
  yellow: "#d5ad32",
  green: "#3aa66e",
  cyan: "#329ca8",
  blue: "#367bd3",
  purple: "#8b55bd",
  pink: "#d75f9a",
};

export const HAIR_COLOR_PRESETS: ColorPresets = {
  black: "#211d1c",
  chestnut: "#6b3828",
  golden: "#c48a3a",
  silver: "#9aa5b5",
  crimson: "#a63d49",
  navy: "#304d78",
  violet: "#7446a8",
  mauve: "#c477c4",
  teal: "#3f968b",
};

const HISTORY_KEY = "hobnest:template-color-history:v1";
const HISTORY_LENGTH = 6;

export interface ColorStorage {
  getItem(key: string): string | null;
  setItem(key: string, value: string): void;
}

/** Returns "#rrggbb" in lower case for six hexadecimal digits with or without the "#", and null for any other text. */
export function normalizeHexColor(text: string): string | null {
  const digits = /^#?([0-9a-f]{6})$/i.exec(text.trim())?.[1];
  return digits ? `#${digits.toLowerCase()}` : null;
}

export function pushRecentColor(history: readonly string[], color: string): string[] {
  const colors = [color, ...history].flatMap((text) => normalizeHexColor(text) ?? []);
  return [...new Set(colors)].slice(0, HISTORY_LENGTH);
}

/** Newest first. A storage that can't be read holds no history. */
export function loadTemplateColorHistory(storage: ColorStorage): string[] {
  try {
    const stored: unknown = JSON.parse(storage.getItem(HISTORY_KEY) ?? "[]");
    const texts = Array.isArray(stored) ? stored.filter((entry) => typeof entry === "string") : [];
    return texts.reduce<string[]>(pushRecentColor, []).reverse();
  } catch {
    return [];
  }
}

export function saveTemplateColorHistory(history: readonly string[], storage: ColorStorage): void {
  try {
    storage.setItem(HISTORY_KEY, JSON.stringify(history));
  } catch {
    // The history still holds for this window.
  }
}
