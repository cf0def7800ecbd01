/**
 * What happens to a request in the place of its proper answer. Without a status that answer does come, only late or
 * from a hub with another clock.
 */
export interface Fault {
  /** The answer is held back until this settles. */
  until?: Promise<unknown>;
  status?: number;
  /** Sent as it is. */
  body?: string;
  headers?: Record<string, string>;
}

export const answering = (status: number, body: object): Fault => ({ status, body: JSON.stringify(body) });

export const FAULTS = {
  unauthorized: answering(401, { code: "unauthorized" }),
  companionUpdateRequired: answering(409, { code: "companion_update_required" }),
  friendUpdateRequired: answering(409, { code: "friend_update_required" }),
  retryAfter: (seconds: number): Fault => ({ ...answering(429, {}), headers: { "Retry-After": String(seconds) } }),
  tooSlow: { until: new Promise(() => {}) },
  brokenJson: { status: 200, body: '{"companion":' },
} satisfies Record<string, Fault | ((seconds: number) => Fault)>;

export class Faults {
  #armed: { pathEnd: string; fault: Fault }[] = [];

  /** Each fault befalls one of the next API requests whose path ends so; "" is any request. */
  next(pathEnd: string, ...faults: Fault[]): void {
    this.#armed.push(...faults.map((fault) => ({ pathEnd, fault })));
  }

  clear(): void {
    this.#armed = [];
  }

  take(path: string): Fault | undefined {
    const due = this.#armed.find(({ pathEnd }) => path.endsWith(pathEnd));
    this.#armed = this.#armed.filter((armed) => armed !== due);
    return due?.fault;
  }
}
