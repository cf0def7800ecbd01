/*
 * Runs an `ImageClient` against a fake `fetch`, from placing an order to downloading its picture,
 * and checks the bytes or the error message that comes out. The fake's first response plays the
 * service's answer, and what follows plays the download. Each run gets a client, an order book and
 * a temporary folder of its own, so the fixed order name never meets an earlier order.
 */
import { expect, it, vi } from "vitest";
import { type Fetch, HttpClient } from "../../../shell/main/http-client";
import { temporaryFolder } from "../../../shell/main/store/store.fixture";
import { resolveImageProviderConfig } from "../image-config";
import { ImageClient } from "./image-client";
import { OrderBook } from "./order-book";

const KEY = "sk-secret";
/**
 * Has to pass the client's `hasPngSignature` check; nothing here decodes it as an image.
 */
const PNG = Buffer.from("89504e470d0a1a0a00", "hex");

/**
 * One signal serves both steps, and an order that fails skips the download.
 */
function generate(fetch: Fetch, { timeoutMs = 60_000, signal = new AbortController().signal } = {}) {
  const config = { ...resolveImageProviderConfig({ DASHSCOPE_API_KEY: KEY })!, timeoutMs };
  const folder = temporaryFolder();
  const client = new ImageClient(new HttpClient(fetch), config, new OrderBook(() => folder));
  const order = { model: "wan2.6-image", images: [], prompt: "", canvas: "portrait" } as const;
  return client.order("pose/1", order, null, signal).then(() => client.fetch("pose/1", signal));
}

const refusing = (status: number, body: object = {}) => [Response.json(body, { status })];
const naming = (image: string, ...download: Response[]) => [Response.json({ output: [{ image }] }), ...download];

it("fetches the first picture that the answer names, without the key", async () => {
  // The first address lies deeper than the second but comes earlier in the document, so the search
  // has to go by document order and not by depth.
  const answer = { a: [{ b: { image: "https://host/first" } }], c: { image: "https://host/second" } };
  const fetch = vi.fn<Fetch>().mockResolvedValueOnce(Response.json(answer)).mockResolvedValueOnce(new Response(PNG));
  expect(await generate(fetch)).toEqual(PNG);
  // The last call is the download. Its options may hold no `headers` at all, since the
  // `Authorization` header is meant for the service and not for the host of the picture.
  expect(fetch.mock.lastCall).toEqual([
    "https://host/first",
    expect.not.objectContaining({ headers: expect.anything() }),
  ]);
});

// A message joins the error code with whatever details are known. The 401 row loses the blank
// before its provider code; the 403 row drops a provider code that contains the key and a request
// id with a space in it. The row with a declared length of 40000000 is refused by that header, as
// its body has only a few bytes.
it.each<[string, Response[]]>([
  [
    "qwen-auth-failed; http=401; provider=Throttling; request-id=r-1",
    refusing(401, { code: " Throttling", request_id: "r-1" }),
  ],
  ["qwen-auth-failed; http=403", refusing(403, { code: `Bad:${KEY}`, requestId: "two words" })],
  ["qwen-quota-exhausted; http=500", refusing(500, { message: "Quota is exhausted" })],
  ["qwen-rate-limited; http=503", refusing(503, { message: "Rate limit" })],
  ["qwen-input-too-large; http=413", refusing(413)],
  ["qwen-content-rejected; http=400; provider=DataInspectionFailed", refusing(400, { code: "DataInspectionFailed" })],
  ["qwen-request-timeout; http=504", refusing(504)],
  ["qwen-service-unavailable; http=500", [new Response("<html>", { status: 500 })]],
  ["qwen-input-invalid; http=400", refusing(400)],
  ["qwen-api-request-failed; http=404", refusing(404)],
  ["qwen-invalid-response", [new Response("{")]],
  ["qwen-invalid-image-url", naming("picture")],
  ["qwen-image-url-must-use-https", naming("http://host/picture")],
  ["qwen-image-download-failed; http=404", naming("https://host/picture", new Response(null, { status: 404 }))],
  [
    "qwen-invalid-image-size",
    naming("https://host/picture", new Response(PNG, { headers: { "content-length": "40000000" } })),
  ],
  ["qwen-network-error", []],
])("fails with %s", async (message, answers) => {
  // Once the listed responses are used up, the call rejects with an error that carries the key.
  // The last row lists none, so its expected message also shows that this text does not get
  // through.
  const fetch = async () => answers.shift() ?? Promise.reject(new Error(`Bearer ${KEY}`));
  await expect(generate(fetch)).rejects.toMatchObject({ message });
});

it("tells a time-out from a cancellation while the answer is being read", async () => {
  const canceling = new AbortController();
  // The response itself arrives at once, but its body yields nothing and ends only when the signal
  // aborts, with the signal's reason as the error.
  const stalling: Fetch = async (_url, { signal }) =>
    new Response(
      new ReadableStream({ start: (stream) => signal!.addEventListener("abort", () => stream.error(signal!.reason)) }),
    );
  await expect(generate(stalling, { timeoutMs: 5 })).rejects.toThrow("qwen-request-timeout");
  // The controller itself serves as the options: `signal` is taken from it, and the time-out stays
  // at 60,000 ms.
  const canceled = generate(stalling, canceling);
  canceling.abort();
  await expect(canceled).rejects.toThrow("qwen-request-cancelled");
});
