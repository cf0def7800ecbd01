// `npm run art -- [job name or prefix …] [--workers N] [--force]` draws the packaged pictures whose sources have changed.
import { availableParallelism } from "node:os";
import { parseArgs } from "node:util";
import { ROOT } from "./pipeline/files";
import { isStale, listJobs } from "./pipeline/job-list";
import { changeLedger, readLedger } from "./pipeline/ledger";
import { redraw } from "./pipeline/redraw";

/** A worker may take 700 MB, and all of them together are to stay under 6 GB. */
const MOST_WORKERS = 8;

function fail(message: string): never {
  console.error(message);
  process.exit(1);
}

const { values: options, positionals: prefixes } = parseArgs({
  allowPositionals: true,
  options: { workers: { type: "string" }, force: { type: "boolean" } },
});
const workers = Number(options.workers ?? Math.min(MOST_WORKERS, availableParallelism()));
if (!Number.isInteger(workers) || workers < 1) fail("--workers takes a whole number from 1 up.");

const everything = prefixes.length === 0;
const jobs = await listJobs(ROOT, { prefixes: everything ? undefined : prefixes, reload: options.force });
const unknown = prefixes.find((prefix) => !jobs.some((job) => job.name.startsWith(prefix)));
if (unknown) fail(`No job's name begins with "${unknown}".`);

const ledger = readLedger(ROOT);
const stale = jobs.filter((job) => options.force || isStale(ROOT, job, ledger));
const failed = await redraw(ROOT, stale, workers);

const retired = everything ? Object.keys(ledger).filter((name) => !jobs.some((job) => job.name === name)) : [];
for (const name of retired) await changeLedger(ROOT, (entries) => delete entries[name]);

if (failed.length > 0) fail(`Failed: ${failed.join(", ")}`);
console.log(`${stale.length} of ${jobs.length} jobs drawn in ${process.uptime().toFixed(1)} s.`);
