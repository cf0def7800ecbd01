import type { Tone } from "../sound/tones";

/** An exponential ramp can't start from or reach 0. */
const SILENCE = 0.0001;

interface Voice {
  source: AudioScheduledSourceNode;
  output: AudioNode;
  pitch: AudioParam;
}

function voiceOf(context: BaseAudioContext, { wave, durationMs }: Tone): Voice {
  if (wave !== "noise") {
    const source = context.createOscillator();
    source.type = wave;
    return { source, output: source, pitch: source.frequency };
  }
  const source = context.createBufferSource();
  const buffer = context.createBuffer(1, Math.ceil((context.sampleRate * durationMs) / 1000), context.sampleRate);
  buffer.copyToChannel(
    Float32Array.from({ length: buffer.length }, () => Math.random() * 2 - 1),
    0,
  );
  source.buffer = buffer;
  const lowPass = context.createBiquadFilter();
  source.connect(lowPass);
  return { source, output: lowPass, pitch: lowPass.frequency };
}

/** Schedules a tone of a sound that starts at `base` seconds on the context's clock. It is in `live` while it sounds. */
export function scheduleTone(
  context: BaseAudioContext,
  live: Set<AudioScheduledSourceNode>,
  tone: Tone,
  base: number,
): void {
  const duration = tone.durationMs / 1000;
  const begin = Math.max(context.currentTime + 0.004, base + tone.delayMs / 1000);
  const end = begin + duration;
  const { source, output, pitch } = voiceOf(context, tone);
  pitch.setValueAtTime(tone.fromHz, begin);
  if (tone.toHz !== tone.fromHz) pitch.exponentialRampToValueAtTime(tone.toHz, end);

  const envelope = context.createGain();
  envelope.gain.setValueAtTime(SILENCE, begin);
  envelope.gain.exponentialRampToValueAtTime(tone.gain, begin + Math.min(0.018, 0.24 * duration));
  envelope.gain.exponentialRampToValueAtTime(SILENCE, end);
  output.connect(envelope).connect(context.destination);

  live.add(source);
  source.onended = () => {
    live.delete(source);
    for (const node of [source, output, envelope]) node.disconnect();
  };
  source.start(begin);
  source.stop(end + 0.012);
}
