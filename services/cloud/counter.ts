import { randomUUID } from "node:crypto";
import { type Fault, FLAWS, type Flaw, isRefusal, REFUSALS, transmit } from "./faults";

/** By method and path, such as "GET /files/:id". `id` is what stands in the place of ":id". */
export type Routes = Record<string, (request: Request, id: string) => Response | Promise<Response>>;

export interface PaidRequest {
  /** What was ordered: "standard-pose", "action:walk", "keyframes", … */
  item: string;
  /** What was sent, as far as a test may ask for it. */
  body: unknown;
}

/** What the stand-in's services share: the key, the bill, the faults to come and the files to fetch. */
export class Counter {
  readonly apiKey = `sk-${randomUUID()}`;
  readonly paid: PaidRequest[] = [];
  #faults: Fault[] = [];
  #fetchFaults: Exclude<Fault, Flaw>[] = [];
  /** What has been made, by the key under which it was ordered. */
  readonly #made = new Map<string, Response>();
  readonly #files = new Map<string, () => Response>();

  readonly routes: Routes = {
    "GET /files/:id": async (_, id) => {
      const fault = this.#fetchFaults.shift();
      if (isRefusal(fault)) return REFUSALS[fault]();
      if (typeof fault === "object") await fault.until();
      return transmit(this.#files.get(id)?.() ?? new Response("Not found", { status: 404 }), fault);
    },
  };

  /** Each fault befalls one of the next orders. */
  failNext(...faults: Fault[]): void {
    this.#faults.push(...faults);
  }

  /** Each fault befalls one of the next downloads of a picture, which cost nothing. */
  failNextDownload(...faults: Exclude<Fault, Flaw>[]): void {
    this.#fetchFaults.push(...faults);
  }

  hasKey(request: Request): boolean {
    return request.headers.get("authorization") === `Bearer ${this.apiKey}`;
  }

  /** Checks the key, lets the next fault happen, and bills whatever is not refused. */
  async sell(
    request: Request,
    order: PaidRequest,
    make: (flaw?: Flaw) => Response | Promise<Response>,
  ): Promise<Response> {
    if (!this.hasKey(request)) return REFUSALS.unauthorized();
    const key = request.headers.get("idempotency-key");
    const made = this.#made.get(key ?? "");
    if (made) return made.clone();
    const fault = this.#faults.shift();
    if (isRefusal(fault)) return REFUSALS[fault]();
    this.paid.push(order);
    if (typeof fault === "object") await fault.until();
    const answer = await make(FLAWS.find((flaw) => flaw === fault));
    if (key) this.#made.set(key, answer.clone());
    return transmit(answer, fault);
  }

  /** Returns the address, on the host of the request, at which the file can be fetched without a key. */
  publish(request: Request, file: () => Response): string {
    const id = randomUUID();
    this.#files.set(id, file);
    return new URL(`/files/${id}`, request.url).href;
  }
}
