/*
 * Matches each bitmap sent to a worker with the promise its caller holds, by a request number that
 * comes back in the reply. A request starts the worker if need be, posts the bitmap and then waits
 * in a map until a reply settles it. A breakdown rejects whatever waits and drops the worker, so
 * the next request starts a new one.
 */
import type { TemplateRecolorSettings } from "../../../character/templates/appearance";
import type { RecolorWorkerReply, RecolorWorkerRequest } from "./recolor-messages";

interface PendingRequest {
  resolve(bitmap: ImageBitmap): void;
  reject(error: unknown): void;
}

/** The page's end of the recolour worker, which starts with the first request and again after it has broken down. */
export class RecolorWorkerClient {
  readonly #pending = new Map<number, PendingRequest>();
  #worker: Worker | null = null;
  /**
   * Keeps counting across restarts, so a number isn't used twice.
   */
  #lastRequestId = 0;

  constructor(private readonly startWorker: () => Worker) {}

  /** Takes `bitmap` over, whatever comes of it. */
  requestWorkerRecolor(bitmap: ImageBitmap, settings: TemplateRecolorSettings): Promise<ImageBitmap> {
    const request: RecolorWorkerRequest = { type: "recolor", requestId: ++this.#lastRequestId, bitmap, settings };
    return new Promise((resolve, reject) => {
      try {
        this.#getRecolorWorker().postMessage(request, [bitmap]);
        // Registered only once posting has succeeded, so a failed post leaves no entry behind. The
        // reply can't overtake this line, as it arrives in a later task.
        this.#pending.set(request.requestId, { resolve, reject });
      } catch (error) {
        // Posting failed, so the bitmap was not handed over and has to be closed here.
        bitmap.close();
        reject(error instanceof Error ? error : new Error("无法提交模板换色任务"));
      }
    });
  }

  #getRecolorWorker(): Worker {
    if (this.#worker) return this.#worker;
    const worker = this.startWorker();
    worker.onmessage = ({ data }: MessageEvent<RecolorWorkerReply>) => this.#settle(data);
    worker.onerror = ({ message }) => {
      for (const { reject } of this.#pending.values()) reject(new Error(message || "模板换色线程异常"));
      this.#pending.clear();
      worker.terminate();
      this.#worker = null;
    };
    this.#worker = worker;
    return worker;
  }

  #settle(reply: RecolorWorkerReply): void {
    const request = this.#pending.get(reply.requestId);
    // Removed before settling, so a second reply with the same number finds no request and its
    // bitmap is closed.
    this.#pending.delete(reply.requestId);
    if (reply.type === "error") request?.reject(new Error(reply.message));
    else if (request) request.resolve(reply.bitmap);
    else reply.bitmap.close();
  }
}
