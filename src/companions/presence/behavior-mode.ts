/** A lively companion moves about on its own; a quiet one stays put. */
export type PetBehaviorMode = "lively" | "quiet";
