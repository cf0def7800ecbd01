// The hider's secret outlives a reload of the page, and no more than that.
import { type ClawHideSecret, parseHideSecret } from "../messages";

const keyOf = (sessionId: string, roundId: string) => `nestkin.claw-hide.secret.${sessionId}.${roundId}`;

export function saveHideSecret(sessionId: string, roundId: string, secret: ClawHideSecret): void {
  sessionStorage.setItem(keyOf(sessionId, roundId), JSON.stringify(secret));
}

export function loadHideSecret(sessionId: string, roundId: string): ClawHideSecret | null {
  try {
    return parseHideSecret(JSON.parse(sessionStorage.getItem(keyOf(sessionId, roundId)) ?? "null")) ?? null;
  } catch {
    return null;
  }
}
