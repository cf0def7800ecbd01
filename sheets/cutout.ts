// Characters taken apart and put together again in a real page, to out/sheets/cutout/: every joint turned by
// 60 degrees and three actions at the pet's own size, and the turned joints once more at 300 %.
//   npm run sheet -- cutout               every template, and three of them cut from their flat picture
//   npm run sheet -- cutout kitten red    only those with one of these words in their id
import { mkdir, writeFile } from "node:fs/promises";
import { TEMPLATE_ORDER } from "../src/character/templates/template-catalog";
import { FASHION_GIRL_TEMPLATE_ID, RED_SCARF_TEMPLATE_ID } from "../src/character/templates/template-ids";
import { runInChromium } from "../tools/run-in-chromium";
import type { run } from "./cutout/page";

const FOLDER = "out/sheets/cutout";

const words = process.argv.slice(2);
const subjects = [
  ...TEMPLATE_ORDER.map(({ id }) => ({ templateId: id, flat: false })),
  ...[RED_SCARF_TEMPLATE_ID, FASHION_GIRL_TEMPLATE_ID, "pet-kitten-v1"].map((templateId) => ({
    templateId,
    flat: true,
  })),
].filter(({ templateId }) => words.length === 0 || words.some((word) => templateId.includes(word)));

const sheets = await runInChromium<typeof run>(new URL("./cutout/page.ts", import.meta.url), subjects);
await mkdir(FOLDER, { recursive: true });
for (const [name, png] of Object.entries(sheets)) {
  await writeFile(`${FOLDER}/${name}.png`, png, "base64");
  console.log(`${FOLDER}/${name}.png`);
}
