/*
 * Checks, with a canvas in place of a video, that finished pictures are drawn from the video
 * itself after the first fetch.
 */
import "../../../../tools/node-canvas";
import { expect, it, vi } from "vitest";
import { createSurface } from "../../../shell/window/surface";
import { FittedFrames } from "./fitted-frames";

it("fetches a single frame of a video whose frames are finished pictures, and still tells when there is none", async () => {
  const picture = createSurface(8, 4);
  // An RGB-like format without a color matrix is what marks a finished picture.
  const frame = { format: "BGRX", colorSpace: { matrix: null }, displayWidth: 8, displayHeight: 4, close() {} };
  // Its canvas stands for the video, and for each of its frames.
  const video = Object.assign(picture.canvas, frame, { currentSrc: "dance.webm" }) as unknown as HTMLVideoElement;
  let fetched = 0;
  function VideoFrame() {
    if (!picture.getImageData(4, 0, 1, 1).data[3]) throw new DOMException("There is no frame", "InvalidStateError");
    fetched++;
    return video;
  }
  vi.stubGlobal("VideoFrame", VideoFrame);
  const frames = new FittedFrames();
  for (const red of [10, 20, 30]) {
    picture.fillStyle = `rgb(${red} 0 0)`;
    picture.fillRect(2, 0, 4, 4);
    // Half the width around the middle is columns 2 to 6, just the painted strip, shrunk to two
    // pixels.
    const pixels = await frames.read(video, { width: 2, height: 1 }, 0.5);
    expect([...pixels!.data]).toEqual([red, 0, 0, 255, red, 0, 0, 255]);
  }
  expect(fetched).toBe(1);

  // The direct drawing now comes out clear, so the reader tries a fetch, which throws and ends as
  // null.
  picture.clearRect(0, 0, 8, 4);
  expect(await frames.read(video, { width: 2, height: 1 })).toBeNull();
});
