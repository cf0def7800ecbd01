import type { CommandRejectReason, CompanionCommandAck } from "./commands/command-ack";
import type { CompanionCommand } from "./commands/companion-command";
import type { LocalDevCompanionStatus } from "./link-status";
import type { LiveSignal } from "./live/live-signal";

export interface CompanionTransportOptions {
  /** Whether the pet, as it is now, can play what a friend asks for. */
  canPlay(): boolean;
  /** Once for each command that passes, before its ack is written. Returns why it can't be carried out, if it can't. */
  onCommand(command: CompanionCommand): CommandRejectReason | undefined;
  onStatus(status: LocalDevCompanionStatus): void;
  /** Only signals that are well formed, of this session and of a type that the peer's role may send. */
  onLiveSignal(signal: LiveSignal): void;
}

/** The line between two desktops. */
export interface CompanionTransport {
  getStatus(): LocalDevCompanionStatus;
  /** Becomes the receiver; the status then has a code for the partner. */
  startReceiver(): Promise<LocalDevCompanionStatus>;
  /** Becomes the controller of the session that the code names, and completes when connected. */
  joinController(code: unknown): Promise<LocalDevCompanionStatus>;
  end(): Promise<LocalDevCompanionStatus>;
  /** It never fails: every refusal, here or there, is an ack. */
  sendIntent(intent: unknown): Promise<CompanionCommandAck>;
  /** Returns whether the signal passed the checks and was handed to the wire. */
  sendLiveSignal(signal: unknown): boolean;
}
