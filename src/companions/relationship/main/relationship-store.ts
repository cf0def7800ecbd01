/*
 * Keeps the relationship state in memory and in one encrypted file, and runs every operation on it
 * through one queue. An operation is a reducer, largely built from the imported modules. `#mutate`
 * loads the file on first use, runs the reducer, writes the result if it is a new object, and only
 * then adopts and reports it. Operations that need nothing but the new state go through `#change`,
 * which wraps their reducer for `#mutate`. A reducer that throws or a write that fails rejects the
 * call and leaves the held state as it was.
 */
import { join } from "node:path";
import { logFor } from "../../../shell/log";
import { writeFileAtomic } from "../../../shell/main/store/atomic-file";
import { OrderedQueue } from "../../../shell/main/store/ordered-queue";
import type { SecureStorage } from "../../../shell/main/store/secure-storage";
import { moveAside, readStoredJson } from "../../../shell/main/store/stored-file";
import { type AwardOutcome, grantTrophy, listTrophies, migrateLegacyTrophies, type TrophyEntry } from "../inventory";
import { applyRelationshipMessage, type MessageOutcome, type ReportedMessage } from "../messages";
import {
  type RelationshipPeer,
  setActiveRelationshipPeer,
  setAffinityGiven,
  setAffinityReceived,
  upsertRelationshipProfile,
} from "../peers";
import { createRelationshipState, type RelationshipState, setConversationShortcut } from "../relationship-state";
import {
  decodeRelationshipEnvelope,
  encodeRelationshipEnvelope,
  RELATIONSHIP_MAX_BYTES,
} from "./relationship-envelope";

const log = logFor("companions");

export const RELATIONSHIP_PROGRESS_FILE = "relationship-progress.json";

export interface RelationshipStoreOptions {
  getStorageDirectory(): string;
  secureStorage: SecureStorage;
  onChange?(state: RelationshipState): void;
  /** The file was damaged, and has been moved aside. */
  onLost?(): void;
}

/** A peer without a time zone gets this machine's. */
type Peer = Omit<RelationshipPeer, "timezoneOffsetMinutes"> & Partial<RelationshipPeer>;

function withActivePeer(state: RelationshipState, peer: Peer): RelationshipState {
  // `getTimezoneOffset` has the opposite sign of the profile's field: at UTC+2 it returns -120,
  // and 0 - -120 gives 120. The value counts only for a new peer, since a known one keeps its own.
  const timezoneOffsetMinutes = peer.timezoneOffsetMinutes ?? 0 - new Date().getTimezoneOffset();
  // The upsert has to come first, because activating a key that has no profile throws.
  return setActiveRelationshipPeer(upsertRelationshipProfile(state, { ...peer, timezoneOffsetMinutes }), peer.peerKey);
}

/** Progress with the people that the user talks to, coins and trophies, in one encrypted file. It hands out copies. */
export class RelationshipStore {
  readonly #options: RelationshipStoreOptions;
  readonly #queue = new OrderedQueue();
  /** What the file holds; null until it has been read, so that a failed read is tried again. */
  #stored: RelationshipState | null = null;

  constructor(options: RelationshipStoreOptions) {
    this.#options = options;
  }

  getState(): Promise<RelationshipState> {
    return this.#change((state) => state);
  }

  /** Adds or renames the peer and makes it the active one; so do the other operations that take a peer. */
  ensurePeer(peer: Peer): Promise<RelationshipState> {
    return this.#change((state) => withActivePeer(state, peer));
  }

  recordMessage(peer: Peer, message: ReportedMessage): Promise<MessageOutcome> {
    // Even a repeated message can cause a write here, when the peer is new, renamed or not yet the
    // active one.
    return this.#mutate((state) =>
      applyRelationshipMessage(withActivePeer(state, peer), { ...message, peerKey: peer.peerKey }),
    );
  }

  setAffinityGivenForPeer(peer: Peer, affinity: number | null): Promise<RelationshipState> {
    return this.#change((state) => setAffinityGiven(withActivePeer(state, peer), peer.peerKey, affinity));
  }

  setAffinityReceivedForPeer(peer: Peer, affinity: number | null): Promise<RelationshipState> {
    return this.#change((state) => setAffinityReceived(withActivePeer(state, peer), peer.peerKey, affinity));
  }

  /**
   * The shortcut may be of any type; the reducer validates it, and a bad one rejects the promise
   * without touching the file.
   */
  setShortcut(shortcut: unknown): Promise<RelationshipState> {
    return this.#change((state) => setConversationShortcut(state, shortcut));
  }

  awardTrophy(awardId: string, gameId: string, petId: string, awardedAt = Date.now()): Promise<AwardOutcome> {
    return this.#mutate((state) => grantTrophy(state, { awardId, gameId, petId, awardedAt }));
  }

  /** Trophies from before they belonged to a companion go to the first one that is asked for. */
  async getTrophiesForPet(petId: string): Promise<TrophyEntry[]> {
    return listTrophies(await this.#change((state) => migrateLegacyTrophies(state, petId)), petId);
  }

  get path(): string {
    return join(this.#options.getStorageDirectory(), RELATIONSHIP_PROGRESS_FILE);
  }

  async #change(reducer: (state: RelationshipState) => RelationshipState): Promise<RelationshipState> {
    return (await this.#mutate((state) => ({ state: reducer(state) }))).state;
  }

  #mutate<Outcome extends { state: RelationshipState }>(
    reducer: (state: RelationshipState) => Outcome,
  ): Promise<Outcome> {
    return this.#queue.run(async () => {
      this.#stored ??= await this.#load();
      const outcome = reducer(this.#stored);
      // Compares identity, not content: a reducer that copies the state without changing it would
      // cause a needless write and report.
      if (outcome.state !== this.#stored) {
        // Written before it is adopted. If encoding or writing fails, `#stored` still matches the
        // file, and the next operation starts from there.
        await writeFileAtomic(this.path, await encodeRelationshipEnvelope(outcome.state, this.#options.secureStorage));
        this.#stored = outcome.state;
        this.#report(outcome.state);
      }
      // The clone keeps callers from altering the held state through the outcome they receive.
      return structuredClone(outcome);
    });
  }

  async #load(): Promise<RelationshipState> {
    const file = await readStoredJson(this.path, RELATIONSHIP_MAX_BYTES);
    // False when the file wasn't read, null when its content doesn't decode; both count as lost
    // below unless the file is missing. If decoding throws instead, the load fails, the file stays
    // where it is, and the next operation reads it again.
    const state = file.state === "read" && (await decodeRelationshipEnvelope(file.value, this.#options.secureStorage));
    if (!state && file.state !== "missing") {
      await moveAside(this.path);
      this.#options.onLost?.();
    }
    // The fresh state is only held in memory at this point; the file appears with the first
    // operation that changes something.
    return state || createRelationshipState();
  }

  #report(state: RelationshipState): void {
    // The state is already written here, so a listener that throws is logged and must not make the
    // operation look failed.
    try {
      this.#options.onChange?.(structuredClone(state));
    } catch (error) {
      log.error("Unable to broadcast relationship state", error);
    }
  }
}
