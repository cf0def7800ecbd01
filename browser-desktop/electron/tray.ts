import { EventEmitter } from "node:events";
import { existsSync, readFileSync } from "node:fs";
import { desk } from "../host/desk-link";
import type { Menu } from "./menu";

/** A picture that only the desk shows, and scales itself. */
class NativeImage implements Pick<Electron.NativeImage, "isEmpty" | "toPNG"> {
  constructor(private readonly bytes: Buffer) {}

  isEmpty = () => this.bytes.length === 0;
  toPNG = () => this.bytes;
  resize = () => this;
}

const createFromBuffer = (bytes: Buffer) => new NativeImage(bytes);

export const nativeImage = {
  createFromBuffer,
  createFromDataURL: (dataUrl: string) =>
    createFromBuffer(Buffer.from(dataUrl.slice(dataUrl.indexOf(",") + 1), "base64")),
  createFromPath: (path: string) => createFromBuffer(existsSync(path) ? readFileSync(path) : Buffer.alloc(0)),
};

/** One change in the application may replace the menu a few times over. */
const REMEMBERED_MENUS = 10;

/** The desk opens its menu for either button, as macOS does, so that no click is told. */
export class Tray extends EventEmitter implements Pick<Electron.Tray, "setToolTip"> {
  readonly #icon: string;
  #toolTip = "";
  /** The newest first. The others still do what they showed: a click may have been on its way when they were replaced. */
  #menus: (Menu | null)[] = [];

  constructor(icon: NativeImage) {
    super();
    this.#icon = `data:image/png;base64,${icon.toPNG().toString("base64")}`;
    desk.on("menu", ({ source, itemId }) => {
      if (source === "tray") for (const menu of this.#menus) menu?.choose(itemId);
    });
    this.#publish();
  }

  setToolTip(toolTip: string): void {
    this.#toolTip = toolTip;
    this.#publish();
  }

  setContextMenu(menu: Menu | null): void {
    this.#menus = [menu, ...this.#menus].slice(0, REMEMBERED_MENUS);
    this.#publish();
  }

  #publish(): void {
    desk.update({ tray: { icon: this.#icon, toolTip: this.#toolTip, menu: this.#menus[0]?.view ?? [] } });
  }
}
