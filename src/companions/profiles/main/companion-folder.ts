import { undoUnfinishedSwap } from "../../../shell/main/store/folder-swap";
import { holdQuitFor, OrderedQueue } from "../../../shell/main/store/ordered-queue";

export type FolderWork<Result> = (folder: string) => Promise<Result>;

/** Takes turns at one companion's folder. No work may wait for another call on the same folder. */
export class CompanionFolder {
  readonly #path: string;
  readonly #queue = new OrderedQueue();
  #thaw: Promise<unknown> | null = null;

  constructor(path: string) {
    this.#path = path;
  }

  read<Result>(work: FolderWork<Result>): Promise<Result> {
    return this.#queue.run(async () => {
      await undoUnfinishedSwap(this.#path);
      return work(this.#path);
    });
  }

  write<Result>(work: FolderWork<Result>): Promise<Result> {
    return this.#thaw ? this.#thaw.then(() => this.write(work)) : this.read(work);
  }

  /** For long work that needs the folder to stand still: writes wait for it, reads go on beside it. */
  freezeFor<Result>(work: FolderWork<Result>): Promise<Result> {
    if (this.#thaw) return this.#thaw.then(() => this.freezeFor(work));
    const result = this.read(async (folder) => folder)
      .then(work)
      .finally(() => {
        this.#thaw = null;
      });
    this.#thaw = holdQuitFor(result);
    return result;
  }
}
