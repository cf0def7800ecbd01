/*
 * Takes one temporary project through the states of an install, from interrupted over outdated and
 * complete to damaged, and asks `isInstalled` after each. The steps build on each other, so their
 * order matters.
 */
import { mkdirSync, rmSync, writeFileSync } from "node:fs";
import { join } from "node:path";
import { expect, it } from "vitest";
import { temporaryFolder } from "../src/shell/main/store/store.fixture";
import { isInstalled } from "./ensure-installed.mjs";

it("counts an install as complete while every package of this system is there in the lock file's version", () => {
  const root = temporaryFolder();
  const lock = (file: string, packages: object) => writeFileSync(join(root, file), JSON.stringify({ packages }));
  const react = { "node_modules/react": { version: "2.0.0" } };
  // The optional package is never installed here, so the later `true` also shows that its absence
  // is accepted.
  lock("package-lock.json", { "": {}, ...react, "node_modules/other-system": { version: "1.0.0", optional: true } });
  mkdirSync(join(root, "node_modules/react"), { recursive: true });
  writeFileSync(join(root, "node_modules/react/package.json"), "{}");
  // An interrupted npm has written no list.
  expect(isInstalled(root)).toBe(false);

  // The list now exists, but names 1.0.0 where the lock file wants 2.0.0.
  lock("node_modules/.package-lock.json", { "node_modules/react": { version: "1.0.0" } });
  expect(isInstalled(root)).toBe(false);
  lock("node_modules/.package-lock.json", react);
  expect(isInstalled(root)).toBe(true);
  // The list still names the package in the right version, so only the look for its `package.json`
  // can notice the loss.
  rmSync(join(root, "node_modules/react"), { recursive: true });
  expect(isInstalled(root)).toBe(false);
});
