/*
 * Sends values through both directions of the wire format, and checks which ones packing rejects.
 */
import { expect, it } from "vitest";
import { fromWire, toWire } from "./wire";

it("carries what a structured clone does", () => {
  // The subarray starts 4 bytes into its buffer, so this also checks that only its own 8 bytes
  // travel.
  const message = {
    plain: [1, "é", null, undefined, Number.NaN, 2n],
    at: new Date(5),
    byName: new Map([["set", new Set([{ part: Float32Array.of(1, 2, 3).subarray(1) }])]]),
    bytes: [Uint8Array.of(7), Uint8ClampedArray.of(8, 9).buffer],
  };
  expect(fromWire(toWire(message).buffer)).toStrictEqual(message);
});

it.each([() => {}, Symbol(), Promise.resolve(), new Blob()])("refuses %s, as Electron does", (value) => {
  expect(() => toWire({ value })).toThrow("could not be cloned");
});
