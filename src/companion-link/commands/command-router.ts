import type { CompanionRole } from "../link-status";
import { RateWindow } from "../rate-window";
import {
  ackAcceptingCommand,
  ackRejectingCommand,
  type CommandRejectReason,
  type CompanionCommandAck,
} from "./command-ack";
import { type CompanionCommand, type CompanionCommandKind, parseCompanionCommand } from "./companion-command";

export const MAX_COMMANDS_PER_SECOND = 24;
export const MAX_MOTION_COMMANDS_PER_SECOND = 20;

const TALK_KINDS: readonly CompanionCommandKind[] = ["speech.show", "speech.clear", "relationship.affinity"];
const PLAY_KINDS: readonly CompanionCommandKind[] = ["pet.action", "pet.expression"];

/** The kinds of command that a desktop takes in its role. */
export const allowedKindsFor = (role: CompanionRole, canPlay: boolean) =>
  role === "receiver" && canPlay ? [...PLAY_KINDS, ...TALK_KINDS] : TALK_KINDS;

export interface CommandRouterOptions {
  isSessionActive(sessionId: string): boolean;
  allowedKinds(): readonly CompanionCommandKind[];
  /** Milliseconds since whenever, which go on evenly when the clock is set. */
  now(): number;
}

export interface RouteResult {
  ack: CompanionCommandAck;
  /** Only when it is accepted. */
  command?: CompanionCommand;
}

const newConnectionState = () => ({
  latestSequenceByKind: new Map<CompanionCommandKind, number>(),
  all: new RateWindow(MAX_COMMANDS_PER_SECOND),
  motion: new RateWindow(MAX_MOTION_COMMANDS_PER_SECOND),
});

/** Judges the incoming commands of one session. A refused command uses nothing up. */
export class CommandRouter {
  readonly #options: CommandRouterOptions;
  /** The accepted commands, each until it expires: from then on a replay is refused for its age. */
  readonly #seenCommandIds = new Map<string, number>();
  /**
   * The smallest difference between a command's arrival here and its sending there. The two clocks may be hours apart,
   * so a command is as old as it comes later than the quickest one.
   */
  #clockDifference = Number.POSITIVE_INFINITY;
  #connection = newConnectionState();

  constructor(options: CommandRouterOptions) {
    this.#options = options;
  }

  route(raw: unknown): RouteResult {
    const now = this.#options.now();
    for (const [id, expiresAt] of this.#seenCommandIds) if (expiresAt <= now) this.#seenCommandIds.delete(id);

    const command = parseCompanionCommand(raw);
    if (!command) return { ack: ackRejectingCommand(raw, "invalid") };
    const refusal = this.#refusalOf(command, now);
    if (refusal) return { ack: ackRejectingCommand(command, refusal) };

    this.#seenCommandIds.set(command.commandId, command.expiresAt + this.#clockDifference);
    this.#connection.latestSequenceByKind.set(command.kind, command.sequence);
    for (const window of this.#windowsOf(command)) window.take(now);
    return { ack: ackAcceptingCommand(command), command };
  }

  /** A peer that comes back may count from 0 again, but still can't replay a command. */
  resetConnectionState(): void {
    this.#connection = newConnectionState();
  }

  #refusalOf(command: CompanionCommand, now: number): CommandRejectReason | null {
    if (!this.#options.isSessionActive(command.sessionId)) return "session-inactive";
    this.#clockDifference = Math.min(this.#clockDifference, now - command.sentAt);
    if (command.expiresAt + this.#clockDifference <= now) return "expired";
    if (!this.#options.allowedKinds().includes(command.kind)) return "not-allowed";
    if (this.#seenCommandIds.has(command.commandId)) return "duplicate";
    if (command.sequence <= (this.#connection.latestSequenceByKind.get(command.kind) ?? -1)) return "out-of-order";
    return this.#windowsOf(command).every((window) => window.hasRoom(now)) ? null : "rate-limited";
  }

  #windowsOf({ kind }: CompanionCommand): RateWindow[] {
    const { all, motion } = this.#connection;
    return kind === "pet.move.preview" || kind === "pet.move.commit" ? [all, motion] : [all];
  }
}
