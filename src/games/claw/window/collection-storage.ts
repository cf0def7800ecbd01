import { z } from "zod";
import { knownToyIds } from "../toys";

const CLAW_COLLECTION_KEY = "hobnest.claw-collection.v1";

/** Returns the toys won in earlier matches; none if what is stored cannot be read. */
export function loadClawCollection(): string[] {
  try {
    return knownToyIds(z.array(z.unknown()).parse(JSON.parse(localStorage.getItem(CLAW_COLLECTION_KEY) ?? "[]")));
  } catch {
    return [];
  }
}

export function saveClawCollection(toyIds: readonly string[]): void {
  try {
    localStorage.setItem(CLAW_COLLECTION_KEY, JSON.stringify(toyIds));
  } catch {
    // A full or locked storage must not stop the round; the next catch tries again.
  }
}
