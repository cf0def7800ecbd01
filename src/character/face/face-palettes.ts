/*
 * Holds the colors that a randomised face may receive, by profile and, for features, by feature.
 * The randomiser draws an index from the length of a list, so adding or moving an entry changes
 * which face a given series of draws produces. No list may be empty, because a pick from it would
 * give `undefined`.
 */
import type { FaceBuilderProfile, FaceFeatureKey } from "./face-settings";

/** The colors among which the randomiser picks. */
export const FACE_FEATURE_PALETTES: Record<FaceBuilderProfile, Record<FaceFeatureKey, readonly string[]>> = {
  human: {
    eyebrows: ["#2a2025", "#4a3028", "#5b3a2d", "#3d2b55", "#6a4a36"],
    eyelashes: ["#211c20", "#2a2025", "#38212e", "#25243a"],
    eyes: ["#fff8f0", "#fffaf6", "#f8f2ff", "#f1fbff"],
    pupils: ["#6b3f2a", "#2d5f94", "#2b7d69", "#744117", "#6c4ca1", "#9a4f67"],
    nose: ["#d8897d", "#c77e73", "#b96f68", "#a76058"],
    mouth: ["#b94f67", "#a94c76", "#9f5360", "#c45b68", "#8d4b59"],
  },
  avian: {
    eyebrows: ["#6f678c", "#74542d", "#4f4b82", "#55505f"],
    eyelashes: ["#302b49", "#3e386e", "#3c332c", "#34313d"],
    eyes: ["#fffdf4", "#fbf8ff", "#f1fbff"],
    pupils: ["#3d2b70", "#315f76", "#5b4a98", "#2b7d69", "#7d4a63"],
    nose: ["#ef9f32", "#e9952c", "#d99352", "#d7813b"],
    mouth: ["#a64e3e", "#8d4d33", "#84503e", "#8a5361"],
  },
  mammal: {
    eyebrows: ["#855230", "#6a4935", "#785029", "#514038"],
    eyelashes: ["#3a271d", "#4d3428", "#3c2b26", "#333036"],
    eyes: ["#fff8e8", "#fff9ee", "#f5f5f2"],
    pupils: ["#744117", "#5f6f2f", "#3b2a20", "#315f76", "#8b5e7d"],
    nose: ["#7a433f", "#392923", "#b86f70", "#3c2b26"],
    mouth: ["#9f5360", "#80544a", "#7f483e", "#9b5e68"],
  },
};

/**
 * Drawn from at an intensity of 0.54 or more, for the accent color of the finish. The last avian
 * entry is expected by a test, where a draw of 0.9 over five colors gives index 4.
 */
export const FACE_ACCENT_PALETTES: Record<FaceBuilderProfile, readonly string[]> = {
  human: ["#d7798c", "#a75e47", "#503a72", "#5778ba", "#c26a61"],
  avian: ["#c05f79", "#8c638f", "#d46d7e", "#4a5c91", "#4a9d99"],
  mammal: ["#bd6f77", "#805044", "#d87d95", "#5d7d59", "#5c5c92"],
};
