// What the main process sends to the browser desktop while something moves there.
import { QUIET_USER } from "../e2e/creator-probes";
import { Desktop } from "../e2e/desktop";
import { petCanvas } from "../e2e/pet-probes";
import type { Figure } from "./figure";

/** A mouse tells of its moves about as often as the display shows a frame. */
const MOVES_PER_SECOND = 60;
const STEP = 5;

export async function measure(): Promise<Figure[]> {
  const desktop = await Desktop.prepare({ files: QUIET_USER });
  try {
    let bytes = 0;
    desktop.page.on("websocket", (line) => line.on("framereceived", ({ payload }) => (bytes += payload.length)));
    await desktop.start();
    await petCanvas(desktop, { "assets-ready": "true", state: "idle" }).waitFor();
    const { mouse } = desktop.page;
    const grip = await desktop.pointAtPet();
    const { x } = (await desktop.windowElement("pet").boundingBox())!;
    await mouse.down();
    const before = bytes;
    for (let move = 1; move <= MOVES_PER_SECOND; move++) await mouse.move(grip.x - STEP * move, grip.y);
    // All of it has been sent when the companion is where the pointer is.
    await desktop.page.waitForFunction(
      (place) => document.querySelector('[data-window="pet"]')!.getBoundingClientRect().x === place,
      x - STEP * MOVES_PER_SECOND,
    );
    const sent = bytes - before;
    await mouse.up();
    return [{ name: "Sent while the companion is carried for a second", value: sent, unit: "bytes", goal: 100_000 }];
  } finally {
    await desktop.close();
  }
}
