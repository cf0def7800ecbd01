// art/hashes.json: for each job, the fingerprint of the sources that its packaged pictures were drawn from.
import { existsSync, mkdirSync, readFileSync, rmSync, statSync } from "node:fs";
import { join } from "node:path";
import { setTimeout } from "node:timers/promises";
import { writeWhole } from "./files";

export type Ledger = Record<string, string>;

/** A change takes milliseconds, so a lock this old was left behind by a run that was killed. */
const ABANDONED_AFTER_MS = 5000;

const ledgerPath = (root: string) => join(root, "art/hashes.json");

export function readLedger(root: string): Ledger {
  return existsSync(ledgerPath(root)) ? JSON.parse(readFileSync(ledgerPath(root), "utf8")) : {};
}

async function acquire(lock: string): Promise<void> {
  for (;;) {
    try {
      return void mkdirSync(lock);
    } catch (error) {
      if ((error as NodeJS.ErrnoException).code !== "EEXIST") throw error;
    }
    const lockedAt = statSync(lock, { throwIfNoEntry: false })?.mtimeMs ?? Date.now();
    if (Date.now() - lockedAt > ABANDONED_AFTER_MS) rmSync(lock, { recursive: true, force: true });
    await setTimeout(10);
  }
}

/** Reads, changes and writes under a lock, so that runs at the same time keep each other's entries. */
export async function changeLedger(root: string, change: (ledger: Ledger) => void): Promise<void> {
  const lock = `${ledgerPath(root)}.lock`;
  await acquire(lock);
  try {
    const ledger = readLedger(root);
    change(ledger);
    writeWhole(ledgerPath(root), `${JSON.stringify(ledger, Object.keys(ledger).sort(), 2)}\n`);
  } finally {
    rmSync(lock, { recursive: true, force: true });
  }
}
