import { Menu, type MenuItemConstructorOptions } from "electron";
import { logFor } from "../../../shell/log";
import type { MenuEntry } from "../menu-entry";

const log = logFor("app");

/** Nobody waits for a click, so its failure can only be logged. */
async function runClick(click: () => void): Promise<void> {
  try {
    await click();
  } catch (error) {
    log.warn("A menu entry failed:", error);
  }
}

function toTemplate(
  { label, submenu, click, ...rest }: MenuEntry,
  _place: number,
  siblings: readonly MenuEntry[],
): MenuItemConstructorOptions {
  return {
    ...rest,
    // Electron would tick the first of a group of radio items in which none is chosen.
    ...(rest.type === "radio" && !siblings.some(({ checked }) => checked) && { type: "checkbox" }),
    // A single "&" marks an access key, and would vanish from a name such as "Salt & Pepper".
    ...(label !== undefined && { label: label.replaceAll("&", "&&") }),
    ...(submenu && { submenu: submenu.map(toTemplate) }),
    ...(click && { click: () => runClick(click) }),
  };
}

export function toNativeMenu(entries: readonly MenuEntry[]): Menu {
  return Menu.buildFromTemplate(entries.map(toTemplate));
}
