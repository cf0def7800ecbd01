// How agents move from state to state. `at` is the present, as an ISO text.
import { isAgentApproved, MOST_ISSUE_CODES, type PhotoProductionAgent } from "./agents";
import { type PhotoProductionJob, rollUpPhotoJob } from "./photo-job";

/** All that the remote provider offers. Agents of any other service wait. */
export const PHOTO_PROVIDER_TASK_KINDS: readonly string[] = [
  "identity-generation",
  "view-generation",
  "part-decomposition",
];

/** Why an agent waits whose service does not exist here. */
export const NO_SERVICE = "service-unavailable";

const SERVICE_RETRY_MS = 30_000;
/**
 * The wait doubles with the rejections so far, not counting the new one: 5 s after the first, 10 s
 * after the second, 160 s after the sixth. The seventh would give 320 s and is held to 300 s.
 */
const FIRST_BACK_OFF_MS = 5000;
const LONGEST_BACK_OFF_MS = 300_000;
/**
 * Spread into a change that ends a claim, so that worker and lease are cleared together.
 */
const RELEASED = { workerId: null, leaseExpiresAt: null };

export type PhotoAgentEvent = { at: string } & (
  | { type: "claimed"; workerId: string; leaseExpiresAt: string }
  | { type: "service-unavailable"; issueCode?: string }
  | { type: "qa-approved"; artifactDirectory: string }
  | { type: "qa-rejected"; issueCodes: readonly string[] }
);

type AgentChange = Partial<PhotoProductionAgent>;

export const timeAfter = (at: string, milliseconds: number) => new Date(Date.parse(at) + milliseconds).toISOString();
/**
 * A time equal to `at` has come. A text that can't be parsed gives NaN, and so never comes.
 */
const hasCome = (time: string, at: string) => Date.parse(time) <= Date.parse(at);

/**
 * Agents for which `changeOf` gives null stay the same objects with their old `updatedAt`. The
 * roll-up runs even when no agent has changed.
 */
function changeAgents(
  job: PhotoProductionJob,
  at: string,
  changeOf: (agent: PhotoProductionAgent) => AgentChange | null,
): PhotoProductionJob {
  const agents = job.agents.map((agent) => {
    const change = changeOf(agent);
    return change ? { ...agent, ...change, updatedAt: at } : agent;
  });
  return rollUpPhotoJob({ ...job, agents }, at);
}

const agentDependenciesApproved = ({ agents }: PhotoProductionJob, { dependsOn }: PhotoProductionAgent) =>
  dependsOn.every((id) => isAgentApproved(agents, id));

/** Makes due agents ready, or parks them while their service is missing. */
export function schedulePhotoAgents(
  job: PhotoProductionJob,
  services: readonly string[],
  at: string,
): PhotoProductionJob {
  return changeAgents(job, at, (agent) => {
    const { state, nextAttemptAt, service } = agent;
    // A future `nextAttemptAt` holds for both states, so a back-off is waited out even when the
    // service is there.
    if ((state !== "queued" && state !== "waiting-service") || !hasCome(nextAttemptAt, at)) return null;
    // Read from the job as it was passed in, not from agents changed in this pass, so the order of
    // the agents doesn't matter.
    const isReady = agentDependenciesApproved(job, agent);
    // `nextAttemptAt` is not moved, so the very next call looks at a parked agent again.
    if (isReady && !services.includes(service)) return { state: "waiting-service", issueCodes: [NO_SERVICE] };
    // A ready agent loses the issue codes of its last attempt here. A parked one whose
    // dependencies are not approved goes back to the queue; a queued one in that position is left
    // as it is.
    return isReady || state === "waiting-service" ? { state: "queued", issueCodes: [] } : null;
  });
}

/** @param isLost tells a claim that is known to be dead before its time */
export function expireAgentLeases(
  job: PhotoProductionJob,
  at: string,
  isLost: (agent: PhotoProductionAgent) => boolean = () => false,
): PhotoProductionJob {
  // A claim without `leaseExpiresAt` is left alone, even if `isLost` would say yes. A released
  // agent is due again at once, and `attemptCount` keeps the lost attempt.
  return changeAgents(job, at, (agent) =>
    (agent.state === "running" || agent.state === "validating") &&
    agent.leaseExpiresAt &&
    (hasCome(agent.leaseExpiresAt, at) || isLost(agent))
      ? { state: "queued", ...RELEASED, issueCodes: ["worker-lease-expired"], nextAttemptAt: at }
      : null,
  );
}

/** The agents that the remote provider can take on now. */
export function dueProviderAgents(job: PhotoProductionJob, at: string): PhotoProductionAgent[] {
  // Parked agents are passed over until `schedulePhotoAgents` has queued them. Dependencies are
  // checked here too, because being queued doesn't mean that they are approved.
  return job.agents.filter(
    (agent) =>
      agent.state === "queued" &&
      PHOTO_PROVIDER_TASK_KINDS.includes(agent.service) &&
      hasCome(agent.nextAttemptAt, at) &&
      agentDependenciesApproved(job, agent),
  );
}

/**
 * The agent's present state is not compared with the event, so the caller has to send one that
 * fits.
 */
function changeBy(event: PhotoAgentEvent, agent: PhotoProductionAgent): AgentChange {
  switch (event.type) {
    case "claimed":
      return {
        state: "running",
        attemptCount: agent.attemptCount + 1,
        workerId: event.workerId,
        leaseExpiresAt: event.leaseExpiresAt,
        issueCodes: [],
      };
    case "service-unavailable":
      return {
        state: "waiting-service",
        ...RELEASED,
        issueCodes: [event.issueCode ?? NO_SERVICE],
        nextAttemptAt: timeAfter(event.at, SERVICE_RETRY_MS),
      };
    case "qa-approved":
      return {
        state: "approved",
        ...RELEASED,
        completedUnits: agent.totalUnits,
        issueCodes: [],
        artifactDirectory: event.artifactDirectory,
      };
    case "qa-rejected":
      // Codes are trimmed and blank ones dropped before the cut, so that blanks take up no places.
      return {
        state: "queued",
        ...RELEASED,
        qaFailureCount: agent.qaFailureCount + 1,
        issueCodes: event.issueCodes
          .map((code) => code.trim())
          .filter(Boolean)
          .slice(0, MOST_ISSUE_CODES),
        nextAttemptAt: timeAfter(
          event.at,
          Math.min(LONGEST_BACK_OFF_MS, FIRST_BACK_OFF_MS * 2 ** agent.qaFailureCount),
        ),
      };
  }
}

export function applyAgentEvent(job: PhotoProductionJob, agentId: string, event: PhotoAgentEvent): PhotoProductionJob {
  // Without this, an unknown id would pass as an event that changes no agent.
  if (!job.agents.some(({ id }) => id === agentId)) throw new Error(`Unknown photo production agent: ${agentId}`);
  return changeAgents(job, event.at, (agent) => (agent.id === agentId ? changeBy(event, agent) : null));
}
