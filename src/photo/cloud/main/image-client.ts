import { z } from "zod";
import type { StandardPoseModel } from "../../../character/photo/image-prices";
import { MIB } from "../../../companions/files/companion-files";
import { type HttpAnswer, type HttpClient, HttpError, type HttpRequest } from "../../../shell/main/http-client";
import { membersOf, parseJson } from "../../../shell/records";
import { generationBody, imageUrlsIn } from "../generation-body";
import type { ImageProviderConfig } from "../image-config";
import { mapImageProviderError, type QwenImageErrorCode, QwenImageProviderError } from "../provider-error";
import { hasPngSignature } from "./png-codec";

export const GENERATED_IMAGE_MAX_BYTES = 32 * MIB;
const ANSWER_MAX_BYTES = 4 * MIB;
const DOWNLOAD_TIMEOUT_MS = 45_000;

const CANVAS_SIZES = { portrait: "1024*1536", landscape: "1536*1024" };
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
  canvas: keyof typeof CANVAS_SIZES;
  extraParameters?: { negative_prompt: string; enable_interleave?: false };
  /** Called when the service has made the picture, which is then to be fetched. */
  onMade?(): void;
  /** The download has what the request has left of the time, instead of a short limit of its own. */
  sharesTimeout?: boolean;
}

/** With these a gateway gives up on a service that may go on. */
const UNCLEAR_STATUSES = [408, 502, 504];

/** A failure of an order that has been sent: its picture may have been made all the same, and billed. */
const afterSending = (code: QwenImageErrorCode, httpStatus?: number) =>
  new QwenImageProviderError(code, { httpStatus, mayBeBilled: true, isRetryFree: false });

export const isSuccess = ({ status }: HttpAnswer) => status >= 200 && status < 300;

/** Speaks to the cloud's image service. Every failure is a `QwenImageProviderError`, and nothing is tried twice. */
export class ImageClient {
  readonly #http: HttpClient;
  readonly #apiKey: string;
  readonly config: Omit<ImageProviderConfig, "apiKey">;

  constructor(http: HttpClient, { apiKey, ...config }: ImageProviderConfig) {
    this.#http = http;
    this.#apiKey = apiKey;
    this.config = config;
  }

  /** One paid request. Returns the PNG that it made. */
  async generate(order: ImageOrder, signal: AbortSignal): Promise<Buffer> {
    const deadline = Date.now() + this.config.timeoutMs;
    const url = await this.#requestImage(order, signal);
    order.onMade?.();
    const timeoutMs = order.sharesTimeout
      ? Math.max(0, deadline - Date.now())
      : Math.min(DOWNLOAD_TIMEOUT_MS, this.config.timeoutMs);
    return this.#downloadImage(url, timeoutMs, signal);
  }

  async #requestImage(
    { model, images, prompt, canvas, extraParameters }: ImageOrder,
    signal: AbortSignal,
  ): Promise<string> {
    const parameters = { n: 1, size: CANVAS_SIZES[canvas], ...extraParameters, prompt_extend: false, watermark: false };
    const answer = await this.#send(this.config.endpoint, "qwen-response-too-large", {
      method: "POST",
      isPaid: true,
      headers: { Authorization: `Bearer ${this.#apiKey}`, "Content-Type": "application/json" },
      body: generationBody(model, images, prompt, parameters),
      timeoutMs: this.config.timeoutMs,
      maxBytes: ANSWER_MAX_BYTES,
      signal,
    });
    const content = parseJson(answer.body.toString("utf8"));
    if (!isSuccess(answer)) throw this.#refusalOf(answer.status, content);
    if (content === undefined) throw afterSending("qwen-invalid-response");
    const [url] = imageUrlsIn(content);
    if (url === undefined) throw afterSending("qwen-no-image-returned");
    return url;
  }

  #refusalOf(httpStatus: number, content: unknown): QwenImageProviderError {
    const { code, message, request_id, requestId } = refusalSchema.parse(membersOf(content));
    const unlessKey = (text?: string) => (text?.includes(this.#apiKey) ? undefined : text);
    return new QwenImageProviderError(mapImageProviderError(httpStatus, code, message), {
      httpStatus,
      mayBeBilled: UNCLEAR_STATUSES.includes(httpStatus),
      providerCode: unlessKey(code),
      requestId: unlessKey(request_id ?? requestId),
    });
  }

  async #downloadImage(url: string, timeoutMs: number, signal: AbortSignal): Promise<Buffer> {
    if (!URL.canParse(url)) throw afterSending("qwen-invalid-image-url");
    if (new URL(url).protocol !== "https:") throw afterSending("qwen-image-url-must-use-https");
    const answer = await this.#send(url, "qwen-invalid-image-size", {
      timeoutMs,
      maxBytes: GENERATED_IMAGE_MAX_BYTES,
      signal,
      followsRedirects: true,
    });
    if (!isSuccess(answer)) throw afterSending("qwen-image-download-failed", answer.status);
    if (!hasPngSignature(answer.body)) throw afterSending("qwen-invalid-image");
    return answer.body;
  }

  #send(url: string, whenTooLarge: QwenImageErrorCode, request: HttpRequest): Promise<HttpAnswer> {
    return this.#http.request(url, request).catch((error) => {
      if (!(error instanceof HttpError)) throw error;
      throw afterSending(error.failure === "too-large" ? whenTooLarge : FAILURE_CODES[error.failure]);
    });
  }
}
