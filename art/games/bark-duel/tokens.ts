// Small felt things around their middle, each about 200 across: shots, meter pips and the breeds' props.
import type { DuelToken } from "../../../src/games/bark-duel/bark-duel-art";
import { stitch } from "../../felt/needlework";
import { bead, button, star } from "../../felt/notions";
import { bend, cord, outline, points, steps, symmetric } from "../../felt/outlines";
import { stripes } from "../../felt/patterns";
import { hem, type Polygon } from "../../felt/points";
import { ellipse, flower, frameShape, starShape } from "../../felt/shapes";
import { felt, fleece, INK, wool, yarn } from "../../world/kit/cloth";
import { type Diorama, prop } from "../../world/kit/diorama";
import { tuft } from "../kit/plush";
import { pawPads } from "./parts";

/**
 * The rim's color returns in the stitches, which run 7 inside the edge of the white middle.
 */
function badge(stage: Diorama, shape: Polygon, rim: string, middle: Polygon): void {
  stage.piece(shape, felt(rim, 14));
  stage.piece(middle, felt(INK.white, 18, { height: 0.5 }));
  stitch(stage, hem(middle, 7), { closed: true, length: 8, gap: 6, width: 2.8, color: rim });
}

/**
 * The satisfies clause demands an entry for every token yet keeps each prop's own type, so other
 * modules can call one directly, as the garden does with the bone.
 */
export const TOKENS = {
  bubble: prop((stage) => badge(stage, flower(0, 0, 11, 26, 76), INK.gold, ellipse(0, 0, 84, 78))),
  shout: prop((stage) => badge(stage, starShape(0, 0, 112, 12, 0.74), INK.coral, ellipse(0, 0, 78, 72))),
  ring: prop((stage) =>
    stage.piece(frameShape(flower(0, 0, 12, 25, 72), ellipse(0, 0, 46)), { ...wool("#f78fb0", 24), fiberSize: 1.6 }),
  ),
  scream: prop((stage) => {
    stage.piece(starShape(0, 0, 110, 9, 0.52), felt(INK.red, 20));
    // The yellow star is smaller and turned against the red one, so that their points do not line
    // up.
    stage.piece(starShape(0, 0, 76, 9, 0.62, 0.35), felt(INK.sun, 20));
    // This cord narrows from 12 to 6 and, with the dot below it, forms an exclamation mark.
    stage.piece(cord("2,-38,12 0,8,6"), felt(INK.red, 8));
    stage.piece(ellipse(0, 32, 10), felt(INK.red, 8));
  }),
  pillow: prop((stage) => {
    const shape = symmetric("0,-58 60,-62 102,-76! 92,0 102,76! 60,62 0,58");
    stage.piece(
      shape,
      felt("#f6f0ff", 44, {
        paint: stripes("#b79ae0", 34, 15),
        bumpDepth: 10,
        // The tuft is centered where the button is sewn afterwards, so the cloth seems pulled in
        // by it.
        bump: (context) => tuft(context, 0, 0, 60),
      }),
    );
    button(stage, 0, 0, 13, INK.gold);
  }),
  bone: prop((stage) => {
    // Knobs of radius 32 at 62 from the middle make the bone 188 long before it is turned.
    const knobs = points("-62,-24 -62,24 62,-24 62,24").map(([x, y]) => ellipse(x, y, 32));
    stage.put([0, 0, 1, -30], () => stage.piece([cord("-60,0 60,0", 26), ...knobs], felt("#f6d9a4", 26)));
  }),
  sheep: prop((stage) => {
    // The legs go first, so that the wool covers their upper ends.
    for (const x of [-34, 34]) stage.piece(cord(`${x},40 ${x},84`, 13), felt(INK.slate, 10));
    stage.piece(flower(0, -6, 9, 30, 56), wool(INK.white, 40));
    stage.piece(
      [ellipse(0, 4, 34, 40), ellipse(-44, -14, 22, 11, 24), ellipse(44, -14, 22, 11, -24)],
      fleece("#8a7480", 22),
    );
    for (const x of [-14, 14]) bead(stage, x, 2, 7, 8);
  }),
  puff: prop((stage) => {
    // The outer streaks start further in than the middle one, at -81 instead of -98. All three
    // thicken towards the cloud, which is then sewn over their ends.
    for (const y of steps(-34, 34, 34))
      stage.piece(cord(`${-98 + Math.abs(y) / 2},${y},4 0,${y},13`), felt(INK.blue, 9));
    stage.piece(flower(32, 0, 6, 30, 38), wool("#d8eef8", 30));
  }),
  paw: prop((stage) => pawPads(stage, [0, 8, 3.4], "#ee8492")),
  note: prop((stage) => {
    // Each stem below starts 24 to the right of its head's middle and 4 above it, so a head and
    // its stem must be moved together.
    const heads = [ellipse(-52, 58, 34, 27, -20), ellipse(44, 42, 34, 27, -20)];
    stage.piece(
      [...heads, cord("-28,54 -28,-62", 10), cord("68,38 68,-78", 10), cord("-22,-56 62,-72", 17)],
      felt("#9a6ad0", 16),
    );
  }),
  fish: prop((stage) => {
    // The tail reaches in to x = 40 and the body out to 62, so the body, sewn second, hides the
    // join.
    stage.piece(outline("40,0! 100,-48! 88,0 100,48!"), felt("#4a9ac4", 14));
    stage.piece(outline("-100,0 -56,-48 10,-44 62,0! 10,44 -56,48"), felt(INK.blue, 36));
    yarn(stage, bend(-62, 0, 36, 40, -60, 60), INK.thread, 5);
    bead(stage, -62, -10, 10);
  }),
  sparkle: prop((stage) => {
    // The small pink star follows the large one and lies on top wherever they meet.
    star(stage, -10, 10, 92, "#ffcb3d", { points: 4, notch: 0.4 });
    star(stage, 62, -58, 38, INK.pink, { points: 4, notch: 0.4 });
  }),
} satisfies Record<DuelToken, unknown>;

/**
 * The lenses sit 72 from the middle, the same distance as the eyes in the face. The rims run from
 * 20 to 31 on their inner sides, and the bridge ends at 26, within that band.
 */
export const spectacles = prop((stage) => {
  for (const x of [-72, 72])
    stage.piece(frameShape(ellipse(x, 0, 52), ellipse(x, 0, 41)), felt(INK.gold, 5, { material: "brass" }));
  stage.piece(cord("-26,-8 0,-16 26,-8", 5), felt(INK.gold, 5, { material: "brass" }));
});
