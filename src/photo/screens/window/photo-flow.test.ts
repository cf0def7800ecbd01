/*
 * Tests the photo flow from the chosen file to the commit, with mocked steps and a mocked cloud.
 * The groups follow the local path, the cloud path, pictures already paid for, and cancelling.
 * Many tests replace one call of one step, run the flow and compare the state, the next step
 * offered and the calls made. Money is a recurring concern: how often a picture is requested, and
 * when a paid one is kept or given up.
 */
import { beforeEach, describe, expect, type Mock, test, vi } from "vitest";
import { Failure } from "../../../shell/failure";
import { animalRefusalTexts } from "../../animal/animal-refusal-texts";
import { imageRefusalTexts } from "../../image-file-texts";
import { cutoutRefusalTexts } from "../../input/cutout-refusal-texts";
import { MediaRefusal } from "../../media-refusal";
import { canRetry, isPaidPictureAtStake, stepIndex } from "../flow-state";
import { withBill } from "../photo-failure";
import { ANIMAL, PERSON, type PhotoSubject } from "../photo-subjects";
import { photoFailureTexts } from "../texts/failure-texts";
import { openFlow, PAID, photoFile, poseFor, REJECTED } from "./photo-flow.fixture";

// Warnings are silenced, since many tests make a step fail on purpose.
beforeEach(() => void vi.spyOn(console, "warn").mockImplementation(() => {}));

/** Makes the next call of a step wait. Returns the function that lets it go on. */
function hold(step: Mock): () => void {
  // The usual work is read before it is replaced, so the held call still ends in its normal
  // result.
  const work = step.getMockImplementation()!;
  let release!: () => void;
  // The executor runs at once, so release is set by the time it is returned.
  const gate = new Promise<void>((resolve) => (release = resolve));
  // Only the next call waits at the gate. Later ones run as usual.
  step.mockImplementationOnce((...values) => gate.then(() => work(...values)));
  return release;
}

describe("on this device", () => {
  test("nothing is done before the confirmation; then steps and percentage only rise, up to the commit", async () => {
    const { flow, steps, cloud, state, next } = await openFlow(PERSON);
    expect(next()).toBe("start");
    expect(steps.recognize).not.toHaveBeenCalled();

    const seen: number[] = [];
    // One number joins step and percentage: step 1 at 90 gives 1090, step 2 at 0 gives 2000. A
    // fall in either the step or, within a step, the percentage would therefore break the order.
    flow.store.subscribe(() => seen.push(1000 * stepIndex(state()) + state().progress));
    await flow.start();
    expect(seen).toEqual(seen.toSorted((a, b) => a - b));
    expect(steps.commit).not.toHaveBeenCalled();

    // Two presses at once must save once. The second gets false, and the list of calls below has a
    // single entry.
    expect(await Promise.all([flow.commit(), flow.commit()])).toEqual([true, false]);
    expect(steps.commit.mock.calls).toMatchObject([
      [{ originalDataUrl: "me.png", cutoutDataUrl: "normalized cutout", provenance: { mode: "local-direct" } }],
    ]);
    // Each of the three stages yields a started and a completed record, so six are expected, in
    // this order.
    expect(cloud.recordStandardPoseDiagnostic.mock.calls.map(([{ stage, outcome }]) => `${stage} ${outcome}`)).toEqual(
      ["normalization", "landmark-detection", "rigging"].flatMap((stage) => [`${stage} started`, `${stage} completed`]),
    );
  });

  test("a refused commit keeps the preview, and can be tried again", async () => {
    const { flow, steps, state } = await openFlow(ANIMAL);
    await flow.start();
    // Only the first commit fails. The second uses the fixture's success, which shows that the
    // failed one left the flow ready to save.
    steps.commit.mockRejectedValueOnce(new Error("Busy"));
    expect(await flow.commit()).toBe(false);
    expect(state()).toMatchObject({ phase: "preview", error: photoFailureTexts.saveFailed });
    expect(await flow.commit()).toBe(true);
  });

  test("a finished photo is still there when its screen is shown again", async () => {
    const { flow, state } = await openFlow(PERSON, { hasCloud: true });
    // With the cloud at hand its method is chosen at first, so picking the local one shows that
    // reopening keeps the user's choice as well as the preview.
    await flow.chooseMethod("local-direct");
    await flow.start();
    flow.close();
    await flow.open();
    expect(state()).toMatchObject({ phase: "preview", method: "local-direct" });
  });

  test("a file that is no photo says so", async () => {
    const { flow, steps, state, next } = await openFlow(PERSON);
    // A wrong type is refused with the earlier photo still in place. The image below has a fitting
    // type but can't be decoded, and leads back to choosing.
    await flow.select(photoFile("notes.txt", "text/plain"));
    expect(state()).toMatchObject({ photo: "me.png", error: imageRefusalTexts.type });
    steps.open.mockRejectedValueOnce(new MediaRefusal(imageRefusalTexts.undecodable));
    await flow.select(photoFile("torn.png"));
    expect([state().error, next()]).toEqual([imageRefusalTexts.undecodable, "choose"]);
  });

  test("without the cloud, a pose that fails leads to another photo and can't be committed", async () => {
    const { flow, steps, state, next } = await openFlow(PERSON);
    steps.rig.mockResolvedValueOnce(REJECTED);
    await flow.start();
    // The cloud isn't configured, so this choice must not take effect: the method stays local and
    // the status says why.
    await flow.chooseMethod("qwen-standard-pose");
    expect([state().status?.key, state().method, next()]).toEqual(["personCloudUnavailable", "local-direct", "change"]);
    expect(await flow.commit()).toBe(false);
  });

  test("a photo of the other kind is taken by the other screen, and by that alone", async () => {
    const person = await openFlow(PERSON, { hasCloud: true });
    await person.flow.select(photoFile("dog.png"));
    // The kind is tested before the upload. Though the tick is given, no picture is requested for
    // a photo that shows an animal.
    person.steps.recognize.mockResolvedValueOnce("animal");
    await person.flow.setConsent(true);
    await person.flow.start();
    expect(person.cloud.generateStandardPose).not.toHaveBeenCalled();
    person.flow.handOver();
    const photos = [];
    // The screens open one after another because they share the waiting photo. The person screen
    // leaves it and gets me.png, the first animal screen takes dog.png, and the second finds
    // nothing left.
    for (const subject of [PERSON, ANIMAL, ANIMAL]) photos.push((await openFlow(subject)).state().photo);
    expect(photos).toEqual(["me.png", "dog.png", "me.png"]);
  });

  test.each([
    { seen: "unknown", hasCloud: false, mismatch: "unknown" },
    { seen: "unknown", hasCloud: true, mismatch: null },
    { seen: "modelMissing", hasCloud: true, mismatch: "modelMissing" },
  ] as const)("an unknown photo goes on only to the cloud, and only when it can be no pet: %o", async (photo) => {
    // The row doubles as the fixture's options, of which only hasCloud has an effect.
    const { flow, steps, state, next } = await openFlow(PERSON, photo);
    steps.recognize.mockResolvedValueOnce(photo.seen);
    await flow.start();
    expect(state()).toMatchObject({ phase: "ready", mismatch: photo.mismatch });
    await flow.vouchForPhoto();
    // Vouching clears the mismatch. Without the cloud the photo is then rigged and ready to
    // commit; with it the flow stops at the order, as no tick was given.
    expect([state().mismatch, next()]).toEqual([null, photo.hasCloud ? "generate" : "commit"]);
  });
});

describe("through the cloud", () => {
  test.each([PERSON, ANIMAL])("a rejected $kind is uploaded as prepared, and only after the tick", async (subject) => {
    const { flow, steps, cloud, state, next } = await openFlow(subject, { hasCloud: true });
    // This early tick must not last. After the local attempt, returning to the cloud method
    // requests nothing until consent is given again.
    await flow.setConsent(true);
    await flow.chooseMethod("local-direct");
    steps.rig.mockResolvedValueOnce(REJECTED);
    await flow.start();
    expect(next()).toBe("generate");
    await flow.chooseMethod("qwen-standard-pose");
    expect(cloud.generateStandardPose).not.toHaveBeenCalled();

    // The facing is chosen for both subjects, but only the animal's request carries it. A person
    // is sent as front.
    flow.chooseFacing("right");
    await flow.setConsent(true);
    // The source must be the prepared "small me.png" and not the photo itself.
    expect(cloud.generateStandardPose.mock.calls).toMatchObject([
      [{ sourceDataUrl: "small me.png", species: subject.species[0], facing: subject === PERSON ? "front" : "right" }],
    ]);
    // Consent is spent by the request, so a further picture would need a new tick.
    expect(state()).toMatchObject({ phase: "preview", consent: false });
    await flow.commit();
    expect(steps.commit.mock.lastCall).toMatchObject([
      { originalDataUrl: "me.png", cutoutDataUrl: "normalized generated", provenance: { mode: "qwen-standard-pose" } },
    ]);
  });

  test.each([
    {
      name: "fails",
      error: photoFailureTexts["qwen-rate-limited"],
      // The request itself fails here, and the expected error says nothing of a charge.
      answer: () => Promise.reject(new Failure("qwen-rate-limited")),
    },
    {
      name: "has a background",
      error: withBill(photoFailureTexts["qwen-standard-pose-background-invalid"]),
      // Here a picture does arrive but breaks the background rule, so the same kind of refusal
      // carries the note about the bill.
      answer: async (request: Parameters<typeof poseFor>[0]) => ({ ...poseFor(request), backgroundCompliant: false }),
    },
  ])("a picture that $name is not asked for again until a photo is chosen anew", async ({ error, answer }) => {
    const { flow, steps, cloud, state, next } = await openFlow(ANIMAL, { hasCloud: true });
    cloud.generateStandardPose.mockImplementationOnce(answer);
    await flow.start();
    await flow.setConsent(true);
    expect([state().error, next(), canRetry(state())]).toEqual([error, "change", false]);

    // Tick, species, method and start are each tried in turn, and none may lead to a second
    // request.
    await flow.setConsent(true);
    await flow.chooseSpecies("rabbit");
    await flow.chooseMethod("qwen-standard-pose");
    await flow.start();
    expect(cloud.generateStandardPose).toHaveBeenCalledOnce();
    expect(steps.normalize).not.toHaveBeenCalled();

    // A new photo frees the attempt, but start alone still sends nothing. Only the tick that
    // follows does.
    await flow.select(photoFile());
    await flow.start();
    expect(cloud.generateStandardPose).toHaveBeenCalledOnce();
    await flow.setConsent(true);
    expect(state().phase).toBe("preview");
  });

  test("a paid picture outlives a local failure, and is rigged again for nothing", async () => {
    const { flow, steps, cloud, state, next } = await openFlow(PERSON, { hasCloud: true });
    // The cloud has already delivered when the rigging breaks, so the picture is kept and the next
    // step is a retry.
    steps.rig.mockRejectedValueOnce(new Error("The worker crashed"));
    await flow.setConsent(true);
    await flow.start();
    expect([state().error, state().status?.key, next()]).toEqual([
      photoFailureTexts["standard-pose-landmark-detection-failed"],
      "cloudKeptLocalFailed",
      "retry",
    ]);
    // Even with the local method chosen, the run takes up the paid picture: the candidate is
    // "normalized generated" and the request count stays at one.
    await flow.chooseMethod("local-direct");
    await flow.start();
    expect(state()).toMatchObject({ phase: "preview", candidate: "normalized generated" });
    expect(cloud.generateStandardPose).toHaveBeenCalledOnce();
  });
});

describe("a picture that has been paid for", () => {
  /** Its download has failed for now. */
  async function openUnfetched(subject: PhotoSubject) {
    const bench = await openFlow(subject, { hasCloud: true });
    // The two flags tell the flow that money may be gone and that fetching again is free, which is
    // what keeps the order alive.
    const delay = new Failure("qwen-image-download-failed", { mayBeBilled: true, isRetryFree: true });
    bench.cloud.generateStandardPose.mockRejectedValueOnce(delay);
    await bench.flow.setConsent(true);
    await bench.flow.start();
    return bench;
  }

  // The first row returns a verdict without a document, the second throws a refusal. Both ways
  // must end with the bill added to the reason.
  test.each([
    ["in the wrong pose", PERSON.texts.recognitionFailed, async () => REJECTED],
    ["that is cut off", cutoutRefusalTexts.cutOff, () => Promise.reject(new MediaRefusal(cutoutRefusalTexts.cutOff))],
  ])("and shows somebody %s says that it was charged", async (_, reason, rig) => {
    const { flow, steps, state } = await openFlow(PERSON, { hasCloud: true });
    steps.rig.mockImplementationOnce(rig);
    await flow.setConsent(true);
    await flow.start();
    expect(state().error).toEqual(withBill(reason));
  });

  test("and could not be fetched is fetched again by the big button, without another tick", async () => {
    const { flow, steps, cloud, state, next } = await openUnfetched(PERSON);
    expect([state().error?.en, next(), isPaidPictureAtStake(state())]).toEqual([
      expect.stringContaining("fetching it again costs nothing"),
      "retry",
      true,
    ]);
    await flow.start();
    // The fetch uses the id of the paid request, and the generate count stays at 1.
    expect(cloud.fetchStandardPose).toHaveBeenCalledExactlyOnceWith("request-1");
    expect([state().phase, cloud.generateStandardPose.mock.calls.length]).toEqual(["preview", 1]);
    await flow.commit();
    // The commit names the paid request, so the saved rig can be matched with its order.
    expect(steps.commit.mock.lastCall).toMatchObject([{ paidRequestId: "request-1" }]);
  });

  test("and could not be fetched yet stays when work on the original photo is cancelled", async () => {
    const { flow, steps, cloud, state } = await openUnfetched(PERSON);
    // This promise never settles, which holds the local run in the cut-out until cancel is called.
    steps.cutOut.mockReturnValueOnce(new Promise(() => {}));
    void flow.chooseMethod("local-direct");
    await vi.waitUntil(() => steps.cutOut.mock.calls.length > 0);
    flow.cancel();
    // Cancelling ends only the local run. The order is neither settled nor forgotten.
    expect([cloud.settleStandardPose.mock.calls, state().order]).toEqual([[], "request-1"]);
  });

  test("and could not be fetched yet stays when its photo is found to show another kind", async () => {
    const { flow, steps, cloud, state, next } = await openUnfetched(ANIMAL);
    // The mismatch arises from the original photo, so dismissing it must leave the unfetched
    // picture and its retry as they were.
    steps.recognize.mockResolvedValueOnce("human");
    await flow.chooseMethod("local-direct");
    expect(state().mismatch).toBe("human");
    flow.cancelImport();
    expect([cloud.settleStandardPose.mock.calls, state().mismatch, next()]).toEqual([[], null, "retry"]);
  });

  test("is shown again with its photo, until another photo takes its place", async () => {
    // The remembered request is found on opening, so the fixture selects no photo of its own. The
    // name "photo" is the one the flow gives the file it restores from the request.
    const { flow, steps, cloud, state } = await openFlow(PERSON, { hasCloud: true, paid: PAID });
    expect(state()).toMatchObject({ phase: "preview", photo: "photo", candidate: "normalized generated" });
    expect([steps.recognize.mock.calls, cloud.generateStandardPose.mock.calls]).toEqual([[], []]);
    // Choosing another photo gives the paid picture up, and settling tells the cloud side so.
    await flow.select(photoFile());
    expect(cloud.settleStandardPose).toHaveBeenCalledExactlyOnceWith(PAID.requestId);
  });

  test("and lost says so, and is not asked for again", async () => {
    const { flow, cloud, state, next } = await openFlow(PERSON, { hasCloud: true });
    // Money may be gone here too, but a retry isn't free. The order is therefore settled and
    // dropped, and the flow asks for another photo.
    cloud.generateStandardPose.mockRejectedValueOnce(
      new Failure("qwen-network-error", { mayBeBilled: true, isRetryFree: false }),
    );
    await flow.setConsent(true);
    await flow.start();
    expect([state().error?.en, next(), state().order]).toEqual([
      expect.stringContaining("may have been charged"),
      "change",
      null,
    ]);
    expect(cloud.settleStandardPose).toHaveBeenCalledExactlyOnceWith("request-1");
  });
});

test("without the model that rigs it, no picture of an animal is offered", async () => {
  const obstacle = animalRefusalTexts.modelMissing;
  // The cloud is configured, so the obstacle alone keeps the method local.
  const { flow, steps, state, next } = await openFlow(ANIMAL, { hasCloud: true, obstacle });
  expect(state()).toMatchObject({ method: "local-direct", cloudObstacle: obstacle });
  // Recognition meets the same absence. Its refusal must survive the attempt to switch to the
  // cloud.
  steps.recognize.mockRejectedValueOnce(new MediaRefusal(obstacle));
  await flow.start();
  await flow.chooseMethod("qwen-standard-pose");
  expect([state().method, state().error, next()]).toEqual(["local-direct", obstacle, "change"]);
});

test("clothes that the cloud's picture would lack are told with the photo, and forgotten with it", async () => {
  const { flow, steps, state } = await openFlow(PERSON, { hasCloud: true });
  // Calls the mocked step directly to get an ordinary opened photo, of which only the clothes flag
  // is then changed.
  const photo = await steps.open(photoFile(), new AbortController().signal);
  steps.open.mockResolvedValueOnce({ ...photo, wouldLoseClothes: true });
  await flow.select(photoFile("green.png"));
  expect(state().wouldLoseClothes).toBe(true);
  // The second photo comes from the default step, whose flag is false, so the warning must go.
  await flow.select(photoFile());
  expect(state().wouldLoseClothes).toBe(false);
});

test("a photo for which the memory doesn't suffice leads to a smaller one", async () => {
  const { flow, steps, state } = await openFlow(PERSON);
  // A failed buffer allocation arrives as a RangeError, which the flow has to turn into its own
  // text about memory.
  steps.normalize.mockRejectedValueOnce(new RangeError("Array buffer allocation failed"));
  await flow.start();
  expect(state().error).toEqual(photoFailureTexts["out-of-memory"]);
});

// In each row the photo shows the pose, so the cut-out is to blame. A lost limb gives the torn
// text whatever the rig's flag says; the flag without a lost limb gives the joined one.
test.each([
  ["whose cut-out is torn", true, { showsPose: true, hasLostLimb: true }, cutoutRefusalTexts.torn],
  ["whose cut-out has lost an arm", false, { showsPose: true, hasLostLimb: true }, cutoutRefusalTexts.torn],
  ["in a long skirt", true, { showsPose: true, hasLostLimb: false }, cutoutRefusalTexts.joined],
])("a good pose %s leads to a better photo, not to the cloud", async (_, isCutoutAtFault, seen, reason) => {
  const { flow, steps, state, next } = await openFlow(PERSON, { hasCloud: true });
  await flow.chooseMethod("local-direct");
  // The rig must reject first. Only then does the comparison of photo and cut-out explain the
  // failure.
  steps.rig.mockResolvedValueOnce({ ...REJECTED, isCutoutAtFault });
  steps.compareCutout.mockResolvedValueOnce(seen);
  await flow.start();
  expect([state().method, state().error, next()]).toEqual(["local-direct", reason, "change"]);
});

describe("cancelling", () => {
  // The last row leads to retry because the picture has already been paid for when the rigging is
  // cancelled. In the others there is nothing to keep, so the flow returns to start.
  test.each([
    { step: "recognize", hasCloud: false, leadsTo: "start" },
    { step: "cutOut", hasCloud: false, leadsTo: "start" },
    { step: "normalize", hasCloud: false, leadsTo: "start" },
    { step: "rig", hasCloud: false, leadsTo: "start" },
    { step: "prepareUpload", hasCloud: true, leadsTo: "start" },
    { step: "rig", hasCloud: true, leadsTo: "retry" },
  ] as const)("during $step aborts it, and its late result changes nothing", async ({ step, hasCloud, leadsTo }) => {
    const { flow, steps, cloud, state, next } = await openFlow(PERSON, { hasCloud });
    const release = hold(steps[step]);
    // Without the cloud this passes false, so a single test body serves both methods.
    await flow.setConsent(hasCloud);
    const run = flow.start();
    await vi.waitFor(() => expect(steps[step]).toHaveBeenCalled());
    flow.cancel();
    // State and request count are taken before the release, to be compared with what the late
    // result leaves behind.
    const [cancelled, paid] = [state(), cloud.generateStandardPose.mock.calls.length];
    release();
    await run;

    // Some steps take the signal as an argument and others inside an options object. Object()
    // wraps plain values such as strings, on which Reflect.get would otherwise throw.
    const handed = steps[step].mock.lastCall!.map((value) => Reflect.get(Object(value), "signal") ?? value);
    expect(handed.find((value) => value instanceof AbortSignal)?.aborted).toBe(true);
    // Compares identity, so even a write of equal values after the cancel would fail.
    expect(state()).toBe(cancelled);
    expect([cancelled.status?.key, next()]).toEqual(["cancelledNoChanges", leadsTo]);
    expect(cloud.generateStandardPose).toHaveBeenCalledTimes(paid);
  });

  test.each(["cancel", "close", "select"] as const)("by %s ends the cloud's request and its clock", async (way) => {
    const { flow, steps, cloud, clock, state } = await openFlow(PERSON, { hasCloud: true });
    const release = hold(cloud.generateStandardPose);
    await flow.setConsent(true);
    const run = flow.start();
    await vi.waitFor(() => expect(state().phase).toBe("generating"));
    // Five seconds by the manual clock show up as 5 in the waiting status, which proves that the
    // clock runs before it is stopped.
    clock.pass(5000);
    expect(state().status).toEqual({ key: "waitingPose", values: { seconds: 5 } });

    // Only select uses the file. The other two ignore it.
    await flow[way](photoFile("other.png"));
    expect(cloud.cancelStandardPose).toHaveBeenCalledExactlyOnceWith("request-1");
    const left = state();
    // Time passes and the answer arrives after the end. Neither may touch the state.
    clock.pass(5000);
    release();
    await run;
    expect(state()).toBe(left);
    // Cancelling or closing leaves the attempt used, since the request was sent. Another photo
    // starts with a fresh one.
    expect(left.isAttemptUsed).toBe(way !== "select");
    expect(steps.normalize).not.toHaveBeenCalled();
  });
});
