// A stand-in for the relay between paired desktops, for tests and trials. It listens on this computer only.
import { once } from "node:events";
import type { AddressInfo } from "node:net";
import { setTimeout as delay } from "node:timers/promises";
import { type WebSocket, WebSocketServer } from "ws";
import { FLOOD_MESSAGES_PER_SECOND, RateWindow } from "../../src/companion-link/rate-window";
import {
  CLOSE_CODES,
  type CloseReason,
  RELAY_MESSAGE_MAX_BYTES,
  RELAY_PROTOCOL_VERSION,
  relayMessageSchema,
} from "../../src/companion-link/relay/relay-protocol";
import { parseJson } from "../../src/shell/records";
import { Pairings } from "./pairings";
import { CHALLENGE_LIFETIME_MS, newChallenge, provenDevice } from "./sign-in";
import { type Device, Switchboard } from "./switchboard";

/** Below what a desktop puts up with, so that a flood closes its sender's connection and not the peer's. */
const MESSAGES_PER_SECOND = FLOOD_MESSAGES_PER_SECOND / 2;

export interface RelayStandIn {
  url: string;
  port: number;
  /** The variables that point the application at this relay. */
  env: Record<string, string>;
  /** Drops every connection without a goodbye, as a crash would. */
  close(): Promise<void>;
}

function serve(socket: WebSocket, switchboard: Switchboard): void {
  const send: Device["send"] = (type, fields) =>
    socket.send(JSON.stringify({ version: RELAY_PROTOCOL_VERSION, type, ...fields }));
  const refuse = (reason: CloseReason) => socket.close(CLOSE_CODES[reason], reason);
  const challenge = newChallenge();
  const deadline = setTimeout(() => refuse("authentication timeout"), CHALLENGE_LIFETIME_MS);
  const rate = new RateWindow(MESSAGES_PER_SECOND);
  let device: Device | null = null;

  socket.on("message", (data) => {
    if (socket.readyState !== socket.OPEN) return;
    if (!rate.take(Date.now())) return refuse("too many messages");
    const frame = relayMessageSchema.safeParse(parseJson(String(data))).data;
    if (!frame) return refuse("invalid message");
    if (device) return switchboard.handle(device, frame);

    const proven = provenDevice(challenge, frame);
    if (!proven) return refuse("identity mismatch");
    clearTimeout(deadline);
    device = { ...proven, send, disconnect: () => socket.terminate() };
    switchboard.arrive(device);
    send("authenticated", { deviceId: device.deviceId });
  });
  socket.on("error", () => socket.terminate());
  socket.on("close", () => {
    clearTimeout(deadline);
    if (device) switchboard.leave(device);
  });
  send("challenge", challenge);
}

/** A relay that comes back wants its old port, which another program may have been given for a moment. */
async function listen(port: number, triesLeft = 100): Promise<WebSocketServer> {
  const server = new WebSocketServer({ host: "127.0.0.1", port, maxPayload: RELAY_MESSAGE_MAX_BYTES });
  try {
    await once(server, "listening");
    return server;
  } catch (error) {
    if ((error as NodeJS.ErrnoException).code !== "EADDRINUSE" || triesLeft === 0) throw error;
    await delay(100);
    return listen(port, triesLeft - 1);
  }
}

export async function startRelay(options: { port?: number; pairingsFile?: string } = {}): Promise<RelayStandIn> {
  const switchboard = new Switchboard(new Pairings(options.pairingsFile));
  const server = await listen(options.port ?? 0);
  server.on("connection", (socket) => serve(socket, switchboard));

  const { port } = server.address() as AddressInfo;
  const url = `ws://127.0.0.1:${port}/`;
  return {
    url,
    port,
    env: { HOBNEST_COMPANION_SERVER_URL: url },
    close() {
      for (const socket of server.clients) socket.terminate();
      return new Promise((resolve) => server.close(() => resolve()));
    },
  };
}
