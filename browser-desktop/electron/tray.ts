import { existsSync, readFileSync } from "node:fs";
import { desk } from "../host/desk-link";
import type { Menu } from "./menu";

/** A picture that only the desk shows, and scales itself. */
class NativeImage implements Pick<Electron.NativeImage, "isEmpty" | "toDataURL"> {
  constructor(private readonly dataUrl: string) {}

  isEmpty = () => this.dataUrl === "";
  toDataURL = () => this.dataUrl;
  resize = () => this;
}

// Browsers go by a picture's bytes, so an ICO file may call itself a PNG.
const createFromBuffer = (bytes: Buffer) =>
  new NativeImage(bytes.length > 0 ? `data:image/png;base64,${bytes.toString("base64")}` : "");

export const nativeImage = {
  createFromBuffer,
  createFromDataURL: (dataUrl: string) => new NativeImage(dataUrl),
  createFromPath: (path: string) => createFromBuffer(existsSync(path) ? readFileSync(path) : Buffer.alloc(0)),
};

export class Tray implements Pick<Electron.Tray, "setToolTip"> {
  readonly #icon: string;
  #toolTip = "";
  #menu: Menu | null = null;

  constructor(icon: NativeImage) {
    this.#icon = icon.toDataURL();
    desk.on("menu", ({ source, itemId }) => {
      if (source === "tray") this.#menu?.choose(itemId);
    });
    this.#publish();
  }

  setToolTip(toolTip: string): void {
    this.#toolTip = toolTip;
    this.#publish();
  }

  setContextMenu(menu: Menu | null): void {
    this.#menu = menu;
    this.#publish();
  }

  #publish(): void {
    desk.update({ tray: { icon: this.#icon, toolTip: this.#toolTip, menu: this.#menu?.view ?? [] } });
  }
}
