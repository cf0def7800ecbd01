/*
 * Tests the pipeline on small throwaway projects in the system's temporary folder. They cover
 * which edits change a fingerprint, how jobs become current or stale through a redraw, how the
 * ledger waits for its lock, and how undeclared or unwritten outputs are refused.
 */
import { mkdtempSync, readFileSync, rmSync } from "node:fs";
import { tmpdir } from "node:os";
import { join } from "node:path";
import { expect, onTestFinished, test } from "vitest";
import { drawJob } from "./draw-job";
import { writeWhole } from "./files";
import { Fingerprints } from "./fingerprints";
import { isStale, listJobs } from "./job-list";
import { changeLedger, readLedger } from "./ledger";
import { redraw } from "./redraw";

function project(files: Record<string, string>): string {
  const root = mkdtempSync(join(tmpdir(), "art-"));
  // Registered before any file is written, so the folder is removed even when the setup or the
  // test fails.
  onTestFinished(() => rmSync(root, { recursive: true }));
  for (const [path, text] of Object.entries(files)) writeWhole(join(root, path), text);
  return root;
}

/**
 * A jobs file with one import of each kind: types only, spread over several lines, outside the
 * drawing code, and generated data. The ball and `red.ts` import each other, so following imports
 * must also end on a cycle.
 */
const SOURCES = {
  "art/toys/toys.jobs.ts": [
    'import type { Look } from "./look";',
    'import {\n  ball,\n} from "./ball";',
    'import { clamp } from "../../src/numbers";',
    'import sizes from "./sizes.generated.json";',
  ].join("\n"),
  "art/toys/ball.ts": 'export * from "../felt/red";',
  "art/felt/red.ts": 'import "../toys/ball";\nexport const red = 1;',
  "art/toys/look.ts": "",
  "art/toys/sizes.generated.json": "1",
  "src/numbers.ts": "",
  "src/clips/walk.ts": "",
};

// Each row gives a label, the file to write, its new text, and whether the fingerprint must
// change.
test.for([
  ["a file imported in two steps", "art/felt/red.ts", 'import "../toys/ball";\nexport const red = 2;', true],
  ["a file in a declared input", "src/clips/walk.ts", "walk()", true],
  ["a new file in a declared input", "src/clips/run.ts", "run()", true],
  ["comments and line ends", "art/toys/ball.ts", '/**\r\n * Round.\r\n */\r\nexport * from "../felt/red";\r\n', false],
  ["a file of types", "art/toys/look.ts", "type Look = 1;", false],
  ["data that the art writes", "art/toys/sizes.generated.json", "2", false],
  ["a test in a declared input", "src/clips/walk.test.ts", "test()", false],
  ["undeclared application code", "src/numbers.ts", "clamp()", false],
] as const)("a change to %s", ([, path, text, redraws]) => {
  const root = project(SOURCES);
  // Takes a new instance every time, because one instance remembers each source it has read and
  // would miss the edit.
  const fingerprint = () => new Fingerprints(root).of("art/toys/toys.jobs.ts", ["src/clips"]);
  const before = fingerprint();
  writeWhole(join(root, path), text);
  expect(fingerprint() !== before).toBe(redraws);
});

test("a drawn job is current until an output goes missing; one that fails stays stale and stops no other", async () => {
  // The broken job writes its file and then ends its process with an error, so an output on its
  // own must not make it count as drawn. `process.exit` would also end the test run if the job
  // were drawn in this process.
  const root = project({
    "package.json": '{ "type": "module" }',
    "art/toys/toys.jobs.ts": `export const jobs = [
      { name: "toys/broken", outputs: ["public/a.json"], draw(write) { write.json("public/a.json", 1); process.exit(1); } },
      { name: "toys/ball", outputs: ["public/b.json"], draw: (write) => write.json("public/b.json", 2) },
    ];`,
  });
  const jobs = await listJobs(root);
  const stale = () => jobs.filter((job) => isStale(root, job, readLedger(root))).map((job) => job.name);
  // Gives the broken job a matching entry beforehand, so that its being stale after the redraw
  // can't be put down to an entry that was never made.
  await changeLedger(root, (ledger) => Object.assign(ledger, { "toys/broken": jobs[0]!.fingerprint }));

  expect(await redraw(root, jobs, 1)).toEqual(["toys/broken"]);
  expect(readFileSync(join(root, "public/b.json"), "utf8")).toBe("2\n");
  expect(stale()).toEqual(["toys/broken"]);

  // The ball's ledger entry still matches, so only the missing file can make it stale now.
  rmSync(join(root, "public/b.json"));
  expect(stale()).toEqual(["toys/broken", "toys/ball"]);
  // "toys/broken" is in the same family, so its file is still listed, but the job itself fails the
  // longer prefix.
  expect(await listJobs(root, { prefixes: ["toys/ba"] })).toMatchObject([{ name: "toys/ball" }]);
});

test("the ledger waits for another run's lock", async () => {
  // The lock is a folder, so writing a file inside it makes the lock exist. It is fresh, well
  // below the age at which a lock counts as abandoned.
  const root = project({ "art/hashes.json.lock/held": "" });
  // This runs up to its first wait before returning: it finds the lock taken and sleeps. The next
  // two lines are synchronous, so the other run's entry is in place before the ledger is read.
  const waiting = changeLedger(root, (ledger) => Object.assign(ledger, { mine: "2" }));
  writeWhole(join(root, "art/hashes.json"), '{ "theirs": "1" }');
  rmSync(join(root, "art/hashes.json.lock"), { recursive: true });
  await waiting;
  expect(readLedger(root)).toEqual({ mine: "2", theirs: "1" });
});

test.for([
  [["a.json", "b.json"], "did not write b.json"],
  [[], "without declaring it"],
] as const)("a job that writes a.json but declares %j fails", async ([outputs, message]) => {
  // Saving does nothing here, as only the accounting matters: the first case fails after `draw`
  // has returned, with b.json still owed, and the second fails during the write itself.
  const drawing = drawJob({ name: "toys/ball", outputs, draw: (write) => write.json("a.json", 1) }, () => {});
  await expect(drawing).rejects.toThrow(message);
});
