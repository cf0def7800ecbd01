import { createPhraseTranslator } from "./phrase-matcher";
import type { RuntimeTranslationRow } from "./phrase-row";
import { ARENA_DUEL_PHRASES } from "./tables/arena-duel";
import { BLOCK_SENDER_PHRASES } from "./tables/block-sender";
import { BREED_AND_PICTURE_PHRASES } from "./tables/breeds-and-pictures";
import { CLAW_HIDE_SEEK_PHRASES } from "./tables/claw-hide-seek";
import { COMMON_GAME_PHRASES } from "./tables/common";
import { DIFFICULTY_NAME_PHRASES } from "./tables/difficulty-names";
import { FISHING_DUEL_PHRASES } from "./tables/fishing-duel";
import { HUD_FRAGMENT_PHRASES } from "./tables/hud-fragments";
import { PUZZLE_TABLETOP_PHRASES } from "./tables/puzzle-tabletop";

/** The order counts: where two tables hold the same source, the later one translates it. */
export const RUNTIME_PHRASE_ROWS: readonly RuntimeTranslationRow[] = [
  ...CLAW_HIDE_SEEK_PHRASES,
  ...FISHING_DUEL_PHRASES,
  ...COMMON_GAME_PHRASES,
  ...PUZZLE_TABLETOP_PHRASES,
  ...ARENA_DUEL_PHRASES,
  ...HUD_FRAGMENT_PHRASES,
  ...BLOCK_SENDER_PHRASES,
  ...DIFFICULTY_NAME_PHRASES,
  ...BREED_AND_PICTURE_PHRASES,
];

/** Puts a text that a game wrote in simplified Chinese into a locale. Numbers and unknown words stay in place. */
export const translateRuntimeText = createPhraseTranslator(RUNTIME_PHRASE_ROWS);
