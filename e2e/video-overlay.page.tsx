// Plays one video action in a page of its own and reports what a user would have seen.
import { createRoot } from "react-dom/client";
import { DesktopI18nProvider } from "../src/shell/window/desktop-i18n";
import {
  type PlayableVideoAction,
  UltraVideoPetOverlay,
} from "../src/video-actions/playback/window/ultra-video-pet-overlay";
import { countTurns } from "../tools/count-turns";

const LOOPS_TO_WATCH = 3;
/** So slowly that even a busy machine shows each color. */
const PLAYBACK_RATE = 0.4;

function colorAt(canvas: HTMLCanvasElement, x: number, y: number): string {
  const [red = 0, green = 0, blue = 0, alpha = 0] = canvas
    .getContext("2d")!
    .getImageData(canvas.width * x, canvas.height * y, 1, 1).data;
  return alpha < 25 ? "clear" : ["red", "green", "blue"][[red, green, blue].indexOf(Math.max(red, green, blue))]!;
}

/** What a video goes on showing after a seek, by video. */
const leftOver = new WeakMap<HTMLVideoElement, VideoFrame>();

/**
 * The decoder of a busy computer: every third time the frame isn't there yet, whatever the video says, and a video that
 * has been sought still has its old one.
 */
class LateVideoFrame extends VideoFrame {
  static #count = 0;

  constructor(video: HTMLVideoElement) {
    if (LateVideoFrame.#count++ % 3 === 0) throw new DOMException("Invalid source state", "InvalidStateError");
    super(leftOver.get(video) ?? video);
  }
}

/** After a seek, a video's old frame stays the current one until the page is told that the next is on the screen. */
function delaySoughtFrames(): void {
  const { VideoFrame } = window;
  const { requestVideoFrameCallback } = HTMLVideoElement.prototype;
  HTMLVideoElement.prototype.requestVideoFrameCallback = function (callback) {
    return requestVideoFrameCallback.call(this, (...frame) => {
      if (!this.seeking) leftOver.delete(this);
      callback(...frame);
    });
  };
  const keepFrame = ({ target }: Event) => {
    leftOver.set(target as HTMLVideoElement, new VideoFrame(target as HTMLVideoElement));
  };
  addEventListener("seeking", keepFrame, true);
}

async function watch(action: PlayableVideoAction) {
  const events: string[] = [];
  const root = createRoot(document.body.appendChild(document.createElement("div")));
  root.render(
    <DesktopI18nProvider>
      <UltraVideoPetOverlay
        action={action}
        onEnded={() => events.push("ended")}
        onClose={() => events.push("closed")}
        onPlaybackError={(_, error) => events.push(error.message)}
      />
    </DesktopI18nProvider>,
  );

  /** Each change of the figure's color and the screen's, from the first frame that shows anything. */
  const seen = ["clear on clear"];
  let [loops, lastTime] = [0, 0];
  const turn = countTurns(10_000, `the end of “${action.displayName}”, or ${LOOPS_TO_WATCH} loops of it`);
  for (; events.length === 0 && loops < LOOPS_TO_WATCH; turn()) {
    await new Promise(requestAnimationFrame);
    const [canvas, video] = [document.querySelector("canvas"), document.querySelector("video")];
    if (!canvas || !video) continue;
    video.playbackRate = PLAYBACK_RATE;
    const picture = `${colorAt(canvas, 0.5, 0.5)} on ${colorAt(canvas, 0.35, 0.1)}`;
    if (picture !== seen.at(-1)) seen.push(picture);
    if (video.currentTime < lastTime) loops++;
    lastTime = video.currentTime;
  }
  for (let press = 0; press < 2; press++) dispatchEvent(new KeyboardEvent("keydown", { code: "Escape" }));
  await new Promise((resolve) => setTimeout(resolve, 200));
  const hasAlert = document.querySelector("[role=alert]") !== null;
  root.unmount();
  return { seen: seen.slice(1), events, hasAlert };
}

export async function run(actions: PlayableVideoAction[]) {
  delaySoughtFrames();
  Object.assign(window, { VideoFrame: LateVideoFrame, DesktopBridge: { setDesktopLocale: async () => "en" } });
  const reports = [];
  for (const action of actions) reports.push(await watch(action));
  return reports;
}
