import type { z } from "zod";

/** A request with its body read. */
export interface Call {
  method: string;
  url: URL;
  body: string;
  bearerToken: string | undefined;
  /** The session of the account that is signed in on the web pages. */
  webSession: string | undefined;
}

/** By method and path, such as "GET /sessions/:id/events". `id` is what stands in the place of ":id". */
export type Routes = Record<string, (call: Call, id: string) => Response>;

/** Thrown anywhere, it becomes the answer. */
export class Refusal extends Error {
  constructor(
    readonly status: number,
    readonly code: string,
  ) {
    super(`${status} ${code}`);
  }
}

export function found<Value>(value: Value | undefined): Value {
  if (value === undefined) throw new Refusal(404, "not_found");
  return value;
}

export function valid<Value>(schema: z.ZodType<Value>, value: unknown): Value {
  const result = schema.safeParse(value);
  if (!result.success) throw new Refusal(400, "invalid_request");
  return result.data;
}

export function route(routes: Routes, call: Call): Response {
  try {
    for (const [pattern, handler] of Object.entries(routes)) {
      const match = new RegExp(`^${pattern.replace(":id", "([^/]+)")}$`).exec(`${call.method} ${call.url.pathname}`);
      if (match) return handler(call, decodeURIComponent(match[1] ?? ""));
    }
    throw new Refusal(404, "not_found");
  } catch (error) {
    if (error instanceof Refusal) return Response.json({ code: error.code }, { status: error.status });
    throw error;
  }
}
