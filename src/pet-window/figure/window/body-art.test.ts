import { expect, it } from "vitest";
import "../../../../tools/node-page";
import { drawPerson } from "../../../../tools/drawn/person";
import { createPhotoCharacterProject } from "../../../character/project/project-creators";
import { rigDocument } from "../../../rig/document/rig-document.fixture";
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
