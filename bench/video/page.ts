/*
 * Plays one looping video and keys its frames onto a canvas of the stage's size, scale by scale.
 * The median time for each scale is returned in the order in which the scales came.
 */
import { stageSizeAt } from "../../src/pet-window/canvas/render-surface";
import { ChromaKeyScreen } from "../../src/video-actions/playback/window/chroma-key-screen";
import { median } from "../figure";

const FRAMES = 72;

/** Milliseconds that a frame of the playing video takes to key, at each scale of the stage. */
export async function run(videoUrl: string, scales: number[]): Promise<number[]> {
  // Muted, because browsers may refuse to start a video with sound before the user has done
  // something.
  const video = Object.assign(document.createElement("video"), { src: videoUrl, muted: true, loop: true });
  document.body.append(video);
  await video.play();
  const medians = [];
  for (const scale of scales) {
    const screen = new ChromaKeyScreen(Object.assign(document.createElement("canvas"), stageSizeAt(scale)));
    const times = [];
    while (times.length < FRAMES) {
      await new Promise((resolve) => video.requestVideoFrameCallback(resolve));
      const start = performance.now();
      // A loop jumps back to the start by seeking. A frame met in that moment is skipped without
      // being counted, so each median still rests on 72 keyed frames.
      if (video.seeking) continue;
      await screen.draw(video);
      times.push(performance.now() - start);
    }
    medians.push(median(times));
  }
  return medians;
}
