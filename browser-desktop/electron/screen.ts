import { EventEmitter } from "node:events";
import { isDeepStrictEqual } from "node:util";
import type { Point, Rect } from "../../src/shell/geometry";
import { centerOf, distanceToRect } from "../../src/shell/window-geometry";
import { desk } from "../host/desk-link";
import type { DeskDisplay } from "../messages";

/** The displays are what the desk reports: the browser tab, or what a test has put in its place. */
class Screen extends EventEmitter {
  #displays: DeskDisplay[] = [];

  constructor() {
    super();
    desk.on("displays", ({ displays }) => this.#change(displays));
  }

  getAllDisplays(): (DeskDisplay & Pick<Electron.Display, "label" | "detected">)[] {
    return this.#displays.map((display) => ({ ...display, label: "", detected: true }));
  }

  getPrimaryDisplay(): DeskDisplay {
    const [primary] = this.#displays;
    if (!primary) throw new Error("The 'screen' module can't be used before the app 'ready' event");
    return primary;
  }

  getDisplayNearestPoint(point: Point): DeskDisplay {
    const [nearest] = this.#displays.toSorted(
      (a, b) => distanceToRect(a.bounds, point) - distanceToRect(b.bounds, point),
    );
    return nearest ?? this.getPrimaryDisplay();
  }

  getDisplayMatching(rect: Rect): DeskDisplay {
    return this.getDisplayNearestPoint(centerOf(rect));
  }

  #change(displays: DeskDisplay[]): void {
    const before = this.#displays;
    this.#displays = displays;
    for (const old of before) if (!displays.some(({ id }) => id === old.id)) this.emit("display-removed", {}, old);
    for (const display of displays) {
      const old = before.find(({ id }) => id === display.id);
      if (!old) this.emit("display-added", {}, display);
      else if (!isDeepStrictEqual(old, display))
        this.emit("display-metrics-changed", {}, display, ["bounds", "workArea"]);
    }
  }
}

export const screen = new Screen();

/** The browser asks its user by itself. */
export const systemPreferences = { getMediaAccessStatus: () => "granted" };

let canCaptureTab = true;
desk.on("hello", (hello) => {
  canCaptureTab = hello.canCaptureTab;
});

/** The browser can capture only its tab, which is the first display, and not every browser can do that. */
export const desktopCapturer = {
  async getSources() {
    if (!canCaptureTab) return [];
    const { id } = screen.getPrimaryDisplay();
    return [{ id: `screen:${id}:0`, name: "Entire screen", display_id: String(id) }];
  },
};
