import { readFile } from "node:fs/promises";
import { join } from "node:path";
import { z } from "zod";
import { MIB } from "../../../companions/files/companion-files";
import { Failure, toFailure } from "../../../shell/failure";
import { logFor } from "../../../shell/log";
import {
  documentText,
  type FileContent,
  isUnfinishedWork,
  remove,
  writeFileAtomic,
} from "../../../shell/main/store/atomic-file";
import { LateWrites } from "../../../shell/main/store/late-writes";
import { holdQuitFor, OrderedQueue } from "../../../shell/main/store/ordered-queue";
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

const orderText = ({ addresses, orderedAt, details }: Order) => documentText({ addresses, orderedAt, details });

/** Whatever else lies there is no order's: the system and the user may leave files of their own. */
const foldersIn = async (path: string) =>
  (await listFolder(path)).flatMap((entry) => (entry.isDirectory() ? entry.name : []));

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
  /** By the order's name and the file's. */
  readonly #lateWrites = new LateWrites();
  /** Whatever changes the files, so that nothing is written of an order that has just been settled. */
  readonly #disk = new OrderedQueue();

  constructor(getFolder: () => string) {
    this.#getFolder = getFolder;
  }

  /** Gives back the disk's room that killed processes have left taken. Call it at the start. It never fails. */
  async freeRoom(): Promise<void> {
    try {
      for (const kind of await foldersIn(this.#getFolder()))
        for (const id of await foldersIn(this.#folderOf(kind)))
          await this.#disk.run(() => this.#freeRoomOf(`${kind}/${id}`));
    } catch (error) {
      log.warn("The room for the pictures of earlier orders could not be freed:", error);
    }
  }

  /**
   * Whether something that is paid for would be lost with the process: an answer that is still to come, or the way to
   * pictures that the disk has refused. `kind` is the first part of a name.
   */
  isAtStake(kind = ""): boolean {
    const unwritten = this.#lateWrites.names.filter((name) => name.endsWith(`/${ORDER_FILE}`));
    return [...this.#underWay.keys(), ...unwritten].some((name) => name.startsWith(kind));
  }

  /** The same, once the disk has had another chance. */
  async wouldBeLost(): Promise<boolean> {
    await this.#lateWrites.tryAgain();
    return this.isAtStake();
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

  /** Returns the pictures of an order that has been made. Those that can never be had any more are marked as lost. */
  async fetch(name: string, download: (address: string) => Promise<Buffer>): Promise<Buffer[]> {
    const order = await this.#find(name);
    if (!order?.addresses) throw new Error("There is no such order");
    if (order.pictures) return order.pictures;
    this.#orders.set(name, order);
    const pictures: Buffer[] = [];
    for (const [index, address] of order.addresses.entries()) {
      const file = `${index}.png`;
      const stored = readFile(join(this.#folderOf(name), file));
      pictures.push(await stored.catch(() => this.#download(name, order, address, file, download)));
    }
    order.pictures = pictures;
    return pictures;
  }

  /** The answer has been judged: it is stored elsewhere, of no use, or no longer wanted. Also for all of a kind. */
  async settle(name: string): Promise<void> {
    const isMeant = (known: string) => known === name || known.startsWith(`${name}/`);
    for (const record of [this.#orders, this.#underWay])
      for (const known of [...record.keys()]) if (isMeant(known)) record.delete(known);
    for (const known of this.#lateWrites.names) if (isMeant(known)) this.#lateWrites.forget(known);
    await this.#disk
      .run(() => remove(this.#folderOf(name)))
      .catch((error) => log.warn("A settled order could not be removed:", error));
  }

  /**
   * What was paid for can never be had, or is of no use. An order with details stays as a lost one, since whoever waited
   * for it may have gone: the next one who finds it is told.
   */
  async markLost(name: string): Promise<void> {
    const order = await this.#find(name);
    if (!order?.details) return this.settle(name);
    const lost: Order = { ...order, addresses: null, pictures: undefined };
    this.#orders.set(name, lost);
    await this.#keep(name, lost, ORDER_FILE, orderText);
  }

  /** The open orders of a kind that have details, the latest first. */
  async list(kind: string): Promise<FoundOrder[]> {
    const ids = await foldersIn(this.#folderOf(kind));
    const found = await Promise.all(ids.map(async (id) => ({ id, order: await this.#find(`${kind}/${id}`) })));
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
    const freeRoom = () => this.#disk.run(() => remove(join(this.#folderOf(name), ROOM_FILE))).catch(() => {});
    try {
      // A lost order of this name may have left its pictures.
      await this.#disk.run(() => remove(this.#folderOf(name)));
      await this.#write(name, order, ROOM_FILE, () => ROOM);
      await this.#write(name, order, ORDER_FILE, orderText);
      if (!this.#isOpen(name, order)) throw new Error("The order has been given up before it was sent");
      order.addresses = await send();
      if (!this.#isOpen(name, order)) return;
      await freeRoom();
      await this.#keep(name, order, ORDER_FILE, orderText);
    } catch (error) {
      if (order.details && toFailure(error).mayBeBilled) await freeRoom();
      else if (this.#isOpen(name, order)) await this.settle(name);
      throw error;
    }
  }

  async #freeRoomOf(name: string): Promise<void> {
    if (this.#underWay.has(name)) return;
    for (const { name: file } of await listFolder(this.#folderOf(name)))
      if (file === ROOM_FILE || isUnfinishedWork(file)) await remove(join(this.#folderOf(name), file));
  }

  #folderOf(name: string): string {
    return join(this.#getFolder(), ...name.split("/"));
  }

  #isOpen(name: string, order: Order): boolean {
    return this.#orders.get(name) === order;
  }

  /** Does nothing for an order that has been settled, or replaced by another, by the time of its turn. */
  #write(name: string, order: Order, file: string, content: (order: Order) => FileContent): Promise<void> {
    return this.#disk.run(async () => {
      if (this.#isOpen(name, order)) await writeFileAtomic(join(this.#folderOf(name), file), content(order));
    });
  }

  /** Writes what is paid for, which a disk that refuses it must not end. */
  async #keep(name: string, order: Order, file: string, content: (order: Order) => FileContent): Promise<void> {
    const write = () => this.#write(name, order, file, content);
    await write().catch((error) => {
      log.warn("A paid order is kept in memory, since the disk refuses it:", error);
      if (this.#isOpen(name, order)) this.#lateWrites.keep(`${name}/${file}`, write);
    });
  }

  async #find(name: string): Promise<Order | null> {
    await this.#lateWrites.tryAgain();
    const known = this.#orders.get(name);
    if (known) return known;
    const path = join(this.#folderOf(name), ORDER_FILE);
    const file = await this.#disk.run(() => readStoredJson(path, ORDER_MAX_BYTES));
    return file.state === "read" ? (orderSchema.safeParse(file.value).data ?? null) : null;
  }

  async #download(
    name: string,
    order: Order,
    address: string,
    file: string,
    download: (address: string) => Promise<Buffer>,
  ): Promise<Buffer> {
    const picture = await download(address).catch(async (error) => {
      if (error instanceof Failure && !error.isRetryFree && this.#isOpen(name, order)) await this.markLost(name);
      throw error;
    });
    await this.#keep(name, order, file, () => picture);
    return picture;
  }
}
