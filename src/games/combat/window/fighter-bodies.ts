import { useEffect, useState } from "react";
import { untouchedTemplateProject } from "../../../character/project/project-creators";
import { resolveSpriteAssetUrl } from "../../../character/sprites/sprite-paths";
import { fetchSpritePack } from "../../../character/sprites/window/fetch-sprite-pack";
import { templateById } from "../../../character/templates/template-catalog";
import type { WardrobeTemplateId } from "../../../character/templates/template-ids";
import { templateSpritePackUrl } from "../../../character/templates/window/template-urls";
import { templateProjectLoad } from "../../../pet-window/project/window/load-pet-project";
import { logFor } from "../../../shell/log";
import { loadPicture } from "../../../shell/window/load-image";
import { type Picture, releasePicture } from "../../../shell/window/surface";
import { LiveCompanion } from "../../kit/window/live-companion";
import type { CombatFighter } from "../rules/fighter";
import type { BodyPose } from "../staging/body-pose";
import { SPRITE_STATES } from "../staging/combat-acting";

const log = logFor("combat");

/** What a fighter is drawn from. It fills up as it loads. */
export interface FighterBody {
  /** The moving companion or doll; null until it can act. */
  live: LiveCompanion | null;
  /** Whether `live` is still being loaded. */
  isLiveLoading: boolean;
  /** The picture that fights until `live` can, and all the time for a companion that is only a video. */
  still: Picture | null;
  /** Whether the arms in `still` hang down, as in a companion's own picture. A doll's is ready to fight. */
  armsHang: boolean;
  isLoading: boolean;
}

/** A fighter as it is drawn in one frame. */
export interface StagedFighter {
  fighter: CombatFighter;
  body: FighterBody;
  pose: BodyPose;
  /** Whether the fighter lies on its belly, as an animal on four legs does when it is beaten. */
  isLying: boolean;
}

const emptyBody = (armsHang: boolean): FighterBody => ({
  live: null,
  isLiveLoading: true,
  still: null,
  armsHang,
  isLoading: true,
});

/** A template's doll in its fighting stance. */
async function loadDollPicture(templateId: WardrobeTemplateId): Promise<Picture> {
  const packUrl = templateSpritePackUrl(templateById(templateId))!;
  const { body, sourceRect, contentBounds } = (await fetchSpritePack(packUrl)).actions.idle!.frames[0]!;
  const atlas = await loadPicture(resolveSpriteAssetUrl(packUrl, body));
  if (!sourceRect) return atlas;
  const { x, y, width, height } = sourceRect;
  const figure = [x + contentBounds.x * width, y + contentBounds.y * height] as const;
  const still = await createImageBitmap(atlas, ...figure, contentBounds.width * width, contentBounds.height * height);
  releasePicture(atlas);
  return still;
}

/** Loads a fighter's picture, or else the doll's, and frees it when the screen closes. */
export function useFighterBody(imageSrc: string | null, doll: WardrobeTemplateId | null) {
  const [loaded, setLoaded] = useState(() => ({ body: emptyBody(false), isIncomplete: false }));
  useEffect(() => {
    if (!imageSrc && !doll) return;
    const body = emptyBody(imageSrc !== null);
    setLoaded({ body, isIncomplete: false });
    const picture = imageSrc ? loadPicture(imageSrc) : loadDollPicture(doll!);
    const filled = picture
      .then((still) => (body.still = still))
      .catch((error) => log.warn("A picture of a fighter is missing", error))
      .then(() => {
        body.isLoading = false;
        setLoaded((shown) => (shown.body === body ? { body, isIncomplete: !body.still } : shown));
      });
    return () =>
      void filled.then(() => {
        if (body.still) releasePicture(body.still);
        body.still = null;
      });
  }, [imageSrc, doll]);
  return loaded;
}

/** Loads the user's companion, or the doll that is named, as the body's moving figure. */
export function useLiveFighter(body: FighterBody, doll: WardrobeTemplateId | "companion" | null): void {
  useEffect(() => {
    if (!doll) return;
    const fighter = new LiveCompanion("right");
    const project =
      doll === "companion" ? undefined : templateProjectLoad(untouchedTemplateProject(templateById(doll), new Date()));
    fighter
      .load(SPRITE_STATES, project)
      .then(
        () => {
          if (fighter.isReady) body.live = fighter;
        },
        (error) => log.warn("A fighter stays a picture", error),
      )
      .finally(() => (body.isLiveLoading = false));
    return () => {
      body.live = null;
      fighter.release();
    };
  }, [body, doll]);
}
