import { mkdir, writeFile } from "node:fs/promises";
import { join } from "node:path";
import { expect, it } from "vitest";
import { AppPage } from "./app-page";
import { temporaryFolder } from "./store/store.fixture";

it.each([
  ["hobnest-app://page/index.html?locale=fr#/pets", undefined, true],
  ["hobnest-app://page/other.html", undefined, false],
  ["hobnest-app://other/index.html", undefined, false],
  ["hobnest-asset://page/index.html", undefined, false],
  ["not an address", undefined, false],
  ["http://localhost:5173/#/pets", "http://localhost:5173", true],
  ["http://localhost:5174/", "http://localhost:5173", false],
])("judges %s (development server: %s) as the application page: %s", (address, server, verdict) => {
  expect(new AppPage([], server).isAppPageUrl(address)).toBe(verdict);
});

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
  await writeFile(join(root, "public-secret.txt"), "secret");

  const page = new AppPage([join(root, "page"), join(root, "public")]);
  const response = await page.serve(
    new Request(`hobnest-app://page${path}`, { headers: range ? { Range: range } : {} }),
  );
  expect([response.status, await response.text()]).toEqual([status, body]);
});
