import { readFile } from "node:fs/promises";
import { join } from "node:path";
import { z } from "zod";
import { MIB } from "../../../companions/files/companion-files";
import { Failure, toFailure } from "../../../shell/failure";
import { logFor } from "../../../shell/log";
import { discard, documentText, remove, writeFileAtomic } from "../../../shell/main/store/atomic-file";
import { holdQuitFor } from "../../../shell/main/store/ordered-queue";
import { listFolder, readStoredJson } from "../../../shell/main/store/stored-file";

const log = logFor("photo");

const ORDER_FILE = "order.json";
/** The details may hold a photo. */
const ORDER_MAX_BYTES = 16 * MIB;
/** Holds the disk's room for the pictures while they are being made. */
const ROOM_FILE = "room";
const ROOM = Buffer.alloc(6 * MIB);

const orderSchema = z.object({
  /** Null while the service has not answered, and for good when its answer was lost. */
  addresses: z.array(z.string()).nullable(),
  orderedAt: z.string(),
  /** What whoever finds the order later needs to know of it. */
  details: z.unknown().optional(),
});

interface Order extends z.infer<typeof orderSchema> {
  /** In the order of their addresses, once they have been fetched. */
  pictures?: Buffer[];
}

export interface FoundOrder {
  /** The second part of its name. */
  id: string;
  details: unknown;
  /** Nobody knows whether it was carried out. Otherwise its pictures are there, or on their way. */
  isLost: boolean;
}

/**
 * What has been ordered for money, by the order's name: a path of two parts. An order stays, over the end of its window
 * and of the process too, until its answer has been judged and it is settled; till then its pictures are had without
 * paying again.
 */
export class OrderBook {
  readonly #getFolder: () => string;
  /** Those of this process, whatever the disk has refused of them. */
  readonly #orders = new Map<string, Order>();
  /** Until the service has answered. */
  readonly #underWay = new Map<string, Promise<void>>();
  /** The disk has refused the way to their pictures. */
  readonly #unwritten = new Set<string>();

  constructor(getFolder: () => string) {
    this.#getFolder = getFolder;
  }

  /** Whether something that is paid for would be lost with the process. `kind` is the first part of a name. */
  isAtStake(kind = ""): boolean {
    return [...this.#underWay.keys(), ...this.#unwritten].some((name) => name.startsWith(kind));
  }

  /** Whether the pictures can be had without paying. It waits for an order that is under way, and fails with it. */
  async isMade(name: string): Promise<boolean> {
    await this.#underWay.get(name);
    return Boolean((await this.#find(name))?.addresses);
  }

  async detailsOf(name: string): Promise<unknown> {
    return (await this.#find(name))?.details;
  }

  /**
   * Sends an order, and notes the addresses of its pictures. What the disk would have no room for is not paid for. An order
   * that fails leaves nothing behind, except where it may have been billed: then its details stay, for telling the user.
   */
  place(name: string, details: object | null, send: () => Promise<string[]>): Promise<void> {
    const underWay = this.#underWay.get(name);
    if (underWay) return underWay;
    const order: Order = { addresses: null, orderedAt: new Date().toISOString(), details };
    this.#orders.set(name, order);
    const answered = this.#place(name, order, send).finally(() => {
      if (this.#underWay.get(name) === answered) this.#underWay.delete(name);
    });
    this.#underWay.set(name, answered);
    void holdQuitFor(answered);
    return answered;
  }

  /** Returns the pictures of an order that has been made. One that can never be had any more is settled. */
  async fetch(name: string, download: (address: string) => Promise<Buffer>): Promise<Buffer[]> {
    const order = await this.#find(name);
    if (!order?.addresses) throw new Error("There is no such order");
    if (order.pictures) return order.pictures;
    this.#orders.set(name, order);
    if (this.#unwritten.has(name)) await this.#note(name, order);
    const pictures: Buffer[] = [];
    for (const [index, address] of order.addresses.entries()) {
      const path = join(this.#folderOf(name), `${index}.png`);
      pictures.push(await readFile(path).catch(() => this.#download(name, order, address, path, download)));
    }
    order.pictures = pictures;
    return pictures;
  }

  /** The answer has been judged: it is stored elsewhere, of no use, or no longer wanted. Also for all of a kind. */
  async settle(name: string): Promise<void> {
    const isMeant = (known: string) => known === name || known.startsWith(`${name}/`);
    for (const record of [this.#orders, this.#underWay, this.#unwritten])
      for (const known of [...record.keys()]) if (isMeant(known)) record.delete(known);
    await remove(this.#folderOf(name)).catch((error) => log.warn("A settled order could not be removed:", error));
  }

  /** The open orders of a kind that have details, the latest first. */
  async list(kind: string): Promise<FoundOrder[]> {
    const entries = await listFolder(this.#folderOf(kind));
    const found = await Promise.all(
      entries.map(async ({ name: id }) => ({ id, order: await this.#find(`${kind}/${id}`) })),
    );
    return found
      .flatMap(({ id, order }) => (order?.details ? { id, ...order } : []))
      .sort((a, b) => b.orderedAt.localeCompare(a.orderedAt))
      .map(({ id, details, addresses }) => ({
        id,
        details,
        isLost: !addresses && !this.#underWay.has(`${kind}/${id}`),
      }));
  }

  async #place(name: string, order: Order, send: () => Promise<string[]>): Promise<void> {
    const room = join(this.#folderOf(name), ROOM_FILE);
    try {
      await writeFileAtomic(room, ROOM);
      await this.#write(name, order);
      const addresses = await send();
      // It has been given up meanwhile.
      if (this.#orders.get(name) !== order) return;
      order.addresses = addresses;
      await discard(room);
      await this.#note(name, order);
    } catch (error) {
      if (order.details && toFailure(error).mayBeBilled) await discard(room);
      else if (this.#orders.get(name) === order) await this.settle(name);
      throw error;
    }
  }

  #folderOf(name: string): string {
    return join(this.#getFolder(), ...name.split("/"));
  }

  #write(name: string, { addresses, orderedAt, details }: Order): Promise<void> {
    return writeFileAtomic(join(this.#folderOf(name), ORDER_FILE), documentText({ addresses, orderedAt, details }));
  }

  /** Notes a paid order, which a disk that refuses the note must not end. */
  async #note(name: string, order: Order): Promise<void> {
    try {
      await this.#write(name, order);
      this.#unwritten.delete(name);
    } catch (error) {
      log.warn("A paid order could not be noted:", error);
      this.#unwritten.add(name);
    }
  }

  async #find(name: string): Promise<Order | null> {
    const known = this.#orders.get(name);
    if (known) return known;
    const file = await readStoredJson(join(this.#folderOf(name), ORDER_FILE), ORDER_MAX_BYTES);
    return file.state === "read" ? (orderSchema.safeParse(file.value).data ?? null) : null;
  }

  async #download(
    name: string,
    order: Order,
    address: string,
    path: string,
    download: (address: string) => Promise<Buffer>,
  ): Promise<Buffer> {
    const picture = await download(address).catch(async (error) => {
      if (error instanceof Failure && !error.isRetryFree) await this.settle(name);
      throw error;
    });
    if (this.#orders.get(name) === order)
      await writeFileAtomic(path, picture).catch((error) => log.warn("A paid picture stays in memory only:", error));
    return picture;
  }
}
