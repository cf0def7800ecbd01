/*
 * Checks which texts count as a hub origin and how the stored choice of hub carries over from one
 * start to the next. Every call of `storeIn` builds a new store on the given folder and so plays a
 * new start of the application, because one store reads its file only once. The folder is all that
 * these starts share.
 */
import { readdirSync, writeFileSync } from "node:fs";
import { expect, it } from "vitest";
import { temporaryFolder } from "../../shell/main/store/store.fixture";
import { normalizeHubOrigin } from "../origins";
import { HUB_CONFIG_FILE, HubConfigStore } from "./config-store";

const LOCAL = "http://127.0.0.1:8080";
const storeIn = (folder: string, fallbackApiBaseUrl?: string, fallbackWebBaseUrl?: string) =>
  new HubConfigStore({ getStorageDirectory: () => folder, fallbackApiBaseUrl, fallbackWebBaseUrl });

// Spaces, capitals, the default port 443 and the closing slash fall away, while a path, a query or
// a user name makes the whole value null.
it.each([
  [" https://Hub.Example:443/ ", "https://hub.example"],
  ["http://[::1]:81", "http://[::1]:81"],
  ["http://hub.example", null],
  ["http://localhost.hub.example", null],
  ["https://hub.example/api", null],
  ["https://hub.example?x=1", null],
  ["https://user@hub.example", null],
  ["hub.example", null],
])("reads the origin %j as %j", (value, origin) => {
  expect(normalizeHubOrigin(value)).toBe(origin);
});

it("keeps the first hub that is named, even after a start without any", async () => {
  const folder = temporaryFolder();
  const config = { apiBaseUrl: LOCAL, webBaseUrl: LOCAL };
  // No hub is named here, so the built-in address is returned but not written, and the next start
  // can still store `LOCAL`.
  await storeIn(folder).load();
  // The web fallback is plain http to another machine and is refused, so the web origin takes the
  // API's value.
  expect(await storeIn(folder, `${LOCAL}/`, "http://plain.example").load()).toEqual(config);
  expect(await storeIn(folder, "https://other.example").load()).toEqual(config);
});

it.each([
  ["of another version", JSON.stringify({ version: 2, apiBaseUrl: LOCAL, webBaseUrl: LOCAL })],
  ["that was cut off", "{half"],
])("moves a file %s aside, and begins anew", async (_, text) => {
  const folder = temporaryFolder();
  writeFileSync(storeIn(folder).filePath(), text);
  expect(await storeIn(folder, "https://other.example").load()).toMatchObject({ apiBaseUrl: "https://other.example" });
  expect(readdirSync(folder).sort()).toEqual([HUB_CONFIG_FILE, expect.stringContaining(".invalid-")]);
});
