import type { LocaleRow } from "../../shell/texts";
import { WINDOW_TITLES } from "../../shell/window-texts";

const OWN_TEXTS = new Map([
  ["match3", { title: WINDOW_TITLES.match3, loading: WINDOW_TITLES.loadingMatch3 }],
  ["jigsaw", { title: WINDOW_TITLES.jigsaw, loading: WINDOW_TITLES.loadingJigsaw }],
]);

/** The title of a game's window: `usual`, unless the game has its own. */
export const gameWindowTitle = (gameId: string, usual: LocaleRow) => OWN_TEXTS.get(gameId)?.title ?? usual;

/** What is shown while a game loads: `usual`, unless the game has its own text. */
export const gameLoadingLabel = (gameId: string, usual: LocaleRow) => OWN_TEXTS.get(gameId)?.loading ?? usual;
