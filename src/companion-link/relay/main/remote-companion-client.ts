import { type Failure, toFailure } from "../../../shell/failure";
import type { CompanionCommandAck } from "../../commands/command-ack";
import type { CompanionTransport, CompanionTransportOptions } from "../../companion-transport";
import { errorIn, linkFailure } from "../../link-failure";
import type { CompanionRole, LocalDevCompanionStatus } from "../../link-status";
import { type CompanionIceConfig, parseRelayIceConfig } from "../ice-config";
import {
  normalizeCompanionServerUrl,
  normalizeDeviceName,
  pairCreatedSchema,
  pairingCodeSchema,
} from "../relay-protocol";
import { type DeviceIdentityOptions, DeviceIdentityStore, type Pairing } from "./device-identity";
import { ReconnectTimer } from "./reconnect-timer";
import { RelayConnection } from "./relay-connection";
import { NO_PEER, NO_SESSION, RelaySession, waitingPhaseOf } from "./relay-session";

/** TURN credentials must outlast the setting up of a video. */
const CREDENTIAL_MARGIN_MS = 30_000;

export interface RemoteCompanionClientOptions extends CompanionTransportOptions, DeviceIdentityOptions {
  serverUrl: string;
  deviceName: string;
}

const isPaired = ({ peerDeviceId, role }: Pairing) => peerDeviceId !== null && role !== null;

/** Links this desktop to its paired one through the relay, and brings that link back whenever it is lost. */
export class RemoteCompanionClient implements CompanionTransport {
  readonly #address: { serverUrl: string; deviceName: string };
  readonly #identity: DeviceIdentityStore;
  readonly #session: RelaySession;
  readonly #reconnection = new ReconnectTimer(() => void this.start());
  #connection: RelayConnection | null = null;
  #resuming: Promise<unknown> | null = null;
  /** Set by `end`: nothing reconnects or resumes by itself. */
  #explicitlyStopped = false;
  #suppressAutoResume = false;

  /** It throws for an address that is not safe. It touches no file and opens no connection. */
  constructor(options: RemoteCompanionClientOptions) {
    this.#address = {
      serverUrl: normalizeCompanionServerUrl(options.serverUrl),
      deviceName: normalizeDeviceName(options.deviceName),
    };
    this.#identity = new DeviceIdentityStore(options);
    this.#session = new RelaySession({
      ...options,
      identity: this.#identity,
      connection: () => this.#connection,
      isExplicitlyStopped: () => this.#explicitlyStopped,
    });
  }

  getStatus(): LocalDevCompanionStatus {
    return this.#session.status;
  }

  /** It never fails: a failure shows in the status, and is tried again. */
  async start(): Promise<void> {
    try {
      await this.#wake();
    } catch (error) {
      if (this.#explicitlyStopped) return;
      this.#publishError(error);
      this.#reconnection.schedule();
    }
  }

  startReceiver(): Promise<LocalDevCompanionStatus> {
    return this.#pairAs("receiver", async (relay) => {
      const created = pairCreatedSchema.safeParse(await relay.request("pair.create", {}, "pair.created")).data;
      if (!created) throw linkFailure("invalid-pairing-reply");
      this.#session.publish({ sessionCode: created.code, pairingExpiresAt: created.expiresAt });
    });
  }

  async joinController(typed: unknown): Promise<LocalDevCompanionStatus> {
    const code = pairingCodeSchema.safeParse(typed).data;
    if (!code) throw linkFailure("invalid-pairing-code");
    return this.#pairAs("controller", (relay) =>
      relay.request("pair.redeem", { code }, "session.ready").catch((error: Failure) => {
        throw error.code === "relay-refused" ? linkFailure("pairing-refused", error) : error;
      }),
    );
  }

  async resumePairing(): Promise<LocalDevCompanionStatus> {
    const identity = await this.#identity.loadIdentity();
    if (!isPaired(identity)) throw linkFailure("nothing-to-resume");
    await this.#resumeSavedPairing(await this.#wake(), identity).catch((cause) => {
      // The relay's refusal has cleared the pairing here, too.
      throw isPaired(identity) ? cause : linkFailure("pairing-removed", { cause });
    });
    return this.getStatus();
  }

  async forgetPeer(): Promise<LocalDevCompanionStatus> {
    const pairing = await this.#identity.loadIdentity();
    const { peerDeviceId } = pairing;
    if (peerDeviceId === null) await this.#session.clearPersistedPeer();
    else {
      const relay = await this.#wakeWithoutResuming();
      await relay.request("pair.remove", { peerDeviceId }, "pair.removed").catch((error) => {
        // The other desktop may have been quicker. The relay's refusal has then cleared the pairing here.
        if (isPaired(pairing)) throw error;
      });
    }
    return this.getStatus();
  }

  async resetIdentity(): Promise<LocalDevCompanionStatus> {
    await this.end();
    await this.#identity.resetIdentity();
    this.#explicitlyStopped = false;
    return this.#session.publish({ deviceId: null, ...NO_PEER });
  }

  /** The saved pairing stays, and shows in the status. */
  async end(): Promise<LocalDevCompanionStatus> {
    this.#explicitlyStopped = true;
    this.#reconnection.reset();
    const { sessionId } = this.#session.status;
    this.#session.publish(NO_SESSION);
    // The goodbye is a courtesy: the link has ended whatever the relay makes of it.
    if (sessionId) await this.#connection?.request("session.end", { sessionId }, "session.ended").catch(() => {});
    // Over a relay that is slow to answer, the user may have reconnected by now.
    if (this.#explicitlyStopped) {
      this.#connection?.close("local session ended");
      // The peer may have come back just then, and opened another session.
      if (this.#session.status.phase !== "idle") this.#session.publish(NO_SESSION);
    }
    return this.getStatus();
  }

  sendIntent(intent: unknown): Promise<CompanionCommandAck> {
    return this.#session.sendIntent(intent);
  }

  sendLiveSignal(signal: unknown): boolean {
    return this.#session.sendLiveSignal(signal);
  }

  async getIceConfig(): Promise<CompanionIceConfig> {
    const relay = await this.#ensureConnected();
    const config = parseRelayIceConfig(await relay.request("turn.request", {}, "turn.credentials"));
    if (config && config.expiresAt > relay.now + CREDENTIAL_MARGIN_MS) return config;
    throw linkFailure("invalid-turn-credentials");
  }

  async #pairAs(
    role: CompanionRole,
    ask: (relay: RelayConnection) => Promise<unknown>,
  ): Promise<LocalDevCompanionStatus> {
    const relay = await this.#wakeWithoutResuming();
    const phase = waitingPhaseOf(role);
    this.#session.publish({ ...NO_SESSION, phase, role });
    await ask(relay).catch((error) => {
      // Nothing is on its way then, so the status must not go on saying so.
      if (this.#session.status.phase === phase) this.#session.publish(NO_SESSION);
      throw error;
    });
    return this.getStatus();
  }

  #wake(): Promise<RelayConnection> {
    this.#explicitlyStopped = false;
    return this.#ensureConnected();
  }

  /** For what is about to replace or remove the saved pairing. */
  #wakeWithoutResuming(): Promise<RelayConnection> {
    this.#suppressAutoResume = true;
    return this.#wake().finally(() => {
      this.#suppressAutoResume = false;
    });
  }

  async #ensureConnected(): Promise<RelayConnection> {
    if (!this.#connection || this.#connection.isClosed) this.#connection = this.#connect();
    const connection = this.#connection;
    await connection.authenticated;
    return connection;
  }

  #connect(): RelayConnection {
    const connection: RelayConnection = new RelayConnection({
      ...this.#address,
      loadIdentity: async () => {
        const identity = await this.#identity.loadIdentity();
        const { deviceId, peerDeviceId, role } = identity;
        this.#session.note({ deviceId, peerDeviceId, ...(role && !this.#explicitlyStopped && { role }) });
        return identity;
      },
      onAuthenticated: (identity) => this.#takeUpLink(connection, identity),
      onFrame: (frame, answered) => this.#session.handleFrame(frame, answered),
      onClosed: () => this.#handleSocketClose(),
    });
    return connection;
  }

  #takeUpLink(relay: RelayConnection, pairing: Pairing): void {
    this.#reconnection.reset();
    if (!isPaired(pairing)) {
      if (this.#session.status.phase === "error") this.#session.publish(NO_SESSION);
    } else if (!this.#suppressAutoResume && !this.#explicitlyStopped) {
      this.#resumeSavedPairing(relay, pairing).catch((error) => {
        // A lost connection and a pairing that the relay no longer knows have been reported already.
        if (isPaired(pairing) && !relay.isClosed && !this.#explicitlyStopped) this.#publishError(error);
      });
    }
  }

  async #resumeSavedPairing(relay: RelayConnection, { peerDeviceId, role }: Pairing): Promise<void> {
    if (!this.#resuming) {
      this.#session.publish({ ...NO_SESSION, phase: waitingPhaseOf(role), role, peerDeviceId });
      const reply = relay.request("session.resume", { peerDeviceId }, "session.ready", "session.waiting");
      this.#resuming = reply.finally(() => {
        this.#resuming = null;
      });
    }
    await this.#resuming;
  }

  #handleSocketClose(): void {
    this.#session.note({ sessionId: null, peerConnected: false });
    if (this.#explicitlyStopped) return;
    this.#publishError(linkFailure("reconnecting"));
    this.#reconnection.schedule();
  }

  #publishError(error: unknown): void {
    this.#session.publish({ phase: "error", peerConnected: false, ...errorIn(toFailure(error)) });
  }
}
