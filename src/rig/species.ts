export const RIG_SPECIES = ["human", "quadruped", "rabbit", "bird", "fish", "snake"] as const;

export type RigSpecies = (typeof RIG_SPECIES)[number];

/** The body plan by which a template's mesh is bound to its bones. */
export type TemplateRigProfile = "humanoid" | "quadruped" | "bird";
