import { FailureStreak } from "../../../hub/failure-streak";
import { hubTexts } from "../../../hub/hub-texts";
import type { BoardCell, HubGomokuSnapshot } from "../../../hub/records/gomoku";
import type { HubSession, SeatId } from "../../../hub/records/sessions";
import { failureText } from "../../../shell/failure";
import type { LocaleRow } from "../../../shell/texts";
import type { HubBridge } from "../../host/hub/friend-match";
import { HUB_GOMOKU_TEXTS } from "./hub-gomoku-texts";
import { type HubGomokuView, isGomokuTurnOf, UNREAD_MATCH } from "./match-view";

type Hub = HubBridge<"getHubCompanionGomokuSnapshot" | "submitHubCompanionGomokuInput">;

/** After this many failures in a row, about ten seconds, the user is told. */
const LASTING_FAILURES = 7;

interface HubGomokuMatchOptions {
  hub: Hub;
  sessionId: string;
  makeActionId(cell: BoardCell): string;
  onChange(view: HubGomokuView): void;
}

/** One player's side of a match whose rules the hub runs. It has no timer, and none of its methods rejects. */
export class HubGomokuMatch {
  #view = UNREAD_MATCH;
  readonly #failures = new FailureStreak(LASTING_FAILURES);

  constructor(private readonly options: HubGomokuMatchOptions) {}

  /** `session` is the hub's record of it, as last read. */
  async syncGomokuMatch({ state, role }: Pick<HubSession, "state" | "role">): Promise<void> {
    if (state === "pending") {
      if (!this.#view.snapshot) this.#change({ seat: role, status: "waiting", notice: null });
      return;
    }
    try {
      const { hub, sessionId } = this.options;
      this.#show(role, await hub.getHubCompanionGomokuSnapshot(sessionId), null);
      this.#failures.end();
    } catch (failure) {
      if (this.#failures.isLastingWith(failure))
        this.#change({ status: "error", notice: failureText(failure, hubTexts, HUB_GOMOKU_TEXTS.badAnswer) });
    }
  }

  async placeGomokuStone({ row, column }: BoardCell): Promise<void> {
    const { hub, sessionId, makeActionId } = this.options;
    const { snapshot, seat } = this.#view;
    if (!seat || !isGomokuTurnOf(this.#view) || snapshot?.board[row]?.[column] !== null) return;
    this.#change({ submitting: true, notice: null });
    try {
      const actionId = makeActionId({ row, column });
      const input = { actionId, kind: "place-stone", expectedRevision: snapshot.revision, row, column } as const;
      const result = await hub.submitHubCompanionGomokuInput({ sessionId, input });
      this.#show(seat, result.snapshot, result.type === "action.rejected" ? HUB_GOMOKU_TEXTS.outdated : null);
    } catch (failure) {
      this.#change({ notice: failureText(failure, hubTexts, HUB_GOMOKU_TEXTS.moveFailed) });
    }
    this.#change({ submitting: false });
  }

  /** Polls overlap each other and moves, so an answer may be older than the board that is shown. */
  #show(seat: SeatId, received: HubGomokuSnapshot, notice: LocaleRow | null): void {
    const shown = this.#view.snapshot;
    const snapshot = shown && received.revision < shown.revision ? shown : received;
    this.#change({
      seat,
      snapshot,
      notice,
      status: snapshot.phase === "finished" ? "ended" : "active",
    });
  }

  #change(changes: Partial<HubGomokuView>): void {
    this.#view = { ...this.#view, ...changes };
    this.options.onChange(this.#view);
  }
}
