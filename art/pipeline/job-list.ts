/*
 * Finds the jobs declared in the `.jobs.ts` files under `art/` and tells which of them need
 * drawing. Listing picks files by family, takes each file's jobs from a memo or by importing it,
 * then rejects repeated names and outputs. A listed job carries a fingerprint but no `draw`, so
 * whoever wants to draw it loads the full job by file and name. A job is stale when the ledger
 * holds another fingerprint or an output is gone.
 */
import { existsSync, readFileSync } from "node:fs";
import { join } from "node:path";
import { pathToFileURL } from "node:url";
import { filesAt, writeWhole } from "./files";
import { Fingerprints } from "./fingerprints";
import type { ArtJob } from "./job";
import type { Ledger } from "./ledger";

export interface ListedJob extends Omit<ArtJob, "draw"> {
  /** The jobs file that declares it. */
  file: string;
  /** Taken before drawing begins: a source edited meanwhile leaves the job stale. */
  fingerprint: string;
}

async function jobsIn(root: string, file: string): Promise<readonly ArtJob[]> {
  const { jobs }: { jobs?: readonly ArtJob[] } = await import(pathToFileURL(join(root, file)).href);
  if (!jobs) throw new Error(`${file} exports no jobs`);
  return jobs;
}

/**
 * The family is the folder right below `art/`, however deep the file lies:
 * "art/games/whack/whack.jobs.ts" gives "games/".
 */
const familyOf = (file: string) => `${file.split("/")[1]}/`;

function refuseRepeats(what: string, values: readonly string[]): void {
  const repeated = values.find((value, index) => values.indexOf(value) < index);
  if (repeated) throw new Error(`Two jobs have the ${what} ${repeated}`);
}

/**
 * An empty list counts as outdated, which is how a file without a memo comes to be imported. One
 * changed job is enough to ask the whole file again.
 */
const areCurrent = (jobs: readonly ListedJob[], fingerprints: Fingerprints) =>
  jobs.length > 0 && jobs.every(({ file, inputs, fingerprint }) => fingerprints.of(file, inputs) === fingerprint);

async function listFile(root: string, file: string, fingerprints: Fingerprints, reload: boolean): Promise<ListedJob[]> {
  // Loading a family's drawing code only to learn its jobs' names would take most of a run without changes.
  const memo = join(root, "node_modules/.cache/art-jobs", `${file}.json`);
  const remembered: ListedJob[] = !reload && existsSync(memo) ? JSON.parse(readFileSync(memo, "utf8")) : [];
  if (areCurrent(remembered, fingerprints)) return remembered;

  const jobs = (await jobsIn(root, file)).map(({ name, outputs, inputs, sample }) => {
    if (!name.startsWith(familyOf(file))) throw new Error(`${name} must begin with ${familyOf(file)}`);
    // `draw` is left out because the memo is JSON, which can't hold a function.
    return { name, outputs, inputs, sample, file, fingerprint: fingerprints.of(file, inputs) };
  });
  writeWhole(memo, JSON.stringify(jobs));
  return jobs;
}

/** The jobs whose names begin with one of the prefixes. `reload` asks even the files that have not changed. */
export async function listJobs(root: string, { prefixes = [""], reload = false } = {}): Promise<ListedJob[]> {
  const mayMatch = (family: string) =>
    prefixes.some((prefix) => prefix.startsWith(family) || family.startsWith(prefix));
  const files = filesAt(root, "art").filter((file) => file.endsWith(".jobs.ts") && mayMatch(familyOf(file)));
  const fingerprints = new Fingerprints(root);
  const jobs = (await Promise.all(files.map((file) => listFile(root, file, fingerprints, reload)))).flat();
  // Repeats are sought before the jobs are narrowed by prefix, so a clash with an unwanted job in
  // a listed file still shows. Files of families skipped above are not compared.
  refuseRepeats(
    "name",
    jobs.map((job) => job.name),
  );
  refuseRepeats(
    "output",
    jobs.flatMap((job) => job.outputs),
  );
  return jobs.filter((job) => prefixes.some((prefix) => job.name.startsWith(prefix)));
}

export async function loadJob(root: string, { file, name }: Pick<ListedJob, "file" | "name">): Promise<ArtJob> {
  const job = (await jobsIn(root, file)).find((candidate) => candidate.name === name);
  if (!job) throw new Error(`${file} has no job ${name}`);
  return job;
}

export function isStale(root: string, job: ListedJob, ledger: Ledger): boolean {
  // A job that was never drawn has no ledger entry, and undefined differs from any fingerprint, so
  // it is stale too.
  return ledger[job.name] !== job.fingerprint || !job.outputs.every((output) => existsSync(join(root, output)));
}
