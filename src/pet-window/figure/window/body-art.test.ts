import { expect, it } from "vitest";
import "../../../../tools/node-page";
import { drawPerson } from "../../../../tools/drawn/person";
import { createPhotoCharacterProject } from "../../../character/project/project-creators";
import { FASHION_GIRL_TEMPLATE_ID, RED_SCARF_TEMPLATE_ID } from "../../../character/templates/template-ids";
import { rigDocument } from "../../../rig/document/rig-document.fixture";
import { templateCharacter } from "../../canvas/window/pet-stage.fixture";
import { bareProjectLoad } from "../../project/window/load-pet-project";
import { lookOfProject } from "../../project/window/project-look";
import { BodyArt } from "./body-art";

it("makes no person broad, and so small in games, whose photo shows level arms", async () => {
  const photo = drawPerson(35, { background: "none", scale: 0.25, isWide: true });
  const look = lookOfProject({
    ...bareProjectLoad(createPhotoCharacterProject(new Date(0))),
    image: `data:image/png;base64,${photo.toString("base64")}`,
    rig: rigDocument(({ rig }) => (rig.automation.keypointSource = "mediapipe-pose")),
  });
  const { outline, size } = await BodyArt.load(look!);
  expect((outline.width * size.width) / (outline.height * size.height)).toBeCloseTo(0.65, 1);
  expect(outline.x + outline.width / 2).toBeCloseTo(0.5, 1);
});

it.each([
  [RED_SCARF_TEMPLATE_ID, "academy-robes", "obsidian-crop"],
  [FASHION_GIRL_TEMPLATE_ID, "mint-street", "mist-lavender-twin-tails"],
])("keeps the size that %s has in games, also in %s with the hair %s", async (templateId, costumeId, hairstyleId) => {
  const outlineIn = async (appearance = {}) => {
    const { outline, size } = await BodyArt.load(lookOfProject(templateCharacter({ templateId, ...appearance }))!);
    return { ...outline, breadth: (outline.width * size.width) / size.height };
  };
  const own = await outlineIn();
  const styled = await outlineIn({ costumeId, hairstyleId });
  for (const measure of ["y", "height"] as const) expect(styled[measure]).toBeCloseTo(own[measure], 1);
  expect(styled.breadth).toBeLessThan(1.2 * own.breadth);
  expect(styled.x + styled.width / 2).toBeCloseTo(0.5);
});
