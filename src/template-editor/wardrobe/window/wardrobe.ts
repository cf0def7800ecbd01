/*
 * Turns presses in the wardrobe into changes of the draft and keeps the action preview in step.
 * Each change of appearance passes through dress, which merges it and hands it to the store.
 * Equipping then plays a move with the new item, and unequipping stops the preview.
 */
import type { TemplateAppearance } from "../../../character/project/template-appearance";
import type { AttackDirectionId } from "../../../rig/equipment/attack-directions";
import type { ShieldActionId, ShieldDefinition } from "../../../rig/equipment/shield-catalog";
import { shieldNames } from "../../../rig/equipment/shield-texts";
import { buildShieldStateKey, buildWeaponStateKey } from "../../../rig/equipment/state-keys";
import type { WeaponDefinition } from "../../../rig/equipment/weapon-catalog";
import { attackLabels, weaponNames } from "../../../rig/equipment/weapon-texts";
import { defaultAppearance } from "../../character-draft";
import type { EditorStatus } from "../../editor-status";
import type { ActionPreview } from "../../preview/window/action-preview";
import type { EditorStore } from "../../window/editor-store";
import { type ColorStorage, pushRecentColor, saveTemplateColorHistory } from "../colors";
import { wardrobeTexts } from "../wardrobe-texts";

/** The changes to what the draft wears and holds. */
export class Wardrobe {
  constructor(
    private readonly store: EditorStore,
    private readonly preview: ActionPreview,
    private readonly storage: ColorStorage,
  ) {}

  /**
   * The store replaces the appearance as a whole, so the old one is spread in first and fields
   * missing from the change survive. A null does overwrite, which is how an item is taken off.
   * Passing a status also clears the shown error; without one, both stay.
   */
  dress(change: Partial<TemplateAppearance>, status?: EditorStatus): void {
    this.store.edit({ appearance: { ...this.store.state.draft.appearance, ...change } }, status);
  }

  /**
   * Merged like any other change, so a field that defaultAppearance left out would keep its
   * present value.
   */
  restoreDefaults(): void {
    this.dress(defaultAppearance(this.store.template));
  }

  /** Call with the color at which a drag or some typing has ended, not with those on its way. */
  keepAccentColor(accentColor: string): void {
    // The same new list goes to storage and into the state, so the two agree.
    const colorHistory = pushRecentColor(this.store.state.colorHistory, accentColor);
    saveTemplateColorHistory(colorHistory, this.storage);
    this.store.set({ colorHistory });
    this.dress({ accentColor });
  }

  /** Equips the weapon and shows its attack. */
  attackWith({ id }: WeaponDefinition, attackDirection: AttackDirectionId = this.store.state.attackDirection): void {
    // The default direction is read at each call, so equipping another weapon repeats the last
    // direction used.
    this.dress({ weaponId: id });
    this.store.set({ attackDirection });
    this.preview.play(buildWeaponStateKey(id, attackDirection), [weaponNames[id], attackLabels[attackDirection]]);
  }

  /** Equips the shield and shows one of its actions. */
  guardWith({ id }: ShieldDefinition, action: ShieldActionId = "block"): void {
    // Unlike the attack direction, the action is not stored, so the next call without one shows
    // "block" again.
    this.dress({ shieldId: id });
    this.preview.play(buildShieldStateKey(id, action), [shieldNames[id], wardrobeTexts[action]]);
  }

  /**
   * Stops the preview because it may still be playing this weapon's attack. The attack direction
   * stays in the state and applies to the next weapon.
   */
  removeWeapon(): void {
    this.dress({ weaponId: null }, { key: "unequipWeaponStatus" });
    this.preview.stop();
  }

  removeShield(): void {
    this.dress({ shieldId: null }, { key: "unequipShieldStatus" });
    this.preview.stop();
  }
}
