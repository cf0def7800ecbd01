/*
 * Places a character in its surroundings for one frame: a whole life scene, a piece of furniture
 * or bare ground. `admit` picks the clothes and tells whether the character can appear yet, while
 * `drawAround` paints from back to front and calls the given figure drawer in between. Both look
 * at `#running`, which only the drawing sets, so a scene that has begun survives a gap in its
 * pictures. Scenes and furniture are also handed to `#left`, which fades them once the character
 * stands on bare ground.
 */
import { faded } from "../../../felt/window/needlework";
import type { AnimationState } from "../../../rig/clips/clip";
import type { RigSpecies } from "../../../rig/species";
import { lerp } from "../../../shell/numbers";
import type { Context2D } from "../../../shell/window/surface";
import type { Act } from "../../figure/act";
import type { DrawnFigure, Setting } from "../../figure/window/figure-frame";
import { type ActionFurniture, furnitureForState, furnitureRootWeight } from "../../furniture/action-furniture";
import { drawActionFurniture, drawFurnitureForeground } from "../../furniture/window/draw-furniture";
import { getSustainedActivity } from "../../scenes/activity-catalog";
import { LIFELIKE_PLACEMENTS } from "../../scenes/lifelike-placements";
import { getSustainedActivityCharacterFrame } from "../../scenes/scene-timeline";
import { type SustainedActivity, sustainedSceneRect } from "../../scenes/sustained-activity";
import { drawHandsAndProps, scenePoseFor } from "../../scenes/window/choreography/apply-choreography";
import {
  beginSustainedActivityCharacterLayer,
  drawSustainedActivityBackdrop,
  drawSustainedActivityForeground,
  isSustainedActivityReady,
} from "../../scenes/window/scene-layers";
import { STAGE_HEIGHT, STAGE_WIDTH } from "../stage";
import type { PetCharacter } from "./character-loader";
import { LeftPlace } from "./left-place";

/**
 * The same size twice: as a tuple to spread into trailing arguments, and below as an object.
 */
const STAGE = [STAGE_WIDTH, STAGE_HEIGHT] as const;
const STAGE_SIZE = { width: STAGE_WIDTH, height: STAGE_HEIGHT };

/** How far, 0..1, the character is `seated` on its furniture, and `covered` by the armrests or the quilt. */
interface Hold {
  seated: number;
  covered: number;
}

/**
 * The other settings are spread from this one and override only what differs, so a new field of
 * `Setting` needs its neutral value here.
 */
export const BARE_GROUND: Setting = {
  furniture: null,
  activity: null,
  seated: 0,
  scale: 1,
  offset: { x: 0, y: 0 },
  opacity: 1,
};

export interface SceneryCue {
  context: Context2D;
  now: number;
  state: AnimationState;
  act: Act;
  species: RigSpecies;
  character: PetCharacter;
  reducedMotion: boolean;
}

type DrawFigure = (setting: Setting) => DrawnFigure;

/**
 * Only the chair is withheld from a body that can't sit. Other pieces are returned whatever the
 * body can do.
 */
function furnitureFor({ state, species, character: { body, sprites } }: SceneryCue): ActionFurniture | null {
  const piece = furnitureForState(state, species);
  // A jointed body can bend into the seat. A sprite character needs a "sit" state of its own.
  const canSit = body.isArticulated || sprites?.runtime.stateIndex.has("sit");
  return piece?.id === "chair" && !canSit ? null : piece;
}

/**
 * Sprites that show this state from the front make the dress code unnecessary. A character without
 * sprites keeps it.
 */
function dressCodeInBed({ sprites }: PetCharacter, state: AnimationState, species: RigSpecies) {
  const dressCode = furnitureForState(state, species)?.dressCode;
  return dressCode && !sprites?.select(state, "front") ? dressCode : undefined;
}

/** Draws the furniture or the life scene of a state around the character, as soon as the pictures are loaded. */
export class Scenery {
  /**
   * `startedAt` is the `now` of the first frame drawn of this activity, and the scene's timing
   * counts from it.
   */
  #running: { activity: SustainedActivity; startedAt: number } | null = null;
  readonly #left = new LeftPlace();

  /** Whether a place that the character has left still fades away. */
  isFading(now: number): boolean {
    return this.#left.isFading(now);
  }

  /** The character in the clothes for the state's scene or furniture. Null until the scene can begin. */
  admit(character: PetCharacter, state: AnimationState, species: RigSpecies): PetCharacter | null {
    const activity = getSustainedActivity(state);
    const dressCode = activity ? activity.dressCode : dressCodeInBed(character, state, species);
    // Has to be called without a dress code too, because that is how the loader learns to give
    // back the clothes of the last room.
    const dressed = character.roomClothesLoader.dress(character, dressCode);
    // Furniture doesn't wait for clothes: the character keeps its own look until they are loaded.
    if (!activity) return dressed ?? character;
    if (isSustainedActivityReady(activity) && dressed) return dressed;
    // A scene that has begun goes on in whatever the character can wear now. One that hasn't begun
    // holds the character back with null.
    return this.#running?.activity === activity ? (dressed ?? character) : null;
  }

  /**
   * Calls `drawFigure` once, between the backdrop and the foreground. Furniture fades as `seated` falls to 0. Without a
   * `hold`, the progress of the skeleton's clip decides.
   */
  drawAround(cue: SceneryCue, drawFigure: DrawFigure, hold?: Hold): DrawnFigure {
    const activity = getSustainedActivity(cue.state);
    // A `hold` has no effect on a life scene, which places the character by its own timing.
    if (activity && isSustainedActivityReady(activity)) return this.#drawActivity(cue, activity, drawFigure);
    // Pictures are released while nothing draws them. Once they are back, the scene goes on instead of starting again.
    if (this.#running?.activity !== activity) this.#running = null;

    const furniture = furnitureFor(cue);
    if (!furniture) {
      // Asked for on each frame on bare ground, so the place fades step by step with `now`.
      this.#left.fadeOut(cue.context, cue.now);
      return drawFigure(BARE_GROUND);
    }
    const weight = furnitureRootWeight(furniture, cue.act.progress);
    const { seated, covered } = hold ?? { seated: weight, covered: weight };
    // If the furniture can't be drawn, the character must not be shifted or scaled for it, and
    // there is nothing to remember.
    if (!drawActionFurniture(cue.context, furniture, STAGE_SIZE, seated)) return drawFigure(BARE_GROUND);
    // Multiplied by `seated`, the fade starts from the strength last shown: at 0.8 seated and half
    // faded, the piece is drawn at 0.4.
    this.#left.remember((onto, opacity) => drawActionFurniture(onto, furniture, STAGE_SIZE, opacity * seated), cue.now);
    const offset = { x: furniture.characterOffsetX * seated, y: furniture.characterOffsetY * seated };
    // Moves from full size to the furniture's scale: with a `characterScale` of 0.8 and `seated`
    // at 0.5 it gives 0.9.
    const scale = lerp(1, furniture.characterScale, seated);
    const figure = drawFigure({ ...BARE_GROUND, furniture, seated, scale, offset });
    // Comes after the figure, since armrests or a quilt lie over it, and since only the drawn
    // figure tells whether it is a sprite.
    drawFurnitureForeground(cue.context, furniture, STAGE_SIZE, figure.isSprite ? "sprite" : "skeletal", covered);
    return { ...figure, description: `${figure.description}, ${furniture.id}` };
  }

  #drawActivity(cue: SceneryCue, activity: SustainedActivity, drawFigure: DrawFigure): DrawnFigure {
    const { context, now, reducedMotion } = cue;
    // Keeps the start while the activity stays the same. Setting it on each frame would hold the
    // scene at its beginning.
    if (this.#running?.activity !== activity) this.#running = { activity, startedAt: now };
    const timing = { startedAt: this.#running.startedAt, timestamp: now, reducedMotion };
    const mode = cue.character.body.isPhoto ? "photo" : "default";
    const placement = getSustainedActivityCharacterFrame(activity, timing, mode);
    const lifelike = cue.character.body.isDetectedPerson ? LIFELIKE_PLACEMENTS[activity.state] : undefined;
    const { offsetX: x, alpha: opacity } = placement;
    // A lifelike scale replaces the one of the timeline, but the drop is added to its offset: an
    // `offsetY` of 4 and a drop of 6 give 10.
    const [scale, y] = [lifelike?.scale ?? placement.characterScale, placement.offsetY + (lifelike?.drop ?? 0)];

    const drawRoom = (onto: Context2D) => drawSustainedActivityBackdrop(onto, activity, timing, ...STAGE);
    drawRoom(context);
    // The closure keeps this frame's `timing`, so a room that fades away stands still as it was
    // last seen.
    this.#left.remember((onto, visible) => faded(onto, visible, () => drawRoom(onto)), now);
    // The layer lasts until `context.restore()` below. The figure has to be drawn between the two,
    // and the foreground after them.
    beginSustainedActivityCharacterLayer(context, activity, placement, ...STAGE, mode);
    const frame = { state: activity.state, scene: sustainedSceneRect(...STAGE), time: cue.act.progress };
    // Photos and other species get no scene pose and are drawn as they are.
    const scenePose = mode === "default" && cue.species === "human" ? scenePoseFor(frame) : undefined;
    const figure = drawFigure({ ...BARE_GROUND, activity, scenePose, scale, offset: { x, y }, opacity });
    context.restore();
    const { posed } = figure;
    // Hands and props are drawn within the foreground step, at the opacity of the character, and
    // only if the figure reports how it was posed.
    drawSustainedActivityForeground(context, activity, timing, ...STAGE, mode, () =>
      faded(context, opacity, () => posed && drawHandsAndProps(context, frame, posed)),
    );
    return { ...figure, description: `${figure.description}, ${activity.state}`, isInRoom: true };
  }
}
