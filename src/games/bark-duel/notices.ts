// What the duel tells the player. A notice is put into words when it is shown, so it follows a change of language.
import type { DesktopLocale } from "../../shell/locale";
import { type LocaleRow, translate } from "../../shell/texts";
import type { PlayerId } from "../host/session/participants";
import { translateRuntimeText } from "../runtime-phrases";
import { DUEL_LABELS } from "./bark-duel-phrases";
import { BREED_LABELS, shortBreedName } from "./breed-phrases";
import { duelTexts } from "./duel-texts";
import type { BarkDuelState } from "./rules/duel-state";

/** A phrase of the games' tables; a figure; words that stay as they are; or a sentence around other notices. */
export type Notice =
  string | number | { verbatim: string } | { row: LocaleRow; values: Readonly<Record<string, Notice>> };

export const sentence = (key: keyof typeof duelTexts, values: Record<string, Notice>): Notice => ({
  row: duelTexts[key],
  values,
});

export function wordsOf(notice: Notice, locale: DesktopLocale): string {
  if (typeof notice === "string") return translateRuntimeText(notice, locale);
  if (typeof notice === "number") return String(notice);
  if ("verbatim" in notice) return notice.verbatim;
  const values = Object.entries(notice.values).map(([name, value]) => [name, wordsOf(value, locale)]);
  return translate(locale, notice.row, Object.fromEntries(values));
}

/** "P1" is a seat, not a name. */
export function playerName(displayName: string): Notice {
  const name = displayName.trim();
  return name === "" || name.toUpperCase() === "P1" ? DUEL_LABELS.you : { verbatim: name };
}

export function seatNames({ players }: BarkDuelState, player: Notice): Record<PlayerId, Notice> {
  return { p1: player, p2: sentence("aiName", { breed: shortBreedName(players.p2.characterId) }) };
}

/** What to say about a step: its last event that has a text. Without a microphone it names the key. */
export function calloutOf(state: BarkDuelState, player: Notice, isMute = false): Notice | undefined {
  const { events, players } = state;
  const callouts = events.map((event): Notice | undefined => {
    switch (event.type) {
      case "skill-ready":
      case "skill-activated": {
        const values = {
          name: seatNames(state, player)[event.actorId],
          skill: BREED_LABELS[players[event.actorId].characterId].skillName,
        };
        if (event.type === "skill-activated") return sentence("skillUsed", values);
        return sentence(isMute && event.actorId === "p1" ? "pressNow" : "skillReady", values);
      }
      case "hit":
      case "skill-hit":
        if (event.damage === 0) return DUEL_LABELS.dazzled;
        return sentence(wasGuarded(state, event.targetId) ? "blocked" : "hit", { damage: event.damage });
      case "control-blocked":
        return DUEL_LABELS.pushRefused;
      default:
        return undefined;
    }
  });
  // A skill becomes ready just before the hit that fills its meter, or just after: either way it is the news.
  return callouts[events.findLastIndex(({ type }) => type === "skill-ready")] ?? callouts.findLast(Boolean);
}

export const wasGuarded = ({ events }: BarkDuelState, target: PlayerId) =>
  events.some((event) => event.type === "defended" && event.actorId === target);
