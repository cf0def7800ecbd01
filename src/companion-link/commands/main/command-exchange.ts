import { randomUUID } from "node:crypto";
import type { CompanionTransportOptions } from "../../companion-transport";
import { type CompanionRole, connectedSessionAs, type LocalDevCompanionStatus } from "../../link-status";
import { ackRejectingCommand, type CompanionCommandAck, rejectionAck } from "../command-ack";
import { allowedKindsFor, CommandRouter } from "../command-router";
import { type CompanionCommand, createCommand } from "../companion-command";
import { canRoleSendIntent, parseCompanionIntent } from "../companion-intent";

export const MAX_PENDING_ACKS = 32;

export interface CommandExchangeOptions extends Pick<CompanionTransportOptions, "canPlay" | "onCommand"> {
  ackTimeoutMs: number;
  status(): LocalDevCompanionStatus;
  /** Returns whether the wire took the command. */
  write(command: CompanionCommand): boolean;
}

/** A transport's commands in both directions: those it sends and awaits acks for, and those it answers. */
export class CommandExchange {
  readonly #options: CommandExchangeOptions;
  readonly #pendingAcks = new Map<string, (ack?: CompanionCommandAck) => void>();
  #router: CommandRouter;
  #sequence = 0;
  /** The peer compares the commands' times with each other, so these go on evenly when the clock is set. */
  #timeOrigin = 0;

  constructor(options: CommandExchangeOptions) {
    this.#options = options;
    this.#router = this.#createRouter("controller");
  }

  beginSession(role: CompanionRole): void {
    this.#router = this.#createRouter(role);
    this.#sequence = 0;
    this.#timeOrigin = Date.now() - performance.now();
  }

  /** Call when the peer is gone: no awaited ack will come any more. */
  losePeer(): void {
    this.#router.resetConnectionState();
    for (const settle of this.#pendingAcks.values()) settle();
  }

  async sendIntent(raw: unknown): Promise<CompanionCommandAck> {
    const { phase, role, sessionId } = this.#options.status();
    const intent = parseCompanionIntent(raw);
    if (!intent) return rejectionAck(sessionId, null, "invalid");
    if (phase !== "connected" || !sessionId) return rejectionAck(sessionId);
    if (!canRoleSendIntent(role, intent)) return rejectionAck(sessionId, null, "not-allowed");
    if (this.#pendingAcks.size >= MAX_PENDING_ACKS) return rejectionAck(sessionId, null, "rate-limited");

    const commandId = randomUUID();
    const sentAt = Math.round(this.#timeOrigin + performance.now());
    const command = createCommand(intent, { sessionId, commandId, sequence: this.#sequence++, sentAt });
    return new Promise((resolve) => {
      const settle = (ack = rejectionAck(sessionId, commandId)) => {
        clearTimeout(timer);
        this.#pendingAcks.delete(commandId);
        resolve(ack);
      };
      const timer = setTimeout(() => settle(), this.#options.ackTimeoutMs);
      this.#pendingAcks.set(commandId, settle);
      if (!this.#options.write(command)) settle();
    });
  }

  /** An ack that nobody awaits, being late or repeated, has no effect. */
  acceptAck(ack: CompanionCommandAck): void {
    if (ack.commandId) this.#pendingAcks.get(ack.commandId)?.(ack);
  }

  /** Carries out what the peer sent, if it passes, and returns the ack to write back. */
  acceptCommand(raw: unknown): CompanionCommandAck {
    const { ack, command } = this.#router.route(raw);
    const refusal = command && this.#options.onCommand(command);
    return refusal ? ackRejectingCommand(command, refusal) : ack;
  }

  #createRouter(role: CompanionRole): CommandRouter {
    return new CommandRouter({
      isSessionActive: (sessionId) => connectedSessionAs(role, this.#options.status()) === sessionId,
      allowedKinds: () => allowedKindsFor(role, this.#options.canPlay()),
      now: () => performance.now(),
    });
  }
}
