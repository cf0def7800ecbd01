// The image-to-video service. Whatever the prompt says, the figure in the picture breathes.
import { randomUUID } from "node:crypto";
import { z } from "zod";
import { VIDEO_SUBMISSION_PATH, VIDEO_TASK_PATH } from "../../../src/video-actions/main/video-config";
import type { Counter, Routes } from "../counter";
import { type Fault, type Flaw, isRefusal, REFUSALS, transmit } from "../faults";
import { breathingVideo } from "./breathing-video";

const orderSchema = z.looseObject({
  model: z.string(),
  input: z.looseObject({ prompt: z.string().min(1), img_url: z.string().startsWith("data:image/") }),
  parameters: z.looseObject({ duration: z.int().min(2).max(15) }),
});

export type VideoFault = Exclude<Fault, Flaw>;

/** A task is done by the time it is first asked for, so that nobody has to wait. */
export class VideoService {
  readonly #counter: Counter;
  /** Null: the task has failed. */
  readonly #videos = new Map<string, Buffer | null>();
  #faults: VideoFault[] = [];

  constructor(counter: Counter) {
    this.#counter = counter;
  }

  /** Each fault befalls one of the next requests that cost nothing: for a status, or for the video itself. */
  failNextFetch(...faults: VideoFault[]): void {
    this.#faults.push(...faults);
  }

  readonly routes: Routes = {
    [`POST ${VIDEO_SUBMISSION_PATH}`]: async (request) => {
      const body = orderSchema.parse(await request.json());
      if (request.headers.get("X-DashScope-Async") !== "enable") throw new Error("Videos are only made as tasks");
      return this.#counter.sell(request, { item: "video", body }, async (flaw) => {
        const taskId = `video:${randomUUID()}`;
        const picture = Buffer.from(body.input.img_url.split(",")[1] ?? "", "base64");
        this.#videos.set(taskId, flaw ? null : await breathingVideo(picture, body.parameters.duration));
        return Response.json({ output: { task_id: taskId, task_status: "PENDING" } });
      });
    },

    [`GET ${VIDEO_TASK_PATH}:id`]: async (request, id) => {
      if (!this.#counter.hasKey(request)) return REFUSALS.unauthorized();
      const taskId = decodeURIComponent(id);
      return this.#answer(
        Response.json({ output: { task_id: taskId, ...this.#statusOf(taskId, request) }, request_id: randomUUID() }),
      );
    },

    "GET /videos/:id": async (_, id) => {
      const video = this.#videos.get(decodeURIComponent(id));
      return this.#answer(video ? new Response(new Uint8Array(video)) : new Response("Not found", { status: 404 }));
    },
  };

  #statusOf(taskId: string, request: Request) {
    const video = this.#videos.get(taskId);
    if (video === undefined) return { task_status: "UNKNOWN" };
    if (!video) return { task_status: "FAILED", code: "DataInspectionFailed", message: "The result was withheld." };
    return { task_status: "SUCCEEDED", video_url: new URL(`/videos/${encodeURIComponent(taskId)}`, request.url).href };
  }

  /** Lets the next fault happen to an answer that costs nothing. */
  async #answer(answer: Response): Promise<Response> {
    const fault = this.#faults.shift();
    if (typeof fault === "object") await fault.until();
    if (isRefusal(fault)) return REFUSALS[fault]();
    return transmit(answer, fault);
  }
}
