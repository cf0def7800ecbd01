// Holds the plan of the house: which code may import which, and what a room may touch.
import { readdirSync, readFileSync } from "node:fs";
import { join, posix } from "node:path";
import { expect, it } from "vitest";

/** From the ground up. A file stands on the floor whose folder matches most of its path. */
const FLOORS = [
  ["shell/", "ui/", "felt/"],
  ["actions/"],
  ["rig/"],
  ["character/"],
  ["companions/"],
  ["pet-window/"],
  ["companions/manager/"],
  ["photo/"],
  ["video-actions/"],
  ["template-editor/"],
  ["companion-link/"],
  ["hub/"],
  ["chat/"],
  ["games/localisation/"],
  ["games/host/", "games/kit/"],
  ["games/"],
  ["first-steps/"],
  ["app/"],
  ["main.ts", "bridge.ts", "page.tsx"],
];

/** Besides the files of their own room and the models. */
const PACKAGES_OF = {
  model: /^zod$/,
  main: /^(zod|electron|ws|node:.*)$/,
  window: /^(?!electron$|ws$|node:)/,
};

/**
 * A Date made from a given time passes; only the call without arguments reads the clock.
 */
const OWN_CLOCK_OR_CHANCE = /Date\.now\b|new Date\(\)|Math\.random\b/;

/**
 * The longest matching folder wins: companions/manager/x.ts matches companions/ on floor 4 and
 * companions/manager/ on floor 6, and gets 6. A file with no match gets NaN.
 */
function floorOf(file: string): number {
  const matches = FLOORS.flatMap((folders, floor) =>
    folders.filter((folder) => file.startsWith(folder)).map(({ length }) => ({ length, floor })),
  );
  return matches.sort((a, b) => b.length - a.length)[0]?.floor ?? Number.NaN;
}

/**
 * Main is tested first, so a path that matches both counts as main. Whatever matches neither is a
 * model.
 */
function roomOf(file: string): keyof typeof PACKAGES_OF {
  if (/\/main\/|^(main|bridge)\.ts$/.test(file)) return "main";
  return /\/window\/|^ui\/|^page\.tsx$/.test(file) ? "window" : "model";
}

/**
 * Backslashes become slashes because floors and rooms are matched against slashes. Tests and
 * fixtures aren't held to the plan.
 */
const files = readdirSync(import.meta.dirname, { recursive: true, encoding: "utf8" })
  .map((file) => file.replaceAll("\\", "/"))
  .filter((file) => /\.tsx?$/.test(file) && !/\.(test|fixture)\./.test(file));

const sources = new Map(
  files.map((file) => {
    // Drops lines that begin as comments, so that an import or a clock merely mentioned there
    // isn't counted. A comment that follows code on its line stays.
    const code = readFileSync(join(import.meta.dirname, file), "utf8").replace(/^\s*(\/\/|\/?\*).*/gm, "");
    const names = [...code.matchAll(/(?:\bfrom |\bimport\(?\s*)"([^"\s]+)"[;,)\s]/g)].map((match) => match[1]!);
    // Relative names become paths from this folder, with .ts or .tsx added if such a file is
    // listed. Others, such as stylesheets, keep their path and are still judged by their folder.
    const imports = names
      .filter((name) => name.startsWith("."))
      .map((name) => posix.join(posix.dirname(file), name))
      .map((path) => [`${path}.ts`, `${path}.tsx`].find((found) => files.includes(found)) ?? path);
    return [file, { code, imports, packages: names.filter((name) => !name.startsWith(".")) }];
  }),
);

it("keeps every file to its own floor and those below", () => {
  // The comparison is negated because NaN fails it either way, which reports a file without a
  // floor. Checking the file against itself finds it even if it imports nothing.
  const offenses = [...sources].flatMap(([file, { imports }]) =>
    [file, ...imports].filter((other) => !(floorOf(other) <= floorOf(file))).map((other) => `${file} → ${other}`),
  );
  expect(offenses).toEqual([]);
});

it("keeps every file to what its room may use", () => {
  const offenses = [...sources].flatMap(([file, { code, imports, packages }]) => {
    const room = roomOf(file);
    // A room may import from itself and from the models, which leaves a model only other models.
    return [
      ...imports.filter((other) => ![room, "model"].includes(roomOf(other))),
      ...packages.filter((name) => !PACKAGES_OF[room].test(name)),
      ...((room === "model" && code.match(OWN_CLOCK_OR_CHANCE)) || []),
      ...((file !== "shell/log.ts" && code.match(/\bconsole\./)) || []),
    ].map((used) => `${file} → ${used}`);
  });
  expect(offenses).toEqual([]);
});

it("has no circle of imports", () => {
  const circles: string[] = [];
  const cleared = new Set<string>();
  function follow(file: string, way: readonly string[]): void {
    // Only the stretch since the file's first visit is a circle: going from a to b to c and back
    // to b reports b → c → b.
    if (way.includes(file)) circles.push([...way.slice(way.indexOf(file)), file].join(" → "));
    else if (!cleared.has(file)) {
      for (const next of sources.get(file)?.imports ?? []) follow(next, [...way, file]);
      // Set once all its imports have been followed, so that a file with many importers is walked
      // through just once.
      cleared.add(file);
    }
  }
  for (const file of files) follow(file, []);
  expect(circles).toEqual([]);
});
