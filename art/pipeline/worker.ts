// Draws one job and ends, which is the only sure way to give all its memory back.
import { join } from "node:path";
import { drawJob } from "./draw-job";
import { writeWhole } from "./files";
import { loadJob } from "./job-list";

const [root = "", file = "", name = ""] = process.argv.slice(2);
const job = await loadJob(root, { file, name });

let bytes = 0;
await drawJob(job, (path, content) => {
  writeWhole(join(root, path), content);
  bytes += content.length;
});
const seconds = process.uptime().toFixed(1);
const megabytes = Math.round(process.resourceUsage().maxRSS / 1024);
console.log(`${name}: ${job.outputs.length} files, ${Math.round(bytes / 1024)} kB (${seconds} s, ${megabytes} MB)`);
