/*
 * Keeps the page's session record in `localStorage` under one key, as JSON that is checked against
 * the schema when it is loaded.
 */
import { parseJson } from "../../../shell/records";
import { type PhotoProductionSessionRecord, photoSessionSchema } from "../session";

const STORAGE_KEY = "hobnest.photo-production-session.v2";

/** Never fails: a record that can't be read is none. */
export function loadPhotoProductionSession(): PhotoProductionSessionRecord | null {
  try {
    return photoSessionSchema.safeParse(parseJson(localStorage.getItem(STORAGE_KEY) ?? "")).data ?? null;
  } catch {
    return null;
  }
}

/**
 * Unlike loading, this lets a storage error, such as a full quota, reach the caller.
 */
export function savePhotoProductionSession(session: PhotoProductionSessionRecord): void {
  localStorage.setItem(STORAGE_KEY, JSON.stringify(session));
}

export function clearPhotoProductionSession(): void {
  localStorage.removeItem(STORAGE_KEY);
}
