import { join } from "node:path";
import { z } from "zod";
import { MIB, VIDEO_TASKS_FOLDER } from "../../companions/files/companion-files";
import type { PetProfileStore } from "../../companions/profiles/main/pet-profile-store";
import { type FullBodyReferenceResult, ultraVideoSubjectKindSchema } from "../../photo/cloud/full-body-reference";
import { logFor } from "../../shell/log";
import { discard, writeJsonAtomic } from "../../shell/main/store/atomic-file";
import { holdQuitFor } from "../../shell/main/store/ordered-queue";
import { listFolder, readStoredJson } from "../../shell/main/store/stored-file";
import type { FullBodyOrder, UltraVideoFullBodyRequest } from "../records/video-requests";
import { StoreFolder } from "./store-folder";
import { toVideoFailure } from "./video-errors";

const log = logFor("video");

const ORDERS_FOLDER = "full-body-orders";
/** A photo and the picture made of it, both as data URLs. */
const ORDER_MAX_BYTES = 80 * MIB;

const orderSchema = z.object({
  requestId: z.string(),
  subjectKind: ultraVideoSubjectKindSchema,
  sourceDataUrl: z.string(),
  orderedAt: z.string(),
  /** The cloud has made the picture, and hands it out for nothing. */
  isMade: z.boolean(),
  /** Null until the picture has arrived. */
  result: z
    .custom<FullBodyReferenceResult>((value) => z.object({ dataUrl: z.string() }).safeParse(value).success)
    .nullable(),
});

type Order = z.infer<typeof orderSchema>;
type Wish = Pick<UltraVideoFullBodyRequest, "requestId" | "subjectKind" | "sourceDataUrl">;

const isOfSamePhoto = (a: Wish, b: Wish) => a.subjectKind === b.subjectKind && a.sourceDataUrl === b.sourceDataUrl;

/**
 * The active companion's photos that the cloud completes. An order outlives the window that asked for it: its picture
 * is paid for once, and kept until the user confirms a character or gives the picture up.
 */
export class FullBodyOrders {
  readonly #folder: StoreFolder;
  readonly #running = new Map<Wish, Promise<FullBodyReferenceResult>>();
  /** Paid orders that the disk has refused. */
  readonly #unwritten = new Map<string, Order>();

  constructor(profiles: PetProfileStore) {
    this.#folder = new StoreFolder(profiles, VIDEO_TASKS_FOLDER);
  }

  /** Whether a picture that is paid for would be lost with the process. */
  get isAtStake(): boolean {
    return this.#running.size > 0 || this.#unwritten.size > 0;
  }

  /** Returns the picture that there is of this photo already, or is on its way; else it lets `draw` order one. */
  place(wish: Wish, draw: () => Promise<FullBodyReferenceResult>): Promise<FullBodyReferenceResult> {
    const [, underWay] = [...this.#running].find(([other]) => isOfSamePhoto(other, wish)) ?? [];
    if (underWay) return underWay;
    const result = this.#draw(wish, draw).finally(() => this.#running.delete(wish));
    this.#running.set(wish, result);
    void holdQuitFor(result);
    return result;
  }

  /** The last order that the user has neither confirmed nor given up. */
  async latest(): Promise<FullBodyOrder | null> {
    const [order] = await this.#list();
    if (!order) return null;
    const { requestId, subjectKind, sourceDataUrl, isMade } = order;
    const isRunning = [...this.#running.keys()].some((wish) => wish.requestId === requestId);
    return { requestId, subjectKind, sourceDataUrl, isLost: !isMade && !isRunning };
  }

  giveUp(requestId: string): Promise<void> {
    this.#unwritten.delete(requestId);
    return this.#folder.write((folder) => discard(join(folder, ORDERS_FOLDER, `${requestId}.json`)));
  }

  async giveUpAll(): Promise<void> {
    for (const { requestId } of await this.#list()) await this.giveUp(requestId);
  }

  async #draw({ requestId, subjectKind, sourceDataUrl }: Wish, draw: () => Promise<FullBodyReferenceResult>) {
    const orderedAt = new Date().toISOString();
    const order: Order = { requestId, subjectKind, sourceDataUrl, orderedAt, isMade: false, result: null };
    const earlier = (await this.#list()).filter((other) => isOfSamePhoto(other, order));
    const drawn = earlier.find(({ result }) => result);
    if (drawn?.result) return drawn.result;

    // A disk that refuses the order would refuse its picture too, so nothing is paid for.
    await this.#write(order);
    for (const lost of earlier) await this.giveUp(lost.requestId);
    const result = await draw().catch(async (error) => {
      const { mayBeBilled, isRetryFree } = toVideoFailure(error);
      if (!mayBeBilled) await this.giveUp(requestId);
      else if (isRetryFree) await this.#keep({ ...order, isMade: true });
      throw error;
    });
    await this.#keep({ ...order, isMade: true, result });
    return result;
  }

  async #keep(paid: Order): Promise<void> {
    try {
      await this.#write(paid);
    } catch (error) {
      log.warn("A paid order is kept in memory, since the disk refuses it:", error);
      this.#unwritten.set(paid.requestId, paid);
    }
  }

  #write(order: Order): Promise<void> {
    return this.#folder.write((folder) =>
      writeJsonAtomic(join(folder, ORDERS_FOLDER, `${order.requestId}.json`), order),
    );
  }

  /** The latest first. */
  #list(): Promise<Order[]> {
    return this.#folder.read(async (folder) => {
      const orders = new Map<string, Order>();
      for (const { name } of await listFolder(join(folder, ORDERS_FOLDER))) {
        const file = await readStoredJson(join(folder, ORDERS_FOLDER, name), ORDER_MAX_BYTES);
        const order = file.state === "read" && orderSchema.safeParse(file.value).data;
        if (order) orders.set(order.requestId, order);
      }
      for (const order of this.#unwritten.values()) orders.set(order.requestId, order);
      return [...orders.values()].sort((a, b) => b.orderedAt.localeCompare(a.orderedAt));
    });
  }
}
