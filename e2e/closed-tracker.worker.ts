// The runtime sends its report after a minute's work, or when a task is closed. This worker doesn't wait a minute.
import { PoseTracker } from "../src/photo/vision/window/pose-tracker";

const tracker = await PoseTracker.open("lite");
tracker.detect(await createImageBitmap(new ImageData(64, 64)), 0);
tracker.close();
// A request of our own, past the guarded `fetch`, which ends after all earlier ones have been seen.
await new Promise((resolve) => {
  const request = Object.assign(new XMLHttpRequest(), { onloadend: resolve });
  request.open("GET", "http://127.0.0.2/");
  request.send();
});
postMessage("closed");
