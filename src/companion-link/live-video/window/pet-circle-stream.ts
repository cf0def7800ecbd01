import { Timer } from "../../../shell/frame-clock";
import { displayClock } from "../../../shell/window/display-clock";
import type { PetCaptureArea } from "../../capture/pet-circle";
import { CirclePump } from "../circle-pump";
import { GROUND_COLOR, PET_CIRCLE_CANVAS_SIZE, petCircleCropRect } from "../pet-circle-crop";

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

/** Paints the ground and, if it can, the area's circle on it. Returns whether it could. */
function paint(context: CanvasRenderingContext2D, video: HTMLVideoElement, area: PetCaptureArea | null): boolean {
  const size = PET_CIRCLE_CANVAS_SIZE;
  context.fillStyle = GROUND_COLOR;
  context.fillRect(0, 0, size, size);
  const crop = petCircleCropRect(area, { width: video.videoWidth, height: video.videoHeight });
  if (!crop || video.readyState < video.HAVE_CURRENT_DATA) return false;
  const { source: from, target: to } = crop;
  context.save();
  try {
    context.beginPath();
    context.arc(size / 2, size / 2, size / 2 - 1, 0, 2 * Math.PI);
    context.clip();
    context.drawImage(video, from.x, from.y, from.width, from.height, to.x, to.y, to.width, to.height);
    return true;
  } catch {
    return false;
  } finally {
    context.restore();
  }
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
    paint(context, video, null);
    // At a rate of 0, a frame leaves only when it is asked for.
    const stream = canvas.captureStream(0);
    const [track] = stream.getVideoTracks();
    if (!(track instanceof CanvasCaptureMediaStreamTrack)) throw new Error("Pet-area capture is unavailable");
    track.contentHint = "detail";

    let wasVisible = false;
    const hasEnded = () => sourceTrack.readyState !== "live" || track.readyState !== "live";
    const sendFrame = (area: PetCaptureArea | null) => {
      const isVisible = paint(context, video, sourceTrack.muted || hasEnded() ? null : area);
      track.requestFrame();
      if (isVisible !== wasVisible) onVisible(isVisible);
      wasVisible = isVisible;
      if (hasEnded()) stop();
    };
    const pump = new CirclePump({ clock: displayClock, readArea, sendFrame });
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
