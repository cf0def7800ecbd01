/*
 * Builds the equipment menu from the real catalogs and reads it as a user would, by its labels,
 * then clicks entries and looks at the state keys that reach a mock trigger. The expected counts
 * of 30 weapons and 8 shields therefore change with the catalogs.
 */
import { describe, expect, it, vi } from "vitest";
import { isShieldState, isWeaponState } from "../../rig/equipment/state-keys";
import type { DesktopLocale } from "../../shell/locale";
import { equipmentEntry } from "./equipment-menu";
import { allEntries, entryAt, linesOf } from "./menu-entry.fixture";

/**
 * The entry may be null by its type; an empty list then makes the expectations fail instead of the
 * access.
 */
function menuOf(locale: DesktopLocale, weaponId: string | null, shieldId: string | null) {
  const trigger = vi.fn();
  const entry = equipmentEntry(locale, { weaponId, shieldId }, trigger);
  return { trigger, menu: entry?.submenu ?? [] };
}

describe("the equipment menu", () => {
  it("puts what is equipped before its library, and ticks it there", () => {
    const { menu, trigger } = menuOf("zh-CN", "sun-greatsword", "azure-aegis-shield");
    expect(linesOf(menu)).toEqual([
      "⚔️ 已装备 · 曜金巨剑",
      "🗡️ 八向武器库（30 把）",
      "🛡️ 已装备 · 苍穹圣盾",
      "🛡️ 盾牌库（8 面）",
    ]);
    // The equipped sword is ticked in its usual place, third, and is not moved to the top.
    expect(linesOf(entryAt(menu, "武器库", "⚔️ 剑（3 种）").submenu)).toEqual(["霜华长剑", "碧影细剑", "✓ 曜金巨剑"]);
    expect(entryAt(menu, "盾牌库", "✓ 苍穹圣盾 · 辉光守护").toolTip).toBe(
      "翼状圣徽与苍蓝能量共同形成最全面的守护。 防区 190°，耐力 16.5/秒。",
    );

    entryAt(menu, "武器库", "刀", "朔月弯刀", "右上方向攻击").click?.();
    // Both equipped entries begin with the same words, so the path needs the start of the shield's
    // name to tell them apart.
    entryAt(menu, "已装备 · 苍穹", "✦ 盾击弹反").click?.();
    expect(trigger.mock.calls).toEqual([["weapon:moon-curved-blade:upRight"], ["shield:azure-aegis-shield:parry"]]);
  });

  it("offers every attack and defence once when nothing known is equipped", () => {
    // An unknown id and null must have the same effect: only the two libraries remain.
    const { menu, trigger } = menuOf("en", "rusty-blade", null);
    expect(linesOf(menu)).toEqual(["🗡️ Armory (30 weapons)", "🛡️ Shields (8)"]);
    expect(linesOf(allEntries(menu)).join()).not.toMatch(/✓|\p{Script=Han}/u);

    for (const entry of allEntries(menu)) entry.click?.();
    const states = [...new Set<string>(trigger.mock.calls.flat())];
    // 30 weapons in 8 directions give 240 keys, and 8 shields with 2 actions give 16. The set has
    // removed repeats, so two entries sharing a key would lower the count.
    expect([states.filter(isWeaponState).length, states.filter(isShieldState).length]).toEqual([30 * 8, 8 * 2]);
  });
});
