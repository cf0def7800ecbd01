/*
 * Turns menu templates into plain items for the desk to show, while the click handlers stay here
 * under the item ids. One popup at most is open across all menus, and the desk's answer closes it,
 * runs its callback and then the chosen handler. A tray menu bypasses that state: `Tray` passes
 * the id to `choose` itself.
 */
import { desk } from "../host/desk-link";
import type { DeskMenuItem } from "../messages";

type Template = readonly Electron.MenuItemConstructorOptions[];

export class Menu {
  static #open: { menu: Menu; onClosed?: () => void } | null = null;

  static buildFromTemplate = (template: Template) => new Menu(template);
  /** The desk's windows have no menu bar. */
  static setApplicationMenu(): void {}

  static {
    desk.on("menu", ({ source, itemId }) => {
      const open = Menu.#open;
      if (source !== "popup" || !open) return;
      // Cleared before the callbacks run, so that a popup opened by one of them is not wiped out.
      Menu.#open = null;
      desk.update({ popup: null });
      open.onClosed?.();
      open.menu.choose(itemId);
    });
  }

  readonly #clicks = new Map<number, () => void>();
  readonly view: DeskMenuItem[];

  private constructor(template: Template) {
    this.view = this.#itemsOf(template);
  }

  popup({ callback, window, x, y }: Electron.PopupOptions = {}): void {
    Menu.#open?.onClosed?.();
    Menu.#open = { menu: this, onClosed: callback };
    const origin = window?.getBounds();
    // A window at (100, 50) with x 20 and y 30 gives (120, 80); without a window or either
    // coordinate it is null.
    const at = origin && x !== undefined && y !== undefined ? { x: origin.x + x, y: origin.y + y } : null;
    desk.update({ popup: { items: this.view, at } });
  }

  choose(itemId: number | null): void {
    // An id that this menu doesn't know is ignored, which lets `Tray` offer one id to several
    // menus.
    if (itemId !== null) this.#clicks.get(itemId)?.();
  }

  #itemsOf(template: Template): DeskMenuItem[] {
    return template
      .filter(({ visible }) => visible !== false)
      .map(({ type, label = "", enabled = true, checked = false, toolTip, accelerator, submenu, click }) => {
        const id = desk.nextId();
        if (click && enabled) this.#clicks.set(id, click as () => void);
        return {
          id,
          type: type === "separator" || type === "radio" || type === "checkbox" ? type : "normal",
          // In a native label one "&" marks an access key and two stand for the sign itself.
          label: label.replace(/&(&?)/g, "$1"),
          enabled,
          checked,
          toolTip,
          accelerator,
          submenu: Array.isArray(submenu) ? this.#itemsOf(submenu) : undefined,
        };
      });
  }
}
