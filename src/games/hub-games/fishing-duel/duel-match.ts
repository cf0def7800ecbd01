import type { FishingInput } from "../../fishing/fishing-input";
import type { FishingDuelEvent, FishingDuelState } from "../../fishing/fishing-state";
import type { PlayerId } from "../../host/session/participants";
import { outcomeFor } from "../../kit/dual-roles";
import type { GameSettlement } from "../../kit/game-props";
import type { FishingDuelChannelMessage } from "./channel-messages";
import { LockstepSession } from "./lockstep-session";

interface DuelMatchOptions {
  matchId: string;
  localPlayerId: PlayerId;
  startingFishId: PlayerId;
  send(message: FishingDuelChannelMessage): void;
  now(): number;
}

/** Why a match stands still, as a key of the duel's texts. */
export type DuelHold = "stale" | "loading" | "waitResume" | "verifying";

/** One match, between the channel and the scene that it drives. Its clock starts when both scenes have loaded. */
export class DuelMatch {
  readonly localPlayerId: PlayerId;
  readonly lockstep: LockstepSession;
  /** Events that the scene hasn't drawn yet: several blocks may pass between two of its frames. */
  readonly #unseenEvents: FishingDuelEvent[] = [];
  #channelIsUp = true;
  #localStageReady = false;
  #friendStageReady = false;

  constructor(readonly options: DuelMatchOptions) {
    const { matchId, send } = options;
    this.localPlayerId = options.localPlayerId;
    this.lockstep = new LockstepSession({
      ...options,
      send: (packet) => send({ kind: "frame", matchId, packet }),
      onState: ({ events }) => this.#unseenEvents.push(...events),
    });
  }

  /** Null while the match runs, is settled, or waits only for the user. */
  get hold(): DuelHold | null {
    const { state, stale, starved, remotePaused, verified } = this.lockstep;
    if (state.phase === "match-over") return verified ? null : "verifying";
    if (!this.#channelIsUp || stale || starved) return "stale";
    if (!this.#localStageReady || !this.#friendStageReady) return "loading";
    return remotePaused ? "waitResume" : null;
  }

  /** Null until both sides agree on the end. */
  get settlement(): GameSettlement | null {
    const { verified, state } = this.lockstep;
    if (!verified || !state.winnerId) return null;
    const { total: wins, technique } = state.scores[this.localPlayerId];
    return {
      mode: "hub-fishing-duel",
      outcomeForLocalPlayer: outcomeFor(this.localPlayerId, state.winnerId),
      score: { wins, technique },
    };
  }

  receive(message: Extract<FishingDuelChannelMessage, { kind: "frame" | "stage-ready" }>): void {
    if (message.matchId !== this.options.matchId) return;
    if (message.kind === "frame") {
      this.lockstep.receive(message.packet);
    } else {
      this.#friendStageReady = true;
      this.#connect();
    }
  }

  setChannelUp(isUp: boolean): void {
    this.#channelIsUp = isUp;
    this.#connect();
  }

  getState(): FishingDuelState {
    return { ...this.lockstep.state, events: this.#unseenEvents.splice(0) };
  }

  /** At the end the scene goes on moving, even if the friend has gone. */
  isPaused(): boolean {
    return this.lockstep.paused && this.lockstep.state.phase !== "match-over";
  }

  onInput(input: FishingInput): void {
    this.lockstep.setInput(input);
  }

  onPauseRequest(paused: boolean): void {
    this.lockstep.setPaused(paused);
  }

  onReady(): void {
    this.#localStageReady = true;
    this.options.send({ kind: "stage-ready", matchId: this.options.matchId });
    this.#connect();
  }

  #connect(): void {
    this.lockstep.setConnected(this.#channelIsUp && this.#localStageReady && this.#friendStageReady);
  }
}
