import { useEffect, useState } from "react";
import type { SpriteAction } from "../../../character/sprites/sprite-action";
import { resolveSpriteAssetUrl } from "../../../character/sprites/sprite-paths";
import { fetchSpritePack } from "../../../character/sprites/window/fetch-sprite-pack";
import { logFor } from "../../../shell/log";
import { loadPicture } from "../../../shell/window/load-image";
import { type Picture, releasePicture } from "../../../shell/window/surface";
import type { FighterId } from "../rules/fighter";
import { SPRITE_ACTIONS } from "../staging/body-pose";

const log = logFor("combat");

const PACKS: Readonly<Record<FighterId, string>> = {
  player: "./templates/chibi-detective-red-scarf-v2/sprite-pack/manifest.json",
  rival: "./templates/purple-fashion-girl-v1/sprite-pack/manifest.json",
};

/** What a fighter is drawn from: the character's own picture, or else the actions of its seat's doll. It fills up as they load. */
export interface FighterBody {
  still: Picture | null;
  actions: Map<string, { action: SpriteAction; atlas: Picture }>;
  isLoading: boolean;
}

/** Returns whether every picture came. What did come is kept. */
async function fillBody(body: FighterBody, seat: FighterId, imageSrc: string | null): Promise<boolean> {
  const orNothing = (error: unknown) => {
    log.warn(`A picture of the ${seat} is missing`, error);
    return null;
  };
  body.still = imageSrc ? await loadPicture(imageSrc).catch(orNothing) : null;
  if (body.still) return true;

  const address = new URL(PACKS[seat], document.baseURI).href;
  const manifest = await fetchSpritePack(address).catch(orNothing);
  const load = async (id: string) => {
    const action = manifest?.actions[id];
    const atlas =
      action && (await loadPicture(resolveSpriteAssetUrl(address, action.frames[0]!.body)).catch(orNothing));
    if (atlas) body.actions.set(id, { action, atlas });
    return Boolean(atlas);
  };
  // The pose that is seen first doesn't wait behind the others.
  const { idle } = SPRITE_ACTIONS[seat];
  const others = [...new Set(Object.values(SPRITE_ACTIONS[seat]))].filter((id) => id !== idle);
  return [await load(idle), ...(await Promise.all(others.map(load)))].every(Boolean);
}

const emptyBody = (): FighterBody => ({ still: null, actions: new Map(), isLoading: true });

/** Loads a seat's pictures, and frees them when the screen closes. */
export function useFighterBody(seat: FighterId, imageSrc: string | null): { body: FighterBody; isIncomplete: boolean } {
  const [loaded, setLoaded] = useState(() => ({ body: emptyBody(), isIncomplete: false }));
  useEffect(() => {
    const body = emptyBody();
    setLoaded({ body, isIncomplete: false });
    const filled = fillBody(body, seat, imageSrc).then((isComplete) => {
      body.isLoading = false;
      setLoaded((shown) => (shown.body === body ? { body, isIncomplete: !isComplete } : shown));
    });
    return () => {
      const release = () => {
        for (const picture of [body.still, ...Array.from(body.actions.values(), ({ atlas }) => atlas)])
          if (picture) releasePicture(picture);
        body.still = null;
        body.actions.clear();
      };
      filled.then(release, release);
    };
  }, [seat, imageSrc]);
  return loaded;
}
