import { randomInt } from "node:crypto";
import { existsSync, mkdirSync, readFileSync, writeFileSync } from "node:fs";
import { dirname } from "node:path";
import type { CompanionRole } from "../../src/companion-link/link-status";

const CODE_LIFETIME_MS = 10 * 60_000;
/** Without the characters that are mistaken for each other. */
const CODE_ALPHABET = "23456789ABCDEFGHJKMNPQRSTUVWXYZ";

/** The device ids of two paired desktops. */
export type Pair = Record<CompanionRole, string>;

const codeGroup = () => Array.from({ length: 4 }, () => CODE_ALPHABET[randomInt(CODE_ALPHABET.length)]).join("");

/** Who is paired with whom, and the codes that are out. Only the pairs outlive the relay, and only with a file. */
export class Pairings {
  readonly #file: string | undefined;
  readonly #codesByReceiver = new Map<string, { code: string; expiresAt: number }>();
  #pairs: Pair[];

  constructor(file?: string) {
    this.#file = file;
    this.#pairs = file && existsSync(file) ? JSON.parse(readFileSync(file, "utf8")) : [];
  }

  pairOf(deviceId: string): Pair | undefined {
    return this.#pairs.find((pair) => Object.values(pair).includes(deviceId));
  }

  /** It takes the place of the receiver's earlier code. */
  createCode(receiver: string): { code: string; expiresAt: number } {
    const created = {
      code: [codeGroup(), codeGroup(), codeGroup()].join("-"),
      expiresAt: Date.now() + CODE_LIFETIME_MS,
    };
    this.#codesByReceiver.set(receiver, created);
    return created;
  }

  /** Uses a code up, and returns whose it was. */
  takeCode(typed: unknown, controller: string): string | null {
    for (const [receiver, { code, expiresAt }] of this.#codesByReceiver) {
      if (code !== String(typed).toUpperCase() || expiresAt <= Date.now() || receiver === controller) continue;
      this.#codesByReceiver.delete(receiver);
      return receiver;
    }
    return null;
  }

  add(pair: Pair): void {
    this.#keep([...this.#pairs, pair]);
  }

  remove(pair: Pair): void {
    this.#keep(this.#pairs.filter((other) => other !== pair));
  }

  #keep(pairs: Pair[]): void {
    this.#pairs = pairs;
    if (!this.#file) return;
    mkdirSync(dirname(this.#file), { recursive: true });
    writeFileSync(this.#file, JSON.stringify(pairs));
  }
}
