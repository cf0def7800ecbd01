/*
 * Tests the job as plain data: its first state, the roll-up of agents into stages, the validation
 * of stored jobs, and the scheduling of provider tasks. No clock, network or disk is involved,
 * because each step takes its time as an argument and returns a new job. The tests therefore share
 * `NEW_JOB` and derive variants from it; a function that changed its argument would disturb the
 * tests after it.
 */
import { expect, it } from "vitest";
import type { PhotoProductionAgent } from "./agents";
import { photoJobSchema, rollUpPhotoJob } from "./photo-job";
import { AT, NEW_JOB } from "./photo-job.fixture";
import {
  applyAgentEvent,
  dueProviderAgents,
  expireAgentLeases,
  PHOTO_PROVIDER_TASK_KINDS,
  schedulePhotoAgents,
  timeAfter,
} from "./scheduling";
import { photoProgress } from "./stages";

/**
 * Returning false keeps an agent's state. The roll-up is needed because stages, percentage and job
 * state are derived from the agents and would otherwise be stale.
 */
const withStates = (stateOf: (agent: PhotoProductionAgent) => PhotoProductionAgent["state"] | false) =>
  rollUpPhotoJob(
    { ...NEW_JOB, agents: NEW_JOB.agents.map((agent) => ({ ...agent, state: stateOf(agent) || agent.state })) },
    AT,
  );
const statesOf = ({ stages }: typeof NEW_JOB) => Object.fromEntries(stages.map(({ id, state }) => [id, state]));

it("starts with 121 agents at 3 percent, and is stored as it is", () => {
  expect([NEW_JOB.agents.length, NEW_JOB.agents.at(-1)!.dependsOn.length]).toEqual([121, 76]);
  expect(photoProgress(NEW_JOB.stages)).toEqual({
    percent: 3,
    currentStage: "identity",
    approvedUnits: 1,
    totalUnits: 63,
    publishable: false,
  });
  // Many schema fields fall back through `catch` or `default`, so parsing alone proves little.
  // Comparing the whole job shows that none was replaced on its way through JSON.
  expect(photoJobSchema.parse(JSON.parse(JSON.stringify(NEW_JOB)))).toEqual(NEW_JOB);
});

it("counts an action only when all four of its checks have passed, and never falls back", () => {
  // Approves everything outside the package stage, except the identity checks of all actions but
  // "hug". Only that action then has its full set, hence the count of 1.
  const checked = withStates(
    ({ stage, qaLane, requirementKey }) =>
      stage !== "package" && (qaLane !== "identity" || requirementKey === "action:hug") && "approved",
  );
  expect(checked).toMatchObject({ approvedDailyActions: 1, previousPercent: 90.4, publishable: false });
  // Puts the untouched agents back under the job that had reached 90.4. The percentage stays, as
  // the roll-up passes the previous value on to `photoProgress`.
  expect(rollUpPhotoJob({ ...checked, agents: NEW_JOB.agents }, AT).previousPercent).toBe(90.4);
  expect(withStates(() => "approved")).toMatchObject({ state: "approved", publishable: true, previousPercent: 100 });
});

// The planner waits for a service, yet "daily-actions" still shows "queued", so its state does not
// colour the stage. One validating agent is enough to make the whole job "validating".
it("gives a stage the state of its busiest agent, the planner aside", () => {
  const job = withStates(({ id, qaLane }) =>
    id === "motion-planning" ? "waiting-service" : qaLane === "identity" ? "validating" : !!qaLane && "running",
  );
  expect([job.state, statesOf(job)]).toMatchObject(["validating", { "daily-actions": "queued", qa: "optimizing" }]);
});

/**
 * Changes the agent at index 1, which is "identity-lock", and leaves the others as they are.
 */
const withAgent = (change: object) => ({
  agents: NEW_JOB.agents.map((agent, index) => (index === 1 ? { ...agent, ...change } : agent)),
});

// Absent packs are filled in by defaults, so that job is valid. The refused ones include paths
// that climb out of their folder, an agent that depends on itself or on nobody known, a missing
// stage, and 7 keyframes completed out of 6.
it.each([
  [{ photoActionPack: undefined, wanKeyframePack: undefined }, true],
  [{ jobId: "../.." }, false],
  [{ input: { ...NEW_JOB.input, originalAssetName: "../pet-rig.json" } }, false],
  [withAgent({ artifactDirectory: "generated/../.." }), false],
  [withAgent({ dependsOn: ["identity-lock"] }), false],
  [withAgent({ dependsOn: ["nobody"] }), false],
  [{ stages: NEW_JOB.stages.slice(1) }, false],
  [{ wanKeyframePack: { ...NEW_JOB.wanKeyframePack, completed: 7 } }, false],
])("judges a stored job (%#)", (change, isValid) => {
  expect(photoJobSchema.safeParse({ ...NEW_JOB, ...change }).success).toBe(isValid);
});

// An empty list of task kinds means that no service is there. Ready agents are then parked, while
// "parts" is not ready and stays queued. Scheduling again with all kinds releases the parked ones.
it("parks ready agents while their service is missing, and offers them when it is there", () => {
  const parked = schedulePhotoAgents(NEW_JOB, [], AT);
  expect(statesOf(parked)).toMatchObject({ identity: "waiting-service", views: "waiting-service", parts: "queued" });
  const due = dueProviderAgents(schedulePhotoAgents(parked, PHOTO_PROVIDER_TASK_KINDS, AT), AT);
  expect(due.map(({ id }) => id)).toEqual(["identity-lock", "view-synthesis"]);
});

// The wait doubles from 5 seconds: the seventh would be 320 and is capped at 300. Codes are
// trimmed and blank ones dropped, so three entries leave two.
it("waits longer after each rejection, up to five minutes", () => {
  let job = NEW_JOB;
  const seconds = Array.from({ length: 8 }, () => {
    job = applyAgentEvent(job, "identity-lock", { type: "qa-rejected", issueCodes: [" blurred ", "", "dark"], at: AT });
    return (Date.parse(job.agents[1]!.nextAttemptAt) - Date.parse(AT)) / 1000;
  });
  expect([seconds, job.agents[1]!.issueCodes]).toEqual([
    [5, 10, 20, 40, 80, 160, 300, 300],
    ["blurred", "dark"],
  ]);
  // At the same moment the rejected agent is not due, since its next attempt lies ahead. The other
  // ready agent is not held up by it.
  expect(dueProviderAgents(job, AT).map(({ id }) => id)).toEqual(["view-synthesis"]);
});

// Pins the boundary: after 999 of 1000 milliseconds the agent still runs, and at exactly 1000 it
// is free. The attempt stays counted, although the worker never reported back.
it("frees a claimed agent when its lease ends, and no sooner", () => {
  const leaseExpiresAt = timeAfter(AT, 1000);
  const job = applyAgentEvent(NEW_JOB, "identity-lock", { type: "claimed", workerId: "gone", leaseExpiresAt, at: AT });
  expect(expireAgentLeases(job, timeAfter(AT, 999)).agents[1]!.state).toBe("running");
  expect(expireAgentLeases(job, leaseExpiresAt).agents[1]).toMatchObject({
    state: "queued",
    workerId: null,
    attemptCount: 1,
    issueCodes: ["worker-lease-expired"],
  });
});
