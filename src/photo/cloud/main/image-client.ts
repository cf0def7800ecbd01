import { z } from "zod";
import type { StandardPoseModel } from "../../../character/photo/image-prices";
import { MIB } from "../../../companions/files/companion-files";
import { Failure, toFailure } from "../../../shell/failure";
import { type HttpClient, HttpError, isSuccess } from "../../../shell/main/http-client";
import { membersOf, parseJson } from "../../../shell/records";
import { CANVASES, GENERATED_IMAGE_MAX_BYTES, generationBody, imageUrlsIn } from "../generation-body";
import type { ImageProviderConfig } from "../image-config";
import {
  isUnclearRefusal,
  mapImageProviderError,
  type QwenImageErrorCode,
  QwenImageProviderError,
} from "../provider-error";
import type { OrderBook } from "./order-book";
import { fetchPatiently, mayPass } from "./patient-download";
import { hasPngSignature } from "./png-codec";

const ANSWER_MAX_BYTES = 4 * MIB;

const FAILURE_CODES = {
  unreachable: "qwen-network-error",
  "timed-out": "qwen-request-timeout",
  canceled: "qwen-request-cancelled",
} as const;

const textIfAny = z.string().optional().catch(undefined);
const refusalSchema = z.object({ code: textIfAny, message: textIfAny, request_id: textIfAny, requestId: textIfAny });

export interface ImageOrder {
  model: StandardPoseModel;
  /** Data URLs, in the order in which the prompt counts them. */
  images: readonly string[];
  prompt: string;
  canvas: keyof typeof CANVASES;
  extraParameters?: { negative_prompt: string; enable_interleave?: false };
}

/** A failure of an order that has been sent: its picture may have been made all the same, and billed. */
const afterSending = (code: QwenImageErrorCode, details?: { httpStatus?: number; isRetryFree?: boolean }) =>
  new QwenImageProviderError(code, { mayBeBilled: true, isRetryFree: false, ...details });

/** Speaks to the cloud's image service. Every failure of the service is a `QwenImageProviderError`. */
export class ImageClient {
  readonly #http: HttpClient;
  readonly #apiKey: string;
  readonly config: Omit<ImageProviderConfig, "apiKey">;
  readonly orders: OrderBook;

  constructor(http: HttpClient, { apiKey, ...config }: ImageProviderConfig, orders: OrderBook) {
    this.#http = http;
    this.#apiKey = apiKey;
    this.config = config;
    this.orders = orders;
  }

  /**
   * One paid request, which nothing repeats. `details` are for whoever finds the order later. Only what nobody wants any
   * more is worth a `signal`: the service would make and bill the picture all the same.
   */
  order(name: string, order: ImageOrder, details: object | null, signal?: AbortSignal): Promise<void> {
    return this.orders.place(name, details, async () => [await this.#requestImage(order, signal)]);
  }

  /** Returns the PNG of an order that has been made. The order stays open until it is settled. */
  async fetch(name: string, signal?: AbortSignal): Promise<Buffer> {
    const [picture] = await this.orders.fetch(name, (address) => this.#downloadImage(address, signal));
    return picture!;
  }

  /**
   * Has the picture of an order judged. One that turns out to be of no use is lost, and has still been paid for. Any other
   * failure is this computer's: the picture stays, and can be judged again.
   */
  async judge<Result>(name: string, judging: Promise<Result>): Promise<Result> {
    try {
      return await judging;
    } catch (cause) {
      if (cause instanceof QwenImageProviderError) {
        await this.orders.markLost(name);
        throw afterSending(cause.code);
      }
      const { code, message, fault } = toFailure(cause);
      throw new Failure(code, { message, fault, cause, mayBeBilled: true, isRetryFree: true });
    }
  }

  async #requestImage(
    { model, images, prompt, canvas, extraParameters }: ImageOrder,
    signal?: AbortSignal,
  ): Promise<string> {
    const { width, height } = CANVASES[canvas];
    const parameters = { n: 1, size: `${width}*${height}`, ...extraParameters, prompt_extend: false, watermark: false };
    const request = {
      method: "POST",
      isPaid: true,
      headers: { Authorization: `Bearer ${this.#apiKey}`, "Content-Type": "application/json" },
      body: generationBody(model, images, prompt, parameters),
      timeoutMs: this.config.timeoutMs,
      maxBytes: ANSWER_MAX_BYTES,
      signal,
    };
    if (signal?.aborted) throw new QwenImageProviderError("qwen-request-cancelled");
    const answer = await this.#http.request(this.config.endpoint, request).catch((error) => {
      if (!(error instanceof HttpError)) throw error;
      if (error.isUnsent) throw new QwenImageProviderError("qwen-network-error", { fault: "connection" });
      throw afterSending(error.failure === "too-large" ? "qwen-response-too-large" : FAILURE_CODES[error.failure]);
    });
    const content = parseJson(answer.body.toString("utf8"));
    if (!isSuccess(answer)) throw this.#refusalOf(answer.status, content);
    if (content === undefined) throw afterSending("qwen-invalid-response");
    const [url] = imageUrlsIn(content);
    if (url === undefined) throw afterSending("qwen-no-image-returned");
    if (!URL.canParse(url)) throw afterSending("qwen-invalid-image-url");
    if (new URL(url).protocol !== "https:") throw afterSending("qwen-image-url-must-use-https");
    return url;
  }

  #refusalOf(httpStatus: number, content: unknown): QwenImageProviderError {
    const { code, message, request_id, requestId } = refusalSchema.parse(membersOf(content));
    const unlessKey = (text?: string) => (text?.includes(this.#apiKey) ? undefined : text);
    return new QwenImageProviderError(mapImageProviderError(httpStatus, code, message), {
      httpStatus,
      mayBeBilled: isUnclearRefusal(httpStatus),
      providerCode: unlessKey(code),
      requestId: unlessKey(request_id ?? requestId),
    });
  }

  async #downloadImage(url: string, signal?: AbortSignal): Promise<Buffer> {
    const answer = await fetchPatiently(this.#http, url, { maxBytes: GENERATED_IMAGE_MAX_BYTES, signal });
    const isRetryFree = mayPass(answer);
    if (answer instanceof HttpError) {
      if (answer.failure === "too-large") throw afterSending("qwen-invalid-image-size");
      if (answer.failure === "canceled") throw afterSending("qwen-request-cancelled", { isRetryFree });
      throw afterSending("qwen-image-download-failed", { isRetryFree });
    }
    if (!isSuccess(answer))
      throw afterSending("qwen-image-download-failed", { httpStatus: answer.status, isRetryFree });
    if (!hasPngSignature(answer.body)) throw afterSending("qwen-invalid-image");
    return answer.body;
  }
}
