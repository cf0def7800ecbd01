// The licenses of the bundled packages ask that their notices come with every copy of the application.
import { readdirSync, readFileSync } from "node:fs";
import { join, resolve } from "node:path";
import { ROOT } from "./project.mjs";

const PACKAGE_FOLDER = /^.*\/node_modules\/(?:@[^/]+\/)?[^/]+/;
const COMMENT = /\/\*[\s\S]*?\*\/|(?:^[ \t]*\/\/.*\n)+/gm;
const COMMENT_SIGNS = /^[ \t]*(?:\/\*+!?|\*+\/|\*|\/\/)[ \t]?/gm;

/** A package's code can hold that of still others, whose notices stand in its comments. */
const noticesWithin = (path, license) =>
  (/js$/.test(path) ? (readFileSync(path, "utf8").match(COMMENT) ?? []) : [])
    .filter((comment) => !license.includes(/Copyright \(c\).*/.exec(comment)?.[0] ?? ""))
    .map((comment) => comment.replace(COMMENT_SIGNS, "").trim());

/** `ownNotice` names the packages that lack a license file. */
function noticesOf(folder, paths, ownNotice) {
  const { name, version } = JSON.parse(readFileSync(join(folder, "package.json"), "utf8"));
  const file = readdirSync(folder).find((entry) => /^(licen[sc]e|copying)/i.test(entry));
  if (!file && !ownNotice.includes(name)) throw new Error(`${name} has no license file: name it in NOTICE.txt`);
  if (!file) return [];
  const license = readFileSync(join(folder, file), "utf8").trim();
  const rule = "-".repeat(59);
  return [`${rule}\n${name} ${version}\n${rule}`, license, ...paths.flatMap((path) => noticesWithin(path, license))];
}

/** As a plugin of every bundle it sees what is in them; `text` is then NOTICE.txt with the notices of all that. */
export function collectNotices() {
  const pathsByFolder = new Map();
  return {
    plugin: {
      name: "collect-notices",
      generateBundle(_, bundle) {
        for (const path of Object.values(bundle).flatMap((part) => part.moduleIds ?? part.originalFileNames)) {
          const file = resolve(ROOT, path.replace(/^\0|\?.*/g, "")).replaceAll("\\", "/");
          const [folder] = PACKAGE_FOLDER.exec(file) ?? [];
          if (folder) pathsByFolder.set(folder, (pathsByFolder.get(folder) ?? new Set()).add(file));
        }
      },
    },
    text() {
      const ownNotice = readFileSync(join(ROOT, "NOTICE.txt"), "utf8");
      const notices = [...pathsByFolder].sort().flatMap(([folder, paths]) => noticesOf(folder, [...paths], ownNotice));
      return [ownNotice.trimEnd(), ...notices, ""].join("\n\n");
    },
  };
}
