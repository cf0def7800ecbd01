// `npm run dev`: like `npm start`, but the pages come from Vite and follow every change of their code and styles.
// A change of the main process needs a new start.
import { once } from "node:events";
import { createServer } from "node:net";
import { ensureBuilt } from "./build.mjs";
import { ensureInstalled } from "./ensure-installed.mjs";
import { launch } from "./launch.mjs";
import { ROOT } from "./project.mjs";

const HOST = "127.0.0.1";

/** The pages have another origin than Vite, so they must be told its port before it listens. */
async function freePort() {
  const probe = createServer().listen(0, HOST);
  await once(probe, "listening");
  const { port } = probe.address();
  await once(probe.close(), "close");
  return port;
}

await ensureInstalled();
await ensureBuilt();

process.env.NODE_ENV = "development";
const port = await freePort();
const vite = await (await import("vite")).createServer({
  root: ROOT,
  clearScreen: false,
  server: { host: HOST, port, strictPort: true, hmr: { protocol: "ws", host: HOST, clientPort: port } },
});
await vite.listen();
process.env.HOBNEST_DEV_SERVER_URL = `http://${HOST}:${port}`;
launch(process.argv.slice(2));
