// One attempt at one agent's task, by the optional remote photo provider.
import { posix } from "node:path";
import { MIB } from "../../../companions/files/companion-files";
import { Failure } from "../../../shell/failure";
import { type HttpClient, HttpError, isSuccess } from "../../../shell/main/http-client";
import { membersOf } from "../../../shell/records";
import { MOST_ISSUE_CODES, type PhotoProductionAgent } from "../agents";
import type { PhotoProductionJob } from "../photo-job";
import type { PhotoProviderConfig } from "../service-configs";
import type { PhotoJobStore } from "./job-store";
import {
  checkProviderArtifacts,
  checkTaskArtifacts,
  demand,
  isSafeArtifactPath,
  type ProviderArtifacts,
} from "./provider-artifacts";

/**
 * Base64 turns 3 bytes into 4 characters, so an answer of this size carries at most about 96 MiB
 * of files. That total binds long before 64 files of 32 MiB each would.
 */
const ANSWER_MAX_BYTES = 128 * MIB;
/** The provider's own codes are stored with the job, whose file has a limit. */
const ISSUE_MAX_LENGTH = 256;

const PROMPT_PROFILE = "identity-preserving-whole-asset-v1";
const INVARIANTS = [
  "same-character",
  "same-face",
  "same-hairstyle",
  "same-outfit",
  "same-proportions",
  "transparent-background",
  "no-scenery",
  "no-labels",
];

export interface ProviderTask {
  store: PhotoJobStore;
  job: PhotoProductionJob;
  /** As it was claimed. */
  agent: PhotoProductionAgent;
}

/**
 * Counts the answers that have been judged, not the times of asking: until then every request of a task is the same one
 * to the provider, which makes and bills it once.
 */
const orderNumberOf = ({ qaFailureCount }: PhotoProductionAgent) => qaFailureCount + 1;

interface TaskRefusal {
  issueCodes: string[];
  /** Otherwise nothing has been said about the work, and the same order can be sent again. */
  isJudged: boolean;
}

/**
 * Callers can tell the two apart by the presence of `artifacts`.
 */
export type TaskOutcome = { artifacts: ProviderArtifacts } | TaskRefusal;

/**
 * Builds the multipart body: files of the agents depended on, then the JSON description, then the
 * two source pictures. The order matters, because the description lists the field names that the
 * form holds at that moment.
 */
async function buildForm({ store, job, agent }: ProviderTask): Promise<FormData> {
  const form = new FormData();
  // The file name loses its folders, so two files may share one. The field name keeps the full
  // relative path and tells them apart.
  const attach = async (field: string, path: string) =>
    form.append(field, new Blob([new Uint8Array(await store.readAsset(job, path))]), posix.basename(path));

  for (const id of agent.dependsOn) {
    const folder = job.agents.find((other) => other.id === id)?.artifactDirectory;
    // A dependency without a folder adds nothing and is no error.
    if (!folder) continue;
    for (const path of await store.listAssets(job, folder)) {
      // The path becomes part of a field name, so stored files must meet the same rule as
      // delivered ones. "parts/ear.png" from "part-decomposition" is sent as
      // "dependency.part-decomposition.parts/ear.png".
      demand(isSafeArtifactPath(path), "invalid-dependency-artifact");
      await attach(`dependency.${id}.${path}`, `${folder}/${path}`);
    }
  }
  // `dependencyFields` is read here, before "request" and the "source." fields are appended; built
  // later, it would list those as dependencies too.
  const request = {
    schemaVersion: 1,
    jobId: job.jobId,
    taskId: agent.id,
    service: agent.service,
    attempt: orderNumberOf(agent),
    appearanceHash: job.appearanceHash,
    promptProfile: PROMPT_PROFILE,
    invariants: INVARIANTS,
    dependencyFields: [...form.keys()],
  };
  form.append("request", new Blob([JSON.stringify(request)], { type: "application/json" }), "request.json");
  await attach("source.original", job.input.originalAssetName);
  await attach("source.cutout", job.input.cutoutAssetName);
  return form;
}

/**
 * Settles a parsed answer: a retry becomes a judged refusal with the provider's own codes, and an
 * approval counts only if its files pass both checks. Failures are thrown and turned into codes by
 * `runRemotePhotoTask`.
 */
function outcomeOf(content: unknown, { job, agent }: ProviderTask): TaskOutcome {
  const { status, issues, artifacts: entries } = membersOf(content);
  if (status === "retry") {
    demand(Array.isArray(issues), "requested-retry");
    // Entries that are not strings go before the cut, so they take no places from real codes. An
    // empty list is accepted and yields a refusal without codes.
    const codes = issues.filter((issue) => typeof issue === "string").slice(0, MOST_ISSUE_CODES);
    return { issueCodes: codes.map((code) => code.slice(0, ISSUE_MAX_LENGTH)), isJudged: true };
  }
  demand(status === "approved", "invalid-response");
  const artifacts = checkProviderArtifacts(entries);
  checkTaskArtifacts(job.appearanceHash, agent.id, artifacts);
  return { artifacts };
}

/**
 * Keeps the code of a `Failure`, names an oversized answer, and folds the rest, such as a lost
 * connection or unparsable JSON, into one general code.
 */
function toProviderErrorCode(error: unknown): string {
  if (error instanceof Failure) return error.code;
  return error instanceof HttpError && error.failure === "too-large"
    ? "provider-response-too-large"
    : "provider-request-error";
}

/** Never fails: whatever goes wrong is an issue code. */
export async function runRemotePhotoTask(
  http: HttpClient,
  { endpoint, token, timeoutMs }: PhotoProviderConfig,
  task: ProviderTask,
  signal: AbortSignal,
): Promise<TaskOutcome> {
  const { job, agent } = task;
  // Stays false until an answer has been parsed, so a failure before that leaves the order open to
  // be sent again under the same key.
  let isJudged = false;
  try {
    // The body is built inside the `try`, so an unreadable source file also ends as an issue code.
    // For a new job's first task the key reads like
    // "photo-daily-aaaaaaaaaaaaaaaa-1:identity-lock:1".
    const answer = await http.request(endpoint, {
      method: "POST",
      isPaid: true,
      headers: {
        "Idempotency-Key": `${job.jobId}:${agent.id}:${orderNumberOf(agent)}`,
        ...(token && { Authorization: `Bearer ${token}` }),
      },
      body: await buildForm(task),
      timeoutMs,
      maxBytes: ANSWER_MAX_BYTES,
      signal,
    });
    // Tested before the general check, which would otherwise report a 429 as
    // "provider-http-error".
    demand(answer.status !== 429, "rate-limited");
    demand(isSuccess(answer), "http-error");
    const content = JSON.parse(answer.body.toString("utf8"));
    // Set between parsing and judging: a page that is not JSON throws one line earlier and is no
    // verdict, while an answer with bad files throws one line later and is one.
    isJudged = true;
    return outcomeOf(content, task);
  } catch (error) {
    return { issueCodes: [toProviderErrorCode(error)], isJudged };
  }
}
