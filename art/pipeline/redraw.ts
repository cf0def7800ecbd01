import { spawn } from "node:child_process";
import { once } from "node:events";
import { join } from "node:path";
import { ROOT } from "./files";
import type { ListedJob } from "./job-list";
import { changeLedger } from "./ledger";

async function drawInWorker(root: string, job: ListedJob): Promise<boolean> {
  // A job that fails halfway has overwritten some of its pictures: they must not pass for current.
  await changeLedger(root, (ledger) => delete ledger[job.name]);
  const program = ["--expose-gc", "--import", "tsx", join(import.meta.dirname, "worker.ts")];
  const worker = spawn(process.execPath, [...program, root, job.file, job.name], { cwd: ROOT, stdio: "inherit" });
  const [exitCode] = await once(worker, "exit");
  if (exitCode !== 0) return false;
  await changeLedger(root, (ledger) => {
    ledger[job.name] = job.fingerprint;
  });
  return true;
}

/** Draws the jobs, each in a process of its own, and gives the names of those that failed. */
export async function redraw(root: string, jobs: readonly ListedJob[], workers: number): Promise<string[]> {
  const waiting = jobs.values();
  const failed: string[] = [];
  const work = async () => {
    for (const job of waiting) if (!(await drawInWorker(root, job))) failed.push(job.name);
  };
  await Promise.all(Array.from({ length: workers }, work));
  return failed;
}
