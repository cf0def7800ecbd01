// Drawing meshes and building cut-outs, in a real page. Sampling and solving a pose is measured in clips.bench.ts.
import { runInChromium } from "../tools/run-in-chromium";
import type { run } from "./rig/page";

export const measure = () => runInChromium<typeof run>(new URL("./rig/page.ts", import.meta.url));
