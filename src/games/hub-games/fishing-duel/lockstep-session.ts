import { clamp } from "../../../shell/numbers";
import { FISHING_STEP_MS } from "../../fishing/constants";
import { type FishingInput, NEUTRAL_FISHING_INPUT } from "../../fishing/fishing-input";
import { createFishingDuelState, stepFishingDuel } from "../../fishing/fishing-rules";
import type { FishingDuelState } from "../../fishing/fishing-state";
import type { PlayerId } from "../../host/session/participants";
import type { FishingDuelTextKey } from "./fishing-duel-texts";
import { hashLockstepState, type LockstepPacket, parseLockstepPacket } from "./lockstep-packet";

const LOCKSTEP_STEPS_PER_BLOCK = 3;
const LOCKSTEP_BLOCK_MS = LOCKSTEP_STEPS_PER_BLOCK * FISHING_STEP_MS;
const LOCKSTEP_MAX_BLOCKS_AHEAD = 2;
const LOCKSTEP_STALE_MS = 1800;
const PING_EVERY_MS = 500;
/** Real time beyond this is dropped, so that no burst of blocks follows a stall. */
const MAX_HELD_MS = 2 * LOCKSTEP_BLOCK_MS;
/** An honest friend is never this many blocks ahead. */
const INDEX_WINDOW = 4;
const KEPT_HASHES = 17;

const NO_PRESSES = { primaryPressed: false, secondaryPressed: false, abilityPressed: false };

export interface LockstepOptions {
  localPlayerId: PlayerId;
  startingFishId: PlayerId;
  send(packet: LockstepPacket): void;
  /** After every block, with all of the block's events. */
  onState?(state: FishingDuelState): void;
  now(): number;
}

function applyBlock(before: FishingDuelState, p1: FishingInput, p2: FishingInput): FishingDuelState {
  let state = stepFishingDuel(before, FISHING_STEP_MS, { p1, p2 });
  const events = [...state.events];
  for (let step = 1; step < LOCKSTEP_STEPS_PER_BLOCK; step++) {
    state = stepFishingDuel(state, FISHING_STEP_MS, { p1: { ...p1, ...NO_PRESSES }, p2: { ...p2, ...NO_PRESSES } });
    events.push(...state.events);
  }
  return { ...state, events };
}

/**
 * Keeps two copies of one match equal. Game time is cut into blocks; a block is applied only when both players' inputs
 * for it are there, and the two sides then compare a hash of the result.
 */
export class LockstepSession {
  state: FishingDuelState;
  localPaused = false;
  remotePaused = false;
  /** Once set, the session stands still for good. */
  error: FishingDuelTextKey | null = null;
  /** The hashes of the match's last block agree. */
  verified = false;
  #connected = false;
  readonly #local = new Map<number, FishingInput>();
  readonly #remote = new Map<number, FishingInput>();
  readonly #hashes = new Map<number, string>();
  readonly #peerHashes = new Map<number, string>();
  #applied = 0;
  #elapsed = 0;
  #waitedMs = 0;
  #lastPump: number;
  #lastPeer: number;
  #lastPing: number;
  #input = NEUTRAL_FISHING_INPUT;

  constructor(private readonly options: LockstepOptions) {
    this.state = createFishingDuelState({ mode: "versus", startingFishId: options.startingFishId });
    this.#lastPump = this.#lastPeer = this.#lastPing = options.now();
  }

  /** The index of the next block to apply. */
  get block(): number {
    return this.#applied;
  }

  get stale(): boolean {
    return this.#connected && this.options.now() - this.#lastPeer > LOCKSTEP_STALE_MS;
  }

  /** The friend is heard, but holds the match up by sending no input. */
  get starved(): boolean {
    return !this.paused && this.#waitedMs > LOCKSTEP_STALE_MS;
  }

  get paused(): boolean {
    return !this.#connected || this.localPaused || this.remotePaused || this.stale || this.error !== null;
  }

  /** A press is kept until a block takes it. */
  setInput(input: FishingInput): void {
    const held = this.#input;
    this.#input = {
      ...input,
      primaryPressed: held.primaryPressed || input.primaryPressed,
      secondaryPressed: held.secondaryPressed || input.secondaryPressed,
      abilityPressed: held.abilityPressed || input.abilityPressed,
    };
  }

  setPaused(paused: boolean): void {
    this.localPaused = paused;
    this.#rest();
    if (this.#connected) this.options.send({ kind: "pause", paused });
  }

  /** On connecting, sends again all that the friend may have missed. */
  setConnected(connected: boolean): void {
    const { now, send } = this.options;
    this.#connected = connected;
    this.#lastPump = now();
    this.#rest();
    if (!connected) return;
    this.#lastPeer = now();
    send({ kind: "ping" });
    send({ kind: "pause", paused: this.localPaused });
    for (const [index, input] of this.#local) send({ kind: "input", index, input });
    for (const [index, hash] of this.#hashes) send({ kind: "hash", index, hash });
  }

  /** Returns false if the packet is refused. */
  receive(value: unknown): boolean {
    const packet = parseLockstepPacket(value);
    if (!packet || this.error) return false;
    this.#lastPeer = this.options.now();
    switch (packet.kind) {
      case "ping":
        return true;
      case "pause":
        this.remotePaused = packet.paused;
        this.#rest();
        return true;
      case "hash":
        if (packet.index > this.#applied + INDEX_WINDOW) return false;
        this.#peerHashes.set(packet.index, packet.hash);
        this.#verifyHash(packet.index);
        return true;
      case "input":
        return this.#takeInput(packet.index, packet.input);
    }
  }

  /** The heartbeat. It submits one input and applies one block at most. */
  pump(): void {
    const { now, send } = this.options;
    const time = now();
    const dtMs = clamp(time - this.#lastPump, 0, MAX_HELD_MS);
    this.#lastPump = time;
    if (this.#connected && time - this.#lastPing >= PING_EVERY_MS) {
      this.#lastPing = time;
      send({ kind: "ping" });
    }
    if (this.paused || this.state.phase === "match-over") {
      this.#elapsed = 0;
      return;
    }
    if (this.#local.size < LOCKSTEP_MAX_BLOCKS_AHEAD) this.#submitInput();

    this.#elapsed = Math.min(MAX_HELD_MS, this.#elapsed + dtMs);
    if (this.#elapsed + 0.001 < LOCKSTEP_BLOCK_MS) return;
    const [local, remote] = [this.#local.get(this.#applied), this.#remote.get(this.#applied)];
    if (local && remote) {
      this.#elapsed -= LOCKSTEP_BLOCK_MS;
      this.#waitedMs = 0;
      this.#apply(local, remote);
    } else {
      this.#elapsed = LOCKSTEP_BLOCK_MS;
      this.#waitedMs += dtMs;
    }
  }

  #submitInput(): void {
    const [index, input] = [this.#applied + this.#local.size, this.#input];
    this.#input = { ...input, ...NO_PRESSES };
    this.#local.set(index, input);
    this.options.send({ kind: "input", index, input });
  }

  #takeInput(index: number, input: FishingInput): boolean {
    if (index < this.#applied) return true;
    if (index >= this.#applied + INDEX_WINDOW) return false;
    const earlier = this.#remote.get(index);
    // Parsing has put the keys of both into one order.
    if (earlier && JSON.stringify(earlier) !== JSON.stringify(input)) {
      this.error = "conflict";
      return false;
    }
    this.#remote.set(index, input);
    return true;
  }

  #apply(local: FishingInput, remote: FishingInput): void {
    const { localPlayerId, send, onState } = this.options;
    this.state = localPlayerId === "p1" ? applyBlock(this.state, local, remote) : applyBlock(this.state, remote, local);
    const [index, hash] = [this.#applied++, hashLockstepState(this.state)];
    this.#hashes.set(index, hash);
    for (const inputs of [this.#local, this.#remote]) inputs.delete(index);
    for (const hashes of [this.#hashes, this.#peerHashes]) hashes.delete(index - KEPT_HASHES);
    this.#verifyHash(index);
    send({ kind: "hash", index, hash });
    onState?.(this.state);
  }

  #verifyHash(index: number): void {
    const [own, theirs] = [this.#hashes.get(index), this.#peerHashes.get(index)];
    if (!own || !theirs) return;
    if (own !== theirs) this.error = "diverged";
    else if (this.state.phase === "match-over" && index === this.#applied - 1) this.verified = true;
  }

  #rest(): void {
    this.#input = NEUTRAL_FISHING_INPUT;
    this.#elapsed = 0;
  }
}
