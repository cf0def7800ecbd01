import { clamp } from "../../shell/numbers";
import { reachOf } from "./next-blow";
import type { CombatArenaState } from "./rules/arena-state";

/** Who strikes this soon after they could has not waited for a chance. */
const AT_ONCE_MS = 120;
/** How far two pauses between blows may differ and still be the same rhythm. */
const RHYTHM_MS = 50;
/** A blow from this far out of reach is struck at the air. */
const AIR = 10;
/** How much each kind of blow adds to the suspicion that the player doesn't look. */
const SUSPICION = { atAir: 2, foreseen: 1, surprising: -3 };
const SURE = 4;
/** So few blows tell nothing. */
const LEAST_BLOWS = 3;
const MOST_SUSPICION = 8;

/**
 * Watches how the player strikes in a round. Who looks defends themselves and waits for a chance. Who only hits keys,
 * whichever and however fast, strikes as soon as they can, in a rhythm or at the air, and so can be foreseen.
 */
export class StrikingHabit {
  #sequence = 0;
  #blows = 0;
  #busyUntilMs = 0;
  #beganAtMs = 0;
  /** Between the latest two blows; 0 until there are two. */
  #pauseMs = 0;
  #suspicion = 0;
  /** Since the player last defended themselves. */
  #blowsInARow = 0;

  /** Call once a frame. */
  watch({ elapsedMs, fighters: { player, rival } }: CombatArenaState): void {
    const { attack, attackCooldownMs, stunMs, defenseRemainingMs, stamina, maxStamina } = player;
    if (stamina < maxStamina) this.#blowsInARow = 0;
    if (attack && attack.sequence !== this.#sequence) {
      const pauseMs = this.#sequence && elapsedMs - this.#beganAtMs;
      const isAtAir = Math.abs(player.position.x - rival.position.x) > reachOf(player) + AIR;
      const isInRhythm = pauseMs > 0 && Math.abs(pauseMs - this.#pauseMs) < RHYTHM_MS;
      const isForeseen = isInRhythm || elapsedMs - this.#busyUntilMs < AT_ONCE_MS;
      const kind = isAtAir ? "atAir" : isForeseen ? "foreseen" : "surprising";
      // Everybody strikes a stunned rival at once, so that tells nothing.
      if (rival.stunMs === 0) this.#suspicion = clamp(this.#suspicion + SUSPICION[kind], 0, MOST_SUSPICION);
      this.#sequence = attack.sequence;
      this.#blows++;
      this.#blowsInARow++;
      this.#beganAtMs = elapsedMs;
      this.#pauseMs = pauseMs;
    }
    if (Math.max(attackCooldownMs, stunMs, defenseRemainingMs) > 0) this.#busyUntilMs = elapsedMs;
  }

  get isBlind(): boolean {
    // To have raised the shield once is no sign of looking for long.
    return this.#blowsInARow >= LEAST_BLOWS || (this.#blows >= LEAST_BLOWS && this.#suspicion >= SURE);
  }

  /** How long it is to the next blow of a player who doesn't look, if they keep their rhythm; 0 if it can't be told. */
  nextBlowInMs(elapsedMs: number): number {
    return this.isBlind ? Math.max(0, this.#beganAtMs + this.#pauseMs - elapsedMs) : 0;
  }
}
