import { logFor } from "../../../shell/log";
import { sha256Of } from "../../../shell/main/digest";
import type { HttpClient } from "../../../shell/main/http-client";
import { OrderedQueue } from "../../../shell/main/store/ordered-queue";
import { RunningRequests } from "../../cloud/main/running-requests";
import type { PhotoProductionAgent } from "../agents";
import type { PhotoProductionJob } from "../photo-job";
import {
  applyAgentEvent,
  dueProviderAgents,
  expireAgentLeases,
  PHOTO_PROVIDER_TASK_KINDS,
  type PhotoAgentEvent,
  schedulePhotoAgents,
  timeAfter,
} from "../scheduling";
import type { PhotoProviderConfig } from "../service-configs";
import type { JobChange, PhotoJobStore } from "./job-store";
import { type ProviderTask, runRemotePhotoTask, type TaskOutcome } from "./remote-provider";

const log = logFor("photo");

const MOST_RUNS = 3;
const LEASE_MARGIN_MS = 60_000;
const NOTHING_DUE_MS = 15_000;
const PHOTO_DISPATCH_RETRY_MS = 30_000;
const WORKER_ID = `desktop-${process.pid}`;

const tick = (job: PhotoProductionJob, at: string) => schedulePhotoAgents(job, PHOTO_PROVIDER_TASK_KINDS, at);
const mayDispatch = ({ publishable, awaitsConsent }: PhotoProductionJob) => !publishable && !awaitsConsent;

function eventOf(outcome: TaskOutcome, artifactDirectory: string, at: string): PhotoAgentEvent {
  if ("artifacts" in outcome) return { type: "qa-approved", artifactDirectory, at };
  const issueCodes = outcome.issueCodes.length > 0 ? outcome.issueCodes : ["provider-not-approved"];
  // The agent waits for the service instead of counting a rejection.
  return outcome.isJudged
    ? { type: "qa-rejected", issueCodes, at }
    : { type: "service-unavailable", issueCode: issueCodes[0], at };
}

/** Null when the claim has run out or is another worker's by now. */
function withOutcome(job: PhotoProductionJob, agentId: string, outcome: TaskOutcome, at: string): JobChange | null {
  const agent = job.agents.find(({ id }) => id === agentId);
  if (agent?.state !== "running" || agent.workerId !== WORKER_ID) return null;
  const folder = `generated/${sha256Of(agentId).slice(0, 20)}/attempt-${agent.attemptCount}-${Date.parse(at).toString(36)}`;
  const artifacts = "artifacts" in outcome ? [...outcome.artifacts] : [];
  return {
    job: tick(applyAgentEvent(job, agentId, eventOf(outcome, folder, at)), at),
    files: new Map(artifacts.map(([name, { bytes }]) => [`${folder}/${name}`, bytes])),
  };
}

/** Hands the due agents of one companion's job to the remote provider, for as long as it has work for it. */
export class AgentDispatcher {
  readonly #store: PhotoJobStore;
  readonly #http: HttpClient;
  readonly #config: PhotoProviderConfig;
  readonly #runs = new RunningRequests();
  readonly #passes = new OrderedQueue();
  #timer: NodeJS.Timeout | undefined;
  #isAwake = false;

  constructor(store: PhotoJobStore, http: HttpClient, config: PhotoProviderConfig) {
    this.#store = store;
    this.#http = http;
    this.#config = config;
  }

  wake(): void {
    this.#isAwake = true;
    this.#schedulePhotoDispatch(0);
  }

  /** Nothing more is claimed until the next `wake`. Tasks in flight end by themselves, and are stored. */
  rest(): void {
    this.#isAwake = false;
    clearTimeout(this.#timer);
  }

  abort(): void {
    this.rest();
    this.#runs.abortAll();
  }

  #schedulePhotoDispatch(delayMs: number): void {
    clearTimeout(this.#timer);
    if (!this.#isAwake) return;
    this.#timer = setTimeout(
      () => void this.#passes.run(() => this.#dispatch()).catch((error) => this.#retryAfter(error)),
      delayMs,
    );
  }

  #retryAfter(error: unknown): void {
    log.warn("Photo production provider dispatch failed", error);
    this.#schedulePhotoDispatch(PHOTO_DISPATCH_RETRY_MS);
  }

  async #dispatch(): Promise<void> {
    let claimed: PhotoProductionAgent[] = [];
    const job = await this.#store.change((stored, at) => {
      if (!this.#isAwake || !mayDispatch(stored)) return null;
      // This process's own claims are alive only while they run.
      const isLost = ({ id, workerId }: PhotoProductionAgent) => workerId === WORKER_ID && !this.#runs.has(id);
      const ticked = tick(expireAgentLeases(stored, at, isLost), at);
      claimed = dueProviderAgents(ticked, at)
        .filter(({ id }) => !this.#runs.has(id))
        .slice(0, MOST_RUNS - this.#runs.size);
      const claim = {
        type: "claimed",
        workerId: WORKER_ID,
        leaseExpiresAt: timeAfter(at, this.#config.timeoutMs + LEASE_MARGIN_MS),
        at,
      } as const;
      return { job: claimed.reduce((changed, { id }) => applyAgentEvent(changed, id, claim), ticked) };
    });
    if (!job || !mayDispatch(job)) return;

    // Only now that the claims are stored: a run that was registered for nothing would hold its place for good.
    for (const agent of job.agents.filter(({ id }) => claimed.some((other) => other.id === id)))
      this.#run({ store: this.#store, job, agent });
    const isPending = job.agents.some(
      ({ service, state }) => PHOTO_PROVIDER_TASK_KINDS.includes(service) && state !== "approved",
    );
    if (isPending && this.#runs.size === 0) this.#schedulePhotoDispatch(NOTHING_DUE_MS);
  }

  #run(task: ProviderTask): void {
    const { job, agent } = task;
    this.#runs
      .run(agent.id, async (signal) => {
        const outcome = await runRemotePhotoTask(this.#http, this.#config, task, signal);
        await this.#store.changeJob(job.jobId, (stored, at) => withOutcome(stored, agent.id, outcome, at));
      })
      .then(
        () => this.#schedulePhotoDispatch(0),
        (error) => {
          // It would be fetched again and again. The next wake is the user's, who can make room.
          log.warn("A result of the photo provider could not be stored:", error);
          this.rest();
        },
      );
  }
}
