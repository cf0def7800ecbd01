/*
 * Checks the outline that `BodyArt` measures for photos and dolls, and the skin colour in the
 * parts that `BodyPictures` delivers. Outlines are fractions of the picture, so the tests multiply
 * them by its size before they compare proportions.
 */
import { expect, it } from "vitest";
import "../../../../tools/node-page";
import { drawPerson } from "../../../../tools/drawn/person";
import { defaultFaceBuilderForTemplate } from "../../../character/face/template-faces";
import { createPhotoCharacterProject } from "../../../character/project/project-creators";
import { DEFAULT_TEMPLATE } from "../../../character/templates/template-catalog";
import { FASHION_GIRL_TEMPLATE_ID, RED_SCARF_TEMPLATE_ID } from "../../../character/templates/template-ids";
import { BASE_SOURCE_ID } from "../../../rig/cutout/cutout-rig";
import { rigDocument } from "../../../rig/document/rig-document.fixture";
import { drawn, pixelAt } from "../../../shell/window/pixels.fixture";
import { templateCharacter } from "../../canvas/window/pet-stage.fixture";
import { bareProjectLoad } from "../../project/window/load-pet-project";
import { lookOfProject } from "../../project/window/project-look";
import { BodyArt } from "./body-art";
import { BodyPictures } from "./body-pictures";

it("makes no person broad, and so small in games, whose photo shows level arms", async () => {
  const photo = drawPerson(35, { background: "none", scale: 0.25, isWide: true });
  // The keypoint source makes this a detected person, whose outline is narrowed to 0.56 picture
  // heights. Without it, the outline would span the arms.
  const look = lookOfProject({
    ...bareProjectLoad(createPhotoCharacterProject(new Date(0))),
    image: `data:image/png;base64,${photo.toString("base64")}`,
    rig: rigDocument(({ rig }) => (rig.automation.keypointSource = "mediapipe-pose")),
  });
  const { outline, size } = await BodyArt.load(look!);
  expect((outline.width * size.width) / (outline.height * size.height)).toBeCloseTo(0.65, 1);
  // Narrowing trims both sides equally: x 0.1 and width 0.8, cut to 0.5, give x 0.25 and the same
  // middle.
  expect(outline.x + outline.width / 2).toBeCloseTo(0.5, 1);
});

it.each([
  [RED_SCARF_TEMPLATE_ID, "academy-robes", "obsidian-crop"],
  [FASHION_GIRL_TEMPLATE_ID, "mint-street", "mist-lavender-twin-tails"],
])("keeps the size that %s has in games, also in %s with the hair %s", async (templateId, costumeId, hairstyleId) => {
  const outlineIn = async (appearance = {}) => {
    const { outline, size } = await BodyArt.load(lookOfProject(templateCharacter({ templateId, ...appearance }))!);
    // Breadth is counted in picture heights, so that pictures of different proportions can be
    // compared.
    return { ...outline, breadth: (outline.width * size.width) / size.height };
  };
  const own = await outlineIn();
  const styled = await outlineIn({ costumeId, hairstyleId });
  for (const measure of ["y", "height"] as const) expect(styled[measure]).toBeCloseTo(own[measure], 1);
  expect(styled.breadth).toBeLessThan(1.2 * own.breadth);
  // The outline for a replaced head is centred by calculation, x = (1 - share) / 2, which allows
  // the tighter default tolerance.
  expect(styled.x + styled.width / 2).toBeCloseTo(0.5);
});

it("dyes the forehead between the strands of a doll's hair, too", async () => {
  const faceBuilder = defaultFaceBuilderForTemplate(DEFAULT_TEMPLATE);
  faceBuilder.base.skinTone = "#7d4932";
  const look = lookOfProject(
    templateCharacter({
      templateId: DEFAULT_TEMPLATE.id,
      costumeId: "white-tshirt",
      faceSource: "face-builder",
      faceBuilder,
    }),
  );
  // `BodyArt` passes a check here that it hasn't been released; this one always agrees.
  const parts = await (await BodyPictures.open(look!)).parts(() => true);
  const body = drawn(512, 512, (pen) => pen.drawImage(parts!.get(BASE_SOURCE_ID)!.source, 0, 0));
  const reds = [pixelAt(body, 197, 210), pixelAt(body, 229, 195), pixelAt(body, 256, 240)].map(([red]) => red);
  // A precision of -1 accepts a difference below 5, so the red of the chosen tone, 0x7d or 125,
  // passes as well.
  expect(reds).toEqual([121, 121, 121].map((red) => expect.closeTo(red, -1)));
  const [inShadowOfHat] = pixelAt(body, 275, 182);
  expect(inShadowOfHat).toBeLessThan(121);
});
