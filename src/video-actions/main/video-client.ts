/*
 * Orders a video made from a picture, polls the cloud until it is finished, and downloads it. The
 * two halves are joined only by the task id: startVideoGeneration returns it, and
 * waitAndDownloadVideo takes it, so a wait can be taken up again without a second order. Requests
 * go out through one method, which turns faults of the connection into coded failures and notes
 * whether money may have been spent. What the cloud says in its answers is judged by the readers
 * in video-answers.
 */
import { MIB, VIDEO_MAX_BYTES } from "../../companions/files/companion-files";
import type { Environment } from "../../photo/cloud/service-settings";
import { type HttpAnswer, type HttpClient, HttpError, type HttpRequest, isSuccess } from "../../shell/main/http-client";
import { ULTRA_VIDEO_MODEL } from "../records/video-action";
import type { WanVideoErrorCode } from "../records/video-failures";
import { beginsAsVideo } from "../records/video-format";
import type { UltraVideoTask } from "../records/video-task";
import { isPassingStatus, readOrderedTaskId, readVideoUrl } from "./video-answers";
import { resolveVideoProviderConfig, type VideoProviderConfig } from "./video-config";
import { WanVideoProviderError } from "./video-errors";

export const VIDEO_RESOLUTION = "720P";
/**
 * Counted from the end of one answer to the next question. Within a limit of 600,000 ms there is
 * room for about 40 polls.
 */
const POLL_PAUSE_MS = 15_000;
/** How long a download may be silent; otherwise it may take its time. */
const LONGEST_SILENCE_MS = 60_000;
const ANSWER_MAX_BYTES = 2 * MIB;
const IMAGE_MAX_BYTES = 20 * MIB;
const PROMPT_MAX_LENGTH = 1500;
const NEGATIVE_PROMPT_MAX_LENGTH = 500;

export type VideoSubmission = Pick<UltraVideoTask, "prompt" | "negativePrompt" | "durationSeconds"> & {
  imageDataUrl: string;
};

/** Waits, and fails when the signal fires first. */
export type Pause = (milliseconds: number, signal: AbortSignal) => Promise<unknown>;

/**
 * Runs before the paid request. The limits themselves are allowed: 1500 characters pass, 1501 do
 * not.
 */
function checkSubmission({ prompt, negativePrompt, imageDataUrl }: VideoSubmission): void {
  if (prompt.length > PROMPT_MAX_LENGTH) throw new WanVideoProviderError("wan-video-prompt-too-long");
  if (negativePrompt && negativePrompt.length > NEGATIVE_PROMPT_MAX_LENGTH) {
    throw new WanVideoProviderError("wan-video-negative-prompt-too-long");
  }
  // Measures the picture itself and not its base64 text, which is a third longer: AAAA counts as 3
  // bytes. Without a comma, indexOf gives -1 and the whole string is measured.
  if (Buffer.byteLength(imageDataUrl.slice(imageDataUrl.indexOf(",") + 1), "base64") > IMAGE_MAX_BYTES) {
    throw new WanVideoProviderError("wan-video-input-image-too-large");
  }
}

function interruption({ aborted, reason }: AbortSignal, isLate = false): WanVideoErrorCode {
  // Has to come before the test of aborted, because the deadline aborts the signal too and would
  // otherwise pass for the user's cancel. Only its TimeoutError tells the two apart.
  if (isLate || (reason instanceof DOMException && reason.name === "TimeoutError")) return "wan-video-request-timeout";
  return aborted ? "wan-video-request-cancelled" : "wan-video-network-error";
}

const disconnected = (code: WanVideoErrorCode, mayBeBilled = false) =>
  new WanVideoProviderError(code, { fault: "connection", isRetryFree: !mayBeBilled, mayBeBilled });

/** Speaks to the cloud's image-to-video service. Every failure is a `WanVideoProviderError`, and nothing is tried twice. */
export class VideoClient {
  constructor(
    private readonly http: HttpClient,
    private readonly env: Environment,
    private readonly pause: Pause,
  ) {}

  /** Null without a key. It throws for a setting that is wrong. */
  get region(): VideoProviderConfig["region"] | null {
    return resolveVideoProviderConfig(this.env)?.region ?? null;
  }

  /** The one request that is paid for. Returns the cloud's id of the task. */
  async startVideoGeneration(submission: VideoSubmission, cancel: AbortSignal): Promise<string> {
    const { apiKey, endpoint, timeoutMs } = this.#config();
    checkSubmission(submission);
    const { prompt, negativePrompt, durationSeconds, imageDataUrl } = submission;
    // Without a negative prompt the value is undefined and not null, so that JSON.stringify leaves
    // the field out.
    const body = {
      model: ULTRA_VIDEO_MODEL,
      input: { prompt, img_url: imageDataUrl, negative_prompt: negativePrompt ?? undefined },
      parameters: {
        resolution: VIDEO_RESOLUTION,
        duration: durationSeconds,
        prompt_extend: false,
        shot_type: "single",
        audio: false,
        watermark: false,
      },
    };
    // The mark isPaid makes #send report a lost connection as possibly billed. The async header
    // has the cloud answer with a task id instead of holding the request open until the video is
    // done.
    const answer = await this.#send(endpoint, "wan-video-response-too-large", {
      method: "POST",
      isPaid: true,
      headers: { Authorization: `Bearer ${apiKey}`, "Content-Type": "application/json", "X-DashScope-Async": "enable" },
      body: JSON.stringify(body),
      maxBytes: ANSWER_MAX_BYTES,
      timeoutMs,
      signal: cancel,
    });
    return readOrderedTaskId(answer, apiKey);
  }

  /** Returns the MP4 file. Only the waiting has a time limit as a whole; it can be called again for the same task. */
  async waitAndDownloadVideo(
    taskId: string,
    cancel: AbortSignal,
    onPhase: (phase: "generating" | "downloading") => Promise<unknown>,
  ): Promise<Buffer> {
    const { apiKey, taskEndpoint, timeoutMs } = this.#config();
    // One deadline spans all polls and pauses, while timeoutMs in limits also bounds each single
    // poll.
    const deadline = new AbortController();
    const timer = setTimeout(() => deadline.abort(new DOMException("Out of time", "TimeoutError")), timeoutMs);
    const limits = { timeoutMs, signal: AbortSignal.any([cancel, deadline.signal]) };
    const poll = async () => {
      const request = { ...limits, headers: { Authorization: `Bearer ${apiKey}` }, maxBytes: ANSWER_MAX_BYTES };
      const answer = await this.#send(
        taskEndpoint + encodeURIComponent(taskId),
        "wan-video-response-too-large",
        request,
      );
      return readVideoUrl(answer, apiKey, taskId);
    };
    try {
      await onPhase("generating");
      // Asks at once, without a pause: a task that is taken up again may have finished long ago.
      let videoUrl = await poll();
      while (!videoUrl) {
        // A pause fails when either signal fires, and the caller's cancel wins if both have. The
        // task goes on in the cloud, so waiting again is free. A deadline that strikes during a
        // poll is reported as wan-video-request-timeout instead.
        await this.pause(POLL_PAUSE_MS, limits.signal).catch(() => {
          throw disconnected(cancel.aborted ? "wan-video-request-cancelled" : "wan-video-still-generating");
        });
        videoUrl = await poll();
      }
      await onPhase("downloading");
      // Gets the caller's signal and not the combined one, so the deadline can't cut off a
      // download that has begun.
      return await this.#download(videoUrl, cancel);
    } finally {
      clearTimeout(timer);
    }
  }

  async #download(url: string, signal: AbortSignal): Promise<Buffer> {
    const limits = { timeoutMs: LONGEST_SILENCE_MS, isPatient: true, maxBytes: VIDEO_MAX_BYTES };
    // Carries no headers: the address comes from the cloud's answer and may lead to another host,
    // which must not see the key.
    const request = { ...limits, signal, followsRedirects: true };
    const answer = await this.#send(url, "wan-video-download-too-large", request);
    const { status, body } = answer;
    if (!isSuccess(answer)) {
      throw new WanVideoProviderError("wan-video-download-failed", {
        httpStatus: status,
        isRetryFree: isPassingStatus(status),
      });
    }
    if (body.length === 0) throw new WanVideoProviderError("wan-video-download-empty");
    if (!beginsAsVideo(body, "video/mp4")) throw new WanVideoProviderError("wan-video-invalid-mp4");
    return body;
  }

  #config(): VideoProviderConfig {
    const config = resolveVideoProviderConfig(this.env);
    if (!config) throw new WanVideoProviderError("wan-video-not-configured", { fault: "user", isRetryFree: true });
    return config;
  }

  #send(
    url: string,
    whenTooLarge: WanVideoErrorCode,
    request: HttpRequest & { signal: AbortSignal },
  ): Promise<HttpAnswer> {
    // Only requests without a usable answer land in this catch. A status such as 503 comes back as
    // an answer, and the callers judge it.
    return this.http.request(url, request).catch((error) => {
      // An error of an unknown kind leaves both values unset, so an order counts as sent.
      const { failure, isUnsent = false } = error instanceof HttpError ? error : {};
      // Once an order is on its way, no failure tells whether it has arrived.
      const mayBeBilled = request.isPaid === true && !isUnsent;
      if (failure === "too-large") throw new WanVideoProviderError(whenTooLarge, { mayBeBilled });
      // An order that breaks off on its way may be billed, so its retry is not free. A poll or
      // download that breaks off the same way costs nothing to repeat.
      throw disconnected(interruption(request.signal, failure === "timed-out"), mayBeBilled);
    });
  }
}
