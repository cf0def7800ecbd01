import { outcomeFor } from "../kit/dual-roles";
import type { GameSettlement } from "../kit/game-props";
import type { DuelRival } from "./bark-duel-ai";
import { DUEL_ACTION_LABELS, DUEL_LABELS, SCHOOL_LABELS } from "./bark-duel-phrases";
import { BREED_LABELS } from "./breed-phrases";
import { calloutOf, type Notice, sentence } from "./notices";
import { stepBarkDuel } from "./rules/bark-duel-step";
import { barkDuelCharacters } from "./rules/characters";
import type { BarkDuelState, DuelAction } from "./rules/duel-state";
import { type Bark, classifyBark } from "./voice/bark-detector";

const LONGEST_FRAME_MS = 80;
const VOICE_COMBO = { barks: 3, withinMs: 1250 };
/** While the skill is ready, a sound of at least this length counts as its name. */
const NAME_MS = 650;

export interface MatchSetup {
  state: BarkDuelState;
  playerName: Notice;
  rival: DuelRival;
  status: Notice;
}

/** One match: what the player has asked for, the AI's pace, and what there is to say about it. */
export class DuelMatch {
  state: BarkDuelState;
  /** What was last heard or pressed, and what last happened on the stage. */
  status: Notice;
  callout: Notice = DUEL_LABELS.rules;
  /** The actions that the player has tried. */
  learned: ReadonlySet<DuelAction> = new Set();
  readonly #setup: MatchSetup;
  #queued: DuelAction[] = [];
  #barkedAtMs: number[] = [];

  constructor(setup: MatchSetup) {
    this.#setup = setup;
    this.state = setup.state;
    this.status = setup.status;
  }

  get settlement(): GameSettlement | null {
    const { winnerId, players } = this.state;
    return (
      winnerId && {
        mode: "solo",
        outcomeForLocalPlayer: outcomeFor("p1", winnerId),
        score: { playerHp: players.p1.hp, opponentHp: players.p2.hp },
      }
    );
  }

  runFrame(frameMs: number, isMute = false): void {
    // A step without time would drop what is queued.
    if (frameMs <= 0) {
      this.state = { ...this.state, events: [] };
      return;
    }
    this.state = stepBarkDuel(this.state, Math.min(LONGEST_FRAME_MS, frameMs), {
      p1: this.#queued.splice(0),
      p2: this.#setup.rival.act(this.state),
    });
    this.callout = calloutOf(this.state, this.#setup.playerName, isMute) ?? this.callout;
    if (this.state.phase === "playing" && this.status === DUEL_LABELS.calibrating) this.status = DUEL_LABELS.waiting;
  }

  /** Ignored unless the match is being played. The rules may still refuse the action. */
  submit(action: DuelAction, source: "voice" | "hand"): void {
    if (this.state.phase !== "playing") return;
    const { characterId } = this.state.players.p1;
    const isVoiceCombo = source === "voice" && action === "attack" && this.#completesCombo();
    const meant = isVoiceCombo ? "combo" : action;
    this.#queued.push(meant);
    if (!this.learned.has(meant)) this.learned = new Set([...this.learned, meant]);

    const label =
      action === "skill"
        ? sentence("shouted", { skill: BREED_LABELS[characterId].skillName })
        : DUEL_ACTION_LABELS[action];
    if (isVoiceCombo) this.status = SCHOOL_LABELS[barkDuelCharacters[characterId].school].combo;
    else this.status = source === "voice" ? label : sentence("yourAction", { action: label });
  }

  /** Call while a sound lasts. */
  hearSound(recognizesWords: boolean): void {
    if (this.state.phase === "playing")
      this.status =
        this.state.players.p1.skillReady && recognizesWords ? DUEL_LABELS.checkingName : DUEL_LABELS.hearing;
  }

  /** Where words can't be recognized, any shout as long as a name passes for it. */
  hearBark(bark: Bark, recognizesWords: boolean): void {
    if (!this.state.players.p1.skillReady || bark.durationMs < NAME_MS) this.submit(classifyBark(bark), "voice");
    else if (recognizesWords) this.status = DUEL_LABELS.sayTheName;
    else this.submit("skill", "voice");
  }

  #completesCombo(): boolean {
    const nowMs = this.state.elapsedMs;
    this.#barkedAtMs = [...this.#barkedAtMs.filter((atMs) => nowMs - atMs < VOICE_COMBO.withinMs), nowMs];
    if (this.#barkedAtMs.length < VOICE_COMBO.barks) return false;
    this.#barkedAtMs = [];
    return true;
  }
}
