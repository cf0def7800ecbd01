import type { FishingDuelTextKey } from "./fishing-duel-texts";
import type { FishingDuelSignal } from "./signals";

/** One attempt at a direct line to the friend's desktop. */
export interface DuelLink {
  /** The id of the guest's hello, which began this attempt. */
  readonly negotiationId: string | null;
  /** The id of the host's offer. */
  readonly roundId: string | null;
  start(): Promise<void>;
  receive(signal: FishingDuelSignal): void;
  /** Throws while the line is down. */
  send(message: object): void;
  /** Nothing calls back afterwards. */
  close(): void;
}

export interface DuelLinkOptions {
  host: boolean;
  /** Delivers a signal to the friend, in the order of the calls. */
  signal(signal: FishingDuelSignal): Promise<unknown>;
  onConnection(connected: boolean): void;
  onError(failure: FishingDuelTextKey): void;
  onMessage(value: unknown): void;
}
