/*
 * Checks which sentence a thrown value leads to, and that a failure keeps its record when a bridge
 * call rejects with it.
 */
import { expect, it, vi } from "vitest";
import { invoke } from "./channel-table";
import { diskTexts } from "./disk-texts";
import { ExplainedFailure, Failure, failureText, recordOf, toFailure } from "./failure";
import { rowOf } from "./texts";
import { bridgeFor } from "./window/bridge-access";

/**
 * The locale is part of each text, so a sentence in the wrong language fails the comparison.
 */
const row = (text: string) => rowOf((locale) => `${locale}: ${text}`);
const table = { "line-cut": row("cut after {count} bytes") };
const otherwise = row("did not work");

// `ENOENT` counts as the disk's refusal only when `mkdir` raised it. Every object inherits
// `toString`, so that row holds only while the table is asked for its own keys.
it.each([
  ["its own sentence", new ExplainedFailure(row("too small")), row("too small")],
  ["that of its code", new Failure("line-cut", { values: { count: 3 } }), row("cut after 3 bytes")],
  ["a full disk", Object.assign(new Error("write"), { code: "ENOSPC" }), diskTexts["disk-full"]],
  ["a read-only disk", Object.assign(new Error(), { code: "ENOENT", syscall: "mkdir" }), diskTexts["disk-protected"]],
  ["nothing of a missing file", Object.assign(new Error(), { code: "ENOENT", syscall: "open" }), otherwise],
  ["nothing of an unknown code", new Failure("toString"), otherwise],
  ["nothing of other errors", new Error("line-cut"), otherwise],
])("tells %s", (_, error, text) => expect(failureText(error, table, otherwise)).toEqual(text));

it("reaches the page with all that its handling needs", async () => {
  const failure = new Failure("line-cut", { fault: "connection", mayBeBilled: true, values: { count: 3 } });
  // Rejects with a cloned plain record, so `arrived` is a `Failure` only if the bridge builds one
  // again.
  const order = () => Promise.reject(structuredClone(recordOf(toFailure(failure))));
  vi.stubGlobal("window", { DesktopBridge: { order } });
  const bridge = bridgeFor({ order: invoke("order", { from: ["pet"] }) });
  const arrived = await bridge.order().catch((error: unknown) => error);
  expect(arrived).toBeInstanceOf(Failure);
  expect(recordOf(arrived as Failure)).toEqual(recordOf(failure));
});
