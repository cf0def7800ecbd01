import { createHash } from "node:crypto";
import { accessSync, constants, existsSync, readdirSync, readFileSync, rmSync, statSync, writeFileSync } from "node:fs";
import { join } from "node:path";
import { collectNotices } from "./notices.mjs";
import { inProjectTurn, ROOT } from "./project.mjs";

const SOURCES = [
  "src",
  "browser-desktop",
  "index.html",
  "vite.config.ts",
  "scripts/build.mjs",
  "scripts/listen-alone.mjs",
  "scripts/notices.mjs",
  "scripts/models",
  "NOTICE.txt",
  "package-lock.json",
];
const STAMP = join(ROOT, "dist", ".built");

/** One CommonJS file for Node or Electron, with everything but `electron` inside. */
const program = (entry, outDir, fileName) => ({
  ssr: { noExternal: true },
  // Without these, ws would look for its optional native helpers, which are not installed.
  define: { "process.env.WS_NO_BUFFER_UTIL": "true", "process.env.WS_NO_UTF_8_VALIDATE": "true" },
  build: {
    ssr: entry,
    outDir,
    rolldownOptions: { external: ["electron"], output: { format: "cjs", entryFileNames: fileName } },
  },
});

/** One classic script of the browser desktop. */
const deskScript = (entry, name) => ({
  define: { "process.env.NODE_ENV": '"production"' },
  build: {
    outDir: "dist/browser-desktop/scripts",
    lib: { entry, name, formats: ["iife"], fileName: () => `${name}.js`, cssFileName: name },
  },
});

const BUNDLES = [
  program("src/main.ts", "dist", "main.cjs"),
  program("src/bridge.ts", "dist", "bridge.cjs"),
  program("src/photo/cloud/main/picture-thread-program.ts", "dist", "picture-thread.cjs"),
  program("browser-desktop/host/run.ts", "dist/browser-desktop", "host.cjs"),
  deskScript("browser-desktop/desk/desk.tsx", "desk"),
  deskScript("browser-desktop/frame/frame.ts", "frame"),
  deskScript("browser-desktop/frame/worker.ts", "worker"),
];

function fingerprint() {
  const hash = createHash("sha256");
  for (const source of SOURCES.map((name) => join(ROOT, name))) {
    const inside = statSync(source).isDirectory() ? readdirSync(source, { recursive: true }).sort() : [""];
    for (const name of inside) {
      const { size, mtimeMs } = statSync(join(source, name));
      hash.update(`${name} ${size} ${mtimeMs}\n`);
    }
  }
  return hash.digest("hex");
}

/** Builds the application into `root`/dist, which then holds nothing else: all of it is packed. */
export async function build(root = ROOT) {
  // A test runner sets this to "test", which would give the pages React's slow development build. Its tests keep it.
  const { NODE_ENV = "production" } = process.env;
  process.env.NODE_ENV = "production";
  rmSync(join(root, "dist"), { recursive: true, force: true });
  const vite = await import("vite");
  // How long the bundler's own plugins take is no news to whoever starts the application.
  const rolldownOptions = { checks: { bundlerTimings: false } };
  const notices = collectNotices();
  const plugins = [notices.plugin];
  const common = { root: ROOT, logLevel: "warn", plugins, worker: { plugins: () => plugins, rolldownOptions } };
  await Promise.all([
    vite.build({ ...common, build: { outDir: join(root, "dist", "page"), rolldownOptions } }),
    ...BUNDLES.map((bundle) =>
      vite.build({
        ...common,
        ...bundle,
        configFile: false,
        publicDir: false,
        build: {
          ...bundle.build,
          outDir: join(root, bundle.build.outDir),
          emptyOutDir: false,
          target: "es2023",
          rolldownOptions: { ...bundle.build.rolldownOptions, ...rolldownOptions },
        },
      }),
    ),
  ]);
  writeFileSync(join(root, "dist", "NOTICE.txt"), notices.text());
  process.env.NODE_ENV = NODE_ENV;
}

/** Another account may have built it last, most likely with "sudo". */
function refuseForeignBuild() {
  const folder = [join(ROOT, "dist"), ROOT].find(existsSync);
  try {
    accessSync(folder, constants.W_OK);
  } catch {
    console.error(`The application must be built, but ${folder} can't be written to.`);
    if (process.platform !== "win32")
      console.error(`To take it back after a start with "sudo":\n  sudo chown -R "$(id -un)" "${ROOT}"`);
    process.exit(1);
  }
}

/** Builds unless nothing has changed since the last time. */
export const ensureBuilt = () =>
  inProjectTurn(async () => {
    const sources = fingerprint();
    if (existsSync(STAMP) && readFileSync(STAMP, "utf8") === sources) return;
    refuseForeignBuild();
    console.log("Building …");
    await build();
    writeFileSync(STAMP, sources);
  });
