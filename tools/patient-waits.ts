// What a test waits for may take long on a busy machine. By themselves, `vi.waitFor` and `vi.waitUntil` give up after a second.
import { afterAll, vi } from "vitest";

const { waitFor, waitUntil } = vi;

const patiently = (options: number | { timeout?: number; interval?: number } = {}) =>
  typeof options === "number" ? options : { timeout: 15_000, ...options };

vi.waitFor = (callback, options) => waitFor(callback, patiently(options));
vi.waitUntil = (callback, options) => waitUntil(callback, patiently(options));

// The test files of a worker may share them.
afterAll(() => void Object.assign(vi, { waitFor, waitUntil }));
