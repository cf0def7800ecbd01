/*
 * Runs the store against a fake bridge and checks what it shows and what it saves. Each test opens
 * a store, which loads at once, and then pushes events through the listeners that the store
 * registered, as the main process would. Every state handed to the change callback is collected,
 * so the last one is what the window would show now. Pushed pictures and rigs are shown
 * synchronously, whereas a load needs a settle before its result can be checked.
 */
import "../../../../tools/node-page";
import { expect, it, vi } from "vitest";
import type { CharacterProject } from "../../../character/project/character-project";
import {
  createPhotoCharacterProject,
  createTemplateFaceCharacterProject,
} from "../../../character/project/project-creators";
import { DEFAULT_TEMPLATE } from "../../../character/templates/template-catalog";
import { createSurface } from "../../../shell/window/surface";
import { fitAnySpecies } from "../../figure/window/body-art";
import { buildTemplateRuntimeRig } from "../template-runtime-rig";
import { type PetProjectBridge, PetProjectStore, type ShownProject } from "./pet-project-store";

const now = new Date(0);
const templateProject = (templateId: string) => createTemplateFaceCharacterProject({ now, templateId });
/**
 * An immediate runs after the pending promise callbacks, so a chain of answers that are already
 * there has finished by then.
 */
const settle = () => new Promise(setImmediate);

/**
 * A refiner that fails. The store catches that and keeps the rig fitted to the outline, so no
 * second save follows.
 */
const withoutModels = () => Promise.reject(new Error("No model runs here"));

async function openStore(project: CharacterProject | null, image: string | null = null) {
  // Each call makes a mock of its own, so that every event remembers its own listener.
  const subscribe = () => vi.fn((_listener: (...values: unknown[]) => void) => () => {});
  const files = {
    getCharacterProject: vi.fn(async () => project),
    getCachedImage: async () => image,
    getRigDocument: async () => null,
    getTemplateFaceImage: async () => null,
    getTemplateFaceBank: async () => null,
    getTemplateActionOverrides: async () => [],
    saveRigDocument: vi.fn(),
    onUpdatePetImage: subscribe(),
    getPhotoActionPackUrl: vi.fn(async (): Promise<string | null> => null),
    onPhotoProductionUpdated: subscribe(),
    onRigUpdated: subscribe(),
    onCharacterProjectUpdated: subscribe(),
  };
  const shown: ShownProject[] = [];
  const store = new PetProjectStore(files as unknown as PetProjectBridge, (next) => shown.push(next));
  await settle();
  // Calls the listener that the store passed when it subscribed in its constructor.
  const push = (method: keyof typeof files & `on${string}`, ...values: unknown[]) =>
    files[method].mock.lastCall![0](...values);
  return { store, files, shown, push };
}

/**
 * Address and revision are taken from the shown state because the store ignores a resolution in
 * which either differs from what it shows. The upright block of 20 by 90 gives the fitting an
 * outline to work with.
 */
function resolutionOf({ image: imageSrc, imageRevision }: ShownProject) {
  const surface = createSurface(40, 100);
  surface.fillRect(10, 5, 20, 90);
  const picture = { image: surface.canvas, imageWidth: 40, imageHeight: 100, imageSrc: imageSrc!, imageRevision };
  return { ...fitAnySpecies(surface.canvas), ...picture, selectionMode: "auto" } as const;
}

const DEFAULT_RIG = `template-runtime-${DEFAULT_TEMPLATE.id}`;

// The columns are the stored project, the cached picture, and the expected mode and rig. The old
// picture in the third row has no effect, since a template's load doesn't ask for it. The last row
// has no rig yet, as a photo gets one only through resolveRig.
it.each([
  ["nothing", null, null, "template-face", DEFAULT_RIG],
  ["a photo project that has lost its picture", createPhotoCharacterProject(now), null, "template-face", DEFAULT_RIG],
  ["an unknown template", templateProject("gone"), "old picture", "template-face", DEFAULT_RIG],
  ["only a picture", null, "picture", "photo-rig", undefined],
])("has a character to show for %s", async (_case, project, image, mode, rigId) => {
  const [first] = (await openStore(project, image)).shown;
  expect([first?.project.mode, first?.rig?.rigId, first?.image]).toEqual([mode, rigId, expect.any(String)]);
});

it("drops a slow load that a later one has overtaken", async () => {
  const { files, shown, push } = await openStore(null);
  let answerLate = (_project: CharacterProject) => {};
  // The opening load has already used the plain answer. The pony's load now gets the one that
  // hangs and the chick's load the next, so the pony's answer arrives with an outdated generation.
  files.getCharacterProject
    .mockReturnValueOnce(new Promise((resolve) => (answerLate = resolve)))
    .mockResolvedValueOnce(templateProject("pet-chick-v1"));
  push("onCharacterProjectUpdated", templateProject("pet-pony-v1"));
  push("onCharacterProjectUpdated", templateProject("pet-chick-v1"));
  await settle();
  answerLate(templateProject("pet-pony-v1"));
  await settle();
  expect(shown.at(-1)?.project.templateFace?.templateId).toBe("pet-chick-v1");
});

it("keeps a template on its own rig", async () => {
  const { shown, push } = await openStore(templateProject("pet-chick-v1"));
  push("onRigUpdated", buildTemplateRuntimeRig("pet-pony-v1"));
  expect(shown).toHaveLength(1);
});

it("rigs a new picture as the species it came with, saves that once, and ignores the echo", async () => {
  const { store, files, shown, push } = await openStore(null, "first");
  const stale = resolutionOf(shown.at(-1)!);
  push("onUpdatePetImage", "second", "quadruped", null);
  // This one still names "first" at revision 0, while "second" at revision 1 is shown, so it
  // returns before anything is saved.
  await store.resolveRig(stale, withoutModels);
  await store.resolveRig(resolutionOf(shown.at(-1)!), withoutModels);

  const { rig } = shown.at(-1)!;
  expect(rig?.rig).toMatchObject({ species: "quadruped", selectionMode: "explicit" });
  expect(files.saveRigDocument.mock.calls).toEqual([[rig]]);
  // The copy has the same content but is another object, so toBe fails if the store replaces the
  // rig by its echo.
  push("onRigUpdated", JSON.parse(JSON.stringify(rig)));
  expect(shown.at(-1)?.rig).toBe(rig);

  push("onUpdatePetImage", "third", "auto", null);
  await store.resolveRig(resolutionOf(shown.at(-1)!), withoutModels);
  expect(shown.at(-1)?.rig?.rig).toMatchObject({ species: "human", selectionMode: "auto" });
});

// No species is pushed here, so it has to come from the project: the same outline is taken for a
// human when the choice is left to it.
it("rigs a photo that has lost its rig as the species that the character was made with", async () => {
  const { store, shown } = await openStore(createPhotoCharacterProject(now, "quadruped"), "picture");
  await store.resolveRig(resolutionOf(shown.at(-1)!), withoutModels);
  expect(shown.at(-1)?.rig?.rig.species).toBe("quadruped");
});

it.each([
  ["nothing", ["fitted", "refined"]],
  ["onRigUpdated", ["fitted"]],
  ["onUpdatePetImage", ["fitted"]],
] as const)("refines a first rig and, when %s comes meanwhile, saves %j", async (event, saved) => {
  // The event is pushed while the store waits for the refiner. A rig from outside replaces the
  // shown one and a new picture raises the generation; either makes the store drop the refined rig
  // without saving it.
  const { store, files, shown, push } = await openStore(null, "first");
  await store.resolveRig(resolutionOf(shown.at(-1)!), async (_picture, rig) => {
    if (event === "onRigUpdated") push(event, { ...rig, rigId: "the user's" });
    if (event === "onUpdatePetImage") push(event, "second", "auto", null);
    return { ...rig, rigId: "refined" };
  });
  expect(files.saveRigDocument.mock.calls.map(([{ rigId }]) => (rigId === "refined" ? rigId : "fitted"))).toEqual(
    saved,
  );
  expect(shown.at(-1)?.rig?.rigId === "refined").toBe(event === "nothing");
});
