/*
 * Checks which source wins for each network setting, using real files in temporary folders. The
 * environment is handed over as a plain object, so the variables of the machine that runs the
 * tests have no influence.
 */
import { mkdir, writeFile } from "node:fs/promises";
import { join } from "node:path";
import { expect, it } from "vitest";
import { readNetworkSettings } from "./network-config";
import { temporaryFolder } from "./store/store.fixture";

/**
 * Writes each text into a folder of its own and returns the folders in the order of the texts,
 * which is the order in which they are tried.
 */
async function foldersWith(...contents: string[]): Promise<string[]> {
  const root = await temporaryFolder();
  return Promise.all(
    contents.map(async (content, index) => {
      const folder = join(root, String(index));
      await mkdir(folder);
      await writeFile(join(folder, "companion-network.json"), content);
      return folder;
    }),
  );
}

// An array is valid JSON but fails the schema, and "{" fails to parse, so the third file is taken.
// Its number for `serverUrl` counts as missing without spoiling the file, and the address stays
// empty rather than coming from the fourth.
it("takes the first file that holds an object, and nothing from the later ones", async () => {
  const configFolders = await foldersWith(
    "[]",
    "{",
    '{"serverUrl":5,"deviceName":" Desk "}',
    '{"serverUrl":"wss://x"}',
  );
  expect(readNetworkSettings({ env: { COMPUTERNAME: "PC" }, configFolders, isPackaged: false })).toMatchObject({
    companionServerUrl: "",
    companionDeviceName: "Desk",
  });
});

// The file named by the variable comes before the folders, so "{}" is never reached. The blank
// server variable falls back to that file, and with no device name anywhere the built-in one
// remains.
it("lets the environment win, unless its value is blank", async () => {
  const [named = "", ...configFolders] = await foldersWith(
    '{"serverUrl":"wss://named","hubApiBaseUrl":"https://file"}',
    "{}",
  );
  const env = {
    HOBNEST_COMPANION_CONFIG: join(named, "companion-network.json"),
    HOBNEST_COMPANION_SERVER_URL: "  ",
    VELMORA_HUB_API_URL: "https://env",
  };
  expect(readNetworkSettings({ env, configFolders, isPackaged: false })).toMatchObject({
    companionServerUrl: "wss://named",
    hubApiBaseUrl: "https://env",
    companionDeviceName: "Velmora Companion",
  });
});

// The same variable is set both times, so only `isPackaged` can make the difference.
it("honors a development token only in an unpackaged application", () => {
  const tokenWhen = (isPackaged: boolean) =>
    readNetworkSettings({ env: { VELMORA_HUB_COMPANION_TOKEN: "t" }, configFolders: [], isPackaged })
      .hubDevelopmentToken;
  expect([tokenWhen(false), tokenWhen(true)]).toEqual(["t", null]);
});
