/*
 * Runs ActionLibrary against a fake localStorage and a fake bridge whose requests stay open until
 * a test settles them. That control over the order of answers is the point: requests are settled
 * out of turn to show that a late answer to an older request changes nothing. The stubbed global
 * is removed after each test, so no stored list leaks into the next one.
 */
import { afterEach, expect, it, vi } from "vitest";
import { ActionLibrary, type LibraryBridge } from "./action-library";

afterEach(() => vi.unstubAllGlobals());

/**
 * The fake storage ignores the key and holds a single text, so a test reads the saved list
 * straight from storage.stored. The value passed in must be there before the library is built,
 * since the constructor reads it.
 */
function setUp(stored: string | null = null) {
  const storage = {
    stored,
    getItem: () => storage.stored,
    setItem: (_: string, text: string) => (storage.stored = text),
    removeItem: () => (storage.stored = null),
  };
  vi.stubGlobal("localStorage", storage);
  const answers: { resolve(value: unknown): void; reject(): void }[] = [];
  // Promises are filed in the order of the calls, so answers[1] belongs to the second request
  // whichever bridge method made it.
  const ask = () => new Promise((resolve, reject) => answers.push({ resolve, reject }));
  const changes: (() => void)[] = [];
  // Keeps the library's own callbacks, so that a test can fire a change by hand.
  const listen = (change: () => void) => {
    changes.push(change);
    return () => {};
  };
  const bridge = {
    getCurrentCharacter: ask,
    triggerControlPanelAnimation: ask,
    onCharacterProjectUpdated: listen,
    onRigUpdated: listen,
    onUltraVideoActionPackUpdated: listen,
  };
  // The bridge has just the five methods these tests reach, hence the cast through unknown.
  return { library: new ActionLibrary(bridge as unknown as LibraryBridge), answers, changes, storage };
}

it.each([
  [JSON.stringify(["greet", "", 7, "x".repeat(161), "talk"]), '["greet","talk"]'],
  ["{not json", null],
  ["{}", null],
])("cleans the stored recent actions at its start", (stored, cleaned) => {
  // Building the library already drops the bad entries from its state; the storage is rewritten by
  // start(). Of the five entries, the empty string, the number and the 161 characters go. Text
  // that is no JSON, or no array, gives an empty list, and saving that removes the entry.
  const { library, storage } = setUp(stored);
  library.start();
  expect(storage.stored).toBe(cleaned);
});

it("loads anew when the character, its rig or one of its videos changes", () => {
  const { library, answers, changes } = setUp();
  library.start();
  for (const change of changes) change();
  // One load from start() and one from each of the three subscriptions. Nothing is awaited,
  // because load() reaches the bridge before its first pause.
  expect(answers).toHaveLength(4);
});

it("lets the newest load decide, and recovers from a failed one", async () => {
  const { library, answers } = setUp();
  const loads = [library.load(), library.load()];
  // The second load fails first and sets the error. The first then succeeds, but its generation is
  // 1 while the counter stands at 2, so photo-rig is dropped.
  answers[1]!.reject();
  answers[0]!.resolve({ mode: "photo-rig" });
  await Promise.all(loads);
  expect(library.state).toMatchObject({ status: "error", source: null });
  const retry = library.load();
  answers[2]!.resolve({ mode: "template-face" });
  await retry;
  expect(library.state).toMatchObject({ status: "ready", source: { mode: "template-face" } });
});

it("lets the newest play decide, and remembers only what played", async () => {
  const { library, answers, storage } = setUp('["talk","bow"]');
  // The third call asks for what is already pending and returns at once, so these three plays make
  // two requests and "dance" later gets answers[2].
  const plays = [library.play("jump"), library.play("bow"), library.play("bow")];
  answers[1]!.resolve(true);
  answers[0]!.resolve(true);
  await Promise.all(plays);
  const refused = library.play("dance");
  answers[2]!.resolve(false);
  await refused;
  // The refused "dance" leaves "bow" as the last one played. The overtaken "jump" is not in the
  // list although its request was answered with true.
  expect(library.state).toMatchObject({ playedState: "bow", failedState: "dance", pendingState: null });
  expect(storage.stored).toBe('["bow","talk"]');
});
