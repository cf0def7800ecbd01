/*
 * Joins the microphone and the word recognizer to a match. Barks and loud sounds go to the match
 * frame by frame, while the recognizer runs only as long as speaking the skill's name could count.
 * Failures of either end up in the match's status and in the hook's state.
 */
import { useEffect, useEffectEvent, useRef, useState } from "react";
import { useDesktopI18n } from "../../../shell/window/desktop-i18n";
import { DUEL_LABELS } from "../bark-duel-phrases";
import { BREED_LABELS } from "../breed-phrases";
import type { DuelMatch } from "../duel-match";
import { sentence, wordsOf } from "../notices";
import type { Hearing } from "../voice/bark-detector";
import { isNameSpoken } from "../voice/spoken-name";
import { startVoiceListener } from "./microphone";
import { listenForWords } from "./speech";

export type ListenerStatus = "idle" | "listening" | "fallback";

/** Keeps the microphone open for as long as it is mounted, through restarts, and gives what it hears to the match. */
export function useDuelVoice(match: DuelMatch, paused: boolean) {
  const { locale } = useDesktopI18n();
  const [status, setStatus] = useState<ListenerStatus>("idle");
  const [recognizesWords, setRecognizesWords] = useState(true);
  // A ref, since it changes with every frame heard and a state would render each time.
  const loudness = useRef(0);

  // As an effect event this sees the current match and pause, so the effect that opens the
  // microphone can run just once and survive a restart.
  const onHearing = useEffectEvent((hearing: Hearing) => {
    // Kept up to date during a pause too; only the match hears nothing then.
    loudness.current = hearing.loudness;
    if (paused) return;
    if (hearing.bark) match.hearBark(hearing.bark, recognizesWords);
    else if (hearing.loudness >= 1) match.hearSound(recognizesWords);
  });
  const onUnavailable = useEffectEvent(() => {
    loudness.current = 0;
    match.status = DUEL_LABELS.noMicrophone;
    setStatus("fallback");
  });
  useEffect(() => startVoiceListener({ onOpen: () => setStatus("listening"), onUnavailable, onHearing }), []);

  const { phase, players } = match.state;
  const skill = BREED_LABELS[players.p1.characterId].skillName;
  // As soon as one of these turns false, the cleanup of the effect below stops the recognizer.
  const awaitsName =
    status === "listening" && recognizesWords && phase === "playing" && players.p1.skillReady && !paused;
  useEffect(() => {
    if (!awaitsName) return;
    return listenForWords(locale, {
      onWords(words) {
        match.status = sentence("heard", { words: { verbatim: words } });
        if (isNameSpoken(words, wordsOf(skill, locale))) match.submit("skill", "voice");
      },
      onUnavailable() {
        match.status = sentence("noRecognizer", { skill });
        // This makes awaitsName false, so the recognizer is not tried again while the hook is
        // mounted, and later sounds reach the match with the flag off.
        setRecognizesWords(false);
      },
    });
  }, [awaitsName, match, skill, locale]);

  return { status, loudness };
}
