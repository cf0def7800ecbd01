import { basename } from "node:path";
import { readStoredJson } from "../../shell/main/store/stored-file";

const HUB_FILE_MAX_BYTES = 1024 * 1024;

/** The JSON of one of the hub's files; undefined when there is no file. One that is no JSON fails, and is left alone. */
export async function readHubFile(path: string): Promise<unknown> {
  const file = await readStoredJson(path, HUB_FILE_MAX_BYTES);
  if (file.state === "corrupt") throw new SyntaxError(`${basename(path)} holds no JSON`);
  return file.state === "read" ? file.value : undefined;
}
