import { readStoredJson } from "../../shell/main/store/stored-file";

const HUB_FILE_MAX_BYTES = 1024 * 1024;

/** The JSON of one of the hub's files: null when it holds none, and undefined when there is no file. */
export async function readHubFile(path: string): Promise<unknown> {
  const file = await readStoredJson(path, HUB_FILE_MAX_BYTES);
  if (file.state === "missing") return undefined;
  return file.state === "read" ? file.value : null;
}
