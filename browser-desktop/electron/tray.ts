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

export class Tray implements Pick<Electron.Tray, "setToolTip"> {
  readonly #icon: string;
  #toolTip = "";
  #menu: Menu | null = null;

  constructor(icon: NativeImage) {
    this.#icon = `data:image/png;base64,${icon.toPNG().toString("base64")}`;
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
