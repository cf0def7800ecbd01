/*
 * Starts the application five times and takes the median time until the pet can be seen, which
 * `petIsPainted` checks from within the desk page. The application of the last round stays
 * running, because the request times and the memory of the main process are taken from it. It is
 * closed at the end even if a step fails.
 */
import { execFileSync } from "node:child_process";
import { Desktop, RETURNING_USER } from "../e2e/desktop";
import { type Figure, median } from "./figure";

const STARTS = 5;
const ROUND_TRIPS = 500;

/** Runs in the desk page. */
function petIsPainted(): boolean {
  // Every step allows for something that isn't there yet, since this is asked again and again
  // while the page loads.
  const frame = document.querySelector<HTMLIFrameElement>('[data-window="pet"]');
  const canvas = frame?.contentDocument?.querySelector("canvas");
  if (!canvas?.width || !frame?.checkVisibility({ visibilityProperty: true })) return false;
  // Through a copy, since reading the pet's own canvas would slow its drawing down.
  const copy = new OffscreenCanvas(8, 8).getContext("2d")!;
  copy.drawImage(canvas, 0, 0, 8, 8);
  // Looks at the alpha of the 64 shrunken pixels. One above 200 is enough, so a canvas that is
  // still clear doesn't count as painted.
  return copy.getImageData(0, 0, 8, 8).data.some((value, index) => index % 4 === 3 && value > 200);
}

export async function measure(): Promise<Figure[]> {
  const desktop = await Desktop.prepare({ files: RETURNING_USER });
  try {
    const startTimes: number[] = [];
    for (let round = 0; round < STARTS; round++) {
      // Quitting comes before the clock starts, so each round times only the start.
      await desktop.quit();
      const start = performance.now();
      await desktop.start();
      await desktop.page.waitForFunction(petIsPainted);
      startTimes.push(performance.now() - start);
    }

    // Runs inside the pet's frame, where the bridge is found on the window. Each call waits for
    // the one before it, so the quotient is the time of a single round trip.
    const roundTrip = await (await desktop.frame("pet")).evaluate(async (calls) => {
      const bridge = Reflect.get(window, "DesktopBridge");
      const start = performance.now();
      for (let call = 0; call < calls; call++) await bridge.getPetScale();
      return (performance.now() - start) / calls;
    }, ROUND_TRIPS);
    // The equals sign in `rss=` leaves out the heading, so the output is a bare number of
    // kilobytes.
    const residentKilobytes = Number(execFileSync("ps", ["-o", "rss=", "-p", String(desktop.process.pid)]));

    return [
      { name: "Process start to the first painted pet frame", value: median(startTimes), unit: "ms", goal: 1500 },
      { name: "Memory of the main process", value: residentKilobytes / 1024, unit: "MB" },
      { name: "Round trip of a request channel", value: roundTrip, unit: "ms" },
    ];
  } finally {
    await desktop.close();
  }
}
