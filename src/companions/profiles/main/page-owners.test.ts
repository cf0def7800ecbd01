/*
 * Starts the whole main process and switches companions under an open pet page: the page's save is
 * refused until the page has navigated, and nothing of the refused document is stored.
 */
import { expect, it } from "vitest";
import { startMainProcess } from "../../../app/main/main-process.fixture";
import { rigNamed } from "../../main/stores.fixture";

it("keeps the late save of the old companion's page out of the new companion's folder", async () => {
  const { call, companions, pet } = await startMainProcess();
  await call("pets", "createPetProfile", { name: "Mochi" });
  await expect(call("pet", "saveRigDocument", rigNamed("old", "human"))).rejects.toThrow("has left the desktop");
  expect(await companions.files.readRigDocument()).toBeNull();

  // Navigating binds the page to the companion that is active now.
  pet().webContents.emit("did-navigate");
  await call("pet", "saveRigDocument", rigNamed("new", "human"));
});
