/*
 * Exercises the microphone listener and the word listener against faked browser objects, so no
 * real device is opened. The microphone tests stub the global navigator and wait for the
 * asynchronous opening to settle. The recognizer test hands its fake class over as the platform
 * and fires the handlers by hand.
 */
import { afterEach, expect, test, vi } from "vitest";
import { startVoiceListener } from "./microphone";
import { listenForWords, type SpeechRecognizer } from "./speech";

// The navigator is stubbed globally and would otherwise carry over into the next test.
afterEach(() => vi.unstubAllGlobals());

const voiceListener = () => ({ onOpen: vi.fn(), onUnavailable: vi.fn(), onHearing: vi.fn() });

test("a microphone that opens after the game was left is closed again", async () => {
  const track = Object.assign(new EventTarget(), { stop: vi.fn() });
  vi.stubGlobal("navigator", { mediaDevices: { getUserMedia: async () => ({ getTracks: () => [track] }) } });
  const listener = voiceListener();
  // Stopped at once, while getUserMedia is still pending, so the stream arrives with its signal
  // already aborted.
  startVoiceListener(listener)();
  await vi.waitFor(() => expect(track.stop).toHaveBeenCalled());
  expect(listener.onOpen).not.toHaveBeenCalled();
});

test.each([
  ["refused", { mediaDevices: { getUserMedia: () => Promise.reject(new Error("denied")) } }],
  ["unknown to the platform", {}],
])("the game is told of a microphone that is %s", async (_, navigator) => {
  vi.stubGlobal("navigator", navigator);
  vi.spyOn(console, "warn").mockImplementationOnce(() => {});
  const listener = voiceListener();
  // With no mediaDevices at all, the call throws inside an async function and so ends in the same
  // rejection as a refusal.
  startVoiceListener(listener);
  await vi.waitFor(() => expect(listener.onUnavailable).toHaveBeenCalledOnce());
});

test("the recognizer listens in the given language, and starts again after silence but not after an error", () => {
  const recognizers: Recognizer[] = [];
  class Recognizer {
    lang = "";
    continuous = false;
    interimResults = true;
    onresult: SpeechRecognizer["onresult"] = null;
    onerror: SpeechRecognizer["onerror"] = null;
    onend: (() => void) | null = null;
    start = vi.fn();
    abort = vi.fn();
    constructor() {
      recognizers.push(this);
    }
  }
  const listener = { onWords: vi.fn(), onUnavailable: vi.fn() };
  listenForWords("fr", listener, { webkitSpeechRecognition: Recognizer });
  const recognizer = recognizers[0]!;
  // The result index of 1 skips "avant"; only the second result is passed on, trimmed.
  recognizer.onresult?.({ resultIndex: 1, results: [[{ transcript: "avant" }], [{ transcript: " ruée royale " }]] });
  // After "no-speech" the end handler is still set and starts the recognizer a second time.
  // "network" clears the handlers, so the next end finds null and the count stays at 2.
  for (const error of ["no-speech", "network"]) {
    recognizer.onerror?.({ error });
    recognizer.onend?.();
  }
  expect([recognizer.lang, listener.onWords.mock.calls]).toEqual(["fr", [["ruée royale"]]]);
  expect(recognizer.start).toHaveBeenCalledTimes(2);
  expect(listener.onUnavailable).toHaveBeenCalledOnce();
});
