import type { Tone, Waveform } from "../sound/tones";

/** An exponential ramp can't start from or reach 0. */
const SILENCE = 0.0001;

/** Without this factor, no game was heard beside a song or a film. Several loud sounds at once still have room. */
const VOLUME = 2.5;

/** A sound that is cut off cracks. This is too short to be heard as a fade. */
const FADE_OUT_SECONDS = 0.012;

/** A tone from its scheduling to its end. */
export interface LiveTone {
  fadeOut(): void;
}

interface Voice {
  source: AudioScheduledSourceNode;
  output: AudioNode;
  pitch: AudioParam;
}

function voiceOf(context: BaseAudioContext, wave: Waveform, duration: number): Voice {
  if (wave !== "noise") {
    const source = context.createOscillator();
    source.type = wave;
    return { source, output: source, pitch: source.frequency };
  }
  const source = context.createBufferSource();
  const buffer = context.createBuffer(1, Math.ceil(context.sampleRate * duration), context.sampleRate);
  buffer.copyToChannel(
    Float32Array.from({ length: buffer.length }, () => Math.random() * 2 - 1),
    0,
  );
  source.buffer = buffer;
  const lowPass = context.createBiquadFilter();
  source.connect(lowPass);
  return { source, output: lowPass, pitch: lowPass.frequency };
}

/** Schedules a tone of a sound that starts at `base` seconds on the context's clock. It is in `live` until it ends. */
export function scheduleTone(
  context: BaseAudioContext,
  live: Set<LiveTone>,
  { delayMs, durationMs, fromHz, toHz, gain, wave }: Tone,
  base: number,
): void {
  const duration = durationMs / 1000;
  const begin = Math.max(context.currentTime + 0.004, base + delayMs / 1000);
  const end = begin + duration;
  const { source, output, pitch } = voiceOf(context, wave, duration);
  pitch.setValueAtTime(fromHz, begin);
  if (toHz !== fromHz) pitch.exponentialRampToValueAtTime(toHz, end);

  const envelope = context.createGain();
  envelope.gain.setValueAtTime(SILENCE, begin);
  envelope.gain.exponentialRampToValueAtTime(VOLUME * gain, begin + Math.min(0.018, 0.24 * duration));
  envelope.gain.exponentialRampToValueAtTime(SILENCE, end);
  // Not every browser can hold the envelope where it is, so an early end has a gain of its own.
  const ending = context.createGain();
  output.connect(envelope).connect(ending).connect(context.destination);

  const tone = {
    fadeOut() {
      const silentAt = context.currentTime + FADE_OUT_SECONDS;
      ending.gain.setValueAtTime(1, context.currentTime);
      ending.gain.linearRampToValueAtTime(0, silentAt);
      source.stop(silentAt);
    },
  };
  live.add(tone);
  source.onended = () => {
    live.delete(tone);
    for (const node of [source, output, envelope, ending]) node.disconnect();
  };
  source.start(begin);
  source.stop(end + 0.012);
}
