/*
 * Runs custom template actions through the stores that the fixture opens: saving, refusing,
 * listing and removing. Each test opens its own stores. The refusals change one member of an
 * otherwise sound action, while the listing test overwrites stored files directly to get states
 * that a save would not produce.
 */
import { expect, it, vi } from "vitest";
import type { SpriteAction } from "../../../character/sprites/sprite-action";
import { customAction, FRAME, openStores, put, TEMPLATE_ID, treeOf } from "../../main/stores.fixture";

/**
 * Ten frames pass the count check, so a bad face is refused by the later frame check, which has
 * its own message.
 */
const framesWith = (face: object) => ({ frames: Array(10).fill({ ...FRAME, face: { ...FRAME.face, ...face } }) });

it("answers a saved action in the form of a sprite action, with addresses that no frame can choose", async () => {
  const { overrides } = await openStores();
  // `playableFrame` spreads the stored members first and then sets its own, so `body` and `index`
  // are replaced, while the unknown `note` survives the loose schema.
  const frames = Array(10).fill({ ...FRAME, body: "https://spy.example/a.png", index: 99, note: "kept" });
  const saved = await overrides.writeTemplateActionOverride({ ...customAction("Wave"), frames });
  const action: SpriteAction = saved.action;

  expect(action.motionSampling).toMatchObject({ sourceKeyframeCount: 3, authoredFrameCount: 10 });
  // Place 6 is the second cell of the second row: 6 % 5 = 1 and floor(6 / 5) = 1, each times 512.
  // `index` counts from 1, hence 7.
  expect(action.frames[6]).toMatchObject({
    index: 7,
    body: `hobnest-asset://template-action/${TEMPLATE_ID}/wave/body.png`,
    sourceRect: { x: 512, y: 512, width: 512, height: 512 },
    note: "kept",
  });
});

it.each([
  [{ frames: Array(9).fill(FRAME) }, "Invalid template action payload"],
  [{ frames: Array(11).fill(FRAME) }, "Invalid template action payload"],
  [{ durationMs: 199.5 }, "Invalid template action payload"],
  [{ actionId: "../wave" }, "Invalid template action payload"],
  [{ templateId: "pet-kitten-v1" }, "Invalid template action payload"],
  [framesWith({ width: 1.01 }), "Invalid template action frame"],
  [framesWith({ visible: "yes" }), "Invalid template action frame"],
  [framesWith({ maskScaleX: 100 }), "Invalid template action frame"],
  [framesWith({ frontBox: { centerX: 0.5, centerY: 0.3, width: 100, height: 0.2 } }), "Invalid template action frame"],
  [{ faceMaskAtlasDataUrl: null }, "Invalid PNG data URL"],
])("refuses fault %#: $1", async (fault, message) => {
  const { overrides, pathOf } = await openStores();
  await expect(overrides.writeTemplateActionOverride({ ...customAction("a"), ...fault })).rejects.toThrow(message);
  // A refused save leaves no file behind, even when only an atlas is at fault and the metadata is
  // sound.
  expect(treeOf(pathOf())).toEqual([]);
});

it("lists the sound actions by id, short ones of earlier versions included, and removes only what is named", async () => {
  vi.spyOn(console, "warn").mockImplementation(() => {});
  const { overrides, pathOf } = await openStores();
  const inAction = (path: string) => pathOf("template-action-overrides", TEMPLATE_ID, path);
  const listed = async () => (await overrides.listTemplateActionOverrides(TEMPLATE_ID)).map(({ actionId }) => actionId);
  for (const id of ["wave", "bow", "broken", "short"])
    await overrides.writeTemplateActionOverride(customAction(id, id));
  put(inAction("broken/face-mask.png"), "");
  // Written directly, since a save demands ten frames; two is the least that a stored action may
  // have.
  put(inAction("short/metadata.json"), { ...customAction("short", "short"), frames: [FRAME, FRAME] });
  expect(await listed()).toEqual(["bow", "short", "wave"]);

  await expect(overrides.removeTemplateActionOverride(TEMPLATE_ID, "../..")).rejects.toThrow(
    "Invalid template action identifier",
  );
  await overrides.removeTemplateActionOverride(TEMPLATE_ID, "bow");
  // Removing an id that was never saved succeeds quietly, unlike a malformed one.
  await overrides.removeTemplateActionOverride(TEMPLATE_ID, "never-saved");
  expect(await listed()).toEqual(["short", "wave"]);
});
