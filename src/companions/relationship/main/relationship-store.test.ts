/*
 * Tests the relationship store against a progress file on disk: what messages earn, which input is
 * refused, how trophies are counted, and how the file is sealed, opened or set aside. The helper
 * open builds a store over a folder, and a second store over the same folder plays the part of a
 * restart, so the state it returns has been through the file. Where a test needs a state that was
 * not reached through the store's own methods, it writes a plain envelope to the path before the
 * first read.
 */
import { readFileSync } from "node:fs";
import { join } from "node:path";
import { describe, expect, it, vi } from "vitest";
import { scramblingStorage, temporaryFolder } from "../../../shell/main/store/store.fixture";
import { put, treeOf } from "../../main/stores.fixture";
import { applyInventoryAward, grantTrophy } from "../inventory";
import { computeRelationshipDayKey, type ReportedMessage } from "../messages";
import { createRelationshipState } from "../relationship-state";
import { RELATIONSHIP_PROGRESS_FILE, RelationshipStore } from "./relationship-store";

/**
 * The key is a name that every object inherits, so a lookup that isn't limited to own entries
 * would find a function. The name carries spaces and a tab and must be stored as "Ada L".
 */
const PEER = { peerKey: "constructor", peerName: " Ada\tL ", timezoneOffsetMinutes: 0 };
const TEN_O_CLOCK = Date.parse("2026-03-01T10:00:00Z");
const [MOCHI, TOFU] = ["pet-mochi-0001", "pet-tofu-00002"];

function open(folder = temporaryFolder(), secureStorage = scramblingStorage()) {
  const onChange = vi.fn();
  const store = new RelationshipStore({ getStorageDirectory: () => folder, secureStorage, onChange });
  return { store, folder, onChange, path: join(folder, RELATIONSHIP_PROGRESS_FILE) };
}

const plainEnvelope = (state: unknown) => ({ version: 1, protection: "plain", payload: JSON.stringify(state) });

/**
 * The id serves as the receipt id too, so the same direction and second stand for the same report.
 * Seconds count from ten o'clock.
 */
function message(direction: ReportedMessage["direction"], second: number): ReportedMessage {
  const id = `${direction}-${second}`;
  return { id, receiptId: id, direction, text: "secret words", at: TEN_O_CLOCK + second * 1000 };
}
const [sent, heard] = [
  (second: number) => message("outgoing", second),
  (second: number) => message("incoming", second),
];

describe("messages", () => {
  // Forty messages in turn, two minutes apart, have 39 gaps of 120 s, or 4680 s. The expected 3600
  // s and 60 coins therefore show the limit for a day.
  const busyDay = Array.from({ length: 40 }, (_, turn) => (turn % 2 ? heard : sent)(turn * 120));

  // A change of direction earns the gap before it, up to 120 s: 300 s still earns 120, while 301 s
  // earns nothing. Each full minute is worth a coin, so 90 s gives 1 and 30 s gives none. A day
  // counts once messages have gone both ways, even with no seconds earned. In the row with the
  // late message, only the 30 s from 100 to 130 count.
  it.each([
    ["a reply after 90 s", [sent(0), heard(90)], { seconds: 90, coins: 1, days: 1 }],
    ["a reply after 5 minutes", [sent(0), heard(300)], { seconds: 120, coins: 2, days: 1 }],
    ["a reply a second later still", [sent(0), heard(301)], { seconds: 0, coins: 0, days: 1 }],
    ["a monologue", [sent(0), sent(90)], { seconds: 0, coins: 0, days: 0 }],
    ["an older message that comes late", [sent(100), heard(0), heard(130)], { seconds: 30, coins: 0, days: 1 }],
    [
      "a message that is reported twice",
      [sent(0), heard(90), sent(100), heard(90)],
      { seconds: 100, coins: 1, days: 1 },
    ],
    ["a busy day", busyDay, { seconds: 3600, coins: 60, days: 1 }],
  ])("%s earns %j, still there after a restart", async (_case, messages, expected) => {
    const { store, folder } = open();
    // The calls start together without waiting for one another, so the totals come out right only
    // if the store applies them in turn and loses none.
    const outcomes = await Promise.all(messages.map((each) => store.recordMessage(PEER, each)));
    const { profiles, wallet } = await open(folder).store.getState();
    const { days, experienceDays } = Object.values(profiles)[0]!;

    expect({ seconds: days["2026-03-01"]?.effectiveSeconds, coins: wallet.balance, days: experienceDays }).toEqual(
      expected,
    );
    // What the single calls report must add up to what is stored. Experience is compared with the
    // days, as each counted day brings one point.
    expect(outcomes.reduce((sum, { coinsAwarded }) => sum + coinsAwarded, 0)).toBe(expected.coins);
    expect(outcomes.reduce((sum, { experienceAwarded }) => sum + experienceAwarded, 0)).toBe(expected.days);
  });

  it("notes a new receipt for a known message, and writes nothing for a known receipt", async () => {
    const { store, onChange } = open();
    await store.recordMessage(PEER, sent(0));
    const again = await store.recordMessage(PEER, { ...sent(0), receiptId: "second" });
    // A new message under a receipt that is already known: it must not be added, and it accounts
    // for the missing third call of onChange.
    await store.recordMessage(PEER, { ...sent(5), receiptId: "second" });
    expect(again.duplicate).toBe(true);
    expect(Object.values((await store.getState()).profiles)).toMatchObject([
      { peerName: "Ada L", messages: [{ id: "outgoing-0" }], processedReceiptIds: ["outgoing-0", "second"] },
    ]);
    expect(onChange).toHaveBeenCalledTimes(2);
  });

  it("begins the day at four in the peer's morning", () => {
    // The offset of 480 minutes matches the +08:00 in the times, so one minute before four still
    // belongs to the day before.
    const days = ["03:59", "04:00"].map((time) =>
      computeRelationshipDayKey(Date.parse(`2026-03-02T${time}+08:00`), 480),
    );
    expect(days).toEqual(["2026-03-01", "2026-03-02"]);
  });
});

// Each row pairs a part of the error text with a call that must fail. Several values lie just past
// a limit, such as 841 minutes or 201 characters. The time 4e14 is a valid timestamp for the field
// schema, so it has to be refused by the check of the date range.
it.each<[string, (store: RelationshipStore) => Promise<unknown>]>([
  ["peerKey is invalid", (store) => store.ensurePeer({ ...PEER, peerKey: "__proto__" })],
  ["peerName is invalid", (store) => store.ensurePeer({ ...PEER, peerName: "A\u0007" })],
  ["from -840 to 840", (store) => store.ensurePeer({ ...PEER, timezoneOffsetMinutes: 841 })],
  ["message text is invalid", (store) => store.recordMessage(PEER, { ...sent(0), text: "x".repeat(201) })],
  ["outside the supported date range", (store) => store.recordMessage(PEER, { ...sent(0), at: 4e14 })],
  ["from 0 to 100", (store) => store.setAffinityGivenForPeer(PEER, 50.5)],
  [
    "Invalid communication shortcut",
    (store) => store.setShortcut({ firstCode: "KeyA", secondCode: "KeyA", chordWindowMs: 700 }),
  ],
  ["gameId is invalid", (store) => store.awardTrophy("a", "r.ps", MOCHI)],
  ["petId is invalid", (store) => store.awardTrophy("a", "rps", "mochi")],
])("changes nothing when it says: %s", async (reason, change) => {
  const { store, folder } = open();
  await expect(change(store)).rejects.toThrow(reason);
  // An empty folder shows that the refused call wrote no file, not even one with the initial
  // state.
  expect([await store.getState(), treeOf(folder)]).toEqual([createRelationshipState(), []]);
});

it("stores affinities and the shortcut, and hands out only copies", async () => {
  const { store, folder } = open();
  const shortcut = { firstCode: "KeyA", secondCode: "Digit1", chordWindowMs: 100 };
  await store.setAffinityGivenForPeer(PEER, 80);
  // Zero is a real affinity and must stay distinct from null, which the first peer keeps for the
  // value that was never set.
  await store.setAffinityReceivedForPeer({ peerKey: "bob", peerName: "Bob" }, 0);
  // Changes the returned object on purpose. If it were the store's own, the next change would
  // write the 1000 coins to the file.
  (await store.getState()).wallet.balance = 1000;
  await store.setShortcut(shortcut);
  expect(await open(folder).store.getState()).toMatchObject({
    activePeerKey: "bob",
    profiles: { [PEER.peerKey]: { affinityGiven: 80, affinityReceived: null }, bob: { affinityReceived: 0 } },
    wallet: { balance: 0 },
    shortcut,
  });
});

describe("trophies", () => {
  it("are given once for each award, and listed for their companion with the latest first", async () => {
    const { store } = open();
    await store.awardTrophy("a", "rps", MOCHI, 1);
    await store.awardTrophy("b", "rps", MOCHI, 2);
    await store.awardTrophy("c", "dice", MOCHI, 3);
    await store.awardTrophy("d", "claw", TOFU, 4);
    // The repeat at time 5 leaves both the quantity and the time alone, so "rps" stays at 2 and is
    // listed after "dice" at 3.
    expect(await store.awardTrophy("a", "rps", MOCHI, 5)).toMatchObject({ awarded: false, stack: { quantity: 2 } });
    expect(await store.getTrophiesForPet(MOCHI)).toEqual([
      { gameId: "dice", quantity: 1, updatedAt: 3 },
      { gameId: "rps", quantity: 2, updatedAt: 2 },
    ]);
  });

  it("from before they had an owner go to the first companion that is asked for", async () => {
    const { store, path } = open();
    // The item id names no companion, as in trophies from before they had an owner.
    const legacy = { awardId: "old", itemId: "trophy.rps", quantity: 2, awardedAt: 9 };
    const { state } = applyInventoryAward(createRelationshipState(), legacy);
    put(path, plainEnvelope(grantTrophy(state, { awardId: "new", gameId: "rps", petId: MOCHI, awardedAt: 5 }).state));

    expect(await store.getTrophiesForPet(MOCHI)).toEqual([{ gameId: "rps", quantity: 3, updatedAt: 9 }]);
    // Asked second, so nothing is left to hand over.
    expect(await store.getTrophiesForPet(TOFU)).toEqual([]);
    // The receipt "old" was filed for "trophy.rps". It finds the merged stack only because the
    // move also rewrote the receipt.
    expect((await store.awardTrophy("old", "rps", MOCHI)).stack.quantity).toBe(3);
  });
});

describe("the file", () => {
  it.each([
    [true, "safe-storage"],
    [false, "plain"],
  ])("with secure storage %j is %j, and readable where there is some", async (available, protection) => {
    const { store, path, folder } = open(temporaryFolder(), scramblingStorage({ available }));
    const { state } = await store.recordMessage(PEER, sent(0));
    const text = readFileSync(path, "utf8");
    // The words of the message may be readable in the file only when the storage can't encrypt.
    expect([JSON.parse(text).protection, text.includes("secret words")]).toEqual([protection, !available]);
    // Opened with a storage that can encrypt, in both rows, so a plain file must stay readable
    // after encryption becomes available.
    expect(await open(folder).store.getState()).toEqual(state);
  });

  // The first storage can't decrypt at all, the second has a different key. Neither proves the
  // file corrupt, so it must not be moved aside or replaced.
  it.each([
    [{ available: false }, "Encrypted relationship data is temporarily unavailable"],
    [{ key: 1 }, "Encrypted relationship data could not be opened"],
  ])("stays untouched while a storage with %j can't open it", async (storage, reason) => {
    const { store, path, folder } = open();
    await store.ensurePeer(PEER);
    const text = readFileSync(path, "utf8");
    // An award would normally write the file, which makes it a stricter trial than a mere read.
    await expect(open(folder, scramblingStorage(storage)).store.awardTrophy("a", "rps", MOCHI)).rejects.toThrow(reason);
    expect(readFileSync(path, "utf8")).toBe(text);
  });

  it("is moved aside when its coins don't match its time", async () => {
    const honest = open().store;
    await honest.recordMessage(PEER, sent(0));
    const { state } = await honest.recordMessage(PEER, heard(90));
    // The 90 seconds earned 1 coin, so 60 can't be right. The envelope and the types stay valid,
    // and only the comparison of coins with time can notice it.
    Object.values(state.profiles)[0]!.days["2026-03-01"]!.coinsEarned = 60;

    const { store, path, folder } = open();
    put(path, plainEnvelope(state));
    expect(await store.getState()).toEqual(createRelationshipState());
    // The set-aside file is the sole entry: the read starts afresh in memory without writing a new
    // progress file.
    expect(treeOf(folder)).toEqual([expect.stringContaining(`${RELATIONSHIP_PROGRESS_FILE}.corrupt-`)]);
  });
});
