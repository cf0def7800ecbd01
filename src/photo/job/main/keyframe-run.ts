// Buys six reference pictures of the job's subject in one request.

import { MIB } from "../../../companions/files/companion-files";
import { bufferToDataUrl } from "../../../companions/files/main/data-url";
import { toFailure } from "../../../shell/failure";
import { sha256Of } from "../../../shell/main/digest";
import { type HttpClient, HttpError, isSuccess } from "../../../shell/main/http-client";
import { documentText, type FileContent } from "../../../shell/main/store/atomic-file";
import { membersOf, parseJson } from "../../../shell/records";
import { GENERATED_IMAGE_MAX_BYTES, generationBody, imageUrlsIn } from "../../cloud/generation-body";
import type { OrderBook } from "../../cloud/main/order-book";
import { fetchPatiently, mayPass } from "../../cloud/main/patient-download";
import { hasPngSignature } from "../../cloud/main/png-codec";
import { isUnclearRefusal } from "../../cloud/provider-error";
import { KEYFRAME_FOLDER, KEYFRAME_MODEL, KEYFRAME_ROLES, type KeyframePack, PACK_MANIFEST_FILE } from "../packs";
import type { PhotoProductionJob } from "../photo-job";
import { type KeyframeProviderConfig, WanImageProviderError } from "../service-configs";
import type { JobChange, PhotoJobStore } from "./job-store";

/**
 * Bounds the answer that lists the picture addresses. The pictures themselves are fetched later
 * under a bound of their own.
 */
const ANSWER_MAX_BYTES = 2 * MIB;
/**
 * Goes into the pack's manifest, so change it together with the prompt, or packs made from
 * different wordings can no longer be told apart.
 */
const PROMPT_VERSION = "wan2.7-photo-keyframes-v1";
/**
 * The numbered poses must stay in the order of KEYFRAME_ROLES, because a picture gets its role by
 * position alone: the second one returned is stored under the second role.
 */
const PROMPT = [
  "保持输入照片中的同一个人、同一张脸、同一发型、同一套服装、同一配饰和相同比例，生成一组 6 张角色参考图。",
  "每张图都只出现一个完整人物，人物居中、全身可见、姿态清晰，使用干净的浅色纯背景，不要文字、不要水印、不要额外人物、不要改变服装颜色。",
  "请严格按以下顺序输出：",
  "1. 标准正面站立，双脚自然分开，双手自然下垂；",
  "2. 向前走路的自然步态；",
  "3. 面向镜头挥手；",
  "4. 坐下姿态；",
  "5. 侧躺睡眠姿态，五官保持端正且自然闭眼；",
  "6. 战斗准备姿态，身体重心稳定，保持人物身份一致。",
].join("\n");

/**
 * For errors found after the provider has accepted the request, when money may be spent although
 * no usable picture came of it.
 */
const BILLED = { mayBeBilled: true };

export interface KeyframeService {
  http: HttpClient;
  orders: OrderBook;
  config: KeyframeProviderConfig;
}

/** One paid request. Returns the addresses in the order of their roles; there may be fewer than were asked for. */
async function orderKeyframes(
  { http, config }: KeyframeService,
  sourceUrl: string,
  signal: AbortSignal,
): Promise<string[]> {
  const request = {
    method: "POST",
    isPaid: true,
    headers: { Authorization: `Bearer ${config.apiKey}`, "Content-Type": "application/json" },
    body: generationBody(KEYFRAME_MODEL, [sourceUrl], PROMPT, {
      enable_sequential: true,
      n: KEYFRAME_ROLES.length,
      size: "2K",
      watermark: false,
    }),
    timeoutMs: config.timeoutMs,
    maxBytes: ANSWER_MAX_BYTES,
    signal,
  };
  // An HttpError becomes a provider error with a code for the job, and counts as possibly billed
  // unless the request never left. Other errors pass through unchanged.
  const answer = await http.request(config.endpoint, request).catch((error) => {
    if (!(error instanceof HttpError)) throw error;
    const code = error.failure === "too-large" ? "wan-response-too-large" : "wan-request-error";
    throw new WanImageProviderError(code, { mayBeBilled: !error.isUnsent });
  });
  if (!isSuccess(answer))
    throw new WanImageProviderError("wan-api-request-failed", { mayBeBilled: isUnclearRefusal(answer.status) });
  const content = parseJson(answer.body.toString("utf8"));
  if (content === undefined) throw new WanImageProviderError("wan-invalid-response", BILLED);
  // Surplus addresses are cut off here, since a picture beyond the last role would have no name to
  // be stored under.
  const urls = imageUrlsIn(membersOf(membersOf(content).output).choices).slice(0, KEYFRAME_ROLES.length);
  if (urls.length === 0) throw new WanImageProviderError("wan-no-images-returned", BILLED);
  // One bad address rejects the whole answer before anything is downloaded. The parse check comes
  // first because the URL constructor throws an error of its own on malformed text.
  for (const url of urls) {
    if (!URL.canParse(url)) throw new WanImageProviderError("wan-invalid-image-url", BILLED);
    if (new URL(url).protocol !== "https:") throw new WanImageProviderError("wan-image-url-must-use-https", BILLED);
  }
  return urls;
}

async function downloadKeyframe(http: HttpClient, url: string, signal: AbortSignal): Promise<Buffer> {
  const answer = await fetchPatiently(http, url, { maxBytes: GENERATED_IMAGE_MAX_BYTES, signal });
  // Marks whether another attempt could succeed without a new purchase. For a transport error this
  // also picks the code: a passing fault is a failed download, a lasting one, such as an endless
  // picture, an invalid image.
  const nature = { ...BILLED, isRetryFree: mayPass(answer) };
  if (answer instanceof HttpError)
    throw new WanImageProviderError(nature.isRetryFree ? "wan-image-download-failed" : "wan-invalid-image", nature);
  if (!isSuccess(answer)) throw new WanImageProviderError("wan-image-download-failed", nature);
  if (!hasPngSignature(answer.body)) throw new WanImageProviderError("wan-invalid-image", BILLED);
  return answer.body;
}

/**
 * The new time is spread in last, so it wins over an updatedAt in the change.
 */
function withPack(job: PhotoProductionJob, change: Partial<KeyframePack>, updatedAt: string): PhotoProductionJob {
  return { ...job, wanKeyframePack: { ...job.wanKeyframePack, ...change, updatedAt } };
}

/**
 * Builds the pictures, the manifest and the job record as one change, so that the store receives
 * the files together with the job that names them.
 */
function withKeyframes(job: PhotoProductionJob, pictures: readonly Buffer[], at: string): JobChange {
  const files = new Map<string, FileContent>();
  const artifacts = pictures.map((png, index) => {
    const role = KEYFRAME_ROLES[index]!;
    files.set(`${KEYFRAME_FOLDER}/${role}.png`, png);
    return { role, fileName: `${role}.png`, sha256: sha256Of(png), byteLength: png.length };
  });
  const { model, region, total } = job.wanKeyframePack;
  const completed = artifacts.length;
  const manifest = {
    schemaVersion: 1,
    model,
    region,
    appearanceHash: job.appearanceHash,
    requestedImages: total,
    returnedImages: completed,
    promptVersion: PROMPT_VERSION,
    artifacts,
    generatedAt: at,
  };
  files.set(`${KEYFRAME_FOLDER}/${PACK_MANIFEST_FILE}`, documentText(manifest));
  // Four pictures of six give "partial" with four completed. The "complete" outcome carries no
  // issue code, as the run already cleared it on entering "running".
  const outcome =
    completed === total
      ? ({ state: "complete" } as const)
      : ({ state: "partial", issueCode: "wan-partial-image-set" } as const);
  return { job: withPack(job, { ...outcome, completed, artifacts, artifactDirectory: KEYFRAME_FOLDER }, at), files };
}

/** One run for one pack. An order that was made before is only fetched. */
export async function runKeyframePackGeneration(
  store: PhotoJobStore,
  job: PhotoProductionJob,
  service: KeyframeService,
  signal: AbortSignal,
): Promise<void> {
  const { http, orders } = service;
  const name = `${job.jobId}/keyframes`;
  // Applies the change to the job as stored at that moment, not to the copy this run was handed,
  // so that changes made meanwhile are kept.
  const update = (change: Partial<KeyframePack>) =>
    store.changeJob(job.jobId, (stored, at) => ({ job: withPack(stored, change, at) }));
  // A falsy result ends the run before anything is ordered.
  if (!(await update({ state: "running", issueCode: null }))) return;
  try {
    // Asking the order book first keeps a repeated run from paying twice. The source photo is read
    // just for a new order, as fetching needs only the stored addresses.
    if (!(await orders.isMade(name))) {
      const source = await store.readAsset(job, job.input.originalAssetName);
      if (source.length === 0) throw new WanImageProviderError("wan-empty-source");
      const sourceUrl = bufferToDataUrl(source, job.input.originalMimeType);
      await orders.place(name, null, () => orderKeyframes(service, sourceUrl, signal));
    }
    const pictures = await orders.fetch(name, (url) => downloadKeyframe(http, url, signal));
    await store.changeJob(job.jobId, (stored, at) => withKeyframes(stored, pictures, at));
    // Settling comes after the pictures are stored, so a failed download or write reaches the
    // catch block with the order still open.
    await orders.settle(name);
  } catch (error) {
    const { code, mayBeBilled } = toFailure(error);
    const issueCode = code === "unknown" ? "wan-request-error" : code;
    // What is paid for is offered again, and is then had for nothing.
    const isPaid = await orders.isMade(name);
    // An abort outranks payment: a cancelled run with a paid order is "cancelled", not "queued".
    // Without an abort, a paid order goes back to "queued" and an unpaid one is "failed".
    const state = signal.aborted ? "cancelled" : isPaid ? "queued" : "failed";
    await store.changeJob(
      job.jobId,
      (stored, at) => {
        const change = { state, isPaid, mayBeBilled, issueCode: signal.aborted ? null : issueCode } as const;
        // Going back to "queued" asks for consent again. In the other states the stored flag stays
        // as it is.
        return { job: { ...withPack(stored, change, at), awaitsConsent: state === "queued" || stored.awaitsConsent } };
      },
      { tellsAnyway: true },
    );
    if (signal.aborted) await orders.settle(job.jobId);
  }
}
