import { StateStore } from "../../../shell/state-store";
import type { TextValues } from "../../../shell/texts";
import type { FlowState, StatusKey } from "../flow-state";

/** The state of a photo screen, which its flow and the flow's runs write. */
export class FlowStore extends StateStore<FlowState> {
  override set(change: Partial<FlowState>): void {
    super.set(change);
  }

  /** Says what is being done. The percentage only rises. */
  advance(progress: number, key: StatusKey, values?: TextValues): void {
    this.set({ progress: Math.max(this.state.progress, progress), status: { key, values } });
  }
}
