import "../../../../tools/node-page";
import { createCanvas } from "@napi-rs/canvas";
import { expect, it, vi } from "vitest";
import { createPhotoCharacterProject } from "../../../character/project/project-creators";
import type { CharacterFilesBridge } from "../../../pet-window/project/window/load-pet-project";
import { diskTexts } from "../../../shell/disk-texts";
import { Failure } from "../../../shell/failure";
import { LOADING_VIEW, openRigEditorProject, type RigEditorView } from "./rig-editor-project";

it("shows a first rig that can't be stored, and why", async () => {
  vi.spyOn(console, "warn").mockImplementation(() => {});
  // A bar of 180 by 20 in a clear canvas of 200 by 60, nine times as long as it is high, is fitted
  // as a snake.
  const snake = createCanvas(200, 60);
  snake.getContext("2d").fillRect(10, 20, 180, 20);
  const files = {
    getCachedImage: async () => snake.toDataURL(),
    // No rig at either reading: the first null starts the building, the second lets its result go
    // on to be stored.
    getRigDocument: async () => null,
    getCharacterProject: async () => createPhotoCharacterProject(new Date(0)),
    saveRigDocument: () => Promise.reject(new Failure("disk-full")),
  };
  let view: RigEditorView = LOADING_VIEW;
  const show = (change: Partial<RigEditorView>) => {
    view = { ...view, ...change };
  };
  await openRigEditorProject(files as unknown as CharacterFilesBridge, show, new AbortController().signal);
  expect(view).toMatchObject({
    rig: { rig: { species: "snake" } },
    status: "saveFailed",
    error: diskTexts["disk-full"],
  });
});
