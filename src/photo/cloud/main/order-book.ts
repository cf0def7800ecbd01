import { readFile } from "node:fs/promises";
import { join } from "node:path";
import { z } from "zod";
import { MIB } from "../../../companions/files/companion-files";
import { Failure } from "../../../shell/failure";
import { logFor } from "../../../shell/log";
import { discard, documentText, remove, writeFileAtomic } from "../../../shell/main/store/atomic-file";
import { listFolder, readStoredJson } from "../../../shell/main/store/stored-file";

const log = logFor("photo");

const ORDER_FILE = "order.json";
/** The details may hold a photo. */
const ORDER_MAX_BYTES = 16 * MIB;
/** Holds the disk's room for the pictures while they are being made. */
const ROOM_FILE = "room";
const ROOM = Buffer.alloc(6 * MIB);

const orderSchema = z.object({
  /** Null while the service has not answered, and for good when the process ended before it did. */
  addresses: z.array(z.string()).nullable(),
  /** What whoever placed the order needs to know of it later. */
  details: z.unknown().optional(),
});

interface Order extends z.infer<typeof orderSchema> {
  /** In the order of their addresses, once they have been fetched. */
  pictures?: Buffer[];
}

/**
 * What has been ordered for money, by the order's name: a path of two parts. An order stays, over the end of the process
 * too, until its answer has been judged and it is settled; till then its pictures are had without paying again.
 */
export class OrderBook {
  readonly #getFolder: () => string;
  /** Those of this process, whatever the disk has refused of them. */
  readonly #orders = new Map<string, Order>();

  constructor(getFolder: () => string) {
    this.#getFolder = getFolder;
  }

  /** Whether the pictures can be had without paying. */
  async isMade(name: string): Promise<boolean> {
    return Boolean((await this.#find(name))?.addresses);
  }

  async detailsOf(name: string): Promise<unknown> {
    return (await this.#find(name))?.details;
  }

  /**
   * Sends an order, and notes the addresses of its pictures. What the disk would have no room for is not paid for, and an
   * order that fails leaves nothing behind.
   */
  async place(name: string, details: unknown, send: () => Promise<string[]>): Promise<void> {
    const folder = this.#folderOf(name);
    try {
      await writeFileAtomic(join(folder, ROOM_FILE), ROOM);
      await this.#write(name, { addresses: null, details });
      const order = { addresses: await send(), details };
      this.#orders.set(name, order);
      await discard(join(folder, ROOM_FILE));
      await this.#write(name, order).catch((error) => log.warn("A paid order could not be noted:", error));
    } catch (error) {
      await this.settle(name);
      throw error;
    }
  }

  /** Returns the pictures of an order that has been made. One that can never be had any more is settled. */
  async fetch(name: string, download: (address: string) => Promise<Buffer>): Promise<Buffer[]> {
    const order = await this.#find(name);
    if (!order?.addresses) throw new Error("There is no such order");
    if (order.pictures) return order.pictures;
    const pictures: Buffer[] = [];
    for (const [index, address] of order.addresses.entries()) {
      const path = join(this.#folderOf(name), `${index}.png`);
      pictures.push(await readFile(path).catch(() => this.#download(name, address, path, download)));
    }
    this.#orders.set(name, { ...order, pictures });
    return pictures;
  }

  /** The answer has been judged: it is stored elsewhere, of no use, or no longer wanted. Also for all of a kind. */
  async settle(name: string): Promise<void> {
    for (const known of this.#orders.keys())
      if (known === name || known.startsWith(`${name}/`)) this.#orders.delete(known);
    await remove(this.#folderOf(name)).catch((error) => log.warn("A settled order could not be removed:", error));
  }

  /** The details of the open orders of a kind, which is the first part of their names. */
  async list(kind: string): Promise<unknown[]> {
    const entries = await listFolder(this.#folderOf(kind));
    const orders = await Promise.all(entries.map((entry) => this.#find(`${kind}/${entry.name}`)));
    return orders.flatMap((order) => order?.details ?? []);
  }

  #folderOf(name: string): string {
    return join(this.#getFolder(), ...name.split("/"));
  }

  #write(name: string, { addresses, details }: Order): Promise<void> {
    return writeFileAtomic(join(this.#folderOf(name), ORDER_FILE), documentText({ addresses, details }));
  }

  async #find(name: string): Promise<Order | null> {
    const known = this.#orders.get(name);
    if (known) return known;
    const file = await readStoredJson(join(this.#folderOf(name), ORDER_FILE), ORDER_MAX_BYTES);
    return file.state === "read" ? (orderSchema.safeParse(file.value).data ?? null) : null;
  }

  async #download(
    name: string,
    address: string,
    path: string,
    download: (address: string) => Promise<Buffer>,
  ): Promise<Buffer> {
    const picture = await download(address).catch(async (error) => {
      if (error instanceof Failure && !error.isRetryFree) await this.settle(name);
      throw error;
    });
    await writeFileAtomic(path, picture).catch((error) => log.warn("A paid picture stays in memory only:", error));
    return picture;
  }
}
