import { randomBytes, randomInt } from "node:crypto";
import type { Account } from "./accounts";
import { found, Refusal } from "./http";

const CODE_SECONDS = 600;
const REFRESH_SECONDS = 30 * 24 * 3600;
const POLL_INTERVAL_MS = 1000;

export const newSecret = () => randomBytes(32).toString("base64url");

export interface Authorization {
  deviceCode: string;
  userCode: string;
  deviceName: string;
  expiresAt: number;
  verdict: Account | "pending" | "denied";
}

interface Device {
  account: Account;
  accessToken: string;
  expiresAt: number;
  refreshToken: string;
  refreshExpiresAt: number;
}

/** Device authorization, and the tokens of the devices that were approved. */
export class Devices {
  /** How long the access tokens last that are given out from now on. */
  accessSeconds = 3600;
  /** Those whose device has not collected its tokens yet. */
  readonly authorizations = new Map<string, Authorization>();
  #devices: Device[] = [];

  start(deviceName: string) {
    const userCode = `${randomInt(1000, 10_000)}-${randomInt(1000, 10_000)}`;
    const deviceCode = newSecret();
    const expiresAt = Date.now() + CODE_SECONDS * 1000;
    this.authorizations.set(userCode, { deviceCode, userCode, deviceName, expiresAt, verdict: "pending" });
    return {
      deviceCode,
      userCode,
      verificationUri: "/companion/connect",
      verificationUriComplete: `/companion/connect?code=${userCode}`,
      expiresIn: CODE_SECONDS,
      intervalMs: POLL_INTERVAL_MS,
    };
  }

  /** The authorization of a user code, as long as it can be decided. */
  waiting(userCode: string): Authorization | undefined {
    const authorization = this.authorizations.get(userCode);
    return authorization?.verdict === "pending" && authorization.expiresAt > Date.now() ? authorization : undefined;
  }

  /** An account approves the device for itself. */
  decide(userCode: string, verdict: Account | "denied" | "expired"): void {
    Object.assign(found(this.waiting(userCode)), verdict === "expired" ? { expiresAt: 0 } : { verdict });
  }

  poll(deviceCode: string): Response {
    const authorization = [...this.authorizations.values()].find((each) => each.deviceCode === deviceCode);
    if (!authorization || authorization.expiresAt <= Date.now()) throw new Refusal(410, "expired_token");
    if (authorization.verdict === "denied") throw new Refusal(403, "access_denied");
    if (authorization.verdict === "pending") return Response.json({ status: "pending" }, { status: 202 });
    this.authorizations.delete(authorization.userCode);
    return Response.json(this.grant(authorization.verdict));
  }

  /** Signs a device in without asking anybody. */
  grant(account: Account) {
    const tokens = {
      accessToken: newSecret(),
      expiresAt: Date.now() + this.accessSeconds * 1000,
      refreshToken: newSecret(),
      refreshExpiresAt: Date.now() + REFRESH_SECONDS * 1000,
    };
    this.#devices.push({ account, ...tokens });
    return tokens;
  }

  /** Both of the old tokens die with it. */
  refresh(refreshToken: string) {
    const device = this.#devices.find((each) => each.refreshToken === refreshToken);
    if (!device || device.refreshExpiresAt <= Date.now()) throw new Refusal(401, "invalid_grant");
    this.#devices = this.#devices.filter((each) => each !== device);
    return this.grant(device.account);
  }

  revoke(account: Account): void {
    this.#devices = this.#devices.filter((device) => device.account !== account);
  }

  accountOf(accessToken: string | undefined): Account {
    const device = this.#devices.find((each) => each.accessToken === accessToken);
    if (!device || device.expiresAt <= Date.now()) throw new Refusal(401, "unauthorized");
    return device.account;
  }
}
