// Attacks and blocks on the dolls, as the pet canvas composes them. Each cell is the whole window.
import { FASHION_GIRL_TEMPLATE_ID, RED_SCARF_TEMPLATE_ID } from "../../src/character/templates/template-ids";
import { PetStage, templateCharacter } from "../../src/pet-window/canvas/window/pet-stage.fixture";
import type { AnimationState } from "../../src/rig/clips/clip";
import { ATTACK_DIRECTIONS, type AttackDirectionId } from "../../src/rig/equipment/attack-directions";
import { SHIELD_CATALOG } from "../../src/rig/equipment/shield-catalog";
import { buildShieldStateKey, buildWeaponStateKey } from "../../src/rig/equipment/state-keys";
import { WEAPON_CATALOG } from "../../src/rig/equipment/weapon-catalog";
import { type SheetCell, type SheetRow, writeContactSheet } from "../kit/contact-sheet";

/**
 * Plays attacks and shield actions on a real pet stage and copies its whole canvas into each cell.
 * Every doll has one stage, shared by all its cells, so a cell must set the state, let time pass
 * and copy the canvas in one go, before the next cell moves the stage on. stripOf follows one
 * state through time and directionsOf one weapon through all directions; both build their rows
 * from cellOf.
 */
const DOLLS = { red: RED_SCARF_TEMPLATE_ID, purple: FASHION_GIRL_TEMPLATE_ID };
const SCALE = 0.7;
/**
 * The moments lie closest together between 0.43 and 0.6, around BLOW.
 */
const STRIP = [0.08, 0.2, 0.32, 0.43, 0.52, 0.6, 0.72, 0.88];
const BLOW = 0.55;
/** Longer than a dissolve. */
const SETTLING_MS = 300;

/**
 * Nothing is rendered until draw is called, and draw never waits in between. An await here would
 * let another cell change the shared stage before the copy.
 */
function cellOf(stage: PetStage, state: AnimationState, progress: number, label?: string): SheetCell {
  return {
    label,
    draw(context) {
      // The stage still holds the state of the cell drawn before. The preview is set first, and
      // then 600 ms pass in two steps, so that the copy does not catch a dissolve out of the old
      // state.
      stage.engine.previewAt(state, progress);
      stage.step(SETTLING_MS);
      stage.step(SETTLING_MS);
      const { canvas } = stage.context;
      context.drawImage(canvas, 0, 0);
      // A faint outline shows where the window ends, and so whether a weapon is cut off by it.
      context.strokeStyle = "rgba(255, 255, 255, 0.3)";
      context.strokeRect(0, 0, canvas.width, canvas.height);
    },
  };
}

/**
 * The stage's canvas itself serves as the cell size, so each copy fills its cell without scaling.
 */
const rowOf = (stage: PetStage, cells: SheetCell[]): SheetRow => ({ cellSize: stage.context.canvas, cells });

/**
 * Only the first cell carries the state's name, as a title for the whole row.
 */
function stripOf(stage: PetStage, state: AnimationState): SheetRow {
  return rowOf(
    stage,
    STRIP.map((progress, index) => cellOf(stage, state, progress, index === 0 ? state : undefined)),
  );
}

function directionsOf(stage: PetStage, weaponId: string, progress: number): SheetRow {
  const cell = (id: AttackDirectionId) => cellOf(stage, buildWeaponStateKey(weaponId, id), progress, id);
  return rowOf(
    stage,
    ATTACK_DIRECTIONS.map(({ id }) => cell(id)),
  );
}

export async function writeDollSheets(direction: AttackDirectionId): Promise<void> {
  for (const [name, templateId] of Object.entries(DOLLS)) {
    const stage = await PetStage.open(templateCharacter({ templateId }), SCALE);
    // Each doll swings one variant of the weapons, red the second and purple the first, so no
    // weapon appears in the swings of both.
    const variant = name === "red" ? 2 : 1;
    const weapons = WEAPON_CATALOG.filter((weapon) => weapon.variant === variant);
    const swings = weapons.map(({ id }) => stripOf(stage, buildWeaponStateKey(id, direction)));
    // The first five weapons go on one sheet and the rest on the other, one row of eight moments
    // each.
    await writeContactSheet(`equipment-${name}-swings-1`, swings.slice(0, 5));
    await writeContactSheet(`equipment-${name}-swings-2`, swings.slice(5));
    // The blade is shown in all directions twice, at 0.32, which is also the third moment of a
    // strip, and at BLOW. These rows are the same for both dolls, whatever their variant.
    await writeContactSheet(`equipment-${name}-directions`, [
      directionsOf(stage, "moon-curved-blade", 0.32),
      directionsOf(stage, "moon-curved-blade", BLOW),
      directionsOf(stage, "sky-halberd", BLOW),
      rowOf(
        stage,
        SHIELD_CATALOG.map(({ id }) => cellOf(stage, buildShieldStateKey(id, "block"), 0.36, id)),
      ),
      stripOf(stage, buildShieldStateKey("royal-kite-shield", "parry")),
    ]);
  }
}
