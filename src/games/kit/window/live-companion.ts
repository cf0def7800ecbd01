import { isExpressionState } from "../../../actions/expressions";
import { walksOnAllFours } from "../../../character/overlays/conditions";
import type { ExpressionAnchor } from "../../../character/overlays/expression-anchor";
import { characterFileChannels } from "../../../companions/channels";
import { AssetLoads } from "../../../pet-window/canvas/asset-loads";
import { BODY_CENTER_Y, dropToGround, fitCharacter, STAGE_CENTER_X } from "../../../pet-window/canvas/stage";
import { CharacterLoader, type PetCharacter } from "../../../pet-window/canvas/window/character-loader";
import { FrameComposer } from "../../../pet-window/canvas/window/frame-composer";
import { raisedHands } from "../../../pet-window/figure/reaching";
import type { ActorHands } from "../../../pet-window/figure/window/figure-frame";
import { createPetEngine } from "../../../pet-window/pet-engine";
import { loadPetProject, type PetProjectLoad } from "../../../pet-window/project/window/load-pet-project";
import { lookOfProject, tuneEngineTo } from "../../../pet-window/project/window/project-look";
import type { AnimationState } from "../../../rig/clips/clip";
import type { Rect, Size } from "../../../shell/geometry";
import { bridgeFor } from "../../../shell/window/bridge-access";
import type { Context2D } from "../../../shell/window/surface";
import type { CompanionRole } from "../companion-role";

/** The share of a one-shot clip at which its last moment is held. */
const LAST_MOMENT = 0.98;

/** For roles that are all acted on the skeleton. */
export const NO_SPRITES: readonly AnimationState[] = [];

/** The time between two pictures: a companion beside the game needs only half of a display's frames. */
const REPAINT_MS = 30;

/** The user's companion itself, moved in a game by the same skeleton, sprites and face as on the desktop. */
export class LiveCompanion {
  /** The engine's time. It follows the roles, so that a blow takes as long as the game says. */
  #now = 0;
  #gameMs = 0;
  #role: CompanionRole = { state: "idle" };
  #take = "";
  #startedAt = 0;
  #paintedAt = Number.NEGATIVE_INFINITY;
  #character: PetCharacter | null = null;
  #picture: OffscreenCanvas | null = null;
  #isReleased = false;
  readonly #engine = createPetEngine({ now: () => this.#now, after: () => () => {} });
  readonly #composer = new FrameComposer(this.#engine);
  readonly #loader = new CharacterLoader(this.#engine, new AssetLoads(), (character) => (this.#character = character));

  /** `facing` is the side to which an animal looks until a role turns it. */
  constructor(facing: "left" | "right") {
    this.#composer.setLocomotion({ facing, speed: 0 });
  }

  /**
   * Settles when the companion can act. Of its sprites, which take much memory, it uses only those of `states`. A
   * companion that is only a video never becomes `isReady`. `character` is loaded in place of the user's own.
   */
  async load(states: readonly AnimationState[], character?: PetProjectLoad): Promise<void> {
    const project = character ?? (await loadPetProject(bridgeFor(characterFileChannels)));
    const look = lookOfProject(project);
    if (!look || this.#isReleased) return;
    tuneEngineTo(this.#engine, project);
    const isPlayed = (id: string) => ["idle", ...states].includes(id);
    await this.#loader.show({ ...look, spriteActionStateIds: look.spriteActionStateIds?.filter(isPlayed) });
    await this.#character?.sprites?.preload(states);
  }

  release(): void {
    this.#isReleased = true;
    this.#loader.clear();
    this.#character = null;
    this.#picture = null;
  }

  get isReady(): boolean {
    return this.#character !== null;
  }

  get isHuman(): boolean {
    return this.#engine.getRigSpecies() === "human";
  }

  /** Whether this is a person in a photo, whose head and hands have a natural size. */
  get isPerson(): boolean {
    return this.#character?.body.isDetectedPerson ?? false;
  }

  get #duration(): number {
    return this.#engine.getClip()?.duration ?? 0;
  }

  /** The companion's box at rest, on the stage that `drawActor` draws. */
  get outline(): Rect {
    if (!this.#character) return { x: 0, y: 0, width: 1, height: 1 };
    const { size, outline, isPhoto } = this.#character.body;
    const { width, height } = fitCharacter(size, 1);
    const drop = isPhoto && walksOnAllFours(this.#engine.getRigSpecies()) ? dropToGround(size, outline) : 0;
    return {
      x: STAGE_CENTER_X + (outline.x - 0.5) * width,
      y: BODY_CENTER_Y + (outline.y - 0.5) * height + drop,
      width: outline.width * width,
      height: outline.height * height,
    };
  }

  /** False for an animal on four legs. */
  get isUpright(): boolean {
    const { width, height } = this.outline;
    return height > width;
  }

  /** Where its face is in the picture that was drawn last. */
  get face(): ExpressionAnchor | null {
    return this.#composer.actorFace;
  }

  /** `gameMs` is the game's time, which may stand still. */
  play(role: CompanionRole, gameMs: number): void {
    const { state, progress, from = 0, isHeld = false, every = Infinity } = role;
    this.#now += Math.max(0, gameMs - this.#gameMs);
    this.#gameMs = gameMs;
    this.#role = role;
    if (role.facing) this.#composer.setLocomotion({ facing: role.facing, speed: 0 });
    const take = `${state} ${role.take}`;
    if (take !== this.#take || this.#now - this.#startedAt > every) {
      this.#take = take;
      this.#startedAt = this.#now;
      // An expression changes only the face, so the body stands idle under it.
      if (isExpressionState(state)) this.#engine.play("idle");
      this.#engine.play(state);
      this.#now += from * this.#duration;
    }
    const lastMoment = this.#startedAt + LAST_MOMENT * this.#duration;
    if (progress !== undefined) this.#now = Math.min(this.#startedAt + progress * this.#duration, lastMoment);
    else if (isHeld) this.#now = Math.min(this.#now, lastMoment);
  }

  /** Whether the picture that `paint` made last is too old. */
  isRepaintDue(gameMs: number): boolean {
    return Math.abs(gameMs - this.#paintedAt) >= REPAINT_MS;
  }

  /** Plays the role and returns its picture, as `drawActor` does. */
  paint(pixels: Size, role: CompanionRole, gameMs: number): OffscreenCanvas | null {
    this.play(role, gameMs);
    this.#paintedAt = gameMs;
    return this.drawActor(pixels);
  }

  /** Plays the role and draws it on a canvas of its own, which has the whole stage's proportions. */
  paintOnto(context: Context2D, role: CompanionRole, gameMs: number): void {
    const { width, height } = context.canvas;
    const picture = this.paint({ width, height }, role, gameMs);
    context.clearRect(0, 0, width, height);
    if (picture) context.drawImage(picture, 0, 0);
  }

  /** The whole stage with the companion on it, or null. The picture is overwritten by the next frame. */
  drawActor(pixels: Size, hands: ActorHands = this.#raisedHands): OffscreenCanvas | null {
    this.#picture =
      this.#character && this.#composer.drawActor(pixels, this.#character, this.#now, hands, this.#role.look);
    return this.#picture;
  }

  /** What `drawActor` has drawn last. */
  get picture(): OffscreenCanvas | null {
    return this.#picture;
  }

  get #raisedHands(): ActorHands {
    const { arms } = this.#role;
    if (!arms || !this.#character || !this.isHuman) return {};
    const { size, puppet } = this.#character.body;
    const { width, height } = fitCharacter(size, 1);
    const layout = { x: STAGE_CENTER_X - width / 2, y: BODY_CENTER_Y - height / 2, width, height };
    // A person's long arms, fully stretched, would look like a scarecrow's.
    return raisedHands(puppet.skeleton, layout, { L: arms[0], R: arms[1] }, this.isPerson ? 0.4 : 0);
  }
}
