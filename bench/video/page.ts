import { stageSizeAt } from "../../src/pet-window/canvas/render-surface";
import { drawChromaKeyFrame } from "../../src/video-actions/playback/window/chroma-key-frame";
import { FittedFrames } from "../../src/video-actions/playback/window/fitted-frames";
import { median } from "../figure";

const FRAMES = 72;

/** Milliseconds that a frame of the playing video takes to key, at each scale of the stage. */
export async function run(videoUrl: string, scales: number[]): Promise<number[]> {
  const video = Object.assign(document.createElement("video"), { src: videoUrl, muted: true, loop: true });
  document.body.append(video);
  await video.play();
  const frames = new FittedFrames();
  const medians = [];
  for (const scale of scales) {
    const canvas = Object.assign(document.createElement("canvas"), stageSizeAt(scale));
    const times = [];
    while (times.length < FRAMES) {
      await new Promise((resolve) => video.requestVideoFrameCallback(resolve));
      const start = performance.now();
      if (video.seeking) continue;
      await drawChromaKeyFrame(video, canvas, frames);
      times.push(performance.now() - start);
    }
    medians.push(median(times));
  }
  return medians;
}
