import { logFor } from "../../../shell/log";
import { parseSavedJigsaw, type SavedJigsaw, savedJigsawText } from "../saved-jigsaw";

const log = logFor("jigsaw");

const STORAGE_KEY = "nestkin.jigsaw-progress.v1";

export function loadSavedJigsaw(): SavedJigsaw | "broken" | null {
  const text = localStorage.getItem(STORAGE_KEY);
  return text === null ? null : (parseSavedJigsaw(text) ?? "broken");
}

/** Only one game is stored. A finished one, or one on the user's own picture, clears the store. */
export function storeJigsaw(game: SavedJigsaw): void {
  try {
    if (game.picture.uploaded || game.state.phase === "complete") localStorage.removeItem(STORAGE_KEY);
    else localStorage.setItem(STORAGE_KEY, savedJigsawText(game, Date.now()));
  } catch (error) {
    log.warn("The jigsaw could not be stored:", error);
  }
}
