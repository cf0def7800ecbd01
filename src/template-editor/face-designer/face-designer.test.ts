/*
 * Tests the designer together with its real history, on a design held in a local variable. Each
 * test opens its own designer, acts on it as the panel would, and then reads the design, the locks
 * or the number of steps that can be undone.
 */
import { expect, it } from "vitest";
import { countTurns } from "../../../tools/count-turns";
import { encodeFaceCode } from "../../character/face/face-code";
import { createDefaultFaceBuilderSettings, FACE_BUILDER_FEATURE_KEYS } from "../../character/face/face-settings";
import { defaultFaceBuilderForTemplate } from "../../character/face/template-faces";
import { templateById } from "../../character/templates/template-catalog";
import { FaceDesigner } from "./face-designer";

/**
 * The fixed random number makes each randomizing repeatable. `initial` is read when the function
 * returns, so it stays the starting design while the holder's variable moves on.
 */
function openDesigner(templateId = "purple-fashion-girl-v1") {
  const template = templateById(templateId);
  let design = defaultFaceBuilderForTemplate(template);
  const designer = new FaceDesigner(
    template,
    { read: () => design, write: (next) => (design = next) },
    () => 0.83,
    () => {},
  );
  const { history } = designer;
  function undoAll(): number {
    let steps = 0;
    for (const turn = countTurns(100, "the first step"); history.canUndo; turn(), steps++) history.undo();
    return steps;
  }
  return { designer, history, undoAll, initial: design };
}

it("remembers sixty steps", () => {
  const { designer, history, undoAll } = openDesigner();
  // The 61 edits record 61 earlier designs, one more than is kept. The untouched face drops out,
  // so the oldest left is the one before the second edit, with a jaw of 0.01.
  for (let step = 1; step <= 61; step++) designer.editLayer("sculpt", { jaw: step / 100 });
  expect([undoAll(), history.design.sculpt.jaw]).toEqual([60, 0.01]);
});

it("makes one step of a drag, and none of a drag that ends where it began", () => {
  const { designer, history, undoAll } = openDesigner();
  function drag(...way: number[]) {
    history.beginDrag();
    for (const chin of way) designer.editLayer("sculpt", { chin });
    history.endDrag();
  }
  drag(0.1, 0.2, 0.3);
  expect(undoAll()).toBe(1);
  // Back at the starting chin of 0, the drag records nothing, so the redo step left by `undoAll`
  // survives and brings back 0.3.
  drag(0.5, 0);
  history.redo();
  expect(history.design.sculpt.chin).toBe(0.3);

  history.undo();
  // A drag that does change the face is recorded, and recording empties the redo steps.
  drag(0.5);
  expect(history.canRedo).toBe(false);
});

it("randomizes nothing that is locked, but a single feature in spite of its lock", () => {
  const { designer, history } = openDesigner();
  for (const lock of [...FACE_BUILDER_FEATURE_KEYS, "base", "finish"] as const) designer.toggleLock(lock);
  // With everything kept, the randomizer returns an equal design, which the history drops without
  // a step.
  designer.randomizeFace();
  expect(history.canUndo).toBe(false);
  designer.randomizeFeature("mouth");
  expect([designer.changedFeatures(), designer.isLayerChanged("base")]).toEqual([["mouth"], false]);
});

it("leaves an animal's coat, nose and mouth alone", () => {
  const { designer, history, initial } = openDesigner("pet-kitten-v1");
  designer.randomizeFace();
  const { nose, mouth } = initial.features;
  // `changedFeatures` looks only at what the template can show, so a changed nose or mouth would
  // escape it and has to be compared here.
  expect(history.design).toMatchObject({ base: initial.base, sculpt: initial.sculpt, features: { nose, mouth } });
  expect(designer.changedFeatures()).toHaveLength(4);
});

it("imports a code as one step that clears the locks, and is unmoved by a damaged one", () => {
  const { designer, history, undoAll, initial } = openDesigner();
  const bird = createDefaultFaceBuilderSettings("avian");
  designer.toggleLock("eyes");
  expect([designer.importCode("HNFACE1.+"), history.canUndo, designer.locks.size]).toEqual([false, false, 1]);
  // The import stands first because array items are evaluated in order: the design and locks after
  // it are read once it is done. The blank and the line break around the code must not matter.
  expect([designer.importCode(` ${encodeFaceCode(bird)}\n`), history.design, designer.locks.size]).toEqual([
    true,
    bird,
    0,
  ]);
  expect([undoAll(), history.design]).toEqual([1, initial]);
});
