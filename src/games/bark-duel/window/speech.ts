/** The part of the platform's speech recognizer that is used here. */
export interface SpeechRecognizer {
  lang: string;
  continuous: boolean;
  interimResults: boolean;
  onresult: ((event: { resultIndex: number; results: ArrayLike<ArrayLike<{ transcript: string }>> }) => void) | null;
  onerror: ((event: { error: string }) => void) | null;
  onend: (() => void) | null;
  start(): void;
  abort(): void;
}

type Platform = Partial<Record<"SpeechRecognition" | "webkitSpeechRecognition", new () => SpeechRecognizer>>;

export interface WordListener {
  onWords(transcript: string): void;
  /** Called when there is no recognizer, or when it has failed and isn't started again. */
  onUnavailable(): void;
}

/** Listens for words in a language until the returned function is called. */
export function listenForWords(
  lang: string,
  { onWords, onUnavailable }: WordListener,
  platform = globalThis as Platform,
): () => void {
  const Recognizer = platform.SpeechRecognition ?? platform.webkitSpeechRecognition;
  if (!Recognizer) {
    onUnavailable();
    return () => {};
  }
  const recognizer = Object.assign(new Recognizer(), { lang, continuous: true, interimResults: false });
  const stop = () => {
    Object.assign(recognizer, { onresult: null, onerror: null, onend: null });
    recognizer.abort();
  };
  const fail = () => {
    stop();
    onUnavailable();
  };
  const start = () => {
    try {
      recognizer.start();
    } catch {
      fail();
    }
  };
  recognizer.onresult = ({ resultIndex, results }) => {
    for (const result of Array.from(results).slice(resultIndex)) onWords(result[0]?.transcript.trim() ?? "");
  };
  // Silence is no failure: the recognizer ends over it, and is started again.
  recognizer.onerror = ({ error }) => error !== "no-speech" && fail();
  recognizer.onend = start;
  start();
  return stop;
}
