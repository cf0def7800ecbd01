// `npm run bench` measures everything, `npm run bench -- rig` only bench/rig.bench.ts.
import { readdir } from "node:fs/promises";
import ensureApplication from "../e2e/application";
import type { Figure } from "./figure";

/**
 * Drops the paths of Node and of the script. Names without a bench match nothing, and if none
 * match, only the table's heading is printed.
 */
const wanted = process.argv.slice(2);
const names = (await readdir(import.meta.dirname))
  .filter((file) => file.endsWith(".bench.ts"))
  .map((file) => file.replace(".bench.ts", ""))
  .filter((name) => wanted.length === 0 || wanted.includes(name));

await ensureApplication();

const figures: Figure[] = [];
// One at a time, since benches running side by side would slow each other down.
for (const name of names) {
  console.log(`Measuring ${name} …`);
  const bench: { measure(): Figure[] | Promise<Figure[]> } = await import(`./${name}.bench.ts`);
  figures.push(...(await bench.measure()));
}

/**
 * The 0 keeps the width valid when there are no figures, as `Math.max` of nothing is -Infinity.
 */
const nameWidth = Math.max(0, ...figures.map(({ name }) => name.length));
console.log(`\n${"Figure".padEnd(nameWidth)}  ${"Measured".padStart(14)}  Goal`);
for (const { name, value, unit, goal } of figures) {
  // `Number` turns the exponent form back into plain digits: 1234.5 becomes "1.23e+3" and then
  // 1230.
  const measured = `${Number(value.toPrecision(3))} ${unit}`;
  // A goal of 0 counts as one, and a value that just equals its goal is no miss.
  const verdict = goal === undefined ? "" : `${goal} ${unit}${value > goal ? "  MISSED" : ""}`;
  console.log(`${name.padEnd(nameWidth)}  ${measured.padStart(14)}  ${verdict}`);
}
