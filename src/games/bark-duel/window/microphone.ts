import { logFor } from "../../../shell/log";
import { displayClock } from "../../../shell/window/display-clock";
import { BarkDetector, FRAME_SAMPLES, type Hearing } from "../voice/bark-detector";

const log = logFor("bark duel");

export interface VoiceListener {
  onOpen(): void;
  /** Called when there is no microphone, or when it is refused or unplugged. */
  onUnavailable(): void;
  /** Called once for every frame of the display. */
  onHearing(hearing: Hearing): void;
}

/**
 * Whether the browser keeps the name of a microphone from the page, as it does while it asks the user. The permission tells
 * less: Firefox may call it granted, and ask again all the same.
 */
export async function isMicrophoneWithheld(): Promise<boolean> {
  const devices = await navigator.mediaDevices.enumerateDevices();
  return devices.some(({ kind, label }) => kind === "audioinput" && !label);
}

function analyze(stream: MediaStream, listener: VoiceListener, signal: AbortSignal): void {
  const context = new AudioContext();
  let cancelFrame = () => {};
  signal.addEventListener("abort", () => {
    cancelFrame();
    context.close().catch((error) => log.warn("The microphone's audio did not close", error));
  });
  const analyser = new AnalyserNode(context, { fftSize: FRAME_SAMPLES });
  context.createMediaStreamSource(stream).connect(analyser);
  const detector = new BarkDetector(context.sampleRate);
  const frame = new Uint8Array(FRAME_SAMPLES);
  cancelFrame = displayClock.nextFrame(function listen(nowMs) {
    cancelFrame = displayClock.nextFrame(listen);
    analyser.getByteTimeDomainData(frame);
    listener.onHearing(detector.hear(frame, nowMs));
  });
}

/** Listens until the returned function is called, even before the microphone has opened. Nothing is recorded. */
export function startVoiceListener(listener: VoiceListener): () => void {
  const listening = new AbortController();
  const { signal } = listening;
  const giveUp = (cause: unknown) => {
    if (signal.aborted) return;
    log.warn("Playing without a microphone", cause);
    listening.abort();
    listener.onUnavailable();
  };
  const open = async () => {
    const stream = await navigator.mediaDevices.getUserMedia({
      audio: { echoCancellation: true, noiseSuppression: true, autoGainControl: true },
    });
    for (const track of stream.getTracks()) {
      if (signal.aborted) track.stop();
      signal.addEventListener("abort", () => track.stop());
      track.addEventListener("ended", () => giveUp("It has gone"), { signal });
    }
    if (signal.aborted) return;
    analyze(stream, listener, signal);
    listener.onOpen();
  };
  open().catch(giveUp);
  return () => listening.abort();
}
