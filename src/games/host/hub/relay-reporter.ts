import { type Clock, Timer } from "../../../shell/frame-clock";
import type { GameSettlement } from "../../kit/game-props";
import type { HubBridge, HubFriendMatch } from "./friend-match";
import { completedProgress, type HubGameProgressInput, playingProgress } from "./relay-progress";

const REPORT_EVERY_MS = 15_000;

/** Keeps the friend informed of this desktop's copy of a game. What can't be sent is dropped: the game goes on. */
export class RelayReporter {
  readonly #timer: Timer;

  constructor(
    private readonly hub: HubBridge<"sendHubCompanionCommand">,
    private readonly match: Pick<HubFriendMatch, "sessionId" | "gameType">,
    private readonly clock: Clock,
  ) {
    this.#timer = new Timer(clock);
  }

  start(): void {
    const startedAt = this.clock.now();
    const report = () => {
      this.#send(playingProgress(this.clock.now() - startedAt)).catch(() => {});
      this.#timer.start(REPORT_EVERY_MS, report);
    };
    report();
  }

  /** Sends the result, and only then the end, so that the friend never sees an end without it. */
  finish(settlement: GameSettlement): void {
    this.stop();
    const { sessionId, gameType: gameId } = this.match;
    this.#send(completedProgress(settlement))
      .then(() =>
        this.hub.sendHubCompanionCommand({ sessionId, command: { type: "game.end", gameId, reason: "completed" } }),
      )
      .catch(() => {});
  }

  stop(): void {
    this.#timer.stop();
  }

  #send(input: HubGameProgressInput) {
    const { sessionId, gameType: gameId } = this.match;
    return this.hub.sendHubCompanionCommand({ sessionId, command: { type: "game.input", gameId, input } });
  }
}
