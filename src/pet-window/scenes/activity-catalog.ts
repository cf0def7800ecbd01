import { SUSTAINED_ACTIVITY_STATES, type SustainedActivityState } from "../../rig/clips/activity-states";
import { part } from "../pictures/picture-part";
import type { SustainedActivity } from "./sustained-activity";

function pictures(scene: string, entryEnding = ".jpg", holdEnding = entryEnding) {
  const stem = `./assets/sustained-activities/${scene}`;
  return { entryAsset: `${stem}-entry${entryEnding}`, holdAsset: `${stem}-hold${holdEnding}` };
}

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
    presentation: {
      characterScale: 0.72,
      offsetX: 0,
      offsetY: 8,
      characterClip: part(0.17, 0.05, 0.66, 0.9),
      foregroundRegions: [{ rect: part(0.17, 0.05, 0.66, 0.9), alpha: 0.94 }],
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
      characterScale: 0.4,
      offsetX: 34,
      offsetY: -16,
      revealWithHold: true,
      characterClip: part(0.25, 0.14, 0.56, 0.55),
      foregroundRegions: [{ rect: part(0.4, 0.6, 0.38, 0.29), featherTop: 0.16 }],
      photoPresentation: {
        characterScale: 0.36,
        offsetX: 34,
        offsetY: -16,
        revealWithHold: true,
        characterClip: part(0.35, 0.2, 0.45, 0.45),
        foregroundRegions: [{ rect: part(0.4, 0.58, 0.38, 0.31), featherTop: 0.035 }],
      },
    },
  },
  rideTrain: {
    ...pictures("train"),
    entryDurationMs: 2600,
    presentation: {
      characterScale: 0.39,
      offsetX: 30,
      offsetY: -31,
      revealWithHold: true,
      characterClip: part(0.27, 0.14, 0.57, 0.45),
      foregroundRegions: [{ rect: part(0.43, 0.53, 0.37, 0.36), featherTop: 0.12 }],
      photoPresentation: {
        characterScale: 0.36,
        offsetX: 30,
        offsetY: -18,
        revealWithHold: true,
        characterClip: part(0.38, 0.18, 0.42, 0.43),
        foregroundRegions: [{ rect: part(0.42, 0.52, 0.38, 0.37), featherTop: 0.035 }],
      },
    },
  },
  driveCar: {
    ...pictures("drive"),
    entryDurationMs: 2400,
    presentation: {
      characterScale: 0.3,
      offsetX: -28,
      offsetY: -60,
      revealWithHold: true,
      characterClip: part(0.24, 0.16, 0.5, 0.34),
      foregroundRegions: [{ rect: part(0.24, 0.16, 0.5, 0.34), alpha: 0.36 }, { rect: part(0, 0.44, 1, 0.56) }],
      photoPresentation: {
        characterScale: 0.3,
        offsetX: -28,
        offsetY: -60,
        revealWithHold: true,
        characterClip: part(0.24, 0.16, 0.5, 0.34),
        foregroundRegions: [{ rect: part(0.24, 0.16, 0.5, 0.34), alpha: 0.36 }, { rect: part(0, 0.44, 1, 0.56) }],
      },
    },
  },
  phoneCall: {
    ...pictures("phone-call"),
    entryDurationMs: 1600,
    presentation: {
      characterScale: 0.44,
      offsetX: -48,
      offsetY: -50,
      revealWithHold: true,
      characterClip: part(0.08, 0.24, 0.56, 0.36),
      foregroundRegions: [{ rect: part(0.13, 0.49, 0.47, 0.4), alpha: 0.96, featherTop: 0.1 }],
      photoPresentation: {
        characterScale: 0.4,
        offsetX: -55,
        offsetY: -55,
        revealWithHold: true,
        characterClip: part(0.1, 0.22, 0.52, 0.4),
        foregroundRegions: [{ rect: part(0.11, 0.44, 0.51, 0.39), alpha: 0.97, featherTop: 0.03 }],
      },
    },
  },
  sleepInBed: {
    ...pictures("bed-sleep"),
    entryDurationMs: 2600,
    presentation: {
      characterScale: 0.45,
      offsetX: 16,
      offsetY: -65,
      characterClip: part(0.24, 0.28, 0.22, 0.26),
      photoPresentation: {
        characterScale: 0.36,
        offsetX: -30,
        offsetY: -25,
        characterClip: part(0.15, 0.2, 0.45, 0.4),
        foregroundRegions: [{ rect: part(0.2, 0.52, 0.58, 0.3), alpha: 0.98, featherTop: 0.03 }],
      },
    },
  },
  shopAtMall: {
    ...pictures("mall-shopping"),
    entryDurationMs: 2400,
    presentation: {
      characterScale: 0.46,
      offsetX: 0,
      offsetY: -2,
      characterClip: part(0.18, 0.22, 0.64, 0.72),
      photoPresentation: { characterScale: 0.42, offsetX: 0, offsetY: 2, characterClip: part(0.22, 0.24, 0.56, 0.68) },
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
    presentation: {
      characterScale: 0.53,
      offsetX: 4,
      offsetY: -46,
      characterClip: part(0.03, 0.34, 0.94, 0.54),
      foregroundRegions: [{ rect: part(0.04, 0.38, 0.9, 0.48), alpha: 0.5 }],
      photoPresentation: {
        characterScale: 0.44,
        offsetX: 0,
        offsetY: -52,
        characterClip: part(0.09, 0.36, 0.8, 0.42),
        foregroundRegions: [{ rect: part(0.08, 0.43, 0.82, 0.36), alpha: 0.32 }],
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
      characterScale: 0.6,
      offsetX: 28,
      offsetY: -36,
      characterClip: part(0.08, 0.12, 0.84, 0.46),
      foregroundRegions: [{ rect: part(0, 0.56, 1, 0.44) }],
      photoPresentation: {
        characterScale: 0.42,
        offsetX: 0,
        offsetY: -45,
        characterClip: part(0.3, 0.25, 0.45, 0.38),
        foregroundRegions: [{ rect: part(0, 0.49, 1, 0.51), featherTop: 0.025 }],
      },
    },
  },
  eatMeal: {
    ...pictures("eating", "-plush-v2.webp"),
    entryDurationMs: 1800,
    presentation: {
      characterScale: 0.47,
      offsetX: 0,
      offsetY: -61,
      revealWithHold: true,
      characterClip: part(0.08, 0.12, 0.84, 0.44),
      foregroundRegions: [{ rect: part(0.08, 0.46, 0.84, 0.5), alpha: 0.98, featherTop: 0.08 }],
      photoPresentation: {
        characterScale: 0.42,
        offsetX: -5,
        offsetY: -53,
        revealWithHold: true,
        characterClip: part(0.16, 0.16, 0.62, 0.38),
        foregroundRegions: [{ rect: part(0.05, 0.38, 0.9, 0.58), alpha: 0.98, featherTop: 0.025 }],
      },
    },
  },
  deskWork: {
    ...pictures("desk-work"),
    entryDurationMs: 1800,
    presentation: {
      characterScale: 0.45,
      offsetX: 0,
      offsetY: -61,
      revealWithHold: true,
      characterClip: part(0.08, 0.12, 0.84, 0.43),
      foregroundRegions: [{ rect: part(0.06, 0.45, 0.88, 0.49), alpha: 0.98, featherTop: 0.08 }],
      photoPresentation: {
        characterScale: 0.44,
        offsetX: 48,
        offsetY: -35,
        revealWithHold: true,
        characterClip: part(0.3, 0.17, 0.46, 0.4),
        foregroundRegions: [{ rect: part(0.12, 0.46, 0.82, 0.48), alpha: 0.98, featherTop: 0.03 }],
      },
    },
  },
  readBook: {
    ...pictures("reading", "-plush-v2.webp"),
    entryDurationMs: 1800,
    presentation: {
      characterScale: 0.45,
      offsetX: 18,
      offsetY: -57,
      revealWithHold: true,
      characterClip: part(0.15, 0.16, 0.68, 0.43),
      foregroundRegions: [{ rect: part(0.18, 0.51, 0.59, 0.38), alpha: 0.96, featherTop: 0.1 }],
      photoPresentation: {
        characterScale: 0.42,
        offsetX: 18,
        offsetY: -58,
        revealWithHold: true,
        characterClip: part(0.2, 0.16, 0.62, 0.4),
        foregroundRegions: [{ rect: part(0.18, 0.38, 0.59, 0.52), alpha: 0.96, featherTop: 0.025 }],
      },
    },
  },
  watchTV: {
    ...pictures("watching-tv", "-plush-v2.webp", "-plush-v3.webp"),
    entryDurationMs: 1800,
    presentation: {
      characterScale: 0.44,
      offsetX: 75,
      offsetY: -10,
      revealWithHold: true,
      characterClip: part(0.44, 0.38, 0.54, 0.34),
      foregroundRegions: [{ rect: part(0.3, 0.58, 0.7, 0.42), alpha: 0.98, featherTop: 0.08 }],
      photoPresentation: {
        characterScale: 0.4,
        offsetX: 75,
        offsetY: -5,
        revealWithHold: true,
        characterClip: part(0.48, 0.4, 0.5, 0.32),
        foregroundRegions: [{ rect: part(0.3, 0.58, 0.7, 0.42), alpha: 0.98, featherTop: 0.025 }],
      },
    },
  },
  doLaundry: {
    ...pictures("laundry"),
    entryDurationMs: 2000,
    presentation: {
      characterScale: 0.62,
      offsetX: -55,
      offsetY: -30,
      characterClip: part(0.02, 0.16, 0.74, 0.78),
      foregroundRegions: [{ rect: part(0.24, 0.48, 0.37, 0.43), alpha: 0.34 }],
      photoPresentation: {
        characterScale: 0.44,
        offsetX: -92,
        offsetY: 0,
        characterClip: part(0.04, 0.22, 0.38, 0.68),
        foregroundRegions: [{ rect: part(0.24, 0.48, 0.37, 0.43), alpha: 0.22 }],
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

export const SUSTAINED_ACTIVITY_CATALOG: readonly SustainedActivity[] = SUSTAINED_ACTIVITY_STATES.map((state) => ({
  state,
  ...SCENES[state],
}));

const BY_STATE = new Map<string, SustainedActivity>(SUSTAINED_ACTIVITY_CATALOG.map((entry) => [entry.state, entry]));

export function getSustainedActivity(state: string): SustainedActivity | null {
  return BY_STATE.get(state) ?? null;
}
