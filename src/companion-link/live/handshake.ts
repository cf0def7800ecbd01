import { MAX_CANDIDATES_PER_SHARE } from "./ice-candidates";
import type { LiveShareRole } from "./live-share-status";
import type { RendererLiveSignal } from "./live-signal";

const newSide = () => ({ described: false, candidates: 0, ended: false });

/** The order of one share's video signals: one offer, one answer, and from each side some candidates and their end. */
export class Handshake {
  readonly #sides = { sharer: newSide(), viewer: newSide() };

  get isComplete(): boolean {
    return this.#sides.sharer.described && this.#sides.viewer.described;
  }

  /** Counts a signal of one side if it is in its turn, and returns whether it is. */
  admit(from: LiveShareRole, type: RendererLiveSignal["type"], { isOwn }: { isOwn: boolean }): boolean {
    const side = this.#sides[from];
    const isOffered = this.#sides.sharer.described;
    if (type === "offer" || type === "answer") {
      const isTurn = type === "offer" ? from === "sharer" : from === "viewer" && isOffered;
      if (!isTurn || side.described) return false;
      side.described = true;
      return true;
    }
    if (side.ended || !(isOwn ? isOffered : side.described)) return false;
    if (type === "end-of-candidates") side.ended = true;
    return side.ended || ++side.candidates <= MAX_CANDIDATES_PER_SHARE;
  }
}
