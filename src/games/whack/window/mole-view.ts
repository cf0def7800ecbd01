/*
 * Draws the mole and its decoy from the duel's state, once per call of draw. The player's own mole
 * is shown by the companion once it is seated, and otherwise by the doll. The hole, the height and
 * the rest of the stun are kept here instead of being read from the state, so that a struck mole
 * stays where it was hit although the rules have already moved it. Calls of popUp and stun between
 * two draws change these fields, and the next draw eases or sinks the figure from there.
 */
import { clamp01 } from "../../../shell/numbers";
import type { CompanionRole } from "../../kit/companion-role";
import type { GameScene } from "../../kit/window/engine/game-scene";
import { LivingImage } from "../../kit/window/engine/living-image";
import { holeCenter } from "../garden-layout";
import { moleRole, riderRole } from "../whack-acting";
import type { WhackDuelState } from "../whack-state";
import { Burrower } from "./burrower";
import { actorFrame, addActor, addScrap, type Image, OVER_ALL_HOLES } from "./garden-pictures";

const DOLL = { size: 156, rise: 138 };
const COMPANION = { width: 104, height: 186, rise: 128 };
const STUN_MS = 700;
/** Only the player's own mole shows under ground, dimly, so that they know where they are. */
const LURKING = { up: 0.5, tint: 0xe8dcf4 };
const PEEKING_UP = 0.92;

/** The companion in the molehill: a picture of it, until it can act. */
class CompanionMole extends Burrower {
  readonly #living: LivingImage;

  constructor(scene: GameScene, texture: string, onArrival: (living: LivingImage) => void) {
    const image = scene.add.image(0, 0, texture);
    // The smaller ratio fits the picture into the box without distorting it: 208 by 186 gives
    // min(0.5, 1), so it is drawn at half size.
    image.setScale(Math.min(COMPANION.width / image.width, COMPANION.height / image.height));
    // A picture that turns out low climbs no further than its own height: the 208 by 186 one is 93
    // high and rises 93, not 128.
    super(image, Math.min(COMPANION.rise, image.displayHeight));
    // The callback reads #living, so it may run only after this assignment, not while LivingImage
    // is still being constructed.
    this.#living = new LivingImage(scene, image, COMPANION, [], () => {
      const { scale, height, headroom } = this.#living;
      this.refit(scale, Math.min(COMPANION.rise, height), headroom);
      onArrival(this.#living);
    });
  }

  act(role: CompanionRole, clockMs: number): void {
    this.#living.play(role, clockMs);
  }

  release(): void {
    this.#living.release();
  }
}

/** The mole, played by the doll or by the companion, and its decoy. */
export class MoleView {
  readonly #scene: GameScene;
  readonly #doll: Burrower;
  #companion: CompanionMole | null = null;
  readonly #decoy: Burrower;
  readonly #dizzyStars: Image[];
  #hole = 0;
  #up = 0;
  #decoyHole = 0;
  #decoyUp = 0;
  #stunMs = 0;
  #companionMs = 0;

  constructor(scene: GameScene) {
    this.#scene = scene;
    this.#doll = new Burrower(addActor(scene, "mole", DOLL.size), DOLL.rise);
    this.#decoy = new Burrower(addActor(scene, "decoy", DOLL.size), DOLL.rise + 6);
    this.#dizzyStars = [0, 1, 2].map(() => addScrap(scene, "star", 22).setDepth(OVER_ALL_HOLES));
  }

  /** `onArrival` is called once the companion itself can act. */
  seatCompanion(texture: string, onArrival: (living: LivingImage) => void): void {
    this.#companion = new CompanionMole(this.#scene, texture, onArrival);
  }

  release(): void {
    this.#companion?.release();
  }

  /** Where the mole was last seen: the rules move it away at the moment of a hit. */
  get hole(): number {
    return this.#hole;
  }

  popUp(hole: number): void {
    // A new hole starts from below. The same hole keeps its height, so a repeated call for it does
    // not make the mole drop and rise again.
    if (hole !== this.#hole) this.#up = 0;
    this.#hole = hole;
    this.#stunMs = 0;
  }

  stun(): void {
    this.#stunMs = STUN_MS;
  }

  reset(): void {
    this.#stunMs = 0;
    this.#up = 0;
  }

  draw(state: WhackDuelState, clockMs: number, elapsedMs: number): void {
    const mine = state.roles.p1 === "mole";
    const figure = (mine && this.#companion) || this.#doll;
    // Both are hidden first, or the figure of the last round would stay in view after the roles
    // change.
    for (const other of [this.#doll, this.#companion]) other?.image.setVisible(false);
    this.#stunMs = Math.max(0, this.#stunMs - elapsedMs);
    // This clock runs on real frame time, because the scene holds clockMs still under reduced
    // motion.
    this.#companionMs += elapsedMs;
    // The companion acts even when the player holds the hammer, since onArrival has passed the
    // same living picture on to others.
    this.#companion?.act(mine ? moleRole(state, this.#stunMs > 0) : riderRole(state), this.#companionMs);
    this.#doll.image.setFrame(actorFrame(this.#stunMs > 0 ? "stunnedMole" : "mole"));
    // The share of the remaining way covered in this frame, whatever the frame rate: 50 ms cover
    // about 63 %, 16 ms about 27 %. Under reduced motion figures jump straight to their goal.
    const pull = this.#scene.reducedMotion ? 1 : 1 - Math.exp(-elapsedMs / 50);
    if (this.#stunMs > 0) this.#drawStunned(figure, clockMs);
    else this.#drawMole(figure, state, clockMs, pull);
    this.#drawDizzyStars(figure, clockMs);

    const decoyHole = state.phase === "playing" ? state.mole.decoyHoleIndex : null;
    // The last decoy hole is remembered, so that a decoy that has ended sinks where it stood.
    this.#decoyHole = decoyHole ?? this.#decoyHole;
    this.#decoyUp += ((decoyHole === null ? 0 : 1) - this.#decoyUp) * pull;
    this.#decoy.show(this.#decoyHole, this.#decoyUp, 0.05 * Math.sin(clockMs / 90), 3 * Math.sin(clockMs / 140));
  }

  #drawMole(figure: Burrower, { mole, phase, roles }: WhackDuelState, clockMs: number, pull: number): void {
    // Only a mole that is not stunned follows the state to another hole.
    if (mole.holeIndex !== this.#hole) this.popUp(mole.holeIndex);
    const underground = phase === "playing" && !mole.surfaced;
    const hiddenUp = roles.p1 === "mole" ? LURKING.up : 0;
    const goal = underground ? hiddenUp : mole.surfaced ? 1 : PEEKING_UP;
    this.#up += (goal - this.#up) * pull;
    const rising = mole.surfaced && !this.#scene.reducedMotion ? clamp01(mole.surfacedMs / 260) : 1;
    // The first term squashes the figure as it comes up and fades out by itself: 130 ms after
    // surfacing it is -0.15, at 260 ms it is 0. The second is a slight breathing that goes on.
    const squash = -0.3 * Math.sin(rising * Math.PI) * (1 - rising) + 0.015 * Math.sin(clockMs / 165);
    figure.show(this.#hole, this.#up, squash);
    figure.image.setTint(underground ? LURKING.tint : 0xffffff).setAlpha(mole.invulnerableMs > 0 ? 0.8 : 1);
  }

  #drawStunned(figure: Burrower, clockMs: number): void {
    const ageMs = STUN_MS - this.#stunMs;
    // The squeeze begins 70 ms after the blow, peaks at 200 ms and is over at 330 ms.
    const blow = this.#scene.reducedMotion ? 0 : Math.sin(clamp01((ageMs - 70) / 260) * Math.PI);
    // The height stays at 0.92 until about 129 ms of the stun are left, then falls evenly: 70 ms
    // left give 0.5.
    this.#up = Math.min(0.92, this.#stunMs / 140);
    figure.show(this.#hole, this.#up, 0.34 * blow, 4 * Math.sin(clockMs / 70));
    figure.image.setTint(0xffffff).setAlpha(1);
  }

  #drawDizzyStars({ image }: Burrower, clockMs: number): void {
    const { x } = holeCenter(this.#hole);
    for (const [index, star] of this.#dizzyStars.entries()) {
      // 2.1 radians are about a third of a turn, which spaces the three stars evenly.
      const turn = clockMs / 110 + index * 2.1;
      star.setVisible(this.#stunMs > 80).setPosition(x + Math.cos(turn) * 44, image.y + 14 + Math.sin(turn) * 10);
    }
  }
}
