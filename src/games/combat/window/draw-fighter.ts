/*
 * Builds the picture of one fighter for one frame. stageFighter settles the pose first, and its
 * result goes to drawFighter here and to the code that places the weapon, so body and gear follow
 * the same pose. drawFighter carries the canvas to the fighter's place, then draws its live
 * companion, else its still picture, else a mascot token once loading is over. The hit flash and
 * the dizzy stars are laid over that in arena coordinates, outside the body's transform. The
 * shadow needs no pose.
 */
import { starShape } from "../../../felt/window/motifs";
import { faded, paint, rubIn } from "../../../felt/window/needlework";
import { at } from "../../../felt/window/notions";
import { stageSizeAt } from "../../../pet-window/canvas/render-surface";
import type { ActorHands } from "../../../pet-window/figure/window/figure-frame";
import type { MotionMode } from "../../../rig/equipment/effect-quality";
import type { Point } from "../../../shell/geometry";
import { TAU } from "../../../shell/numbers";
import type { Context2D } from "../../../shell/window/surface";
import { drawStanding } from "../../kit/window/canvas/game-pictures";
import { drawMascotToken } from "../../kit/window/canvas/mascot-token";
import type { LiveCompanion } from "../../kit/window/live-companion";
import type { CombatArenaState } from "../rules/arena-state";
import { HIT_FLASH_MS } from "../rules/contact";
import { ARENA_GROUND_Y, ARENA_WIDTH, type CombatFighter } from "../rules/fighter";
import { bodyPose, STANDS_BACK } from "../staging/body-pose";
import { roleOf } from "../staging/combat-acting";
import { weaponReach } from "../staging/weapon-pose";
import { handsOf, MITTEN_COLORS } from "./draw-gear";
import type { FighterBody, StagedFighter } from "./fighter-bodies";
import { BODY_SIZE, standingOf } from "./live-body";

/** Extra sharpness for when the camera closes in. */
const CLOSE_UP = 1.2;

/** A still picture and an animal have no clips for striking, so they are leaned and squashed instead. */
const isStill = ({ live }: FighterBody) => !live?.isHuman;

export function stageFighter(
  state: CombatArenaState,
  fighter: CombatFighter,
  body: FighterBody,
  motion: MotionMode,
): StagedFighter {
  const pose = bodyPose(state, fighter, isStill(body), motion === "reduced");
  // An animal can't stretch out an arm, so its whole body goes along with the weapon.
  if (pose.doing === "attack" && body.live?.isHuman === false) pose.ahead += weaponReach(state, fighter);
  // Thrown on its back, an animal that is longer than high would hang through the floor. It lies down instead.
  const isLying = pose.doing === "down" && body.live?.isHuman === false && !body.live.isUpright;
  // Must come after the steps above, as it wipes out what they gave. `doing` and `progress` stay,
  // so drawFighter still knows the fighter as beaten.
  if (isLying) Object.assign(pose, { ahead: 0, lift: 0, lean: 0 });
  return { fighter, body, pose, isLying };
}

export function drawFighterShadow(context: Context2D, { position, facing }: CombatFighter): void {
  // The shadow shrinks as the fighter rises: on the ground the scale is 1, at 110 above it 0.5,
  // and from about 136 up it stays at 0.38.
  const scale = Math.max(0.38, 1 - (ARENA_GROUND_Y - position.y) / 220);
  rubIn(context, [position.x - facing * STANDS_BACK, ARENA_GROUND_Y], [58 * scale, 13 * scale], "#4a1c30", 0.5, 0.35);
}

/** Draws the companion on the origin, facing right. Without `hands` it is the last frame's picture. */
function drawLive(context: Context2D, companion: LiveCompanion, hands: ActorHands | null): void {
  const { scale, middle, soles } = standingOf(companion);
  if (hands) {
    // Hands come in arena units from the feet, while the companion counts in units of its own
    // stage. At a scale of 0.5, a hand 20 ahead of the feet lands 40 to the right of `middle`.
    const onStage = ([side, { x, y }]: [string, Point]) => [side, { x: middle + x / scale, y: soles + y / scale }];
    // Canvas pixels for each unit of the companion's stage, rounded up to quarters below: 1.3
    // becomes 1.5. The size thus changes in steps, not with every small change of scale.
    const sharpness = (CLOSE_UP * scale * context.canvas.width) / ARENA_WIDTH;
    companion.drawActor(
      stageSizeAt(Math.ceil(4 * sharpness) / 4),
      Object.fromEntries(Object.entries(hands).map(onStage)),
    );
  }
  const { width, height } = stageSizeAt(scale);
  if (companion.picture) context.drawImage(companion.picture, -middle * scale, -soles * scale, width, height);
}

function drawDizzyStars(context: Context2D, x: number, y: number, timeMs: number): void {
  for (const index of [0, 1, 2]) {
    // The stars are a third of a turn apart and go round in about 1.07 seconds. The same sine sets
    // height and size, so a star is largest, 1.1, at the lowest point of its path and smallest,
    // 0.7, at the highest.
    const turn = timeMs / 170 + (index * TAU) / 3;
    at(context, [x + 36 * Math.cos(turn), y + 9 * Math.sin(turn)], turn / 3, 0.9 + 0.2 * Math.sin(turn), () =>
      paint(context, starShape(9), "#ffd866"),
    );
  }
}

/** A live fighter is posed anew only if `isItsTurn`, but changes its place in every frame. */
export function drawFighter(
  context: Context2D,
  state: CombatArenaState,
  { fighter, body, pose, isLying }: StagedFighter,
  motion: MotionMode,
  isItsTurn: boolean,
): void {
  const {
    position: { x, y },
    facing,
  } = fighter;
  const { live } = body;
  faded(context, pose.doing === "evade" ? 0.8 : 1, () => {
    // The order matters. Mirroring before the lean makes a positive lean tip forward for either
    // facing, and squashing innermost keeps the feet on the origin. muzzleOf reckons with the same
    // steps, so a change here must be made there too.
    context.translate(x + facing * (pose.ahead - STANDS_BACK), y - pose.lift);
    context.scale(facing, 1);
    context.rotate(pose.lean);
    context.scale(1 + pose.squash, 1 - pose.squash);
    if (live) {
      // Without a picture from an earlier frame there would be nothing to show, so the first pose
      // is made even out of turn.
      const moves = isItsTurn || !live.picture;
      if (moves) live.play(roleOf(state, fighter, pose, { isHuman: live.isHuman, isLying }), state.elapsedMs);
      drawLive(context, live, moves ? handsOf(state, fighter, pose, motion) : null);
    } else if (body.still) drawStanding(context, body.still, 0, 2, BODY_SIZE);
    else if (!body.isLoading) drawMascotToken(context, 0, -84, 168, { accent: MITTEN_COLORS[fighter.id] });
  });
  // The flash fades in step with the time left: with half of HIT_FLASH_MS to go, its strength is
  // 0.16. A fighter in any defense gets none.
  if (fighter.hitFlashMs > 0 && fighter.defenseMode === "none")
    rubIn(context, [x, y - 100], [76, 96], "#fff2cc", (0.32 * fighter.hitFlashMs) / HIT_FLASH_MS, 0.2);

  // With reduced motion the time stands at zero, so the stars are shown but don't circle.
  const timeMs = motion === "reduced" ? 0 : state.elapsedMs;
  if (pose.doing === "stunned" || pose.doing === "guardBroken")
    drawDizzyStars(context, x - facing * STANDS_BACK, y - 206, timeMs);
  if (pose.doing === "down" && pose.progress === 1) {
    // A still picture or an upright animal ends on its back, with its head far behind its feet, so
    // the stars move back by 130. An animal lying on its belly keeps them over its usual place.
    const isOnItsBack = isStill(body) && !isLying;
    drawDizzyStars(context, x - facing * (isOnItsBack ? 130 : STANDS_BACK), y - (isStill(body) ? 112 : 180), timeMs);
  }
}
