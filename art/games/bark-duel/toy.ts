/*
 * Builds a whole sitting toy from a breed and a pose. sewBreed bundles the stage, pose and a coat
 * maker into one sewing, which is handed to each part and to the breed's own callbacks. The sitter
 * then works from back to front, because whatever is sewn later covers what came before: tail,
 * body, standing forelegs, chest, head, held things and lifted forelegs.
 */
import { mixHex } from "../../../src/shell/color";
import { shadowed } from "../../felt/materials";
import { chain, rotation, scaling, translation } from "../../felt/matrix";
import { points } from "../../felt/outlines";
import { softPatch } from "../../felt/paint";
import type { Brush } from "../../felt/piece";
import { bothSides, type Side, type Vec } from "../../felt/points";
import { ellipse, tube } from "../../felt/shapes";
import { yarn } from "../../world/kit/cloth";
import type { Diorama } from "../../world/kit/diorama";
import { fur } from "../kit/plush";
import type { Breed, Pose, Sewing } from "./breed";
import { sewFace } from "./face";
import { pawPads } from "./parts";

/**
 * The floor on which toys sit. Size and build are scaled from this height, so small and large
 * breeds share one ground line.
 */
export const GROUND = 492;
const NECK = 320;
const SKULL = [ellipse(0, 206, 144, 118), ellipse(0, 242, 160, 86)];

function sewingFor(stage: Diorama, { tint, pile }: Breed, pose: Pose): Sewing {
  // Curly breeds swap the strands for sherpa cloth, and the undefined fur removes what fur(tint)
  // set. Others get strands of 16 with a pile and 8 without.
  const cloth =
    pile === "curly"
      ? { ...fur(tint), fur: undefined, material: "sherpa" as const, fiberSize: 1.5, fuzz: 4 }
      : fur(tint, [0, pile ? 0.8 : 0.35], { length: pile ? 16 : 8 });
  return {
    stage,
    pose,
    // The caller's style is spread last and so wins over the cloth and the shadow, as the head's
    // deeper shadow does.
    coat: (color, puff, style) => ({ color, puff, ...cloth, ...shadowed(0.42, 8, 4), ...style }),
  };
}

function body({ stage, pose, coat }: Sewing, breed: Breed): void {
  const [wide, tall] = breed.build ?? [1, 1];
  // Turns a height above the ground into a stage position: 104 becomes 388 for a tall of 1 and
  // 408.8 for 0.8, so a short build shrinks towards the floor.
  const y = (height: number) => GROUND - height * tall;
  const paint: Brush = (context) => {
    softPatch(context, breed.pale, 0, y(100), 70 * wide, 96 * tall, 0, 0.62);
    breed.markings?.(context);
  };
  stage.piece(
    [ellipse(0, y(104), 92 * wide, 86 * tall), ellipse(0, y(66), 116 * wide, 62 * tall)],
    coat(breed.fur, 70, { paint }),
  );
  bothSides((side) =>
    stage.at(rotation(-side * pose.kick, side * 50, 420), () => {
      const x = side * (116 * wide - 4);
      stage.piece(ellipse(x, 452, 38, 42, side * 14), coat(breed.socks ?? breed.pale, 30));
      pawPads(stage, [x + side * 2, 456, 0.9, side * 14]);
    }),
  );
}

function foreleg({ stage, coat }: Sewing, breed: Breed, side: Side, lifted: Vec | null): void {
  const [wide, tall] = breed.build ?? [1, 1];
  // 172 is the distance from the neck to the ground. A tall of 0.8 lowers the shoulders by 34.4,
  // and sitter moves the chest and head by the same amount.
  const sink = 172 * (1 - tall);
  const root: Vec = lifted ? [side * 84 * wide, 362 + sink] : [side * 52 * wide, 362 + sink];
  // A lifted paw sinks with the body but stops at 456: in the beaten pose, 440 + 34.4 would be
  // 474.4.
  const [x, y] = lifted ? [lifted[0], Math.min(456, lifted[1] + sink)] : [side * 40 * wide, 464];
  const paint: Brush = (context) => softPatch(context, breed.socks ?? breed.pale, x, y, 62, 62, 0, 0.7);
  const melt = [...root, root[0] + (x - root[0]) * 0.4, root[1] + (y - root[1]) * 0.4] as const;
  const leg = [
    tube([
      [...root, 29],
      [x, y, 28],
    ]),
    ellipse(x, y, 34, 30),
  ];
  stage.piece(leg, coat(mixHex(breed.fur, "#5a2a3a", 0.04), 28, { paint, melt }));
  // A lifted paw shows its pads, while a standing one gets two threads that part its toes.
  if (lifted) pawPads(stage, [x, y + 2, 0.7, side * 20]);
  else
    for (const toe of [-10, 10])
      yarn(stage, points(`${x + toe},474 ${x + toe},488`), mixHex(breed.socks ?? breed.pale, "#6b3a34", 0.5), 3.4);
}

function head(sewing: Sewing, breed: Breed): void {
  const { stage, pose, coat } = sewing;
  const [rootX, rootY] = breed.earRoot;
  // The mirroring comes first in the chain, so one ear root and one angle serve both sides.
  // Hanging ears turn the opposite way.
  const ears = () =>
    bothSides((side) =>
      stage.at(
        chain(scaling(side, 1), translation(rootX, rootY), rotation(breed.earsHang ? -pose.ears : pose.ears)),
        () => breed.ear(sewing, side),
      ),
    );
  const paint: Brush = (context) => {
    // The mask moves by the same look as the face sewn below, so the markings stay in place around
    // the eyes.
    context.translate(...pose.look);
    breed.mask?.(context);
  };
  // Upright ears go behind the skull, whereas hanging ones are sewn after the face and fall over
  // it.
  if (!breed.earsHang) ears();
  stage.piece(breed.skull ?? SKULL, coat(breed.fur, 110, { height: 0.95, paint, ...shadowed(0.5, 10, 8) }));
  stage.put(pose.look, () => sewFace(sewing, breed));
  if (breed.earsHang) ears();
  breed.top?.(sewing);
}

function sitter(sewing: Sewing, breed: Breed): void {
  const { stage, pose } = sewing;
  const [wide, tall] = breed.build ?? [1, 1];
  const forelegs = (lifted: boolean) =>
    bothSides((side) => {
      const paw = pose.paws[side > 0 ? 1 : 0];
      // Of the two passes, just one matches each foreleg: standing legs go behind the chest and
      // head, lifted ones in front of whatever the toy holds.
      if (lifted === (paw !== null)) foreleg(sewing, breed, side, paw);
    });
  stage.put([84 * wide, 436, 1, pose.wag], () => breed.tail?.(sewing));
  body(sewing, breed);
  forelegs(false);
  stage.put([0, 172 * (1 - tall)], () => {
    breed.chest?.(sewing);
    stage.at(chain(translation(0, pose.duck), rotation(pose.tilt, 0, NECK)), () => head(sewing, breed));
    pose.holds?.(sewing);
  });
  forelegs(true);
}

export function sewBreed(stage: Diorama, breed: Breed, pose: Pose, isSkill: boolean): void {
  const sewing = sewingFor(stage, breed, pose);
  const sewToy = () => sitter(sewing, breed);
  // Scales about the ground line: at a size of 0.8 the floor stays at 492 while the neck moves
  // from 320 to 354.4. A breed's skill scene receives sewToy and decides when the toy itself is
  // sewn.
  stage.at(chain(translation(0, GROUND), scaling(breed.size ?? 1), translation(0, -GROUND)), () =>
    isSkill && breed.skillScene ? breed.skillScene(sewing, sewToy) : sewToy(),
  );
}
