/*
 * Runs the real `ProductionModel` against a mocked bridge and an in-memory `localStorage`, and
 * judges it mostly by the summary that the view would show. Jobs are made with the real review,
 * scheduling and pack functions, so the tests also cover how these fit together. The themes are
 * consent and its price, checking for a service, failure texts, the page's own record, and the
 * question before a discard.
 */
import { beforeEach, expect, it, vi } from "vitest";
import { finishActionPack } from "../packs";
import type { PhotoProductionJob } from "../photo-job";
import { AT, NEW_JOB } from "../photo-job.fixture";
import { summarizeProduction } from "../production-summary";
import { productionTexts } from "../production-texts";
import { reviewPhotoJob } from "../resumption";
import { applyAgentEvent } from "../scheduling";
import { loadPhotoProductionSession } from "./photo-session";
import { type ProductionBridge, ProductionModel } from "./production-model";

/**
 * Waits for a turn of the event loop, by which time chains of already settled promises have run.
 */
const settle = () => new Promise(setImmediate);

beforeEach(() => {
  // A new map for each test, so that no session record leaks from one into the next.
  const items = new Map<string, string>();
  vi.stubGlobal("localStorage", {
    getItem: items.get.bind(items),
    setItem: items.set.bind(items),
    removeItem: items.delete.bind(items),
  });
  vi.spyOn(console, "error").mockImplementation(() => {});
});

/**
 * Opens a model the way the page does: `job` is what the main process replies to the resume call,
 * and the initial job is null. The summary is a function because it has to be worked out again
 * after each action.
 */
async function open(job: PhotoProductionJob | null) {
  const bridge = {
    resumePhotoProduction: vi.fn(async (_options?: object) => job),
    cancelPhotoProduction: vi.fn(async () => true),
    getRigDocument: async () => ({}),
    onPhotoProductionUpdated: () => () => {},
    onRigUpdated: () => () => {},
  };
  const model = new ProductionModel(bridge as unknown as ProductionBridge, null);
  model.follow();
  // `follow` doesn't wait for the reply, so the state can't be read before this.
  await settle();
  return { bridge, model, summary: () => summarizeProduction(model.state.job, model.state.session) };
}

const ACTIONS = { model: "qwen-image-2.0", region: "singapore" } as const;
/**
 * With an action model but no provider, the review puts the poses on offer and parks the agents
 * that would be due. The tests below vary this job.
 */
const offered = reviewPhotoJob(NEW_JOB, { hasProvider: false, actions: ACTIONS, keyframes: null }, false, AT);

it("consents only by the one button, and once for a double click", async () => {
  const { bridge, model, summary } = await open(offered);
  expect(summary()).toMatchObject({
    offer: { poses: { count: 8, estimatedUsd: 0.28 } },
    waitingAgents: ["identity", "views"],
  });
  await model.retryService();
  await Promise.all([model.consent(), model.consent()]);
  // The first call comes from opening and the second from the retry, both without consent. The two
  // simultaneous clicks add just one more.
  expect(bridge.resumePhotoProduction.mock.calls).toEqual([[], [], [{ withConsent: true }]]);
});

it("offers nothing where nothing is configured", async () => {
  const { summary } = await open(
    reviewPhotoJob(NEW_JOB, { hasProvider: false, actions: null, keyframes: null }, false, AT),
  );
  expect([summary().offer, summary().runState.en]).toEqual([null, "Waiting for the service"]);
  expect(summary().isServiceChecked).toBe(false);
});

it("offers to check again only for a service that exists", async () => {
  const at = new Date(Date.parse(AT) + 1).toISOString();
  // The code is what matters: a service that exists but is rate limited can be asked again,
  // whereas the default `service-unavailable` in the test above can't.
  const event = { type: "service-unavailable", issueCode: "provider-rate-limited", at } as const;
  const { summary } = await open(applyAgentEvent(NEW_JOB, "identity-lock", event));
  expect(summary().isServiceChecked).toBe(true);
});

it("charges for no pose that is paid for, and says that it is kept", async () => {
  const photoActionPack = finishActionPack({
    ...offered.photoActionPack,
    issueCode: "disk-full",
    paidActions: ["idle"],
  });
  const { summary } = await open({ ...offered, photoActionPack });
  // Of 8 missing poses 1 is paid for, which leaves 7 at 0.035 dollars each: 0.245 instead of 0.28.
  expect(summary().offer?.poses).toMatchObject({ count: 7, paidCount: 1, estimatedUsd: 0.245 });
  expect(summary().packIssue?.en).toMatch(/^The disk is full.*It is paid for and kept/);
});

it("has a sentence of its own for each way in which a pack fails", async () => {
  // Null stands for a failure without a code, which needs a sentence too.
  const codes = [
    null,
    "qwen-auth-failed",
    "qwen-rate-limited",
    "qwen-service-unavailable",
    "qwen-no-image-returned",
    "qwen-invalid-image",
    "qwen-response-too-large",
  ];
  const panels = await Promise.all(
    codes.map((issueCode) =>
      open({ ...offered, photoActionPack: finishActionPack({ ...offered.photoActionPack, issueCode }) }),
    ),
  );
  // A set drops duplicates, so the sizes agree only if no two codes share a sentence.
  expect(new Set(panels.map(({ summary }) => summary().packIssue!.en)).size).toBe(codes.length);
});

it("keeps its own record while there is no job, until that is discarded for sure", async () => {
  const { bridge, model, summary } = await open(null);
  // The 3 percent are the approved input stage of a new session; its views stage has been marked
  // as waiting for the service.
  expect(summary()).toMatchObject({ percent: 3, activeAgents: ["identity"], waitingAgents: ["views"] });

  // Fails the first cancel only. The record must outlive it, and the second attempt falls back to
  // the mock's normal answer, after which the record is gone.
  bridge.cancelPhotoProduction.mockRejectedValueOnce(new Error("EIO"));
  expect([await model.discard("change-photo"), model.state.error]).toEqual([false, productionTexts.changeFailed]);
  expect(loadPhotoProductionSession()).toEqual(model.state.session);
  expect([await model.discard("cancel"), loadPhotoProductionSession()]).toEqual([true, null]);
});

it("asks each time before it discards pictures that are paid for", async () => {
  const { bridge, model } = await open({
    ...offered,
    photoActionPack: { ...offered.photoActionPack, state: "running" },
  });
  expect([await model.discard("cancel"), model.state.asking]).toEqual([false, "cancel"]);
  // Withdraws the question, so the next discard has to ask afresh instead of counting as the
  // confirmation.
  model.keepJob();
  expect(await model.discard("cancel")).toBe(false);
  expect(bridge.cancelPhotoProduction).not.toHaveBeenCalled();
  // This call follows an open question, so it is the confirmation and goes through.
  expect([await model.discard("cancel"), model.state.asking]).toEqual([true, null]);
});
