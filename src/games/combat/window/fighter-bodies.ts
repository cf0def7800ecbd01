import { useEffect, useState } from "react";
import type { SpriteAction } from "../../../character/sprites/sprite-action";
import { resolveSpriteAssetUrl } from "../../../character/sprites/sprite-paths";
import { fetchSpritePack } from "../../../character/sprites/window/fetch-sprite-pack";
import { logFor } from "../../../shell/log";
import { loadPicture } from "../../../shell/window/load-image";
import { type Picture, releasePicture } from "../../../shell/window/surface";
import { LiveCompanion } from "../../kit/window/live-companion";
import type { CombatFighter } from "../rules/fighter";
import { SPRITE_STATES } from "../staging/acting";
import type { BodyPose, Doing } from "../staging/body-pose";

const log = logFor("combat");

interface DollPack {
  manifest: string;
  /** The sprite action that shows what the fighter is doing. */
  actions: Readonly<Record<Doing, string>>;
}

export const DOLLS = {
  detective: {
    manifest: "./templates/chibi-detective-red-scarf-v2/sprite-pack/manifest.json",
    actions: {
      down: "fall-down",
      guardBroken: "get-hit",
      flying: "knock-airborne",
      hurt: "get-hit",
      stunned: "idle",
      evade: "defense",
      parry: "defense",
      guard: "defense",
      attack: "attack",
      walk: "walk",
      idle: "idle",
    },
  },
  fashionGirl: {
    manifest: "./templates/purple-fashion-girl-v1/sprite-pack/manifest.json",
    actions: {
      down: "fall-down",
      guardBroken: "stunned",
      flying: "fall-down",
      hurt: "hit-reaction",
      stunned: "stunned",
      evade: "dodge",
      parry: "parry",
      guard: "defense",
      attack: "attack",
      walk: "idle",
      idle: "idle",
    },
  },
} satisfies Record<string, DollPack>;

export type DollId = keyof typeof DOLLS;

/** What a fighter is drawn from: the companion itself, or a picture of one, or the actions of a doll. It fills up as they load. */
export interface FighterBody {
  /** Null until it can act. */
  live: LiveCompanion | null;
  still: Picture | null;
  doll: DollId;
  actions: Map<string, { action: SpriteAction; atlas: Picture }>;
  isLoading: boolean;
}

/** A fighter as it is drawn in one frame. */
export interface StagedFighter {
  fighter: CombatFighter;
  body: FighterBody;
  pose: BodyPose;
}

const emptyBody = (doll: DollId): FighterBody => ({
  live: null,
  still: null,
  doll,
  actions: new Map(),
  isLoading: true,
});

const orNothing = (error: unknown) => {
  log.warn("A picture of a fighter is missing", error);
  return null;
};

/** Returns whether every picture came. What did come is kept. */
async function fillBody(body: FighterBody, imageSrc: string | null): Promise<boolean> {
  body.still = imageSrc ? await loadPicture(imageSrc).catch(orNothing) : null;
  if (body.still) return true;

  const { manifest, actions } = DOLLS[body.doll];
  const address = new URL(manifest, document.baseURI).href;
  const pack = await fetchSpritePack(address).catch(orNothing);
  const load = async (id: string) => {
    const action = pack?.actions[id];
    const atlas =
      action && (await loadPicture(resolveSpriteAssetUrl(address, action.frames[0]!.body)).catch(orNothing));
    if (atlas) body.actions.set(id, { action, atlas });
    return Boolean(atlas);
  };
  // The pose that is seen first doesn't wait behind the others.
  const others = [...new Set(Object.values(actions))].filter((id) => id !== actions.idle);
  return [await load(actions.idle), ...(await Promise.all(others.map(load)))].every(Boolean);
}

function releasePictures(body: FighterBody): void {
  for (const picture of [body.still, ...Array.from(body.actions.values(), ({ atlas }) => atlas)])
    if (picture) releasePicture(picture);
  body.still = null;
  body.actions.clear();
}

/** Loads a fighter's pictures, and frees them when the screen closes. It waits for a doll to be named. */
export function useFighterBody(doll: DollId | null, imageSrc: string | null) {
  const [loaded, setLoaded] = useState(() => ({ body: emptyBody("detective"), isIncomplete: false }));
  useEffect(() => {
    if (!doll) return;
    const body = emptyBody(doll);
    setLoaded({ body, isIncomplete: false });
    const filled = fillBody(body, imageSrc).then((isComplete) => {
      body.isLoading = false;
      setLoaded((shown) => (shown.body === body ? { body, isIncomplete: !isComplete } : shown));
    });
    const release = () => releasePictures(body);
    return () => void filled.then(release, release);
  }, [doll, imageSrc]);
  return loaded;
}

/** Brings the companion itself into the arena, in place of its picture. */
export function useLiveCompanion(body: FighterBody): void {
  useEffect(() => {
    const companion = new LiveCompanion("right");
    companion.load(SPRITE_STATES).then(
      () => {
        if (companion.isReady) body.live = companion;
      },
      (error) => log.warn("The companion fights as a picture", error),
    );
    return () => {
      body.live = null;
      companion.release();
    };
  }, [body]);
}
