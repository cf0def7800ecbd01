/*
 * Checks the catalog's records against the modules that use them: rig creation, lookup by id, face
 * placement, equipment and animal parts. Many of the tests run once per template, so a template
 * added to the catalog is covered without a new test.
 */
import { describe, expect, test } from "vitest";
import { isValidRigDocument } from "../../rig/document/rig-document";
import { createTemplateRigDocument } from "../../rig/document/template-rig";
import { getAnimalTemplateParts, listAnimalCutoutAssets } from "./animal-parts";
import { ANIMAL_TEMPLATES } from "./animal-templates";
import { DEFAULT_TEMPLATE, TEMPLATE_CATALOG, templateById } from "./template-catalog";
import { WARDROBE_TEMPLATE_IDS } from "./template-ids";
import { templateShield, templateWeapon } from "./wardrobe";

test.each(TEMPLATE_CATALOG)("$id makes a valid rig, whose limits hold and whose IK chains wait", (template) => {
  const { id, skeleton, constraints, secondaryMotion } = template;
  // Each constraint becomes a text such as "rotation-limit on". Comparing whole sets demands both
  // kinds and forbids others: a single enabled IK chain would add "two-bone-ik on" and fail.
  const kinds = new Set(constraints.map(({ type, enabled }) => `${type} ${enabled ? "on" : "off"}`));
  expect(kinds).toEqual(new Set(["rotation-limit on", "two-bone-ik off"]));
  // Each bone that swings by secondary motion must exist in the skeleton; further bones and their
  // order don't matter.
  expect(skeleton.bones.map((bone) => bone.id)).toEqual(expect.arrayContaining([...secondaryMotion.boneIds]));
  expect(isValidRigDocument(createTemplateRigDocument(template, { now: new Date(0), rigId: id }))).toBe(true);
});

test("an unknown id gives the default template", () => {
  expect(templateById("")).toBe(DEFAULT_TEMPLATE);
  // The default's id is spelled out, so making another template the default fails here.
  expect(templateById("pet-dragon-v1").id).toBe("chibi-detective-red-scarf-v2");
});

// Templates without a species are the human ones, as "human" is what an absent species means.
test.each(TEMPLATE_CATALOG.filter(({ species }) => !species))(
  "the face of $id turns about its head joint",
  (template) => {
    const head = template.skeleton.bones.find((bone) => bone.id === "head");
    // Three digits allow a difference below 0.0005 of the picture. Without a head bone the value
    // is undefined, and the test fails too.
    expect(head?.bindX).toBeCloseTo(template.faceSlot.centerX, 3);
    expect(head?.bindY).toBeCloseTo(template.faceSlot.centerY, 3);
  },
);

test.each(WARDROBE_TEMPLATE_IDS)("all that %s lists can be held or worn", (id) => {
  const template = templateById(id);
  // A listed id that the lookup can't find gives undefined here instead of the id, and so fails.
  for (const weaponId of template.weaponIds ?? []) expect(templateWeapon(template, weaponId)?.id).toBe(weaponId);
  for (const shieldId of template.shieldIds ?? []) expect(templateShield(template, shieldId)?.id).toBe(shieldId);
  const boneIds = template.skeleton.bones.map((bone) => bone.id);
  // An accessory without a bone of its own hangs from the head, so that bone is looked for
  // instead.
  for (const accessory of template.accessories ?? []) expect(boneIds).toContain(accessory.attachmentBone ?? "head");
});

// Refusal means null: unlike an unknown template id, an unlisted weapon or shield has no default
// to fall back on.
test("equipment that a template doesn't list is refused", () => {
  expect(templateWeapon(DEFAULT_TEMPLATE, "moon-curved-blade")).toBeNull();
  expect(templateWeapon(templateById("purple-fashion-girl-v1"), "jade-short-blade")).toBeNull();
  expect(templateShield(templateById("chibi-detective-v1"), "oak-iron-shield")).toBeNull();
});

describe("animal parts", () => {
  test.each(ANIMAL_TEMPLATES)("of $id lie inside its picture", ({ id, sourceWidth, sourceHeight }) => {
    // A part without bounds counts as outside. A box may end exactly at the picture's edge, since
    // only a sum greater than the width or height is reported.
    const outside = listAnimalCutoutAssets(id).filter(
      ({ sourceBounds: box }) => !box || box.x + box.width > sourceWidth || box.y + box.height > sourceHeight,
    );
    expect(outside).toEqual([]);
  });

  test("hang from the skeleton's bones, far ones behind the body", () => {
    const { parts } = getAnimalTemplateParts("pet-pony-v1");
    // Near parts are on side R and far ones on side L. A negative zIndex such as -27 puts a part
    // behind the body core.
    expect(parts[0]).toMatchObject({ id: "earNear", name: "近侧耳根", parentBoneId: "head", side: "R", zIndex: 6 });
    expect(parts.find(({ id }) => id === "backToeFar")).toMatchObject({
      name: "远侧后腿趾尖",
      parentBoneId: "backPawFar",
      side: "L",
      zIndex: -27,
    });
  });

  test("exist for animals only", () => {
    // The call is wrapped in a function so that the matcher can catch the error.
    expect(() => getAnimalTemplateParts(DEFAULT_TEMPLATE.id)).toThrow(
      "no animal parts for chibi-detective-red-scarf-v2",
    );
  });
});
