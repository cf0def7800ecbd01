/** One entry of a native menu, in the shape that Electron builds menus from. */
export interface MenuEntry {
  label?: string;
  toolTip?: string;
  type?: "radio" | "separator";
  checked?: boolean;
  enabled?: boolean;
  accelerator?: string;
  submenu?: MenuEntry[];
  click?: () => void;
}

/** An entry, or what a condition leaves in the place of one that is not offered. */
export type OptionalEntry = MenuEntry | false | null | undefined;

export const SEPARATOR: MenuEntry = { type: "separator" };

const isSeparator = (entry: MenuEntry | undefined) => entry?.type === "separator";

/** The entries that are offered, without the separators that have nothing to separate. */
export function menuOf(...candidates: OptionalEntry[]): MenuEntry[] {
  const entries: MenuEntry[] = [];
  for (const entry of candidates) {
    if (entry && !(isSeparator(entry) && isSeparator(entries.at(-1) ?? SEPARATOR))) entries.push(entry);
  }
  return isSeparator(entries.at(-1)) ? entries.slice(0, -1) : entries;
}

/** An entry that is offered only when there is something for it to do. */
export function command(label: string, click: (() => void) | undefined, more: MenuEntry = {}): MenuEntry | null {
  return click ? { label, click, ...more } : null;
}

/** A submenu, or nothing when none of its entries is offered. */
export function submenu(label: string, candidates: readonly OptionalEntry[]): MenuEntry | null {
  const entries = menuOf(...candidates);
  return entries.length > 0 ? { label, submenu: entries } : null;
}

export function radio(label: string, checked: boolean, click: () => void): MenuEntry {
  return { label, type: "radio", checked, click };
}

/** A line that only informs. */
export function note(label: string): MenuEntry {
  return { label, enabled: false };
}
