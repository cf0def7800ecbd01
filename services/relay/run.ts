import { parseArgs } from "node:util";
import { startRelay } from "./stand-in";

/** Desktops reconnect to the address that they were started with, so the usual start always takes the same port. */
const DEFAULT_PORT = "41750";
const PAIRINGS_FILE = "out/relay-pairings.json";

const { values } = parseArgs({ options: { port: { type: "string", default: DEFAULT_PORT } } });
const relay = await startRelay({ port: Number(values.port), pairingsFile: PAIRINGS_FILE });
const variablesFor = (name: string) =>
  Object.entries({ ...relay.env, HOBNEST_DEVICE_NAME: name, HOBNEST_USER_DATA_DIR: `out/relay-trial-${name}` })
    .map(([variable, value]) => `${variable}=${value}`)
    .join(" ");

console.log(`The relay's stand-in runs at ${relay.url} until Ctrl+C, and keeps its pairings in ${PAIRINGS_FILE}.
Start the application twice, once with each line of variables, and pair the two in their controls.

  ${variablesFor("Mika")}
  ${variablesFor("Noor")}`);
