/*
 * Runs a real TemplateEditor against file functions, storage and a clock that live in memory, and
 * checks what its store says after the user's steps. `stored` makes a saved project and
 * `openEditor` returns a loaded editor with handles on its fakes. Time moves only when a test
 * passes it on the manual clock, so delayed changes can be caught before they take effect. The
 * cutting out of a face is handed in as a function, so no test needs a real picture.
 */
import "../../../tools/node-page";
import { describe, expect, it, vi } from "vitest";
import type { CharacterProject } from "../../character/project/character-project";
import {
  createPhotoCharacterProject,
  createTemplateFaceCharacterProject,
  type TemplateFaceInput,
} from "../../character/project/project-creators";
import { FASHION_GIRL_TEMPLATE, RED_SCARF_TEMPLATE } from "../../character/templates/human-templates";
import type { CharacterFilesBridge } from "../../pet-window/project/window/load-pet-project";
import { imageRefusalTexts } from "../../photo/image-file-texts";
import { MediaRefusal } from "../../photo/media-refusal";
import { WEAPON_CATALOG } from "../../rig/equipment/weapon-catalog";
import { Failure } from "../../shell/failure";
import { ManualFrameClock } from "../../shell/frame-clock.fixture";
import { statusText } from "../editor-status";
import { singleViewFaceBank } from "../face-source/face-banks";
import { DYE_DELAY_MS, isAppearancePending } from "./editor-store";
import { TemplateEditor } from "./template-editor";

/**
 * Far from the present, so that a creation date kept from the stored project can't be confused
 * with one made during a save.
 */
const LONG_AGO = new Date(0);

/**
 * The input comes last and so overrides the defaults: `stored({ eyewearId: "half-rim" })` is the
 * red scarf template with its standard face and those glasses.
 */
const stored = (input: Partial<TemplateFaceInput>) =>
  createTemplateFaceCharacterProject({
    now: LONG_AGO,
    templateId: RED_SCARF_TEMPLATE.id,
    faceSource: "template-default",
    ...input,
  });

/**
 * Without a project the editor starts as if nothing had been stored. `changes` replaces single
 * file functions, for example with one that rejects.
 */
async function openEditor(project: CharacterProject | null = null, changes: Partial<CharacterFilesBridge> = {}) {
  const clock = new ManualFrameClock();
  const items = new Map<string, string>();
  // A spy, so that tests can count the calls and read the project, which is the second argument.
  const save = vi.fn(async (_face: string, saved: CharacterProject) => saved);
  // Just the functions that these tests reach are given, hence the double cast.
  const files = {
    getCharacterProject: async () => project,
    getTemplateFaceImage: async () => null,
    getTemplateFaceBank: async () => null,
    getTemplateActionOverrides: async () => [],
    saveTemplateFaceProject: save,
    ...changes,
  } as Partial<CharacterFilesBridge> as CharacterFilesBridge;
  const editor = new TemplateEditor({
    files,
    clock,
    storage: { getItem: (key) => items.get(key) ?? null, setItem: (key, value) => items.set(key, value) },
    // Stands in for rendering; the pictures themselves don't matter to these tests.
    savedFaceOf: () => ({ image: "face", bank: singleViewFaceBank("face") }),
  });
  // Loading has to end first: it sets the drafts that `hasUnsavedWork` compares with, and until
  // then it returns false.
  await editor.load();
  return {
    editor,
    clock,
    save,
    items,
    // A function rather than a value, since a test has to read the state anew after each step.
    state: () => editor.store.state,
    status: () => statusText("en", editor.store.state.status),
  };
}

it("has unsaved work from a change until it is saved, but not after a mere look at another template", async () => {
  const { editor } = await openEditor(stored({ eyewearId: "half-rim" }));
  const unsaved = [editor.hasUnsavedWork];
  // Being on another template than the saved one counts as unsaved, though nothing was changed
  // there. The visits therefore give true, false, true, after the false from before the loop.
  for (const template of [FASHION_GIRL_TEMPLATE, RED_SCARF_TEMPLATE, FASHION_GIRL_TEMPLATE]) {
    await editor.chooseTemplate(template);
    unsaved.push(editor.hasUnsavedWork);
  }
  // The save makes the second template the saved one, and the first was never changed, so the last
  // value is false.
  await editor.save();
  expect([...unsaved, editor.hasUnsavedWork]).toEqual([false, true, false, true, false]);
});

it("has unsaved work in a look that was set aside, but not in a change that was taken back", async () => {
  const { editor } = await openEditor(stored({ eyewearId: "half-rim" }));
  // The drafts are compared by content: round-wire differs from the stored half-rim and gives
  // true, and going back to half-rim gives false.
  editor.wardrobe.dress({ eyewearId: "round-wire" });
  const unsaved = [editor.hasUnsavedWork];
  editor.wardrobe.dress({ eyewearId: "half-rim" });
  unsaved.push(editor.hasUnsavedWork);
  await editor.chooseTemplate(FASHION_GIRL_TEMPLATE);
  editor.wardrobe.dress({ costumeId: "glacier-future" });
  // The changed template is the current one here, so its changes aren't aside; the red scarf draft
  // is, but it is as it was loaded.
  expect(editor.changedAside).toBeNull();
  // Now the costume is left behind on the other template. The current draft equals the saved one,
  // so the true comes from `changedAside` alone.
  await editor.chooseTemplate(RED_SCARF_TEMPLATE);
  expect([...unsaved, editor.hasUnsavedWork]).toEqual([true, false, true]);
  expect(editor.changedAside).toBe(FASHION_GIRL_TEMPLATE.id);
});

describe("opening", () => {
  // Neither case has a template face to load, so `load` leaves the store's starting draft in
  // place.
  it.each([
    ["no character", null],
    ["a photo character", createPhotoCharacterProject(LONG_AGO)],
  ])("starts on the detective in her glasses for %s", async (_, project) => {
    const { state } = await openEditor(project);
    expect(state().draft).toMatchObject({
      templateId: RED_SCARF_TEMPLATE.id,
      appearance: { eyewearId: "classic-black" },
    });
  });

  it("takes off what the template no longer offers, and says so", async () => {
    // The color goes with the hairstyle it belonged to, while the glasses, still on offer, stay.
    // The lost item is what adds the last sentence to the status.
    const { state, status } = await openEditor(
      stored({ hairstyleId: "gone", hairstyleColor: "#112233", eyewearId: "half-rim" }),
    );
    expect(state().draft.appearance).toMatchObject({ hairstyleId: null, hairstyleColor: null, eyewearId: "half-rim" });
    expect(status()).toMatch(/^Standard face loaded\..*\. An incompatible saved look was safely reset\.$/);
  });

  it("saves a stored animal as it was, with its day of birth", async () => {
    const kitten = stored({ templateId: "pet-kitten-v1" });
    const { editor, save } = await openEditor(kitten);
    // Shows that the preview took up the stored template, not just the draft.
    expect(editor.preview.engine.getRigSpecies()).toBe("quadruped");
    await editor.save();
    // `save` passes the loaded project on as the previous one, which is how its creation date
    // survives a save made with the present time.
    expect(save.mock.calls[0]?.[1]).toMatchObject({
      createdAt: kitten.createdAt,
      templateFace: { templateId: "pet-kitten-v1" },
    });
  });
});

it("starts afresh on another template, and finds the first one as it was left", async () => {
  const { editor, state } = await openEditor(stored({ shieldId: "bronze-round-buckler", costumeId: "white-tshirt" }));
  // Choosing the current template returns early. Without that the draft would be taken up again
  // for nothing, and the costume must still be there.
  await editor.chooseTemplate(RED_SCARF_TEMPLATE);
  expect(state().draft.appearance.costumeId).toBe("white-tshirt");
  await editor.chooseTemplate(FASHION_GIRL_TEMPLATE);
  // A fresh draft of this template wears nothing, so none of the first one's items came along.
  expect(Object.values(state().draft.appearance).filter(Boolean)).toEqual([]);
  // The draft was put aside on leaving and is picked up again, with shield and costume.
  await editor.chooseTemplate(RED_SCARF_TEMPLATE);
  expect(state().draft.appearance).toMatchObject({ shieldId: "bronze-round-buckler", costumeId: "white-tshirt" });
});

it("shows glasses at once but only the last color of a drag, and saves nothing that is not shown", async () => {
  const { editor, clock, state, save, items } = await openEditor();
  // Three colors in a row, as a drag would send them, with no time passing in between.
  for (const accentColor of ["#111111", "#222222", "#333333"]) editor.wardrobe.dress({ accentColor });
  editor.wardrobe.keepAccentColor("#333333");
  editor.wardrobe.dress({ eyewearId: "round-wire" });
  // The glasses reach the shown draft at once, but the color still waits for its delay, so it is
  // null there.
  expect(state().shownDraft.appearance).toMatchObject({ accentColor: null, eyewearId: "round-wire" });
  await editor.save();
  // The draft is ahead of what is shown, so `save` stops with a request to wait and never calls
  // the file function.
  expect(save).not.toHaveBeenCalled();

  // One millisecond past the delay, so the color is due.
  clock.pass(DYE_DELAY_MS + 1);
  expect([state().shownDraft.appearance.accentColor, isAppearancePending(state())]).toEqual(["#333333", false]);
  // Only the color that was explicitly kept went into the history, not those the drag passed
  // through.
  expect([...items.values()]).toEqual(['["#333333"]']);
});

it("announces the end of a preview, unless something else has been said since", async () => {
  const { editor, state, status } = await openEditor(stored({ templateId: FASHION_GIRL_TEMPLATE.id }));
  editor.preview.play("skeletalDodge");
  // The key of the playing action and the sentence in the status are set together.
  expect([state().playingState, status()]).toEqual(["skeletalDodge", "Previewing Dodge"]);
  editor.preview.stop();
  expect([state().playingState, state().status.key]).toEqual([null, "previewFinished"]);

  // Removing the weapon also ends its attack preview. The engine is idle again, but the message
  // about the removal must not be replaced by "previewFinished".
  editor.wardrobe.attackWith(WEAPON_CATALOG[1]!, "up");
  editor.wardrobe.removeWeapon();
  expect([editor.preview.engine.getState(), state().status.key]).toEqual(["idle", "unequipWeaponStatus"]);
});

it("keeps the draft when saving fails, and says why", async () => {
  // The failed save logs a warning, which would clutter the test's output.
  vi.spyOn(console, "warn").mockImplementation(() => {});
  const { editor, state } = await openEditor(null, {
    saveTemplateFaceProject: () => Promise.reject(new Failure("disk-full")),
  });
  // Taken before the save, to be compared with the draft afterwards.
  const { draft } = state();
  await editor.save();
  // `previousProject` stays null because it is set only after the file function has succeeded, and
  // `saving` is false again so that the user can retry.
  expect(state()).toMatchObject({ draft, saving: false, error: "saveFailed", previousProject: null });
  expect(statusText("en", state().status)).toContain("The disk is full.");
});

describe("a photo", () => {
  // The content is no real PNG, which is fine as the handed-in function never reads it.
  const photo = new File(["pixels"], "me.png", { type: "image/png" });
  const face = {
    dataUrl: "cut face",
    skinTone: "#efc5a7",
    alignment: { source: "mediapipe-face", confidence: 0.9 },
  } as const;

  it("becomes the face, and outlives a visit to the designer but not the standard face", async () => {
    const { editor, state } = await openEditor();
    // The second argument does the cutting out; here it answers at once with a ready face.
    await editor.face.takePhoto(photo, async () => face);
    // The designer changes the source but keeps the photo in the draft, so `returnToPhoto` can
    // bring it back with its alignment. The standard face drops both photo and bank.
    editor.face.chooseDesigner();
    editor.face.returnToPhoto();
    expect(state().draft).toMatchObject({ faceSource: "uploaded", photoFace: "cut face", alignment: face.alignment });
    editor.face.chooseStandard();
    expect(state().draft).toMatchObject({ photoFace: null, faceBank: null });
  });

  it("takes off the glasses that come with the doll until it has its own face again, but none that were chosen", async () => {
    const { editor, state } = await openEditor();
    // Collects the glasses at four moments, to be compared in one go at the end.
    const worn: (string | null)[] = [];
    const look = () => worn.push(state().draft.appearance.eyewearId);
    // The default glasses come off for the photo (null) and return with the standard face
    // ("classic-black").
    await editor.face.takePhoto(photo, async () => face);
    look();
    editor.face.chooseStandard();
    look();
    // The draft equals the untouched one again, so taking off and putting back left no trace.
    expect(editor.hasUnsavedWork).toBe(false);
    await editor.face.takePhoto(photo, async () => face);
    // The same glasses, but now chosen by hand, so the next photo leaves them on.
    editor.wardrobe.dress({ eyewearId: "classic-black" });
    await editor.face.takePhoto(photo, async () => face);
    look();
    // Glasses chosen on a photo also survive the way to the designer and back.
    editor.wardrobe.dress({ eyewearId: "round-wire" });
    editor.face.chooseDesigner();
    editor.face.returnToPhoto();
    look();
    expect(worn).toEqual([null, "classic-black", "classic-black", "round-wire"]);
  });

  it("puts them back on after a photo that was saved, but not on a doll that went without them before", async () => {
    // A stored photo doll without glasses counts as one that lost them to its photo, so the
    // standard face brings them back.
    const reopened = await openEditor(stored({ faceSource: "uploaded", eyewearId: null }));
    reopened.editor.face.chooseStandard();
    expect(reopened.state().draft.appearance.eyewearId).toBe("classic-black");

    // This doll had its own face and no glasses before the photo, so there is nothing to put back.
    const { editor, state } = await openEditor(stored({ eyewearId: null }));
    await editor.face.takePhoto(photo, async () => face);
    editor.face.chooseStandard();
    expect(state().draft.appearance.eyewearId).toBeNull();
  });

  it.each([
    ["another template", (editor: TemplateEditor) => editor.chooseTemplate(FASHION_GIRL_TEMPLATE)],
    ["the designer", async (editor: TemplateEditor) => editor.face.chooseDesigner()],
  ])("doesn't take over %s that was chosen while it was cut out", async (_, turnAway) => {
    const { editor, state } = await openEditor();
    // A placeholder until `takePhoto` asks for the cut, when the promise's resolver replaces it.
    // Calling it then decides when the cutting ends.
    let cut = (_face: typeof face) => {};
    const taken = editor.face.takePhoto(photo, () => new Promise((resolve) => (cut = resolve)));
    // The user moves on while the photo is still being cut out.
    await turnAway(editor);
    const { draft } = state();
    // The late result must be dropped: the draft stays as it was after the turn, and the busy flag
    // is cleared all the same.
    cut(face);
    await taken;
    expect(state()).toMatchObject({ draft, photoBusy: false, error: null });
  });

  it.each([
    ["that is refused", new MediaRefusal(imageRefusalTexts.empty), "That file is empty"],
    ["that can't be cropped", new Error("no surface"), "Choose a clear"],
  ])("%s changes nothing but the messages", async (_, failure, sentence) => {
    vi.spyOn(console, "warn").mockImplementation(() => {});
    const { editor, state } = await openEditor();
    const { draft } = state();
    // A refusal carries its own sentence for the user, while any other error gets the general
    // advice. Both set the same error key and leave the draft alone.
    await editor.face.takePhoto(photo, () => Promise.reject(failure));
    expect(statusText("en", state().status)).toContain(sentence);
    expect(state()).toMatchObject({ draft, photoBusy: false, error: "photoProcessingFailed" });
  });
});
