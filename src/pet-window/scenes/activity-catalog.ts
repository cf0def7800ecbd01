/*
 * Describes, for each sustained activity, its two pictures, the length of its entry and how the
 * character is fitted into the scene. The table is keyed by state; from it come a list in the
 * order of SUSTAINED_ACTIVITY_STATES and a map for lookups by animation state. All of it is built
 * once, when the module loads, and the list and the map hold the same entry objects. A caller that
 * wants a variant should therefore copy an entry, not change it.
 */
import { SUSTAINED_ACTIVITY_STATES, type SustainedActivityState } from "../../rig/clips/activity-states";
import type { AnimationState } from "../../rig/clips/clip";
import { part } from "../pictures/picture-part";
import type { SustainedActivity } from "./sustained-activity";

/**
 * Builds the paths of a scene's entry and hold pictures from one name. The hold picture takes the
 * entry's ending unless it is given its own, so "gym" gives gym-entry.jpg and gym-hold.jpg, while
 * "watching-tv" with two endings gives watching-tv-entry-plush-v2.webp and
 * watching-tv-hold-plush-v3.webp. An ending includes whatever follows "-entry" or "-hold", the
 * file extension too. The paths are plain strings, so the compiler won't notice a misspelled scene
 * or a file that has been renamed.
 */
function pictures(scene: string, entryEnding = ".jpg", holdEnding = entryEnding) {
  const stem = `./assets/sustained-activities/${scene}`;
  return { entryAsset: `${stem}-entry${entryEnding}`, holdAsset: `${stem}-hold${holdEnding}` };
}

/**
 * The Record type makes the compiler ask for an entry when a state is added, and Omit leaves the
 * state to the key, so the two can't disagree. A photoPresentation replaces the ordinary placement
 * as a whole, flags included, so whatever a photo still needs is repeated there: seeDoctor has
 * revealWithHold for the ordinary character but not for a photo, which thus doesn't wait for the
 * hold picture. The rectangles are fractions of the whole, given as left, top, width and height:
 * driveCar's lower strip starts at 0.553 and is 0.447 high, which ends at 1. Its character clip
 * ends at 0.16 + 0.396 = 0.556, slightly below the strip's top, so no gap opens between them.
 */
const SCENES: Record<SustainedActivityState, Omit<SustainedActivity, "state">> = {
  useRestroom: {
    ...pictures("restroom"),
    entryDurationMs: 2600,
    presentation: {
      characterScale: 0.68,
      offsetX: 0,
      offsetY: 4,
      fadeBehindScene: true,
      foregroundRegions: [{ rect: part(0.23, 0.08, 0.56, 0.88) }],
      photoPresentation: {
        characterScale: 0.52,
        offsetX: 0,
        offsetY: -2,
        fadeBehindScene: true,
        characterClip: part(0.27, 0.18, 0.46, 0.7),
        foregroundRegions: [{ rect: part(0.23, 0.08, 0.56, 0.88) }],
      },
    },
  },
  takeShower: {
    ...pictures("shower"),
    entryDurationMs: 3000,
    dressCode: "bath-towel",
    presentation: {
      characterScale: 0.72,
      offsetX: 0,
      offsetY: -4,
      characterClip: part(0.17, 0.05, 0.66, 0.9),
      // The glass mists up from the shoulders down. A photo stays hidden altogether.
      foregroundRegions: [
        { rect: part(0.17, 0.05, 0.66, 0.9), alpha: 0.14 },
        { rect: part(0.17, 0.64, 0.66, 0.31), alpha: 0.94, featherTop: 0.45 },
      ],
      photoPresentation: {
        characterScale: 0.55,
        offsetX: 0,
        offsetY: 0,
        characterClip: part(0.22, 0.1, 0.56, 0.82),
        foregroundRegions: [{ rect: part(0.17, 0.05, 0.66, 0.9), alpha: 0.94 }],
      },
    },
  },
  flyAirplane: {
    ...pictures("airplane"),
    entryDurationMs: 2800,
    presentation: {
      characterScale: 0.54,
      offsetX: 34,
      offsetY: -31,
      revealWithHold: true,
      characterClip: part(0.36, 0.14, 0.5, 0.55),
      foregroundRegions: [{ rect: part(0.4, 0.6, 0.44, 0.29) }],
      photoPresentation: {
        characterScale: 0.56,
        offsetX: 34,
        offsetY: -14,
        revealWithHold: true,
        characterClip: part(0.4, 0.14, 0.44, 0.55),
        foregroundRegions: [{ rect: part(0.4, 0.6, 0.44, 0.29) }],
      },
    },
  },
  rideTrain: {
    ...pictures("train"),
    entryDurationMs: 2600,
    presentation: {
      characterScale: 0.58,
      offsetX: 30,
      offsetY: -51,
      revealWithHold: true,
      characterClip: part(0.4, 0.1, 0.42, 0.49),
      foregroundRegions: [{ rect: part(0.4, 0.53, 0.42, 0.36) }],
      photoPresentation: {
        characterScale: 0.58,
        offsetX: 30,
        offsetY: -36,
        revealWithHold: true,
        characterClip: part(0.4, 0.1, 0.42, 0.49),
        foregroundRegions: [{ rect: part(0.4, 0.53, 0.42, 0.36) }],
      },
    },
  },
  driveCar: {
    ...pictures("drive"),
    entryDurationMs: 2400,
    presentation: {
      characterScale: 0.57,
      offsetX: -37,
      offsetY: -45,
      revealWithHold: true,
      characterClip: part(0.225, 0.16, 0.53, 0.396),
      foregroundRegions: [{ rect: part(0.225, 0.16, 0.53, 0.396), alpha: 0.2 }, { rect: part(0, 0.553, 1, 0.447) }],
      photoPresentation: {
        characterScale: 0.66,
        offsetX: -37,
        offsetY: -33,
        revealWithHold: true,
        characterClip: part(0.225, 0.16, 0.53, 0.396),
        foregroundRegions: [{ rect: part(0.225, 0.16, 0.53, 0.396), alpha: 0.2 }, { rect: part(0, 0.553, 1, 0.447) }],
      },
    },
  },
  phoneCall: {
    ...pictures("phone-call"),
    entryDurationMs: 1600,
    presentation: {
      characterScale: 0.62,
      offsetX: -48,
      offsetY: -61,
      revealWithHold: true,
      characterClip: part(0.1, 0.06, 0.5, 0.54),
      foregroundRegions: [{ rect: part(0.1, 0.49, 0.5, 0.4) }],
      photoPresentation: {
        characterScale: 0.6,
        offsetX: -48,
        offsetY: -48,
        revealWithHold: true,
        characterClip: part(0.1, 0.06, 0.5, 0.54),
        foregroundRegions: [{ rect: part(0.1, 0.49, 0.5, 0.4) }],
      },
    },
  },
  sleepInBed: {
    ...pictures("bed-sleep"),
    entryDurationMs: 2600,
    dressCode: "pajamas",
    presentation: {
      characterScale: 0.6,
      offsetX: 15,
      offsetY: -32,
      characterClip: part(0.1, 0.3, 0.78, 0.5),
      foregroundRegions: [{ rect: part(0.486, 0.3, 0.4, 0.5) }],
      photoPresentation: {
        characterScale: 0.62,
        offsetX: 2,
        offsetY: -14,
        characterClip: part(0.1, 0.3, 0.78, 0.5),
        foregroundRegions: [{ rect: part(0.486, 0.3, 0.4, 0.5) }],
      },
    },
  },
  shopAtMall: {
    ...pictures("mall-shopping"),
    entryDurationMs: 2400,
    presentation: {
      characterScale: 0.6,
      offsetX: 0,
      offsetY: -10,
      characterClip: part(0.18, 0.22, 0.64, 0.72),
      photoPresentation: {
        characterScale: 0.6,
        offsetX: 0,
        offsetY: -10,
        characterClip: part(0.18, 0.22, 0.64, 0.72),
      },
    },
  },
  workout: {
    ...pictures("gym"),
    entryDurationMs: 2000,
    presentation: {
      characterScale: 0.64,
      offsetX: 46,
      offsetY: -28,
      characterClip: part(0.12, 0.12, 0.78, 0.82),
      photoPresentation: {
        characterScale: 0.56,
        offsetX: 42,
        offsetY: -22,
        characterClip: part(0.2, 0.18, 0.66, 0.74),
      },
    },
  },
  swim: {
    ...pictures("swimming"),
    entryDurationMs: 2200,
    dressCode: "swimsuit",
    presentation: {
      characterScale: 0.64,
      offsetX: -12,
      offsetY: -34,
      characterClip: part(0.03, 0.1, 0.94, 0.76),
      foregroundRegions: [{ rect: part(0.04, 0.6, 0.9, 0.26), alpha: 0.8, featherTop: 0.3 }],
      photoPresentation: {
        characterScale: 0.66,
        offsetX: 0,
        offsetY: -28,
        characterClip: part(0.03, 0.2, 0.94, 0.66),
        foregroundRegions: [{ rect: part(0.04, 0.6, 0.9, 0.26), alpha: 0.8, featherTop: 0.3 }],
      },
    },
  },
  seeDoctor: {
    ...pictures("clinic"),
    entryDurationMs: 2400,
    presentation: {
      characterScale: 0.5,
      offsetX: 34,
      offsetY: -38,
      fadeBehindScene: true,
      revealWithHold: true,
      characterClip: part(0.22, 0.24, 0.72, 0.69),
      foregroundRegions: [{ rect: part(0.24, 0.33, 0.7, 0.58) }],
      photoPresentation: {
        characterScale: 0.42,
        offsetX: 42,
        offsetY: -12,
        fadeBehindScene: true,
        characterClip: part(0.42, 0.25, 0.43, 0.6),
        foregroundRegions: [{ rect: part(0.24, 0.33, 0.7, 0.58) }],
      },
    },
  },
  cook: {
    ...pictures("cooking"),
    entryDurationMs: 1800,
    presentation: {
      characterScale: 0.64,
      offsetX: -35,
      offsetY: -50,
      characterClip: part(0.08, 0.08, 0.84, 0.49),
      foregroundRegions: [{ rect: part(0, 0.56, 1, 0.44) }],
      photoPresentation: {
        characterScale: 0.66,
        offsetX: -42,
        offsetY: -30,
        characterClip: part(0.08, 0.08, 0.84, 0.49),
        foregroundRegions: [{ rect: part(0, 0.56, 1, 0.44) }],
      },
    },
  },
  eatMeal: {
    ...pictures("eating", "-plush-v2.webp"),
    entryDurationMs: 1800,
    presentation: {
      characterScale: 0.62,
      offsetX: 0,
      offsetY: -65,
      revealWithHold: true,
      characterClip: part(0.08, 0.04, 0.84, 0.52),
      foregroundRegions: [{ rect: part(0.08, 0.46, 0.84, 0.5) }],
      photoPresentation: {
        characterScale: 0.58,
        offsetX: 0,
        offsetY: -56,
        revealWithHold: true,
        characterClip: part(0.08, 0.04, 0.84, 0.52),
        foregroundRegions: [{ rect: part(0.08, 0.46, 0.84, 0.5) }],
      },
    },
  },
  deskWork: {
    ...pictures("desk-work"),
    entryDurationMs: 1800,
    presentation: {
      characterScale: 0.6,
      offsetX: 63,
      offsetY: -66,
      revealWithHold: true,
      characterClip: part(0.08, 0.04, 0.86, 0.51),
      foregroundRegions: [{ rect: part(0.06, 0.45, 0.88, 0.49) }],
      photoPresentation: {
        characterScale: 0.58,
        offsetX: 64,
        offsetY: -59,
        revealWithHold: true,
        characterClip: part(0.08, 0.04, 0.86, 0.51),
        foregroundRegions: [{ rect: part(0.06, 0.45, 0.88, 0.49) }],
      },
    },
  },
  readBook: {
    ...pictures("reading", "-plush-v2.webp"),
    entryDurationMs: 1800,
    presentation: {
      characterScale: 0.62,
      offsetX: 18,
      offsetY: -55,
      revealWithHold: true,
      characterClip: part(0.2, 0.06, 0.63, 0.53),
      foregroundRegions: [{ rect: part(0.2, 0.51, 0.63, 0.38) }],
      photoPresentation: {
        characterScale: 0.62,
        offsetX: 18,
        offsetY: -43,
        revealWithHold: true,
        characterClip: part(0.2, 0.06, 0.63, 0.53),
        foregroundRegions: [{ rect: part(0.2, 0.51, 0.63, 0.38) }],
      },
    },
  },
  watchTV: {
    ...pictures("watching-tv", "-plush-v2.webp", "-plush-v3.webp"),
    entryDurationMs: 1800,
    presentation: {
      characterScale: 0.62,
      offsetX: 75,
      offsetY: -41,
      revealWithHold: true,
      characterClip: part(0.44, 0.14, 0.54, 0.58),
      foregroundRegions: [{ rect: part(0.3, 0.58, 0.7, 0.42) }],
      photoPresentation: {
        characterScale: 0.62,
        offsetX: 72,
        offsetY: -23,
        revealWithHold: true,
        characterClip: part(0.44, 0.14, 0.54, 0.58),
        foregroundRegions: [{ rect: part(0.3, 0.58, 0.7, 0.42) }],
      },
    },
  },
  doLaundry: {
    ...pictures("laundry"),
    entryDurationMs: 2000,
    presentation: {
      characterScale: 0.6,
      offsetX: -82,
      offsetY: -10,
      characterClip: part(0.02, 0.16, 0.74, 0.78),
      photoPresentation: {
        characterScale: 0.6,
        offsetX: -88,
        offsetY: -10,
        characterClip: part(0.02, 0.16, 0.74, 0.78),
      },
    },
  },
  cleanRoom: {
    ...pictures("cleaning"),
    entryDurationMs: 1800,
    presentation: {
      characterScale: 0.65,
      offsetX: -42,
      offsetY: -26,
      characterClip: part(0.02, 0.12, 0.83, 0.82),
      photoPresentation: {
        characterScale: 0.52,
        offsetX: 0,
        offsetY: -14,
        characterClip: part(0.12, 0.18, 0.62, 0.72),
      },
    },
  },
};

/**
 * Joins each state to its scene, in the order of the state list and not that of the table above.
 * The spread is shallow: the presentation objects are the ones in SCENES, and readonly protects
 * the array but not what its entries contain.
 */
export const SUSTAINED_ACTIVITY_CATALOG: readonly SustainedActivity[] = SUSTAINED_ACTIVITY_STATES.map((state) => ({
  state,
  ...SCENES[state],
}));

/**
 * Keyed by the wider AnimationState, so a lookup accepts any animation state without a cast,
 * though there are entries for the sustained ones alone. It reads the catalog while the module
 * loads and so has to stay below it.
 */
const BY_STATE = new Map<AnimationState, SustainedActivity>(
  SUSTAINED_ACTIVITY_CATALOG.map((entry) => [entry.state, entry]),
);

/**
 * Tells whether a state has a scene as well as which: null means that the animation isn't a
 * sustained activity. The result is the catalog's own object, shared by all callers, not a copy.
 */
export function getSustainedActivity(state: AnimationState): SustainedActivity | null {
  // A Map gives undefined for a missing key, which becomes the null that the return type promises.
  return BY_STATE.get(state) ?? null;
}
