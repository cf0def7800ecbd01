// `npm run sheet -- NAME` runs the contact sheet program sheets/NAME.ts, which writes its pictures to out/sheets/.
import { readdir } from "node:fs/promises";

const names = (await readdir(import.meta.dirname))
  .filter((file) => file.endsWith(".ts") && file !== "run.ts")
  .map((file) => file.replace(".ts", ""));

// Taken out of the arguments, so that the program sees only its own.
const [name] = process.argv.splice(2, 1);
if (name && names.includes(name)) await import(`./${name}.ts`);
else {
  console.log(`Name a sheet: ${names.join(", ")}`);
  process.exitCode = 1;
}
