/*
 * Checks which addresses are answered with a file's bytes and which get the uniform 404. Each call
 * of `serve` fills a new storage folder, so the cases don't affect each other. Several refused
 * addresses lead to files that do exist, which shows that the address or the size was refused.
 */
import { truncateSync } from "node:fs";
import { join } from "node:path";
import { expect, it } from "vitest";
import { temporaryFolder } from "../../../shell/main/store/store.fixture";
import { put, TEMPLATE_ID } from "../../main/stores.fixture";
import { photoActionManifestUrl } from "../asset-url";
import { MIB } from "../companion-files";
import { serveAsset } from "./asset-protocol";

const JOB = "photo-daily-0123456789abcdef-x1";
const ACTION = `hobnest-asset://template-action/${TEMPLATE_ID}`;
const VIDEO = "hobnest-asset://ultra-actions/Wave.1/source.mp4";

function serve(url: string, headers: Record<string, string> = {}): Promise<Response> {
  const root = temporaryFolder();
  const action = `template-action-overrides/${TEMPLATE_ID}/wave`;
  const photos = `photo-production-assets/${JOB}/photo-actions`;
  const video = "ultra-video-actions/Wave.1/source.mp4";
  const small = [`${action}/body.png`, `${action}/metadata.json`, `${photos}/manifest.json`, `${photos}/walk2.png`];
  // The `body.png` and `source.mp4` at the root are bait: `..%2F..`, once decoded, climbs from the
  // template's folder to exactly that `body.png`.
  for (const path of [...small, "body.png", "source.mp4", video, `${action}/foreground.png`])
    put(join(root, path), "0123456789");
  // Truncating to a greater length extends a file and keeps its first ten bytes. The same size is
  // fine for a video but too much for an atlas.
  for (const path of [video, `${action}/foreground.png`]) truncateSync(join(root, path), 50 * MIB);
  put(join(root, action, "face-mask.png"), "");
  // Not a `Request`, which refuses some of these addresses by itself.
  return serveAsset({ url, method: "GET", headers: new Headers(headers) } as Request, root);
}

it.each([`${ACTION}/wave/body.png`, `${ACTION}/wave/body.png?v=2`, photoActionManifestUrl(JOB)])(
  "serves %s",
  async (url) => {
    const response = await serve(url);
    expect([response.status, await response.text()]).toEqual([200, "0123456789"]);
    expect(response.headers.get("Access-Control-Allow-Origin")).toBe("*");
  },
);

it("answers a byte range, so that a video can seek", async () => {
  // Both ends of a range are included, so 2-5 is four bytes.
  const response = await serve(VIDEO, { Range: "bytes=2-5" });
  expect([response.status, await response.text()]).toEqual([206, "2345"]);
  expect(Object.fromEntries(response.headers)).toMatchObject({
    "content-range": `bytes 2-5/${50 * MIB}`,
    "accept-ranges": "bytes",
    "content-type": "video/mp4",
  });
});

// `%E0%A4` is an incomplete UTF-8 sequence that can't be decoded, and `constructor` is a name that
// plain objects inherit. The query `?v=2` is accepted for an atlas but not for a video.
it.each([
  `${ACTION}/wave/metadata.json`,
  `${ACTION}/wave/body.png/more`,
  `${ACTION}/missing/body.png`,
  `${ACTION}/..%2F../body.png`,
  `${ACTION}/%E0%A4/body.png`,
  `${ACTION}/wave/face-mask.png`,
  `${ACTION}/wave/foreground.png`,
  `hobnest-asset://me@template-action/${TEMPLATE_ID}/wave/body.png`,
  `hobnest-asset://template-action:80/${TEMPLATE_ID}/wave/body.png`,
  `hobnest-asset://photo-action/${JOB}/photo-actions/walk2.png`,
  "hobnest-asset://ultra-actions/a%2F..%2F../source.mp4",
  "hobnest-asset://constructor/a/b",
  `${VIDEO}?v=2`,
])("does not serve %s", async (url) => {
  const response = await serve(url);
  expect([response.status, await response.text()]).toEqual([404, "Not found"]);
});
