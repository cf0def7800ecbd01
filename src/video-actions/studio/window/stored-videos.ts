import { RESTING_ACTION_NAME } from "../../records/action-name";
import type { UltraVideoAction } from "../../records/video-action";
import { canConfirmedReturn, type StoredCharacter } from "../../records/video-requests";
import { problemTexts } from "../problem-texts";
import type { StudioState } from "./studio-state";
import type { StudioServices, StudioStore } from "./studio-store";

/** The video that goes on the desktop: the chosen one, or else the last that was made for that. */
export function chosenVideoOf({ stored, chosenVideoId }: StudioState): UltraVideoAction | undefined {
  const chosen = stored.flatMap(({ actions }) => actions).find(({ actionId }) => actionId === chosenVideoId);
  const [first] = stored;
  return (
    chosen ?? first?.actions.findLast(({ displayName }) => displayName === RESTING_ACTION_NAME) ?? first?.actions[0]
  );
}

/** The characters that can be taken up again: on the desktop, or, when they are there, in the studio. */
export async function readStored({ main }: StudioServices): Promise<StoredCharacter[]> {
  const stored = await main.getStoredVideoCharacters();
  return stored.filter(({ isOnDesktop, isConfirmed }) => !isOnDesktop || !isConfirmed);
}

/** The characters that have videos with which they can return. */
export class StoredVideos {
  constructor(
    private readonly store: StudioStore,
    private readonly services: StudioServices,
  ) {}

  /** Reads them, and again whenever the pack changes. */
  async follow(visit: AbortSignal): Promise<void> {
    const read = async () => {
      const stored = await readStored(this.services);
      if (!visit.aborted) this.store.set({ stored });
    };
    const stopListening = this.services.main.onUltraVideoActionPackUpdated(
      () => void read().catch((error) => this.store.fail(error, problemTexts.loadStateFailed)),
    );
    visit.addEventListener("abort", stopListening);
    await read();
  }

  choose({ actionId }: UltraVideoAction): void {
    this.store.set({ chosenVideoId: actionId, error: null, notice: null });
  }

  /** Costs nothing, but the studio has room for one character: a paid one without a video goes only when the user agrees. */
  async putBack(): Promise<void> {
    const { character, stored } = this.store.state;
    const video = chosenVideoOf(this.store.state);
    if (!video) return;
    const isOnDesktop = stored.some((each) => each.isOnDesktop && each.actions.includes(video));
    if (isOnDesktop && character?.isPaid && !stored.some(canConfirmedReturn))
      this.store.set({ paidPicture: { discard: () => this.#return(video) } });
    else await this.#return(video);
  }

  /** The main process then closes the window. */
  async #return(video: UltraVideoAction): Promise<void> {
    await this.store.run("return", problemTexts.returnFailed, async () => {
      await this.services.main.returnUltraVideoActionToDesktop(video.actionId);
      return {};
    });
  }
}
