import { createInterface } from "node:readline";
import { setTimeout as delay } from "node:timers/promises";
import { parseArgs } from "node:util";
import { type Fault, FLAWS, LOSSES, REFUSALS } from "./faults";
import { startCloudStandIn } from "./stand-in";

const DELAY_MS = 20_000;
const FAULT_NAMES = [...Object.keys(REFUSALS), ...FLAWS, ...Object.keys(LOSSES), "delay", "none"];

const { values } = parseArgs({ options: { port: { type: "string", default: "0" } } });
const cloud = await startCloudStandIn(Number(values.port));
// Closing comes before the exit, because it also removes the temporary folder with the
// certificate.
process.once("SIGINT", () => void cloud.close().then(() => process.exit()));

console.log(`The cloud's stand-in runs at ${cloud.origin} until Ctrl+C. Whatever it is sent, it answers with drawings.
Run \`npm start -- --browser\` with these variables (Electron takes certificates only from the system):

${Object.entries(cloud.env)
  .map(([name, value]) => `  ${name}=${value}`)
  .join("\n")}

An empty line shows what has been paid for. To make the next orders fail, type any of:
  ${FAULT_NAMES.join(" ")}`);

for await (const line of createInterface(process.stdin)) {
  // Names are queued in the order typed. An empty line yields none and goes straight to the list.
  for (const name of line.split(/\s+/).filter(Boolean)) {
    if (!FAULT_NAMES.includes(name)) console.log(`There is no fault "${name}".`);
    else cloud.failNext(name === "delay" ? { until: () => delay(DELAY_MS) } : (name as Fault));
  }
  console.log(`${cloud.paid.length} paid requests`, cloud.paidItems().join(", "));
}
