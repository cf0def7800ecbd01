import { join } from "node:path";
import type { FolderWork } from "../../companions/profiles/main/companion-folder";
import type { PetProfileStore } from "../../companions/profiles/main/pet-profile-store";
import { undoUnfinishedSwap } from "../../shell/main/store/folder-swap";

/** The time of a change. It never lies before that of the last one, even when the clock has been set back. */
export const nowOrLater = (last: string) => new Date(Math.max(Date.now(), Date.parse(last))).toISOString();

/** A store's folder within that of the companion who is active at the call. Its work is done in call order. */
export class StoreFolder {
  constructor(
    private readonly profiles: PetProfileStore,
    private readonly name: string,
  ) {}

  get owner(): string {
    return this.profiles.activePetId;
  }

  read<Result>(work: FolderWork<Result>): Promise<Result> {
    return this.#takeTurn("read", work);
  }

  /** `owner` is another companion for work that was left over from one who has been active before. */
  write<Result>(work: FolderWork<Result>, owner = this.owner): Promise<Result> {
    return this.#takeTurn("write", work, owner);
  }

  #takeTurn<Result>(turn: "read" | "write", work: FolderWork<Result>, owner = this.owner): Promise<Result> {
    return this.profiles.folderOf(owner)[turn](async (root) => {
      const folder = join(root, this.name);
      await undoUnfinishedSwap(folder);
      return work(folder);
    });
  }
}
