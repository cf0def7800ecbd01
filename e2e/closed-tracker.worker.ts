// The runtime sends its report after a minute's work, or when a task is closed. This worker doesn't wait a minute.
import { PoseTracker } from "../src/photo/vision/window/pose-tracker";

const tracker = await PoseTracker.open("lite");
tracker.detect(await createImageBitmap(new ImageData(64, 64)), 0);
tracker.close();
// A request of our own, which ends after all earlier ones have been seen.
await fetch("http://127.0.0.2/").catch(() => {});
postMessage("closed");
