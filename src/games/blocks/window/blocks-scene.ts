/*
 * Runs the match and turns its events into pictures. Each step gives the player's and the AI's
 * input to the rules, which return the next state together with the events of that step.
 * #advanceTo stores that state, shows its events on the well, clothesline and doll, and passes
 * them on to the screen; #publish separately hands over the state, at a limited rate. Tray moves
 * enter through act and take the same path. draw reads the latest state without changing it, and
 * resetMatch replaces the state and empties the views.
 */
import { type TextValues, translate } from "../../../shell/texts";
import type { GameCharacterVisual } from "../../kit/game-characters";
import { matchSeed } from "../../kit/match-seed";
import type { PlayerInput } from "../../kit/player-input";
import { drawMascotToken } from "../../kit/window/canvas/mascot-token";
import { GameScene } from "../../kit/window/engine/game-scene";
import { SceneEffects } from "../../kit/window/engine/scene-effects";
import { standInFor } from "../../kit/window/engine/stand-in-art";
import { translateForDocumentLocale } from "../../window/runtime-translator";
import { planAiStackerInput } from "../blocks-ai";
import { BLOCKS_ART } from "../blocks-art";
import { BLOCKS_LABELS } from "../blocks-phrases";
import { senderInputOf, stepSmashTetris } from "../blocks-rules";
import { createSmashTetrisState, isMatchOver, type SmashTetrisEvent, type SmashTetrisState } from "../blocks-state";
import { BLOCKS_TEXTS } from "../blocks-texts";
import { ROOM_SIZE, WELL, WELL_MIDDLE_X } from "../room-layout";
import { dangerPercent, dangerTier } from "../well";
import { Clothesline } from "./clothesline";
import { standInForCushions } from "./cushions";
import { StackerDoll } from "./stacker-doll";
import { WellView } from "./well-view";

export interface SmashTetrisSceneOptions {
  seed: number;
  aiSkill: number;
  stacker: GameCharacterVisual;
  onStateChange(state: SmashTetrisState): void;
  onEvent(event: SmashTetrisEvent): void;
}

/** The screen hears of a countdown this often, and of anything else at once. */
const PUBLISH_INTERVAL_MS = 80;
const STACKER_STAND_IN = "stacker stand-in";

const say = (key: keyof typeof BLOCKS_TEXTS, values?: TextValues) =>
  translate(document.documentElement.lang, BLOCKS_TEXTS[key], values);

/**
 * Four lines win over a combo, and a combo wins over the plain line count. A combo of 0 means no
 * streak, so the number shown is one higher: two lines with combo 1 are announced as a combo of 2.
 */
function describeClear({ count, combo }: { count: number; combo: number }): string {
  if (count >= 4) return translateForDocumentLocale(BLOCKS_LABELS.fourLines);
  if (combo > 0) return say("combo", { count: combo + 1 });
  return say(count === 1 ? "oneLine" : "someLines", { count });
}

export class SmashTetrisScene extends GameScene {
  readonly #options: SmashTetrisSceneOptions;
  readonly #effects = new SceneEffects(this);
  readonly #clothesline = new Clothesline(this, this.#effects);
  /**
   * This and the doll are created in build rather than in the constructor, so code that can run
   * earlier, such as act and release, has to check for them.
   */
  #well!: WellView;
  #doll!: StackerDoll;
  #state: SmashTetrisState;
  #matchIndex = 0;
  /**
   * Tells the AI planner whether a step is the first since the last draw. When several steps run
   * between two draws, only the first passes true.
   */
  #firstStepOfFrame = true;
  #sincePublishedMs = 0;

  constructor(options: SmashTetrisSceneOptions) {
    const art = Object.values(BLOCKS_ART);
    super({ key: "blocks", ...ROOM_SIZE, art, companion: options.stacker });
    this.#options = options;
    this.#state = createSmashTetrisState(options.seed);
  }

  /** Makes a move of the tray's buttons, between two steps. */
  act(move: (state: SmashTetrisState) => SmashTetrisState): void {
    // Ignores a button before build has run, during a pause and after the match has ended.
    // canPause stands for the last case, because it is false exactly when the match is over.
    if (!this.#well || this.paused || !this.canPause) return;
    this.#advanceTo(move(this.#state));
    this.#publish();
  }

  override release(): void {
    super.release();
    this.#doll?.release();
  }

  protected override get canPause(): boolean {
    return !isMatchOver(this.#state);
  }

  protected override build(): void {
    standInForCushions(this);
    standInFor(this, { id: STACKER_STAND_IN, src: "", width: 256, height: 256 }, (context) =>
      drawMascotToken(context, 50, 56, 88),
    );
    // The background is added before the views, because Phaser paints objects of equal depth in
    // the order they were added. Without the room picture, a plain rectangle marks the well.
    if (this.hasArt(BLOCKS_ART.room)) {
      this.add.image(0, 0, BLOCKS_ART.room.id).setOrigin(0).setDisplaySize(ROOM_SIZE.width, ROOM_SIZE.height);
    } else {
      this.add.rectangle(WELL.x, WELL.y, WELL.width, WELL.height, 0x4c4480).setOrigin(0);
    }
    this.#well = new WellView(this, this.#effects);
    this.#doll = new StackerDoll(this, this.#effects, STACKER_STAND_IN);
  }

  protected override seatCompanion(texture: string): void {
    this.#doll.showPicture(texture);
  }

  protected override step(input: PlayerInput, stepMs: number): void {
    const before = this.#state;
    // The AI plans from the state before the step, so both sides' inputs apply to the same
    // position.
    const p2 = planAiStackerInput(before, this.#firstStepOfFrame, this.#options.aiSkill);
    this.#firstStepOfFrame = false;
    this.#advanceTo(stepSmashTetris(before, stepMs, { p1: senderInputOf(input), p2 }));
    this.#sincePublishedMs += stepMs;
    // A moved selection raises no event of its own here, so it is compared separately; otherwise
    // the tray could lag behind a key press by up to the publish interval.
    const changed = this.#state.events.length > 0 || this.#state.p1Selection !== before.p1Selection;
    // Limits React renders while only timers change: with steps of 16 ms, the fifth one reaches 80
    // and publishes. After the match, only a real change does.
    if (changed || (this.canPause && this.#sincePublishedMs >= PUBLISH_INTERVAL_MS)) this.#publish();
  }

  protected override draw(elapsedMs: number): void {
    const tier = dangerTier(dangerPercent(this.#state));
    this.#firstStepOfFrame = true;
    this.#well.draw(this.#state, tier, elapsedMs);
    this.#clothesline.draw(this.#state.deliveryQueue.length, elapsedMs);
    this.#doll.draw(tier, elapsedMs);
  }

  protected override resetMatch(): void {
    // The first match uses the session seed itself. The index rises before use, so the first
    // restart derives its seed from index 1.
    this.#state = createSmashTetrisState(matchSeed(this.#options.seed, ++this.#matchIndex));
    // Comes before the views destroy their pictures, since delayed effects started by those views
    // still refer to them.
    this.#effects.clear();
    for (const view of [this.#well, this.#clothesline, this.#doll]) view.reset();
    this.#publish();
  }

  #publish(): void {
    this.#sincePublishedMs = 0;
    this.#options.onStateChange(this.#state);
  }

  #advanceTo(state: SmashTetrisState): void {
    // The state is stored before its events are shown, because the top-out case reads smashSeed
    // from it.
    this.#state = state;
    for (const event of state.events) {
      this.#show(event);
      this.#options.onEvent(event);
    }
  }

  #caption(y: number, text: string, size: number): void {
    this.#effects.caption(WELL_MIDDLE_X, y, text, { size, color: "#ffe9a0", maxWidth: WELL.width - 8 });
  }

  /**
   * An event without a case here draws nothing, yet #advanceTo still passes it on, which is how
   * the finish gets its sound.
   */
  #show(event: SmashTetrisEvent): void {
    switch (event.type) {
      case "batch-sent": {
        const label = event.automatic ? BLOCKS_LABELS.sentAutomatically : BLOCKS_LABELS.sent;
        this.#clothesline.hang(event.pieces);
        this.#caption(124, translateForDocumentLocale(label), 17);
        break;
      }
      case "piece-locked":
        this.#well.lock(event.piece, event.cells, event.hardDropDistance);
        this.#doll.hop(5);
        break;
      case "lines-cleared":
        // Works on cushions already in the stack, so the piece-locked event of the clearing piece
        // must come before this one. Its small hop of 5 is then replaced by the higher one below.
        this.#well.clearRows(event.rows);
        this.#doll.hop(16 + 6 * event.count);
        this.#doll.cheer();
        this.#caption(290, describeClear(event), 24 + 2 * event.count);
        // Feedback grows with the count: one line shakes for 90 ms and hops 22 high, four lines
        // shake for 180 ms and hop 40 high.
        this.shake(60 + 30 * event.count, 0.0008 * event.count);
        break;
      case "top-out":
        this.#doll.bury(this.#state.smashSeed);
        this.#caption(200, translateForDocumentLocale(BLOCKS_LABELS.avalanche), 32);
        this.shake(420, 0.006);
        break;
    }
  }
}
