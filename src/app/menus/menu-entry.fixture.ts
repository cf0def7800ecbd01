import type { MenuEntry } from "./menu-entry";
import type { WindowOpeners } from "./window-openers";

/** A menu's level as a user reads it: "-" for a separator, brackets for what is disabled, a dot for what is chosen. */
export function linesOf(entries: readonly MenuEntry[] = []): string[] {
  return entries.map(({ type, label = "", enabled, checked }) => {
    if (type === "separator") return "-";
    return enabled === false ? `(${label})` : `${checked ? "• " : ""}${label}`;
  });
}

/** The entry that the labels lead to, level by level. A part of a label is enough. */
export function entryAt(entries: readonly MenuEntry[], ...labels: string[]): MenuEntry {
  let found: MenuEntry = { submenu: [...entries] };
  for (const wanted of labels) {
    const next = found.submenu?.find(({ label }) => label?.includes(wanted));
    if (!next) throw new Error(`No "${wanted}" among ${linesOf(found.submenu).join(" | ")}`);
    found = next;
  }
  return found;
}

export function allEntries(entries: readonly MenuEntry[] = []): MenuEntry[] {
  return entries.flatMap((entry) => [entry, ...allEntries(entry.submenu)]);
}

export const nothing = () => {};

export const IDLE_OPENERS: WindowOpeners = {
  controlPanel: nothing,
  conversation: nothing,
  characterCreator: nothing,
  templateCreator: nothing,
  photoCreator: nothing,
  videoCreator: nothing,
  rigEditor: nothing,
  inviteFriends: nothing,
  newPet: nothing,
  petManager: nothing,
};
