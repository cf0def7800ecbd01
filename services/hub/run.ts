import { parseArgs } from "node:util";
import { startHubStandIn } from "./stand-in";

/** The application remembers its hub's address, so the usual start always takes the same port. */
const DEFAULT_PORT = "41740";

const { values } = parseArgs({ options: { port: { type: "string", default: DEFAULT_PORT } } });
const hub = await startHubStandIn(Number(values.port));
const variables = Object.entries({ ...hub.env, HOBNEST_USER_DATA_DIR: "out/hub-trial" });

console.log(`The hub's stand-in runs at ${hub.origin} and forgets everything when it ends (Ctrl+C).
Start the application with these variables. A user-data folder keeps the hub that it met first, so take a new one.

${variables.map(([name, value]) => `  ${name}=${value}`).join("\n")}

Sign in as Mika or Noor, who are friends; Theo can be found and added.`);
