import { useEffect, useRef, useState } from "react";
import { failureText } from "../../shell/failure";
import { logFor } from "../../shell/log";
import type { LocaleRow } from "../../shell/texts";

const log = logFor("editor");

/** What a panel says of its last task. */
export interface TaskMessages {
  notice?: LocaleRow;
  error?: LocaleRow;
}

/** One task at a time on the user's photos or video. It can be cancelled, and is when the component goes, unless told to go on. */
export function useMediaTask(texts: Record<"cancelled" | "failed", LocaleRow>, { goesOn = false } = {}) {
  const [isBusy, setBusy] = useState(false);
  const [messages, say] = useState<TaskMessages>({});
  const running = useRef<AbortController>(null);
  useEffect(() => () => (goesOn ? undefined : running.current?.abort()), [goesOn]);

  async function outcomeOf(work: (signal: AbortSignal) => Promise<LocaleRow>): Promise<TaskMessages> {
    running.current = new AbortController();
    const { signal } = running.current;
    try {
      return { notice: await work(signal) };
    } catch (error) {
      if (signal.aborted && error === signal.reason) return { notice: texts.cancelled };
      log.warn(texts.failed.en, error);
      return { error: failureText(error, {}, texts.failed) };
    }
  }

  /** `work` returns the sentence that tells of its success. What the panel says at the end is returned too. */
  async function run(work: (signal: AbortSignal) => Promise<LocaleRow>): Promise<TaskMessages> {
    setBusy(true);
    say({});
    const outcome = await outcomeOf(work);
    setBusy(false);
    say(outcome);
    return outcome;
  }

  return { isBusy, messages, say, run, cancel: () => running.current?.abort() };
}
