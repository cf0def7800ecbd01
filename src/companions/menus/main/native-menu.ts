import { Menu, type MenuItemConstructorOptions } from "electron";
import type { MenuEntry } from "../menu-entry";

/** Nobody waits for a click, so its failure can only be logged. */
async function runClick(click: () => void): Promise<void> {
  try {
    await click();
  } catch (error) {
    console.warn("A menu entry failed:", error);
  }
}

function toTemplate({ label, submenu, click, ...rest }: MenuEntry): MenuItemConstructorOptions {
  return {
    ...rest,
    // A single "&" marks an access key, and would vanish from a name such as "Salt & Pepper".
    ...(label !== undefined && { label: label.replaceAll("&", "&&") }),
    ...(submenu && { submenu: submenu.map(toTemplate) }),
    ...(click && { click: () => runClick(click) }),
  };
}

export function toNativeMenu(entries: readonly MenuEntry[]): Menu {
  return Menu.buildFromTemplate(entries.map(toTemplate));
}
