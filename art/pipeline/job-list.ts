import { existsSync } from "node:fs";
import { join } from "node:path";
import { pathToFileURL } from "node:url";
import { filesAt } from "./files";
import { Fingerprints } from "./fingerprints";
import type { ArtJob } from "./job";
import type { Ledger } from "./ledger";

export interface ListedJob extends ArtJob {
  /** The jobs file that declares it. */
  file: string;
  /** Taken before drawing begins: a source edited meanwhile leaves the job stale. */
  fingerprint: string;
}

export async function jobsIn(root: string, file: string): Promise<readonly ArtJob[]> {
  const { jobs }: { jobs?: readonly ArtJob[] } = await import(pathToFileURL(join(root, file)).href);
  if (!jobs) throw new Error(`${file} exports no jobs`);
  return jobs;
}

const familyOf = (file: string) => `${file.split("/")[1]}/`;

function refuseRepeats(what: string, values: readonly string[]): void {
  const repeated = values.find((value, index) => values.indexOf(value) < index);
  if (repeated) throw new Error(`Two jobs have the ${what} ${repeated}`);
}

/** The jobs whose names begin with one of the prefixes. Other families are not even loaded. */
export async function listJobs(root: string, prefixes: readonly string[] = [""]): Promise<ListedJob[]> {
  const files = filesAt(root, "art")
    .filter((file) => file.endsWith(".jobs.ts"))
    .filter((file) =>
      prefixes.some((prefix) => prefix.startsWith(familyOf(file)) || familyOf(file).startsWith(prefix)),
    );
  const fingerprints = new Fingerprints(root);
  const lists = files.map(async (file) =>
    (await jobsIn(root, file)).map((job) => {
      if (!job.name.startsWith(familyOf(file))) throw new Error(`${job.name} must begin with ${familyOf(file)}`);
      return { ...job, file, fingerprint: fingerprints.of(file, job.inputs) };
    }),
  );
  const jobs = (await Promise.all(lists)).flat();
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

export function isStale(root: string, job: ListedJob, ledger: Ledger): boolean {
  return ledger[job.name] !== job.fingerprint || !job.outputs.every((output) => existsSync(join(root, output)));
}
