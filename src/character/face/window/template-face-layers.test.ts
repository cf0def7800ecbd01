/*
 * Checks the layers that a template's face is shown with, both sewn from a design and printed from
 * a photo. Each test turns settings into a render with `createTemplateFaceRender`, hands that to
 * `TemplateFaceLayers` along with any photos, and then probes pixels or compares the returned
 * objects. The last two tests call `prepareFaceLayer` directly, where fit values can be followed
 * through to pixel values.
 */
import { describe, expect, it, onTestFinished, vi } from "vitest";
import type { FaceMood } from "../../../actions/faces/face-mood";
import { createSurface } from "../../../shell/window/surface";
import { DEFAULT_FACE_FIT } from "../../project/face-fit";
import { TEMPLATE_CATALOG, templateById } from "../../templates/template-catalog";
import { RED_SCARF_TEMPLATE_ID } from "../../templates/template-ids";
import type { FaceBuilderSettings } from "../face-settings";
import { createTemplateFaceRender } from "../template-face-render";
import { defaultFaceBuilderForTemplate } from "../template-faces";
import { prepareFaceLayer } from "./photo-face-layer";
import { alphaAt, colorAt } from "./pixels.fixture";
import { TemplateFaceLayers } from "./template-face-layers";

const doll = templateById(RED_SCARF_TEMPLATE_ID);
/**
 * The common starting point: tests spread it and replace the source or the design.
 */
const uploaded = {
  faceSource: "uploaded",
  fit: DEFAULT_FACE_FIT,
  faceBuilder: defaultFaceBuilderForTemplate(doll),
} as const;

function designed(faceBuilder: FaceBuilderSettings) {
  return new TemplateFaceLayers(
    createTemplateFaceRender(doll, { ...uploaded, faceSource: "face-builder", faceBuilder }),
  );
}

/**
 * Opaque and evenly grey, so a lower alpha in the result comes from the mask, and a difference
 * between red and blue comes from the toning.
 */
function greyPhoto(): OffscreenCanvas {
  const photo = createSurface(8, 8);
  photo.fillStyle = "#808080";
  photo.fillRect(0, 0, 8, 8);
  return photo.canvas;
}

describe("a sewn face", () => {
  it.each(TEMPLATE_CATALOG.map((template) => [template.id, template] as const))(
    "gives %s eyes that close, where the overlays look for them",
    (_, template) => {
      const face = createTemplateFaceRender(template, { ...uploaded, faceSource: "template-default" });
      const layers = new TemplateFaceLayers(face);
      const { eyeCenters, eyeY, eyeWidth } = face.sewn!.layout;
      for (const x of eyeCenters) {
        // A quarter of the eye's width above its center there is thread on an open eye and bare
        // plush over a closed one. Dividing by 512 turns design units into fractions of the
        // canvas.
        const upperEye = [x / 512, (eyeY - eyeWidth * 0.25) / 512] as const;
        expect(alphaAt(layers.layer(null)!, ...upperEye)).toBe(255);
        expect(alphaAt(layers.layer({ eyes: "closed" })!, ...upperEye)).toBe(0);
      }
    },
  );

  it.each(["pony", "kitten", "puppy", "hedgehog"])(
    "covers the smile of a %s only for a mouth of another kind",
    (animal) => {
      const face = createTemplateFaceRender(templateById(`pet-${animal}-v1`), {
        ...uploaded,
        faceSource: "template-default",
      });
      // The end of the smile's line: a sad mouth has to hide it with an opaque patch, while a
      // smiling one leaves it uncovered.
      const corner = face.sewn!.seat.smile!.line.at(-1)!;
      const coverFor = (mood: FaceMood) =>
        alphaAt(new TemplateFaceLayers(face).layer(mood)!, corner.x / 512, corner.y / 512);
      expect([coverFor({ mouth: "mouth-sad" }), coverFor({ mouth: "mouth-smile" })]).toEqual([255, 0]);
    },
  );

  it("leaves the plush bare, and has it dyed for a skin tone of the design's own", () => {
    const own = defaultFaceBuilderForTemplate(doll);
    const forehead = (face: FaceBuilderSettings) => alphaAt(designed(face).layer(null)!, 0.5, 0.3);
    // The forehead stays transparent because skin color comes from the plush itself. A different
    // tone is therefore handed on as a dye, from the template's skin to the design's.
    expect(forehead(own)).toBe(0);
    const faceBuilder = { ...own, base: { ...own.base, skinTone: "#7d4932" } };
    const { skinDye } = createTemplateFaceRender(doll, { ...uploaded, faceSource: "face-builder", faceBuilder });
    expect(skinDye).toEqual({ from: doll.faceSlot.skinTone, to: "#7d4932" });
  });

  it("is sewn once for a mood, and serves every view", () => {
    const layers = designed(defaultFaceBuilderForTemplate(doll));
    const mood = { eyes: "happy" } as const;
    const first = layers.layer(mood);
    // Compares the canvases themselves: an equal picture that was sewn again would not pass for
    // the same view-independent layer.
    expect(layers.layer(null) === first).toBe(false);
    expect(layers.layer(mood, "left") === first).toBe(true);
  });

  it("stands in for a photo that has gone missing", () => {
    // The settings ask for an uploaded face, but no photo is passed, so the template's own design
    // is used.
    expect(createTemplateFaceRender(doll, uploaded)).toMatchObject({
      source: "template-default",
      sewn: { settings: defaultFaceBuilderForTemplate(doll) },
    });
  });
});

it.each([
  ["sewn", () => designed(defaultFaceBuilderForTemplate(doll))],
  [
    "printed",
    () =>
      new TemplateFaceLayers(
        createTemplateFaceRender(doll, uploaded, { imageSrc: "photo", skinTone: "#efc5a7" }),
        greyPhoto(),
      ),
  ],
])("keeps the look that a %s face wears until the next one has been sewn between two frames", (_, createLayers) => {
  const betweenFrames: (() => void)[] = [];
  // Collects the idle callbacks instead of running them, so the test decides when the time between
  // two frames comes.
  vi.stubGlobal("requestIdleCallback", (sew: () => void) => betweenFrames.push(sew));
  onTestFinished(() => void vi.unstubAllGlobals());
  const layers = createLayers();
  const [smile, wink] = [{ mouth: "mouth-smile" }, { firstEye: "happy" }] as const;
  // With no look worn yet there is nothing to keep, so the wanted one is returned at once.
  expect(layers.lookInTime(smile, null)).toBe(smile);
  layers.layer(smile);
  // Asking twice before the idle time keeps the smile both times, and must queue the sewing just
  // once.
  expect([layers.lookInTime(wink, smile), layers.lookInTime(wink, smile)]).toEqual([smile, smile]);
  expect(betweenFrames).toHaveLength(1);
  betweenFrames[0]!();
  expect(layers.lookInTime(wink, smile)).toBe(wink);
});

describe("a photo face", () => {
  it("has only the views that were photographed, and ignores a design that is kept beside it", () => {
    const face = createTemplateFaceRender(doll, uploaded, { imageSrc: "photo" });
    const layers = new TemplateFaceLayers(face, greyPhoto(), new Map([["left", greyPhoto()]]));
    expect(face.sewn).toBeNull();
    expect((["front", "left", "right"] as const).map((view) => layers.hasView(view))).toEqual([true, true, false]);
    expect(layers.layer(null, "right")).toBeNull();
  });

  it("fades out towards an ellipse, the sooner the more it is feathered", () => {
    const [crisp, soft] = [0, 1].map((feather) =>
      prepareFaceLayer(greyPhoto(), { ...DEFAULT_FACE_FIT, feather }, null, 128),
    );
    // Halfway across and at 0.85 of the height, a probe is at 0.35 / 0.5 = 0.7 of the mask's
    // radius. Without feather the mask is solid up to 0.78, so alpha is 255. With full feather it
    // is solid up to 0.52 and has dropped to about 0.72 there, an alpha near 183. At 0.95 of the
    // width, the narrower 0.86 scale puts the probe outside the ellipse.
    expect([alphaAt(crisp!, 0.5, 0.5), alphaAt(crisp!, 0.5, 0.85), alphaAt(crisp!, 0.95, 0.5)]).toEqual([255, 255, 0]);
    expect(alphaAt(soft!, 0.5, 0.85)).toBeLessThan(200);
  });

  it("takes the fit's brightness and warmth", () => {
    // The skin-colored rings are transparent at the center, which leaves the filter alone to
    // decide this pixel. Warmth starts at 0 so that brightness can be judged without a tint.
    const center = (change: object) =>
      colorAt(prepareFaceLayer(greyPhoto(), { ...DEFAULT_FACE_FIT, warmth: 0, ...change }, null, 32), 0.5, 0.5);
    // Grey 128 times 1.3 is about 166, and the 96% contrast brings it to about 165.
    expect(center({ brightness: 1.3 })[1]).toBeGreaterThan(155);
    // Full warmth adds 22% sepia, which lifts red above blue on a grey that had them equal.
    const [red = 0, , blue = 0] = center({ warmth: 1 });
    expect(red - blue).toBeGreaterThan(6);
  });
});
