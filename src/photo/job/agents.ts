// The agents of a job: one for each piece of work, each waiting for those that it builds on.

import { z } from "zod";
import { areDistinct, dateTextSchema } from "../../shell/value-schemas";
import { listDailyActionKeys } from "./daily-actions";
import { createPhotoJobStages, type PhotoProductionStage, stageIdSchema } from "./stages";

export const MOST_ISSUE_CODES = 16;
export const PACKAGE_AGENT_ID = "package-release";
/**
 * Every action gets one check per lane, and counts as checked once all of them are approved.
 */
const PHOTO_QA_LANES = ["identity", "anatomy-contact", "timing-loop", "face-occlusion"];

/**
 * The type below is inferred from this schema, so a change here alters both what is accepted and
 * what the code may write.
 */
const agentSchema = z.object({
  id: z.string().min(1).max(256),
  /** For whoever reads the file. Screens name an agent after its stage. */
  label: z.string(),
  stage: stageIdSchema,
  service: z.string(),
  dependsOn: z.array(z.string()).max(128),
  requirementKey: z.string().nullable(),
  qaLane: z.string().nullable(),
  state: z.enum(["queued", "waiting-service", "running", "validating", "approved"]),
  completedUnits: z.number(),
  totalUnits: z.number(),
  attemptCount: z.int().min(0),
  qaFailureCount: z.int().min(0),
  issueCodes: z.array(z.string()).max(MOST_ISSUE_CODES),
  nextAttemptAt: dateTextSchema,
  leaseExpiresAt: dateTextSchema.nullable(),
  workerId: z.string().nullable(),
  /** Within the job's asset folder. */
  artifactDirectory: z
    .string()
    .max(512)
    .refine((path) => !path.includes(".."))
    .nullable(),
  updatedAt: z.string(),
});
export type PhotoProductionAgent = z.infer<typeof agentSchema>;

/**
 * An agent may wait only for others in the same list, and ids must be distinct. The 19 daily keys
 * make 6 agents each, which with the 7 others is 121. The package agent waits for 76 checks, so
 * its limit of 128 dependencies would be reached first, at 32 keys.
 */
export const agentsSchema = z
  .array(agentSchema)
  .min(1)
  .max(256)
  .refine((agents) => {
    const ids = agents.map(({ id }) => id);
    return (
      areDistinct(ids) &&
      agents.every(({ id, dependsOn }) => dependsOn.every((other) => other !== id && ids.includes(other)))
    );
  });

type AgentRow = [
  id: string,
  label: string,
  stage: PhotoProductionAgent["stage"],
  service: string,
  dependsOn: string[],
  requirementKey?: string,
  qaLane?: string,
];

/**
 * Both the rows and the counting build their ids here, so they can't drift apart. An example is
 * "qa:identity:action:walk:front".
 */
const qaAgentId = (lane: string, key: string) => `qa:${lane}:${key}`;

/**
 * A chain for one action: generate, then postprocess, then the checks, which wait for the
 * postprocessing but not for one another. The shared key ties them together.
 */
function actionRows(key: string): AgentRow[] {
  const name = key.slice("action:".length);
  return [
    [`generate:${key}`, `动作生成 Worker · ${name}`, "daily-actions", "motion-generation", ["motion-planning"], key],
    [
      `postprocess:${key}`,
      `透明化与图集 Agent · ${name}`,
      "postprocess",
      "atlas-postprocess",
      [`generate:${key}`],
      key,
    ],
    ...PHOTO_QA_LANES.map(
      (lane): AgentRow => [
        qaAgentId(lane, key),
        `动作 QA · ${lane}`,
        "qa",
        "quality-assurance",
        [`postprocess:${key}`],
        key,
        lane,
      ],
    ),
  ];
}

function agentRows(): AgentRow[] {
  const actions = listDailyActionKeys().flatMap(actionRows);
  const checks = actions.filter(([, , stage]) => stage === "qa").map(([id]) => id);
  // Identity and views both wait for the input analysis alone, so they can go on side by side; the
  // parts need both.
  return [
    ["input-analysis", "输入分析 Agent", "input", "identity-generation", []],
    ["identity-lock", "身份锁定 Agent", "identity", "identity-generation", ["input-analysis"]],
    ["view-synthesis", "多视角补全 Agent", "views", "view-generation", ["input-analysis"]],
    ["part-decomposition", "拆件与隐藏像素 Agent", "parts", "part-decomposition", ["identity-lock", "view-synthesis"]],
    ["rig-binding", "骨架绑定 Agent", "rig", "rig-binding", ["part-decomposition"]],
    ["motion-planning", "动作规划 Agent", "daily-actions", "motion-planning", ["rig-binding"]],
    ...actions,
    [PACKAGE_AGENT_ID, "角色包发布 Agent", "package", "package-release", checks],
  ];
}

/** The photo has been read by the time there is a job, so the first agent starts approved. */
export function createPhotoAgents(at: string): PhotoProductionAgent[] {
  // Optional columns left out of a row become null, as the schema demands: it accepts null there,
  // but not undefined.
  return agentRows().map(([id, label, stage, service, dependsOn, requirementKey = null, qaLane = null]) => ({
    id,
    label,
    stage,
    service,
    dependsOn,
    requirementKey,
    qaLane,
    state: stage === "input" ? "approved" : "queued",
    completedUnits: stage === "input" ? 1 : 0,
    totalUnits: 1,
    attemptCount: 0,
    qaFailureCount: 0,
    issueCodes: [],
    nextAttemptAt: at,
    leaseExpiresAt: null,
    workerId: null,
    artifactDirectory: null,
    updatedAt: at,
  }));
}

/**
 * An id that is not in the list counts as not approved.
 */
export function isAgentApproved(agents: readonly PhotoProductionAgent[], id: string): boolean {
  return agents.some((agent) => agent.id === id && agent.state === "approved");
}

/**
 * Expects the agents of this stage only. The checks are counted by action, so three approved lanes
 * of four add nothing.
 */
function countCompleted({ id }: PhotoProductionStage, agents: readonly PhotoProductionAgent[]): number {
  if (id === "qa")
    return listDailyActionKeys().filter((key) =>
      PHOTO_QA_LANES.every((lane) => isAgentApproved(agents, qaAgentId(lane, key))),
    ).length;
  const approved = agents.filter(({ state }) => state === "approved").length;
  // Stages outside these count as one whole: 1 when every agent is approved, else 0. An empty list
  // also gives 1, as 0 equals 0.
  return id === "daily-actions" || id === "postprocess" ? approved : Number(approved === agents.length);
}

/**
 * The furthest active state wins, whatever the number of agents in it: one validating among ten
 * running gives "optimizing". With none active the stage is "queued", even if some agents are
 * approved.
 */
function unfinishedState(agents: readonly PhotoProductionAgent[]): PhotoProductionStage["state"] {
  const busiest = (["validating", "running", "waiting-service"] as const).find((state) =>
    agents.some((agent) => agent.state === state),
  );
  return busiest === "validating" ? "optimizing" : (busiest ?? "queued");
}

/**
 * Computes the stages afresh from the agents, so a stage's progress never has to be updated by
 * itself.
 */
export function rollUpPhotoStages(all: readonly PhotoProductionAgent[]): PhotoProductionStage[] {
  return createPhotoJobStages().map((stage) => {
    // The planner belongs to the daily actions, but makes none.
    const agents = all.filter(
      (agent) => agent.stage === stage.id && (stage.id !== "daily-actions" || agent.id.startsWith("generate:")),
    );
    // Approval below needs an exact match with the total, so a surplus of approved agents must not
    // push the count past it.
    const completedUnits = Math.min(stage.totalUnits, countCompleted(stage, agents));
    return {
      ...stage,
      state: completedUnits === stage.totalUnits ? "approved" : unfinishedState(agents),
      completedUnits,
    };
  });
}
