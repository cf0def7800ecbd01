import { randomUUID } from "node:crypto";

/** An answer in the shape of the service's errors. */
export const refusal = (status: number, code: string, message: string) =>
  Response.json({ code, message, request_id: randomUUID() }, { status });

export function endlessBody(): Response {
  const chunk = new Uint8Array(1 << 16).fill(32);
  return new Response(new ReadableStream({ pull: (stream) => stream.enqueue(chunk) }));
}

/** Ends the connection without another byte. */
export class BrokenConnection extends Error {}

function breakOff(): never {
  throw new BrokenConnection();
}

/** Faults that take the place of an answer. Nothing is made, and nothing billed. */
export const REFUSALS = {
  unauthorized: () => refusal(401, "InvalidApiKey", "Invalid API-key provided."),
  "rate-limited": () => refusal(429, "Throttling", "Requests rate limit exceeded."),
  "server-error": () => refusal(500, "InternalError", "An internal error has occurred."),
  "endless-answer": endlessBody,
  "lost-order": breakOff,
};

/** Faults of what is made. They are billed like any other request. */
export const FLAWS = ["no-picture", "jpeg", "endless-picture", "wrong-background"] as const;
export type Flaw = (typeof FLAWS)[number];

/** Faults on the way back. What was ordered is made and billed. */
export const LOSSES = {
  "lost-answer": breakOff,
  async "half-answer"(answer: Response): Promise<Response> {
    const bytes = new Uint8Array(await answer.arrayBuffer());
    const half = new ReadableStream({
      pull(stream) {
        stream.enqueue(bytes.subarray(0, bytes.length / 2));
        stream.error(new BrokenConnection());
      },
    });
    return new Response(half, { headers: { "content-length": String(bytes.length) } });
  },
} satisfies Record<string, (answer: Response) => Promise<Response>>;
export type Loss = keyof typeof LOSSES;

/** "none" lets a request pass, so that a later one can fail. With `until`, the answer is made and billed but held back. */
export type Fault = keyof typeof REFUSALS | Flaw | Loss | "none" | { until(): Promise<unknown> };

export const isRefusal = (fault: Fault | undefined): fault is keyof typeof REFUSALS =>
  typeof fault === "string" && fault in REFUSALS;

/** The answer as the fault lets it through. */
export const transmit = (answer: Response, fault: Fault | undefined): Response | Promise<Response> =>
  typeof fault === "string" && fault in LOSSES ? LOSSES[fault as Loss](answer) : answer;
