/*
 * Checks by its pixels that the companion covers the point where the weapon is gripped. The
 * picture is looked at before a look is worn, when it must be empty there, and then again and
 * again until the look has loaded.
 */
import { expect, it, vi } from "vitest";
import { FASHION_GIRL_TEMPLATE_ID } from "../../../character/templates/template-ids";
import { templateCharacter } from "../../../pet-window/canvas/window/pet-stage.fixture";
import { lookOfProject } from "../../../pet-window/project/window/project-look";
import { buildWeaponAttackProfile } from "../../../rig/combat/attack-profiles";
import { ATTACK_DIRECTIONS } from "../../../rig/equipment/attack-directions";
import { buildWeaponStateKey, parseWeaponState } from "../../../rig/equipment/state-keys";
import { drawn, pixelAt } from "../../../shell/window/pixels.fixture";
import { layoutTrainingScene, TRAINING_CANVAS } from "../training-scene";
import { Trainee } from "./trainee";

it("has the companion's hand on the grip, wherever the blow goes", async () => {
  const trainee = new Trainee();
  const at = (direction: (typeof ATTACK_DIRECTIONS)[number], progress: number) => {
    const attack = parseWeaponState(buildWeaponStateKey("moon-curved-blade", direction.id))!;
    const scene = layoutTrainingScene(buildWeaponAttackProfile(attack));
    const { width, height } = TRAINING_CANVAS;
    const picture = drawn(width, height, (context) => trainee.draw(context, attack, scene, progress));
    const { x, y } = scene.attackerPosition;
    // The fourth channel is opacity, from 0 to 255. The weapon isn't drawn here, so it can't be
    // what covers the grip.
    return pixelAt(picture, Math.round(x), Math.round(y))[3]!;
  };
  expect(at(ATTACK_DIRECTIONS[0], 0.5)).toBe(0);

  trainee.wear(lookOfProject(templateCharacter({ templateId: FASHION_GIRL_TEMPLATE_ID }))!);
  // Its arms can be moved only when all its parts are there.
  const holdsOn = () =>
    ATTACK_DIRECTIONS.every((direction) => [0, 0.2, 0.3, 0.5, 0.7].every((progress) => at(direction, progress) > 200));
  // Loading gives no promise to wait for, so the pixels are polled. Each new direction begins at
  // progress 0 again, which restarts the companion's clip.
  await vi.waitUntil(holdsOn, { timeout: 50_000, interval: 300 });
  trainee.release();
});
