/**
 * Lists the weapon families and gives each one a look, from which the drawing code picks its
 * shapes. The ids are the source of the family type, and the style table is checked against it, so
 * a family without a style does not compile. The order matters: the weapon catalog is expected to
 * hold three variants of each family in this same sequence.
 */
export const WEAPON_FAMILIES = [
  { id: "blade", label: "刀", emoji: "🗡️" },
  { id: "sword", label: "剑", emoji: "⚔️" },
  { id: "spear", label: "枪", emoji: "🔱" },
  { id: "arrow", label: "箭", emoji: "🏹" },
  { id: "dart", label: "飞镖", emoji: "✦" },
  { id: "whip", label: "鞭", emoji: "〰️" },
  { id: "hammer", label: "锤", emoji: "🔨" },
  { id: "staff", label: "棍", emoji: "🪄" },
  { id: "halberd", label: "戟", emoji: "⚚" },
  { id: "hook", label: "钩", emoji: "⛏️" },
] as const;

export type WeaponFamily = (typeof WEAPON_FAMILIES)[number];
export type WeaponFamilyId = WeaponFamily["id"];

/** The look that a family's weapons and their light effects share. */
export const WEAPON_FAMILY_STYLES = {
  blade: { finish: "leaf-steel", motif: "crescent", impact: "arc", engraving: "vein" },
  sword: { finish: "mirror-steel", motif: "sigil", impact: "pierce", engraving: "fuller" },
  spear: { finish: "laminated-steel", motif: "vortex", impact: "pierce", engraving: "runes" },
  arrow: { finish: "feathered-alloy", motif: "comet", impact: "burst", engraving: "runes" },
  dart: { finish: "forged-alloy", motif: "starburst", impact: "burst", engraving: "facets" },
  whip: { finish: "segmented-alloy", motif: "ribbon", impact: "snare", engraving: "segments" },
  hammer: { finish: "crystal-core", motif: "shockwave", impact: "ring", engraving: "facets" },
  staff: { finish: "tempered-wood", motif: "orbit", impact: "ring", engraving: "runes" },
  halberd: { finish: "war-forged", motif: "war-crest", impact: "arc", engraving: "runes" },
  hook: { finish: "hooked-steel", motif: "tether", impact: "snare", engraving: "vein" },
} as const satisfies Record<WeaponFamilyId, Record<"finish" | "motif" | "impact" | "engraving", string>>;

/**
 * Keeps the literal values rather than plain strings, which lets a switch over `impact` cover
 * every case without a default.
 */
export type WeaponFamilyStyle = (typeof WEAPON_FAMILY_STYLES)[WeaponFamilyId];

/**
 * Needs only the family, so a full weapon definition will do. The result is the shared table
 * entry, not a copy.
 */
export function getWeaponFamilyStyle(weapon: { family: WeaponFamilyId }): WeaponFamilyStyle {
  return WEAPON_FAMILY_STYLES[weapon.family];
}
