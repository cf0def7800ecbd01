/*
 * Plays actions on dolls of the red scarf template and judges the painter by the pixels that end
 * up on the canvas. The uploaded photos are squares of one flat color, so counting a color tells
 * which photo shows and how much of it is covered. A test opens a doll, plays an action and lets
 * time run before it reads the canvas. The last one compares whole drawings instead, as its sewn
 * face has no such color.
 */
import "../../../../tools/node-page";
import { createCanvas } from "@napi-rs/canvas";
import { expect, it } from "vitest";
import type { FaceFacing } from "../../../character/face/face-settings";
import { fetchSpritePack } from "../../../character/sprites/window/fetch-sprite-pack";
import { RED_SCARF_TEMPLATE } from "../../../character/templates/human-templates";
import { templateSpritePackUrl } from "../../../character/templates/window/template-urls";
import type { TemplateActionOverrideEntry } from "../../../companions/files/action-override";
import { PetStage, templateCharacter } from "../../canvas/window/pet-stage.fixture";

/**
 * Each color passes just one of the three comparisons in photosOn: magenta has min(255, 255) > 0 +
 * 120, but its blue does not exceed its red.
 */
const PHOTO_COLORS = { front: "#ff00ff", left: "#00ff00", right: "#0000ff" };

function plainPhoto(view: FaceFacing): string {
  const pen = createCanvas(8, 8).getContext("2d");
  pen.fillStyle = PHOTO_COLORS[view];
  pen.fillRect(0, 0, 8, 8);
  return pen.canvas.toDataURL("image/png");
}

function openDoll(views: FaceFacing[], hairstyleId?: string) {
  const materials = views.map((view) => ({
    id: view,
    view,
    expression: "neutral" as const,
    imageSrc: plainPhoto(view),
  }));
  return PetStage.open({
    ...templateCharacter({ templateId: RED_SCARF_TEMPLATE.id, faceSource: "uploaded", hairstyleId }),
    face: plainPhoto("front"),
    faceBank: { schemaVersion: 1, defaultMaterialId: "front", materials },
  });
}

/** How many pixels each photo shows in. */
function photosOn({ context }: PetStage): Record<FaceFacing, number> {
  const { data } = context.getImageData(0, 0, context.canvas.width, context.canvas.height);
  const counts = { front: 0, left: 0, right: 0 };
  for (let offset = 0; offset < data.length; offset += 4) {
    const [red, green, blue] = [data[offset]!, data[offset + 1]!, data[offset + 2]!];
    // Pixels that are partly transparent, as on soft edges, are left out.
    if (data[offset + 3]! < 250) continue;
    if (Math.min(red, blue) > green + 120) counts.front++;
    if (green > Math.max(red, blue) + 120) counts.left++;
    if (blue > Math.max(red, green) + 120) counts.right++;
  }
  return counts;
}

// To the left the doll runs in run-right too, yet must show the left photo. In the last row that
// photo is missing, and the front one takes its place.
it.each<[FaceFacing[], "front" | "left" | "right", FaceFacing]>([
  [["front", "left", "right"], "front", "front"],
  [["front", "left", "right"], "right", "right"],
  [["front", "left", "right"], "left", "left"],
  [["front"], "left", "front"],
])("with photos of %j, a doll that runs to the %s shows that of the %s", async (views, facing, shown) => {
  const doll = await openDoll(views);
  doll.composer.setLocomotion({ facing, speed: 300 });
  await doll.play("walk");
  doll.run(400);
  expect(doll.description).toMatch(`sprite run-${facing === "front" ? "front" : "right"}`);
  // Up to 300 stray pixels of another color are tolerated.
  expect(Object.entries(photosOn(doll)).flatMap(([view, count]) => (count > 300 ? [view] : []))).toEqual([shown]);
});

it("keeps a photo behind the hands under a hairstyle", async () => {
  const doll = await openDoll(["front"], RED_SCARF_TEMPLATE.hairstyles![1]!.id);
  await doll.play("sneeze");
  doll.run(200);
  const seen = Array.from({ length: 8 }, () => {
    doll.step(100);
    return photosOn(doll).front;
  });
  expect(doll.description).toBe("sprite sneeze");
  // Were the photo drawn over the hands, the sneeze would not hide a tenth of it at any of the
  // eight moments.
  expect(Math.min(...seen)).toBeLessThan(0.9 * Math.max(...seen));
});

it("leaves a user's own action whole under a hairstyle", async () => {
  const pack = await fetchSpritePack(templateSpritePackUrl(RED_SCARF_TEMPLATE)!, new AbortController().signal);
  const { sheets: _, ...wave } = pack.actions.wave!;
  const blue = plainPhoto("right");
  // One picture for all layers, without sheets, gives the painter no separate mask of the head, so
  // it draws the body uncut and the head over it.
  const frames = wave.frames.map((frame) => ({ ...frame, body: blue, foreground: blue, faceMask: blue }));
  const bow = { actionId: "custom-bow", action: { ...wave, frames, stateAliases: ["bow"] }, source: {} };
  const doll = await PetStage.open({
    ...templateCharacter({ templateId: RED_SCARF_TEMPLATE.id, hairstyleId: RED_SCARF_TEMPLATE.hairstyles![1]!.id }),
    actionOverrides: [bow as unknown as TemplateActionOverrideEntry],
  });
  await doll.play("bow");
  doll.run(400);
  expect(doll.description).toBe("sprite custom-bow");
  // No test photo is worn here: the blue counted as "right" is the body's.
  expect(photosOn(doll).right).toBeGreaterThan(10_000);
});

it("changes the look of a sewn face in the middle of a drawing", async () => {
  const doll = await PetStage.open(templateCharacter({ templateId: RED_SCARF_TEMPLATE.id }));
  await doll.play("walk");
  doll.run(400);
  const { width, height } = doll.context.canvas;
  const picture = () => Buffer.from(doll.context.getImageData(0, 0, width, height).data);
  const before = picture();
  // Drawing again with no time passed must change nothing, or the difference below could not be
  // put down to the wink.
  doll.step(0);
  expect(picture().equals(before)).toBe(true);
  doll.engine.play("exprWink");
  // The frame's images are still the same, so the scratch surface is painted anew only because the
  // face layer is among the values it is compared by.
  doll.step(0);
  expect(doll.description).toBe("sprite walk-right");
  expect(picture().equals(before)).toBe(false);
});
