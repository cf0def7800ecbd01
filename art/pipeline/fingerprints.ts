import { createHash } from "node:crypto";
import { existsSync, readFileSync } from "node:fs";
import { join, posix } from "node:path";
import { filesAt } from "./files";

/** Relative imports that exist at run time: `import type` shapes no picture. */
const IMPORTS = /^(?:import|export)(?! type )[^;]*?(?:from| )\s*"(\.[^"]+)";|\bimport\("(\.[^"]+)"\)/gm;
/** Where a file finds its neighbors shapes no picture either, so a move leaves its jobs current. */
const IMPORT_STATEMENT = /^import [^;]*;$/gm;
/** The folders into which imports are followed. */
const DRAWING_CODE = ["art/", "src/felt/"];
const COMMENT_OR_BLANK = /^(\/\/|\/\*\*.*\*\/$|\/\*\*$|\* |\*\/?$|$)/;
/** What the art itself writes can't be a reason to draw it again, and neither can a test. */
const NO_SOURCE = /\.generated\.json$|\.(test|fixture)\.tsx?$/;

interface Source {
  digest: string;
  imports: string[];
}

/** Tells whether the sources of a job have changed. Each file is read once, when it is first needed. */
export class Fingerprints {
  readonly #root: string;
  readonly #sources = new Map<string, Source>();
  /** The many jobs of one file mostly share their inputs. */
  readonly #known = new Map<string, string>();

  constructor(root: string) {
    this.#root = root;
  }

  /** Covers the file, the drawing code that it imports, and the inputs, without their comments, imports and indentation. */
  of(jobsFile: string, inputs: readonly string[] = []): string {
    const key = [jobsFile, ...inputs].join("\n");
    if (!this.#known.has(key)) this.#known.set(key, this.#take(jobsFile, inputs));
    return this.#known.get(key)!;
  }

  #take(jobsFile: string, inputs: readonly string[]): string {
    const paths = new Set([jobsFile]);
    for (const path of paths) for (const imported of this.#source(path).imports) paths.add(imported);
    for (const path of inputs.flatMap((input) => filesAt(this.#root, input))) paths.add(path);

    const digests = [...paths].filter((path) => !NO_SOURCE.test(path)).map((path) => this.#source(path).digest);
    return createHash("sha256").update(digests.sort().join("")).digest("hex").slice(0, 16);
  }

  #source(path: string): Source {
    const known = this.#sources.get(path);
    if (known) return known;
    const text = readFileSync(join(this.#root, path), "utf8");
    const code = text
      .replace(IMPORT_STATEMENT, "")
      .split("\n")
      .map((line) => line.trim())
      .filter((line) => !COMMENT_OR_BLANK.test(line));
    const imports = [...text.matchAll(IMPORTS)]
      .map((match) => posix.join(posix.dirname(path), match[1] ?? match[2]!))
      .map((target) => (existsSync(join(this.#root, `${target}.ts`)) ? `${target}.ts` : target))
      .filter((target) => DRAWING_CODE.some((folder) => target.startsWith(folder)));
    const source = { digest: createHash("sha256").update(code.join("\n")).digest("hex"), imports };
    this.#sources.set(path, source);
    return source;
  }
}
