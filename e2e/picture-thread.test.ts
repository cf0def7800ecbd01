/*
 * Checks that an error thrown in the picture thread reaches the caller with its code, or its name
 * and message, intact.
 */
import { expect, it, vi } from "vitest";
import { APP_FOLDER } from "./application";

// Has to come before the import below, since doMock isn't hoisted.
vi.doMock("electron", () => ({ app: { getAppPath: () => APP_FOLDER } }));
const { inPictureThread } = await import("../src/photo/cloud/main/picture-thread");

it.each([
  ["a picture that is none", Buffer.from("GIF"), { code: "qwen-invalid-png" }],
  // Only the first kind makes a paid picture count as lost.
  ["a fault of the program", null as never, { name: "TypeError", message: expect.stringContaining("null") }],
])("tells of %s in a picture's thread as it is", async (_what, png, failure) => {
  await expect(inPictureThread("pixels", png)).rejects.toMatchObject(failure);
});
