// What it costs to take the green screen out of a video character's frame.
import { breathingVideo } from "../services/cloud/video/breathing-video";
import { dollOnGreen } from "../tools/drawn/green-screen";
import { runInChromium } from "../tools/run-in-chromium";
import type { Figure } from "./figure";
import type { run } from "./video/page";

/**
 * Results come back in the order of the scales: the first belongs to 1 and the second to 2.
 */
export async function measure(): Promise<Figure[]> {
  // The whole video travels inside the URL, so the page can play it without a server to fetch it
  // from.
  const videoUrl = `data:video/mp4;base64,${(await breathingVideo(await dollOnGreen(), 5)).toString("base64")}`;
  const [plain, dense] = await runInChromium<typeof run>(new URL("./video/page.ts", import.meta.url), videoUrl, [1, 2]);
  return [
    { name: "A keyed frame of a video character", value: plain!, unit: "ms", goal: 6 },
    { name: "The same with twice the pixels each way", value: dense!, unit: "ms" },
  ];
}
