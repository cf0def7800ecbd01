/*
 * Keeps the list of recent panel actions in localStorage, and treats whatever it reads there as
 * unknown until it is checked.
 */
import { z } from "zod";

const STORAGE_KEY = "hobnest-control-panel-recent-actions";
/**
 * 160 characters still pass, 161 do not.
 */
const stateSchema = z.string().min(1).max(160);

export function loadRecentPanelActions(): string[] {
  try {
    const items = z.array(z.unknown()).parse(JSON.parse(localStorage.getItem(STORAGE_KEY) ?? "[]"));
    // Entries are checked one by one, so a bad one is dropped and the rest survive. A failed check
    // has no data, and flatMap turns the empty array into nothing.
    return items.flatMap((item) => stateSchema.safeParse(item).data ?? []);
  } catch {
    return [];
  }
}

export function saveRecentPanelActions(states: readonly string[]): void {
  try {
    // No entry and an empty list read back the same, so an empty list is not stored.
    if (states.length === 0) localStorage.removeItem(STORAGE_KEY);
    else localStorage.setItem(STORAGE_KEY, JSON.stringify(states));
  } catch {
    // The list still holds for as long as the panel is open.
  }
}
