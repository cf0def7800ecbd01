import { Timer } from "../../../shell/frame-clock";
import type { Rect } from "../../../shell/geometry";
import { displayClock } from "../../../shell/window/display-clock";
import { readFrame } from "../../../shell/window/video-frame";
import type { PetCaptureArea } from "../../capture/pet-circle";
import { CirclePump } from "../circle-pump";
import { GROUND_COLOR, PET_CIRCLE_CANVAS_SIZE, petCircleCropRect } from "../pet-circle-crop";
import { FramePart, sizeOf } from "./frame-part";

const PLAY_DEADLINE_MS = 5000;
const FIRST_FRAME_MS = 500;
const SOURCE_ENDED = "Pet-area source has ended";

const runningStreams = new WeakSet<MediaStream>();

/** Whether the stream was made here and still runs. No other may be sent. */
export const isPetCircleStream = (stream: MediaStream) => runningStreams.has(stream);

export function stopStreamTracks(stream: MediaStream): void {
  for (const track of stream.getTracks()) track.stop();
}

export interface PetCircle {
  stream: MediaStream;
  /** Stops the display's capture too. */
  stop(): void;
}

interface CircleSquare {
  picture: OffscreenCanvas;
  from: Rect;
  to: Rect;
}

/** Paints the ground and, if there is one, the circle on it. */
function paint(context: CanvasRenderingContext2D, circle: CircleSquare | null): void {
  const size = PET_CIRCLE_CANVAS_SIZE;
  context.fillStyle = GROUND_COLOR;
  context.fillRect(0, 0, size, size);
  if (!circle) return;
  const { picture, from, to } = circle;
  context.save();
  context.beginPath();
  context.arc(size / 2, size / 2, size / 2 - 1, 0, 2 * Math.PI);
  context.clip();
  context.drawImage(picture, from.x, from.y, from.width, from.height, to.x, to.y, to.width, to.height);
  context.restore();
}

function startPlaying(video: HTMLVideoElement, stopped: AbortSignal): Promise<void> {
  return new Promise((resolve, reject) => {
    const cancelDeadline = displayClock.after(PLAY_DEADLINE_MS, () => reject(new Error("Pet-area video timed out")));
    stopped.addEventListener("abort", () => reject(new Error(SOURCE_ENDED)));
    // A still screen gives a single frame, and now and then it gets lost. For a new listener it is sent again.
    const listener = document.createElement("video");
    const refresh = new Timer(displayClock);
    const listenAnew = () => {
      refresh.start(FIRST_FRAME_MS, listenAnew);
      listener.srcObject = video.srcObject;
    };
    refresh.start(FIRST_FRAME_MS, listenAnew);
    void video
      .play()
      .then(resolve, reject)
      .finally(() => {
        cancelDeadline();
        refresh.stop();
        listener.srcObject = null;
      });
  });
}

/**
 * Turns the capture of a whole display into the only picture that may leave this computer: the circle around the pet.
 * `onVisible` tells when the circle starts or ceases to be drawn. A failure to start stops the capture.
 */
export async function capturePetCircleStream(
  source: MediaStream,
  readArea: () => Promise<PetCaptureArea | null>,
  onVisible: (isVisible: boolean) => void,
): Promise<PetCircle> {
  const stopper = new AbortController();
  const { signal } = stopper;
  const stop = () => stopper.abort();
  const atStop = (action: () => void) => signal.addEventListener("abort", action);
  atStop(() => stopStreamTracks(source));
  try {
    const [sourceTrack, ...others] = source.getVideoTracks();
    if (sourceTrack?.readyState !== "live" || others.length > 0) throw new Error(SOURCE_ENDED);
    const video = document.createElement("video");
    Object.assign(video, { muted: true, playsInline: true, srcObject: source });
    const canvas = Object.assign(document.createElement("canvas"), {
      width: PET_CIRCLE_CANVAS_SIZE,
      height: PET_CIRCLE_CANVAS_SIZE,
    });
    const context = canvas.getContext("2d", { alpha: false });
    if (!context) throw new Error("Pet-area canvas is unavailable");
    paint(context, null);
    // At a rate of 0, a frame leaves only when it is asked for.
    const stream = canvas.captureStream(0);
    const [track] = stream.getVideoTracks();
    if (!(track instanceof CanvasCaptureMediaStreamTrack)) throw new Error("Pet-area capture is unavailable");
    track.contentHint = "detail";

    let wasVisible = false;
    const hasEnded = () => sourceTrack.readyState !== "live" || track.readyState !== "live";
    const part = new FramePart();
    const readCircle = async () => {
      const area = await readArea();
      return readFrame(video, async (frame): Promise<CircleSquare | null> => {
        const crop = petCircleCropRect(area, sizeOf(frame));
        return crop && { picture: part.surface.canvas, from: await part.copy(frame, crop.source), to: crop.target };
      });
    };
    const sendFrame = (circle: CircleSquare | null) => {
      const isVisible = circle !== null && !sourceTrack.muted && !hasEnded();
      paint(context, isVisible ? circle : null);
      track.requestFrame();
      if (isVisible !== wasVisible) onVisible(isVisible);
      wasVisible = isVisible;
      if (hasEnded()) stop();
    };
    const pump = new CirclePump({ clock: displayClock, readCircle, sendFrame });
    atStop(() => {
      runningStreams.delete(stream);
      pump.stop();
      sendFrame(null);
      track.stop();
      video.srcObject = null;
    });
    for (const each of [sourceTrack, track]) each.addEventListener("ended", stop, { signal });

    await startPlaying(video, signal);
    if (hasEnded()) throw new Error(SOURCE_ENDED);
    runningStreams.add(stream);
    pump.start();
    return { stream, stop };
  } catch (error) {
    stop();
    throw error;
  }
}
