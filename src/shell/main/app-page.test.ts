/*
 * Checks which addresses count as the application page, and how `serve` answers for files, byte
 * ranges and missing models.
 */
import { mkdir, writeFile } from "node:fs/promises";
import { join } from "node:path";
import { expect, it } from "vitest";
import { AppPage } from "./app-page";
import { temporaryFolder } from "./store/store.fixture";

// Only protocol, host and path are compared, so a query or a route changes nothing.
it.each([
  ["hobnest-app://page/index.html?locale=fr#/pets", true],
  ["hobnest-app://page/other.html", false],
  ["hobnest-app://other/index.html", false],
  ["hobnest-asset://page/index.html", false],
  ["not an address", false],
  ["http://localhost:5173/#/pets", false],
])("judges %s as the application page: %s", (address, verdict) => {
  expect(new AppPage([]).isAppPageUrl(address)).toBe(verdict);
});

// Both ends of a range are included: of ten bytes, 2-4 gives three, and 7-99 stops at the last. A
// start at 10 is past the final byte, 9, hence 416.
it.each([
  ["/digits.txt", undefined, 200, "0123456789"],
  ["/digits.txt", "bytes=2-4", 206, "234"],
  ["/digits.txt", "bytes=7-99", 206, "789"],
  ["/digits.txt", "bytes=-2", 206, "89"],
  ["/digits.txt", "bytes=10-", 416, ""],
  ["/..%2Fpublic-secret.txt", undefined, 404, "Not found"],
  ["/%zz", undefined, 404, "Not found"],
])("answers %s with the range %s by %i", async (path, range, status, body) => {
  const root = await temporaryFolder();
  await mkdir(join(root, "public"));
  await writeFile(join(root, "public", "digits.txt"), "0123456789");
  // This name begins with that of the served folder, so only the separator in the prefix check
  // keeps it out.
  await writeFile(join(root, "public-secret.txt"), "secret");

  // The first folder is never created, so `digits.txt` is found only if the search goes on to the
  // second.
  const page = new AppPage([join(root, "page"), join(root, "public")]);
  const response = await page.serve(
    new Request(`hobnest-app://page${path}`, { headers: range ? { Range: range } : {} }),
  );
  expect([response.status, await response.text()]).toEqual([status, body]);
});

it.each([
  [false, 404],
  [true, 410],
])("tells whether a missing model can still come (installed: %s)", async (isComplete, status) => {
  const page = new AppPage([], undefined, { path: await temporaryFolder(), isComplete });
  expect((await page.serve(new Request("hobnest-app://page/fetched-models/dog.onnx"))).status).toBe(status);
});
