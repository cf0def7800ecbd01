/*
 * Frames, limits and checks the messages that cross a loopback socket. Outgoing messages become
 * JSON lines within a size limit; incoming text is gathered up to a newline, parsed, matched to
 * the schema and handed to the listener. Either direction may destroy the socket, and its close
 * event then tells the listener.
 */
import type { Socket } from "node:net";
import { z } from "zod";
import { logFor } from "../../../shell/log";
import { membersOf, parseJson } from "../../../shell/records";
import { uuidSchema } from "../../identifiers";
import { FLOOD_MESSAGES_PER_SECOND, RateWindow } from "../../rate-window";

const log = logFor("link");

export const LOOPBACK_WIRE_MESSAGE_MAX_BYTES = 8192;
export const LOOPBACK_WIRE_SIGNAL_MAX_BYTES = 16_384;
export const LOOPBACK_WIRE_BUFFER_MAX_BYTES = 32_768;

const messageSchema = z.discriminatedUnion("type", [
  z.strictObject({ type: z.literal("hello"), sessionId: uuidSchema, secret: uuidSchema }),
  z.strictObject({ type: z.literal("hello-ack"), sessionId: uuidSchema }),
  z.strictObject({ type: z.literal("command"), command: z.unknown() }),
  z.strictObject({ type: z.literal("ack"), ack: z.unknown() }),
  z.strictObject({ type: z.literal("live-signal"), signal: z.unknown() }),
]);
export type LoopbackWireMessage = z.infer<typeof messageSchema>;

const maxBytesOf = (message: unknown) =>
  membersOf(message).type === "live-signal" ? LOOPBACK_WIRE_SIGNAL_MAX_BYTES : LOOPBACK_WIRE_MESSAGE_MAX_BYTES;

export interface WireListener {
  /** Null stands for JSON that is no message of this protocol. */
  onMessage(message: LoopbackWireMessage | null): void;
  /** Once, however the connection ends. */
  onClose(): void;
}

/** One JSON message a line over TCP. Rubbish, an endless line or a flood closes the connection. */
export class LoopbackWire {
  readonly #socket: Socket;
  readonly #listener: WireListener;
  readonly #rate = new RateWindow(FLOOD_MESSAGES_PER_SECOND);
  /**
   * The start of a line whose newline has not come yet.
   */
  #unread = "";

  constructor(socket: Socket, listener: WireListener) {
    this.#socket = socket;
    this.#listener = listener;
    // Decoding in the stream keeps a character whole when its bytes arrive in two chunks.
    socket.setEncoding("utf8").setNoDelay();
    socket.on("data", (text: string) => this.#read(text));
    socket.on("error", () => this.close());
    socket.once("close", () => listener.onClose());
  }

  write(message: LoopbackWireMessage): boolean {
    const line = `${JSON.stringify(message)}\n`;
    const bytes = Buffer.byteLength(line);
    // The newline counts: 8191 bytes of JSON just fit for a command, 8192 do not.
    if (!this.#socket.writable || bytes > maxBytesOf(message)) return false;
    // A peer that does not read lets output pile up. With 30,000 bytes waiting, 3000 more would
    // make 33,000, so the connection closes.
    if (this.#socket.writableLength + bytes > LOOPBACK_WIRE_BUFFER_MAX_BYTES) {
      this.close();
      return false;
    }
    this.#socket.write(line);
    return true;
  }

  close(): void {
    this.#socket.destroy();
  }

  #read(text: string): void {
    const received = this.#unread + text;
    // Destroying takes effect at once, so the loop below handles none of these lines.
    if (Buffer.byteLength(received) > LOOPBACK_WIRE_BUFFER_MAX_BYTES) this.close();
    const lines = received.split("\n");
    this.#unread = lines.pop() ?? "";
    for (const line of lines) if (!this.#socket.destroyed && !this.#takeLine(line)) this.close();
  }

  #takeLine(line: string): boolean {
    // Counted before the empty-line check, so blank lines use up the rate too.
    if (!this.#rate.take(Date.now())) return false;
    if (line === "") return true;
    const value = parseJson(line);
    if (value === undefined || Buffer.byteLength(line) > maxBytesOf(value)) return false;
    try {
      this.#listener.onMessage(messageSchema.safeParse(value).data ?? null);
      return true;
    } catch (error) {
      log.error("A message of the linked desktop could not be handled:", error);
      return false;
    }
  }
}
