/*
 * Checks what an `OrderBook` still knows of paid orders after a full disk, a lost picture or the
 * end of a process. The file system is wrapped so that a test can switch a fault on through
 * `disk.fault`. A second book on the same folder plays the next process: it shares the files but
 * none of the memory.
 */
import { readdir, writeFile } from "node:fs/promises";
import { join } from "node:path";
import { beforeEach, describe, expect, it, onTestFinished, vi } from "vitest";
import { Failure } from "../../../shell/failure";
import { disk, FAULTS } from "../../../shell/main/store/faulty-disk.fixture";
import { temporaryFolder } from "../../../shell/main/store/store.fixture";
import { OrderBook } from "./order-book";

// Vitest hoists this call above the imports, so the factory has to import the fixture itself.
vi.mock("node:fs/promises", async (real) =>
  (await import("../../../shell/main/store/faulty-disk.fixture")).faultyFiles(await real()),
);

const NAME = "pose/one";
const PHOTO = { photo: "a cat" };
const download = async () => Buffer.from("picture");

// The fault is shared by all tests here, so one that stopped halfway would otherwise leave it on
// for the next.
beforeEach(() => {
  vi.spyOn(console, "warn").mockImplementation(() => {});
  disk.fault = null;
});

/**
 * The default is evaluated at each call, so `open()` without a folder starts with an empty one.
 */
function open(folder = temporaryFolder()) {
  const orders = new OrderBook(() => folder);
  /** What the next process finds. */
  return { orders, restart: () => open(folder) };
}

describe("an order whose answer comes when the disk is full", () => {
  async function placeOnFullDisk() {
    const app = open();
    await app.orders.place(NAME, PHOTO, async () => {
      // By the time the order is sent, its room and its first `order.json` are written. The fault
      // therefore hits only what follows the answer, and `place` still resolves, because the book
      // keeps the refused write for later.
      disk.fault = FAULTS["a full disk"]!;
      return ["https://127.0.0.1/picture"];
    });
    // This tries the write again too, but the disk is still full, so the order stays at stake.
    expect(await app.orders.wouldBeLost()).toBe(true);
    disk.fault = null;
    return app;
  }

  it.each<[string, (orders: OrderBook) => Promise<unknown>]>([
    ["it is looked at", (orders) => orders.isMade(NAME)],
    ["the user wants to quit", (orders) => orders.wouldBeLost()],
  ])("is written once there is room and %s", async (_, look) => {
    const { orders, restart } = await placeOnFullDisk();
    await look(orders);
    expect(orders.isAtStake()).toBe(false);
    // `fetch` throws for an order without addresses, so its success shows that they reached the
    // disk.
    expect(await restart().orders.fetch(NAME, download)).toEqual([await download()]);
  });

  it("is written within a minute even when nobody looks", async () => {
    // Only these timers are faked. Advancing them sets off the retry, but the write itself takes
    // real time, hence the wait before the last check.
    vi.useFakeTimers({ toFake: ["setTimeout", "clearTimeout"] });
    onTestFinished(() => void vi.useRealTimers());
    const { orders, restart } = await placeOnFullDisk();
    await vi.advanceTimersByTimeAsync(60_000);
    await vi.waitUntil(() => !orders.isAtStake());
    expect(await restart().orders.isMade(NAME)).toBe(true);
  });

  it("leaves nothing when it is settled before there is room", async () => {
    const { orders, restart } = await placeOnFullDisk();
    // Settling has to forget the waiting write as well as remove the folder that was written
    // before the disk was full.
    await orders.settle(NAME);
    expect([orders.isAtStake(), await restart().orders.list("pose")]).toEqual([false, []]);
  });
});

// Both orders store their picture as `0.png`, and `fetch` prefers a stored file to a download.
// Unless `place` cleared the folder first, the second purchase would return "of no use". The
// restarted book would get "picture" if it had to download.
it("gives a new order none of the pictures of a lost one", async () => {
  const { orders, restart } = open();
  const buy = async (picture: string) => {
    await orders.place(NAME, PHOTO, async () => ["https://127.0.0.1/picture"]);
    return String(await orders.fetch(NAME, async () => Buffer.from(picture)));
  };
  expect(await buy("of no use")).toBe("of no use");
  await orders.markLost(NAME);
  expect([await buy("a better one"), String(await restart().orders.fetch(NAME, download))]).toEqual([
    "a better one",
    "a better one",
  ]);
});

it.each([
  ["is found as lost by whoever has its details", PHOTO, [{ id: "one", details: PHOTO, isLost: true }]],
  ["leaves nothing when nobody could tell what it was", null, []],
])("an order whose picture can never be had %s", async (_, details, found) => {
  const { orders, restart } = open();
  await orders.place(NAME, details, async () => ["https://127.0.0.1/picture"]);
  // `isRetryFree: false` is what makes the book mark the order as lost; after a failure that can
  // be retried for free it would keep the addresses.
  const gone = new Failure("gone", { isRetryFree: false, mayBeBilled: true });
  await expect(orders.fetch(NAME, () => Promise.reject(gone))).rejects.toBe(gone);
  expect([await orders.list("pose"), await restart().orders.list("pose")]).toEqual([found, found]);
});

it("passes over files that are no order's", async () => {
  const folder = temporaryFolder();
  await open(folder).orders.place(NAME, PHOTO, async () => ["https://127.0.0.1/picture"]);
  // `freeRoom` and `list` walk two levels of folders, so a stray file is put on each level.
  for (const place of ["", "pose"]) await writeFile(join(folder, place, ".DS_Store"), "");
  await writeFile(join(folder, NAME, "room"), "");
  const { orders } = open(folder);
  await orders.freeRoom();
  expect(await readdir(join(folder, NAME))).toEqual(["order.json"]);
  expect(await orders.list("pose")).toEqual([{ id: "one", details: PHOTO, isLost: false }]);
});

it("gives back the room that a killed process kept for a picture, but not what is under way", async () => {
  const folder = temporaryFolder();
  let answer = (_addresses: string[]) => {};
  // Stays pending for the whole test, which keeps both orders under way until the clean-up answers
  // them.
  const answered = new Promise<string[]>((resolve) => (answer = resolve));
  onTestFinished(() => answer([]));
  /** Resolves once the order is sent. */
  const isAskedOf = (orders: OrderBook, name: string) =>
    new Promise<void>((resolve) => {
      // The book calls this only after writing the room and `order.json`, so both files exist once
      // the promise resolves.
      const send = () => {
        resolve();
        return answered;
      };
      void orders.place(name, PHOTO, send);
    });
  // Not anchored, so it finds the unfinished `.room.….tmp` file as well as `room`.
  const rooms = async () => (await readdir(folder, { recursive: true })).filter((file) => /room/.test(file));
  await isAskedOf(open(folder).orders, NAME);
  // The disk was still writing another one.
  await writeFile(join(folder, NAME, ".room.1.00000000-0000-4000-8000-000000000000.tmp"), "");

  const { orders } = open(folder);
  await isAskedOf(orders, "pose/two");
  // This book has only "pose/two" under way. "pose/one" belongs to the first book, so it counts as
  // left behind and loses both of its room files.
  await orders.freeRoom();
  expect(await rooms()).toEqual([join("pose", "two", "room")]);
  // "pose/one" keeps its `order.json` with null addresses, and nobody in this book awaits an
  // answer, which makes it lost.
  expect(await orders.list("pose")).toMatchObject([{ id: "two" }, { id: "one", isLost: true }]);
});
