/*
 * Times how long a template face, the effects of expressions and the celebration particles take to
 * draw on one surface of 300 by 350, in Node and without a browser. The canvas import brings in no
 * names and stands first, so it is evaluated before the modules below it. Each figure goes through
 * one helper that clears the surface, draws and reads a pixel. The face layers, the effect
 * renderer and the particles live on between calls, so whatever they keep counts as it would in a
 * running pet.
 */
import "../tools/node-canvas";
import { statesOf } from "../src/actions/actions";
import { EXPRESSIONS } from "../src/actions/expressions";
import { createTemplateFaceRender } from "../src/character/face/template-face-render";
import { drawFaceLayerInBox } from "../src/character/face/window/face-placement";
import { TemplateFaceLayers } from "../src/character/face/window/template-face-layers";
import { expressionAnchorForBone } from "../src/character/overlays/expression-anchor";
import { ExpressionEffectRenderer } from "../src/character/overlays/window/expression-effect-renderer";
import { PetParticleSystem } from "../src/character/overlays/window/pet-particle-system";
import { DEFAULT_FACE_FIT } from "../src/character/project/face-fit";
import { DEFAULT_TEMPLATE } from "../src/character/templates/template-catalog";
import { type Context2D, createSurface } from "../src/shell/window/surface";
import { type Figure, timePerCall } from "./figure";

export function measure(): Figure[] {
  const context = createSurface(300, 350);
  const face = createTemplateFaceRender(DEFAULT_TEMPLATE, {
    faceSource: "template-default",
    fit: DEFAULT_FACE_FIT,
    faceBuilder: null,
  });
  const layers = new TemplateFaceLayers(face);
  const anchor = expressionAnchorForBone([1, 0, 0, 1, 150, 150], face, 300, 300);
  const renderer = new ExpressionEffectRenderer();
  const particles = new PetParticleSystem();
  const states = statesOf(EXPRESSIONS);
  // Wraps around, so a figure can ask for more calls than there are states.
  const cueAt = (index: number) => states[index % states.length]!;

  /** A canvas only notes its commands; reading a pixel makes it carry them out. */
  const time = (
    name: string,
    goal: number,
    calls: number,
    draw: (context: Context2D, index: number) => void,
  ): Figure => {
    const value = timePerCall(calls, (index) => {
      context.clearRect(0, 0, 300, 350);
      draw(context, index);
      context.getImageData(0, 0, 1, 1);
    });
    return { name, value, unit: "ms", goal };
  };
  // Without a layer nothing is drawn, and the figure then holds only the clearing and the reading.
  const drawFace = (context: Context2D, layer: OffscreenCanvas | null) => {
    // Puts the origin in the middle of the surface.
    context.setTransform(1, 0, 0, 1, 150, 175);
    if (layer) drawFaceLayerInBox(context, layer, face.slot, face.fit, 300, 300);
    // The next call clears from (0, 0). With the transform still set, it would start at the middle
    // and leave the old face in the other three quarters.
    context.resetTransform();
  };

  return [
    time("face, each frame", 0.3, 200, (context) => drawFace(context, layers.layer(null))),
    time("face, first frame of a mood", 12, 22, (context, index) =>
      drawFace(context, layers.layer(EXPRESSIONS[cueAt(index)].mood)),
    ),
    time("expression, each frame", 0.4, 220, (context, index) =>
      renderer.renderAction(context, cueAt(index), anchor, index * 16),
    ),
    time("celebration particles, each frame", 0.5, 200, (context) => {
      // A new burst starts only when the last particle is gone, so bursts don't pile up and the
      // figure averages over a burst's whole life, its thin end included.
      if (particles.count === 0) particles.emitCelebration(150, 170);
      particles.update();
      particles.render(context);
    }),
  ];
}
