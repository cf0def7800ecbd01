/*
 * Drives a whole `VideoStudio` without a window: the studio's services are mocks from
 * `prepareStudio`, and the assertions read the store's state, the next step offered to the user,
 * and the calls that reached the main process. A test first arranges mocks, then opens a page,
 * since opening already loads the character, the open orders and the tasks. News from outside
 * comes through `push` for tasks and `arrivals` for pictures, and its effects are awaited with
 * `vi.waitUntil`, because nobody returns a promise for them. Much of what is checked concerns
 * money: how often something is ordered, and when a paid picture may be given up.
 */
import { describe, expect, it, vi } from "vitest";
import type { FullBodyReferenceResult } from "../../../photo/cloud/full-body-reference";
import { imageRefusalTexts } from "../../../photo/image-file-texts";
import { MediaRefusal } from "../../../photo/media-refusal";
import { Failure } from "../../../shell/failure";
import { videoAction } from "../../records/video.fixture";
import { QUALITY_FAILED } from "../../records/video-task";
import type { ActionVerdict } from "../../review/action-review";
import { actionTexts } from "../action-texts";
import { characterTexts } from "../character-texts";
import { problemTexts } from "../problem-texts";
import { studioTexts } from "../studio-texts";
import { taskTexts } from "../task-texts";
import { describeVideoObstacle } from "../wording";
import { ACCEPTED, CLIP, cutoutOf, PHOTO, prepareStudio, taskIn } from "./studio.fixture";

/**
 * The spread comes first so that `status` and `issueCodes` replace those of the accepted verdict
 * while its other fields stay. The order of the codes counts, as the wording tests read the faults
 * in the order given here.
 */
const rejected = (...issueCodes: ActionVerdict["issueCodes"]): ActionVerdict => ({
  ...ACCEPTED,
  status: "failed",
  issueCodes,
});
/**
 * A figure for `cutoutOf` that reaches past the picture's lower edge. The studio answers it with
 * the issue `subject-cut-off`, so it stands for a photo that needs completing.
 */
const CUT_AT_THE_SHINS = { y: 1.1 };
/**
 * Shares its `requestId` with `DRAWN`, so that a picture, its order and the call that gives it up
 * can be matched by "order". `as const` keeps "human" a literal type instead of a plain string.
 */
const ORDER = { requestId: "order", sourceDataUrl: "cloud copy", subjectKind: "human", isLost: false } as const;
/**
 * The cast is needed because just the two fields that these tests rely on are filled in.
 */
const DRAWN = { dataUrl: "drawn", requestId: "order" } as FullBodyReferenceResult;

/**
 * A promise that the test settles by hand, to hold a service in the middle of its work. The `!` is
 * sound because a promise runs its executor at once, so `resolve` is assigned before the function
 * returns.
 */
function later<Value>() {
  let resolve!: (value: Value) => void;
  const promise = new Promise<Value>((settle) => (resolve = settle));
  return { promise, resolve };
}

describe("opening", () => {
  // "auto" only chooses between two pages and loads neither. "actions" sends the user back when
  // there is no character or its cutout isn't acceptable, as with the shins cut off. In the last
  // row the figure passes, so the page stays open and nothing is called.
  it.each([
    ["auto", true, {}, "actions"],
    ["auto", false, {}, "character"],
    ["actions", false, {}, "character"],
    ["actions", true, CUT_AT_THE_SHINS, "character"],
    ["actions", true, { stance: 0 }, undefined],
  ] as const)("the page %s, with a character: %s %o, leads to %s", async (page, hasCharacter, figure, target) => {
    const { open, goTo, prepareCharacterCutout } = prepareStudio({ hasCharacter });
    // Must be set before `open`, because a saved character is cut out again while its page loads.
    prepareCharacterCutout.mockResolvedValue(cutoutOf(figure));
    await open(page);
    // `lastCall` is undefined when `goTo` was never called, which is what the row with the target
    // `undefined` expects.
    expect(goTo.mock.lastCall?.[0]).toBe(target);
  });

  it("lets a character that can't be read be replaced", async () => {
    const { open, main, state, next } = prepareStudio();
    // `open` catches this, loads the character page with no character, and only then reports the
    // error. The user therefore sees the message on a page that works, with choosing a photo as
    // the next step.
    main.getUltraVideoCharacterMother.mockRejectedValue(new Error("ultra-video-task-store-corrupt"));
    await open("character");
    expect([state().error, next().kind]).toEqual([problemTexts.loadStateFailed, "choosePhoto"]);
  });

  it("offers to repair a damaged pack, and goes on from there", async () => {
    const { open, main, studio, state, next } = prepareStudio();
    // Rejects just once: `repair` opens the actions page again, and that second question has to
    // succeed. The failure's code is among `PACK_DAMAGES`, which turns it into the phase "repair"
    // instead of an error text.
    main.isFirstUltraVideoAction.mockRejectedValueOnce(new Failure("ultra-video-manifest-asset-mismatch"));
    await open("actions");
    // The empty list of calls shows that opening the page offers the repair but doesn't start it.
    // Repairing gives up videos, so it waits for the user.
    expect([next().kind, main.repairUltraVideoActionPack.mock.calls]).toEqual(["repair", []]);
    await studio.repair();
    // The phase comes from the actions page that `repair` opens anew, using the character already
    // in the store; the notice is what the finished step returns.
    expect([state().phase, state().notice]).toEqual(["create-default-action", studioTexts.repaired]);
  });

  it("names the setting that keeps a key from being used", async () => {
    const { open, main, state } = prepareStudio();
    // The failure carries the setting's name as a value, which ends up in the text. `open` doesn't
    // fail over it: the rejected capability is replaced by one that isn't configured and holds the
    // fault.
    const wrongRegion = new Failure("wan-video-invalid-region", { values: { setting: "DASHSCOPE_REGION" } });
    vi.spyOn(main, "getUltraVideoCapability").mockRejectedValue(wrongRegion);
    await open("actions");
    expect(state()).toMatchObject({
      canGenerate: false,
      settingFault: { en: "DASHSCOPE_REGION must be “beijing” or “singapore”. Correct it and restart the app." },
    });
  });

  it("starts on uploads without a key, and doesn't offer to generate", async () => {
    const { open, studio, next } = prepareStudio({ hasKey: false });
    await open("actions");
    expect(next().kind).toBe("chooseClip");
    // The choice is accepted even without a key, but the next step then leads back to uploading
    // instead of to an order.
    studio.actions.chooseSource("generate");
    expect(next().kind).toBe("turnToUpload");
  });

  it("puts a character back on the desktop with any of its videos, without a key", async () => {
    const actions = ["idle", "wave"].map((id) => videoAction(id));
    // Without a key the page would start on uploads. A character that can return to the desktop is
    // looked at first, so here the source becomes "stored".
    const { open, studio, main, next } = prepareStudio({
      hasKey: false,
      stored: [{ cutoutDataUrl: "cutout", isConfirmed: true, isOnDesktop: false, actions }],
    });
    await open("actions");
    expect(next().kind).toBe("putBack");
    // The second video is chosen on purpose: if `putBack` ignored the choice and took the first,
    // the call would name "idle".
    studio.stored.choose(actions[1]!);
    await studio.stored.putBack();
    expect(main.returnUltraVideoActionToDesktop.mock.calls).toEqual([["wave"]]);
  });

  // A failed task is retried, unless it has a result that merely failed its review; then the video
  // exists and can be judged again. A cancelled task, or one made for another reference image,
  // doesn't count, and the user starts with a new order.
  it.each([
    [taskIn("paused"), "resume"],
    [taskIn("failed"), "retry"],
    [taskIn("failed", { resultActionId: "job", issueCode: QUALITY_FAILED }), "recheck"],
    [taskIn("cancelled"), "generate"],
    [taskIn("failed", { referenceImageSha256: "a former one" }), "generate"],
  ])("after a first video that is $status for $referenceImageSha256, knows the next step", async (task, kind) => {
    const { open, next } = prepareStudio({ tasks: [task] });
    await open("actions");
    expect(next().kind).toBe(kind);
  });
});

describe("the character", () => {
  // Leaves the bench with a photo chosen and cut out, but nothing confirmed. The figure holds for
  // this first cutout alone; later cutouts fall back to the fixture's default unless a test queues
  // another. One read of the photo and one cutout are thus already counted in the mocks.
  async function cutOut(figure = {}, hasKey = true) {
    const bench = prepareStudio({ hasCharacter: false, hasKey });
    bench.prepareCharacterCutout.mockResolvedValueOnce(cutoutOf(figure));
    await bench.open("character");
    await bench.studio.characters.choosePhoto(PHOTO);
    await bench.studio.characters.cutOut();
    return bench;
  }

  it("stays when something that is no photo is dropped", async () => {
    const { studio, state } = await cutOut();
    // The file is refused before it touches the state, so the earlier cutout survives beside the
    // error.
    await studio.characters.choosePhoto(CLIP);
    expect(state()).toMatchObject({ character: { origin: "original" }, error: imageRefusalTexts.type });
  });

  it("is made from a complete photo without the cloud", async () => {
    const { studio, main, goTo } = await cutOut();
    await studio.characters.confirm();
    expect(main.saveUltraVideoCharacterMother).toHaveBeenCalledWith(
      expect.objectContaining({ subjectKind: "human", sourceDataUrl: "photo", greenScreenDataUrl: "green" }),
    );
    expect(goTo).toHaveBeenCalledWith("actions");
    expect(main.generateUltraVideoFullBody).not.toHaveBeenCalled();
  });

  // #00e600 is 0, 230, 0 and counts as the screen's color, so the trousers would vanish with it.
  // #228b22 is 34, 139, 34: green as well, but far enough from the screen to be confirmed.
  it.each([
    ["#00e600", "choosePhoto"],
    ["#228b22", "confirm"],
  ])("in trousers of %s is to %s, since those of the screen's color would be missing", async (trousers, kind) => {
    const { next } = await cutOut({ trousers });
    expect(next().kind).toBe(kind);
  });

  it("warns of green clothes before a picture is sold, also when nobody could be cut out of the photo", async () => {
    const { studio, state, next, readCharacterPhoto, prepareCharacterCutout } = await cutOut();
    // The warning comes from reading the photo, not from the cutout. That is why it is there even
    // though the cutout on the next line is rejected.
    readCharacterPhoto.mockResolvedValue({ ...state().photo!, wouldLoseClothes: true });
    prepareCharacterCutout.mockRejectedValueOnce(new Error("Nobody"));
    await studio.characters.choosePhoto(PHOTO);
    await studio.characters.cutOut();
    // The green clothes don't block the cloud; the user is warned and may still go on.
    expect([state().isPhotoGreen, next().kind]).toEqual([true, "completeInCloud"]);
  });

  // The same figure with a key would lead to `completeInCloud`. Without one, that step can't be
  // offered, and only another photo helps.
  it("asks for another photo when there is no cloud to complete this one", async () => {
    const { state, next } = await cutOut(CUT_AT_THE_SHINS, false);
    expect([state().photoIssues, next().kind]).toEqual([["subject-cut-off"], "choosePhoto"]);
  });

  it("is completed in the cloud once for each consent, and must be whole to be confirmed", async () => {
    const { studio, main, state, next, readCharacterPhoto, prepareCharacterCutout } = await cutOut(CUT_AT_THE_SHINS);
    main.generateUltraVideoFullBody.mockResolvedValue(DRAWN);
    // Queued for the cloud's drawing, so that it too ends at the shins. The paid picture is then
    // shown with origin "cloud", yet the next step is another photo and not confirming.
    prepareCharacterCutout.mockResolvedValueOnce(cutoutOf(CUT_AT_THE_SHINS));
    // Three calls, one order: the first has no consent yet, the second uses it up, and the third
    // finds none left. This keeps a repeated click from buying a second picture.
    await studio.characters.completeInCloud();
    studio.edit({ consent: true });
    await studio.characters.completeInCloud();
    await studio.characters.completeInCloud();
    expect(main.generateUltraVideoFullBody).toHaveBeenCalledOnce();
    expect([state().character?.origin, next().kind]).toEqual(["cloud", "choosePhoto"]);

    // Starting over would lose a paid picture, so it takes the user's agreement, given by
    // `discardCloudPicture`. That gives up the order once and leads back to the cloud step, for
    // which consent must be given anew.
    studio.characters.createAgain();
    await studio.characters.discardCloudPicture();
    expect([main.giveUpUltraVideoFullBody.mock.calls, next().kind]).toEqual([[["order"]], "completeInCloud"]);
    studio.edit({ consent: true });
    await studio.characters.completeInCloud();
    // This drawing gets the default, whole cutout. The source remains the user's own "photo", not
    // the "drawn" picture.
    expect(state()).toMatchObject({ error: null, character: { origin: "cloud", sourceDataUrl: "photo" } });

    // Another subject would also cost the paid picture. `keepCloudPicture` refuses the change, so
    // the kind is still "human" and no further order is given up.
    studio.characters.chooseSubject("pet");
    await studio.characters.keepCloudPicture();
    expect(state()).toMatchObject({ subjectKind: "human", character: { origin: "cloud" } });
    expect(main.giveUpUltraVideoFullBody).toHaveBeenCalledOnce();
    await studio.characters.choosePhoto(PHOTO);
    await studio.characters.discardCloudPicture();
    // The first read belongs to `cutOut`, the second to the photo that was held back until the
    // user agreed. The character is empty because the new photo hasn't been cut out yet.
    expect([readCharacterPhoto.mock.calls.length, state().character]).toEqual([2, null]);
    expect(main.giveUpUltraVideoFullBody).toHaveBeenCalledTimes(2);
  });

  it("that is saved and was paid for gives way to another photo only when the user agrees", async () => {
    const { open, studio, main, state, readCharacterPhoto } = prepareStudio();
    const saved = await main.getUltraVideoCharacterMother();
    // The saved character is read first and then returned with `isPaid` set, so that everything
    // else about it stays as the bench made it.
    main.getUltraVideoCharacterMother.mockResolvedValue({ ...saved!, isPaid: true });
    await open("character");
    await studio.characters.choosePhoto(PHOTO);
    expect(readCharacterPhoto).not.toHaveBeenCalled();
    // Declining also drops the photo that was waiting. The single read at the end belongs to the
    // second choice; the declined one isn't caught up on.
    await studio.characters.keepCloudPicture();
    expect(state().character?.origin).toBe("saved");
    await studio.characters.choosePhoto(PHOTO);
    await studio.characters.discardCloudPicture();
    expect(readCharacterPhoto).toHaveBeenCalledOnce();
  });

  // What matters is whether a video of this character has passed. With a confirmed one the photo
  // is read at once (1); with an unconfirmed one the studio waits for an answer (0).
  it.each([
    ["has a video, gives way without a question, since it can come back", true, 1],
    ["has none that passed, gives way only when the user agrees", false, 0],
  ] as const)("that was paid for, and %s", async (_, isConfirmed, photos) => {
    const { open, studio, main, readCharacterPhoto } = prepareStudio({
      tasks: [taskIn("ready")],
      stored: [{ cutoutDataUrl: "cutout", isConfirmed, isOnDesktop: true, actions: [videoAction("job")] }],
    });
    const saved = await main.getUltraVideoCharacterMother();
    main.getUltraVideoCharacterMother.mockResolvedValue({ ...saved!, isPaid: true });
    await open("character");
    await studio.characters.choosePhoto(PHOTO);
    expect(readCharacterPhoto).toHaveBeenCalledTimes(photos);
  });

  it("that was paid for and has no video makes room for the one on the desktop only when the user agrees", async () => {
    // The stored cutout is "another", so the video on the desktop belongs to a different character
    // than the paid one that is open. Putting it back would push the paid one out.
    const { open, studio, main } = prepareStudio({
      stored: [{ cutoutDataUrl: "another", isConfirmed: false, isOnDesktop: true, actions: [videoAction("idle")] }],
    });
    const saved = await main.getUltraVideoCharacterMother();
    main.getUltraVideoCharacterMother.mockResolvedValue({ ...saved!, isPaid: true });
    await open("actions");
    await studio.stored.putBack();
    expect(main.returnUltraVideoActionToDesktop).not.toHaveBeenCalled();
    // The same answer serves whatever step was held back: here it lets `putBack` continue, not a
    // photo.
    await studio.characters.discardCloudPicture();
    expect(main.returnUltraVideoActionToDesktop.mock.calls).toEqual([["idle"]]);
  });

  // "auto" leads to the character page although a character is saved, because an open order counts
  // more. The page then takes the order up again with the source and the kind stored in it, so a
  // "pet" appears in place of the saved character.
  it("is shown again when its picture was paid for in an earlier visit, before the one that is saved", async () => {
    const { open, main, state, goTo } = prepareStudio();
    const order = { ...ORDER, subjectKind: "pet" } as const;
    main.getUltraVideoFullBodyOrders.mockResolvedValue([order]);
    main.generateUltraVideoFullBody.mockResolvedValue(DRAWN);
    await open("auto");
    expect(goTo).toHaveBeenCalledWith("character");
    await open("character");
    expect(main.generateUltraVideoFullBody.mock.lastCall).toMatchObject([{ sourceDataUrl: "cloud copy" }]);
    expect(state().character).toMatchObject({ origin: "cloud", subjectKind: "pet" });

    // A lost order can't bring a picture any more. The user is told that the outcome is uncertain,
    // and the order is given up so that it isn't reported at the next visit.
    main.getUltraVideoFullBodyOrders.mockResolvedValue([{ ...order, isLost: true }]);
    await open("character");
    expect(state()).toMatchObject({ character: null, error: problemTexts.submissionUncertain });
    expect(main.giveUpUltraVideoFullBody).toHaveBeenCalledWith("order");
  });

  it("tells once of a paid picture that got lost", async () => {
    const { studio, main, state } = await cutOut(CUT_AT_THE_SHINS);
    main.generateUltraVideoFullBody.mockRejectedValue(
      new Failure("qwen-action-interrupted", { mayBeBilled: true, isRetryFree: false }),
    );
    const another = { ...ORDER, requestId: "other", isLost: true, sourceDataUrl: "of another photo" };
    // The other lost order comes first in the list and belongs to another photo. Giving up just
    // "order" shows that the right one is picked, and not simply the first.
    main.getUltraVideoFullBodyOrders.mockResolvedValue([another, { ...ORDER, isLost: true }]);
    studio.edit({ consent: true });
    await studio.characters.completeInCloud();
    expect(state().error).toEqual(problemTexts.submissionUncertain);
    expect(main.giveUpUltraVideoFullBody.mock.calls).toEqual([["order"]]);
  });

  it("cancels the cloud's picture at once, and shows it when it comes all the same", async () => {
    const { studio, main, state, arrivals } = await cutOut(CUT_AT_THE_SHINS);
    const picture = later<FullBodyReferenceResult>();
    main.generateUltraVideoFullBody.mockReturnValue(picture.promise);
    studio.edit({ consent: true });
    // Not awaited, since the picture is still on its way. The request's id is only known once the
    // call has gone out, hence the wait on the next line.
    const completing = studio.characters.completeInCloud();
    const { requestId } = await vi.waitUntil(() => main.generateUltraVideoFullBody.mock.lastCall?.[0]);
    await studio.cancel();
    // The work ends without waiting for the cloud: `picture` is still unsettled here. The notice
    // prepares the user for a picture that may come all the same.
    expect(state()).toMatchObject({ work: null, notice: studioTexts.pictureMayCome });
    expect(main.cancelUltraVideoFullBodyGeneration).toHaveBeenCalledWith(requestId);

    // The answer reaches a step that was cancelled, so it must change neither the character nor
    // the error.
    picture.resolve(DRAWN);
    await completing;
    expect(state()).toMatchObject({ character: null, error: null });
    // The order has to be listed before the event is sent, because the studio looks up the id
    // among the open orders and ignores one that it doesn't find.
    main.getUltraVideoFullBodyOrders.mockResolvedValue([ORDER]);
    arrivals.emit("arrived", "order");
    await vi.waitUntil(() => state().character);
    expect(state().character).toMatchObject({ origin: "cloud", orderId: "order" });
  });

  it("can't be cancelled any more once its paid picture is there", async () => {
    const { studio, main, next, state, prepareCharacterCutout } = await cutOut(CUT_AT_THE_SHINS);
    const cutout = later<ReturnType<typeof cutoutOf>>();
    main.generateUltraVideoFullBody.mockResolvedValue(DRAWN);
    prepareCharacterCutout.mockReturnValueOnce(cutout.promise);
    studio.edit({ consent: true });
    const completing = studio.characters.completeInCloud();
    // The first call came from `cutOut`; the second is the cutout of the drawing. At that moment
    // the paid picture has arrived and is being worked on, so cancelling is shown but blocked.
    await vi.waitUntil(() => prepareCharacterCutout.mock.calls.length === 2);
    expect(next()).toMatchObject({ kind: "cancel", isBlocked: true });
    cutout.resolve(cutoutOf());
    await completing;
    expect(state().character?.orderId).toBe("order");
  });

  // The kind of the error decides. A `MediaRefusal` is a judgement on the picture itself, so
  // trying again is pointless and the order is given up. Any other error may pass, so the order is
  // kept and can be taken up again without a second charge.
  it.each([
    [
      "shows nobody is given up, and has been charged",
      new MediaRefusal(problemTexts.noSubject),
      1,
      "It may have been charged",
    ],
    ["can't be worked on at the moment is kept", new Error("The worker has stopped"), 0, "you won’t be charged twice"],
  ])("whose paid picture %s", async (_, failure, givenUp, told) => {
    const { studio, main, state, prepareCharacterCutout } = await cutOut(CUT_AT_THE_SHINS);
    main.generateUltraVideoFullBody.mockResolvedValue(DRAWN);
    prepareCharacterCutout.mockRejectedValueOnce(failure);
    studio.edit({ consent: true });
    await studio.characters.completeInCloud();
    expect(state().error?.en).toContain(told);
    expect(main.giveUpUltraVideoFullBody).toHaveBeenCalledTimes(givenUp);
  });

  it("of another photo takes the place of a picture that is on its way only when the user agrees", async () => {
    const { studio, main, state, goTo } = await cutOut();
    main.getUltraVideoFullBodyOrders.mockResolvedValue([ORDER]);
    // Empties the list as giving up would, so that the confirmation that continues afterwards
    // finds no open order.
    main.giveUpUltraVideoFullBody.mockImplementation(async () => {
      main.getUltraVideoFullBodyOrders.mockResolvedValue([]);
    });
    await studio.characters.confirm();
    expect([main.saveUltraVideoCharacterMother.mock.calls, main.giveUpUltraVideoFullBody.mock.calls]).toEqual([[], []]);
    await studio.characters.discardCloudPicture();
    expect(main.giveUpUltraVideoFullBody.mock.calls).toEqual([["order"]]);
    // One agreement is enough: the character is saved and the page changes without a second
    // `confirm`.
    expect([main.saveUltraVideoCharacterMother.mock.calls.length, goTo.mock.calls]).toEqual([1, [["actions"]]]);

    main.getUltraVideoFullBodyOrders.mockResolvedValue([ORDER]);
    main.generateUltraVideoFullBody.mockResolvedValue(DRAWN);
    await studio.characters.confirm();
    // Here the user prefers the picture on its way. It is taken up from the order, so its source
    // is "cloud copy" and not the photo that was about to be confirmed.
    await studio.characters.keepCloudPicture();
    expect(state().character).toMatchObject({ origin: "cloud", sourceDataUrl: "cloud copy" });
  });

  // From 0.5 on, the detection overrules the user and the subject stays a pet; at 0.4 the user's
  // choice counts.
  it.each([
    [0.5, "pet"],
    [0.4, "human"],
  ])("with a pet detected at %d, choosing a person leaves %s", async (detectionConfidence, subjectKind) => {
    const { studio, readCharacterPhoto, state } = await cutOut();
    readCharacterPhoto.mockResolvedValue({ ...state().photo!, detectedSubjectKind: "pet", detectionConfidence });
    await studio.characters.choosePhoto(PHOTO);
    studio.characters.chooseSubject("human");
    expect(state()).toMatchObject({ subjectKind, character: null });
  });
});

describe("a generated action", () => {
  it("is ordered once, with five looping seconds for the first, and reaches the desktop when it has passed", async () => {
    const { open, studio, main, push, state, next, reviewUltraVideoAction } = prepareStudio();
    await open("actions");
    // The form asks for 12 seconds without a loop, but the first action is ordered with 5 seconds
    // and a loop all the same. The two simultaneous calls make one order, as the list of calls has
    // a single entry.
    studio.edit({ consent: true, durationSeconds: 12, loop: false });
    await Promise.all([studio.actions.generate(), studio.actions.generate()]);
    expect(main.generateUltraVideoAction.mock.calls).toMatchObject([[{ durationSeconds: 5, loop: true }]]);
    expect(next().kind).toBe("cancel");

    push(taskIn("validating"));
    await vi.waitUntil(() => state().result);
    expect(main.finalizeUltraVideoAction.mock.calls).toEqual([[{ actionId: "job", jobId: "job", quality: ACCEPTED }]]);
    expect(state().phase).toBe("add-action");
    // It was ordered in an upright frame, which characters no longer have.
    expect(reviewUltraVideoAction.mock.lastCall![2].frame).toMatchObject({ width: 720, height: 1280 });
  });

  it("is ordered for the picture that was saved, which the studio shows in the frame of today", async () => {
    const { open, studio, main, prepareCharacterCutout, state } = prepareStudio();
    // The screen shows the fresh cutout, while the order must carry the stored "cutout". Mixing
    // them up would order a video for a picture that was never saved.
    prepareCharacterCutout.mockResolvedValue({ ...cutoutOf(), cutoutDataUrl: "the same in a square" });
    await open("actions");
    expect(state().character!.cutoutDataUrl).toBe("the same in a square");
    studio.edit({ consent: true });
    await studio.actions.generate();
    expect(main.generateUltraVideoAction.mock.calls).toMatchObject([[{ characterReferenceDataUrl: "cutout" }]]);
  });

  it("keeps the news of a task that overtook the answer, and says why it failed", async () => {
    const { open, studio, main, push, state } = prepareStudio({ isOnDesktop: true });
    // Both pieces of news arrive before the call returns its older "queued" answer. Writing that
    // answer over the list would hide the failure. The name stays in the form, so the user can try
    // again.
    main.generateUltraVideoAction.mockImplementation(async () => {
      const answer = push(taskIn("queued"));
      push(taskIn("failed", { issueCode: "wan-video-auth-failed" }));
      return answer;
    });
    await open("actions");
    studio.edit({ consent: true, name: "Wave", description: "waves" });
    await studio.actions.generate();
    expect(state()).toMatchObject({ tasks: [{ status: "failed" }], error: problemTexts.keyRefused, name: "Wave" });
  });

  it("that waits already is pointed out, not ordered again", async () => {
    const { open, studio, main, push, state } = prepareStudio({ isOnDesktop: true });
    // The main process answers with a task that is already paused, which tells the studio that
    // nothing new was started.
    main.generateUltraVideoAction.mockImplementation(async () => push(taskIn("paused")));
    await open("actions");
    studio.edit({ consent: true, name: "Wave", description: "waves" });
    await studio.actions.generate();
    expect(state().notice).toBe(taskTexts.duplicatePaused);
  });

  it("that fails its review is kept, its faults are named, and a double click orders one more", async () => {
    const { open, studio, main, state, next, reviewUltraVideoAction } = prepareStudio({
      tasks: [taskIn("validating")],
    });
    reviewUltraVideoAction.mockResolvedValue(rejected("subject-out-of-frame", "loop-seam-risk"));
    await open("actions");
    // The review starts by itself, because the task was already "validating" when the page opened;
    // the test just waits for its outcome.
    await vi.waitUntil(() => next().kind === "recheck");
    expect(state().error?.["zh-CN"]).toContain("动作过程中主体出画、循环首尾差异过大");
    expect(main.failUltraVideoTask.mock.calls).toEqual([[{ jobId: "job", issueCode: QUALITY_FAILED }]]);
    // A generated video that fails is kept so it can be checked again, unlike an upload, which is
    // deleted.
    expect(main.deleteUltraVideoAction).not.toHaveBeenCalled();

    // Both calls get the same task as it was before the first retry, as two quick clicks would.
    const failed = state().tasks[0]!;
    await Promise.all([studio.tasks.retry(failed), studio.tasks.retry(failed)]);
    expect(main.retryUltraVideoTask).toHaveBeenCalledOnce();
  });

  it("of a former character is held against that one, and leaves the work on the present one alone", async () => {
    const former = { referenceImageSha256: "a former one" };
    // Two tasks of the former character: one to be reviewed, and a failed one that mustn't offer
    // its retry to the present character.
    const { open, main, state, next, prepareCharacterCutout, reviewUltraVideoAction } = prepareStudio({
      tasks: [taskIn("validating", former), taskIn("failed", { ...former, jobId: "other" })],
      stored: [{ cutoutDataUrl: "a dog", isConfirmed: false, isOnDesktop: false, actions: [videoAction("job")] }],
    });
    const mother = (await main.getUltraVideoCharacterMother())!;
    main.getFormerVideoCharacter.mockResolvedValue({ ...mother, subjectKind: "pet", cutoutDataUrl: "a dog" });
    await open("actions");
    await vi.waitUntil(() => state().notice);
    expect(main.getFormerVideoCharacter.mock.lastCall).toEqual(["a former one"]);
    // The former picture is cut out with its own kind, "pet", and the review is held against that.
    // Using the present character would reject a good video.
    expect(prepareCharacterCutout).toHaveBeenLastCalledWith("a dog", "pet", expect.anything());
    expect(reviewUltraVideoAction.mock.lastCall![2]).toMatchObject({ subjectKind: "pet" });
    // The saved video belongs to the former character, so the present one still has its first
    // action ahead: phase and next step are as if nothing had happened.
    expect([state().notice, state().phase, next().kind]).toEqual([
      actionTexts.formerSaved,
      "create-default-action",
      "generate",
    ]);
  });

  it("asks for its place when the desktop shows newer work of the user", async () => {
    const waiting = { cutoutDataUrl: "cutout", isConfirmed: true, isOnDesktop: false, actions: [videoAction("job")] };
    const { open, main, push, state, next } = prepareStudio({ tasks: [taskIn("validating")] });
    // Stores the video without putting it on the desktop. The stored characters are replaced
    // before the task is pushed as ready, so that whatever the push sets off already finds the new
    // video.
    main.finalizeUltraVideoAction.mockImplementationOnce(async () => {
      main.getStoredVideoCharacters.mockResolvedValue([waiting]);
      push(taskIn("ready"));
      return videoAction("job");
    });
    await open("actions");
    await vi.waitUntil(() => state().asksForDesktop);
    expect([state().chosenVideoId, next().kind]).toEqual(["job", "putBack"]);
  });

  it("isn't sold to a character whose legs would vanish with the screen", async () => {
    const { open, state, next, prepareCharacterCutout } = prepareStudio();
    // The page still opens, since the character itself is acceptable. Only generating is ruled
    // out, as the green screen would swallow the trousers; uploading remains, despite the key.
    prepareCharacterCutout.mockResolvedValue(cutoutOf({ trousers: "#00e600" }));
    await open("actions");
    expect(describeVideoObstacle(state().character!)).toEqual(characterTexts.greenClothesRefusal);
    expect(next().kind).toBe("turnToUpload");
  });

  it("waits for the review before its own", async () => {
    const { open, main, push, reviewUltraVideoAction } = prepareStudio({ tasks: [taskIn("validating")] });
    const verdict = later<ActionVerdict>();
    // Only the first review is held back; the second would be accepted at once. If the two ran
    // side by side, "other" would be finalized before "job".
    reviewUltraVideoAction.mockReturnValueOnce(verdict.promise);
    await open("actions");
    push(taskIn("validating", { jobId: "other" }));
    verdict.resolve(ACCEPTED);
    await vi.waitUntil(() => main.finalizeUltraVideoAction.mock.calls.length === 2);
    expect(main.finalizeUltraVideoAction.mock.calls).toMatchObject([[{ jobId: "job" }], [{ jobId: "other" }]]);
  });

  it("is reviewed afresh, not failed, when the page is left during its review", async () => {
    const { open, main, state, reviewUltraVideoAction } = prepareStudio({ tasks: [taskIn("validating")] });
    // This review ends only when its signal is aborted, and rejects with the signal's reason, as
    // work that is cut short does.
    reviewUltraVideoAction.mockImplementationOnce(
      (_url, _trim, _expected, signal) =>
        new Promise((_, reject) => signal.addEventListener("abort", () => reject(signal.reason))),
    );
    await open("actions");
    await vi.waitUntil(() => reviewUltraVideoAction.mock.lastCall);
    // Opening again ends the earlier visit. The interruption isn't a verdict, so the task stays as
    // it is, and the new visit reviews it with the default, accepting mock.
    await open("actions");
    await vi.waitUntil(() => state().result);
    expect(main.failUltraVideoTask).not.toHaveBeenCalled();
  });

  it("is not reviewed over and over when its verdict can't be stored", async () => {
    const task = taskIn("validating");
    const { open, main, push, reviewUltraVideoAction } = prepareStudio({ tasks: [task] });
    main.finalizeUltraVideoAction.mockRejectedValueOnce(new Error("ultra-video-operation-failed"));
    // Neither the acceptance nor the failure can be stored, so the task remains "validating" and
    // looks as if it still awaited its review.
    main.failUltraVideoTask.mockRejectedValue(new Error("ultra-video-operation-failed"));
    await open("actions");
    await vi.waitUntil(() => main.failUltraVideoTask.mock.lastCall);
    // Pushed ahead of "other" on purpose. Reviews run one after another, so once "other" is
    // finalized, a repeated review of this task would have been counted: two calls mean one for
    // each.
    push(task);
    push(taskIn("validating", { jobId: "other" }));
    await vi.waitUntil(() => main.finalizeUltraVideoAction.mock.lastCall?.[0].jobId === "other");
    expect(reviewUltraVideoAction).toHaveBeenCalledTimes(2);
  });
});

describe("an uploaded action", () => {
  // Fills in the form as a user would: the trim is text, and the name has spaces around it. No key
  // is needed, since the page then starts on uploads.
  async function readyToUpload() {
    const bench = prepareStudio({ isOnDesktop: true, hasKey: false });
    await bench.open("actions");
    await bench.studio.actions.chooseClip(CLIP);
    bench.studio.edit({ name: " Wave ", trimStart: "2", trimEnd: "4.5", videoRights: true });
    return bench;
  }

  it("is stored with its trim and a name that the pack takes, and leaves the form empty", async () => {
    const { studio, main, state } = await readyToUpload();
    await studio.actions.upload();
    // The texts "2" and "4.5" have become numbers and the name has lost its spaces.
    expect(main.saveUploadedUltraVideoAction.mock.calls).toMatchObject([
      [{ displayName: "Wave", fileName: "wave_ 1.mp4", trimStartSeconds: 2, trimEndSeconds: 4.5 }],
    ]);
    expect(state()).toMatchObject({ result: { actionId: "upload" }, clip: null, name: "" });
    expect(main.deleteUltraVideoAction).not.toHaveBeenCalled();
  });

  it("without a green screen is told just that, and deleted", async () => {
    const { studio, main, state, reviewUltraVideoAction } = await readyToUpload();
    // The figure out of frame is listed first, yet only the lack of a green screen is told. The
    // form keeps its text, even the spaces, while the stored file is deleted.
    reviewUltraVideoAction.mockResolvedValue(rejected("subject-out-of-frame", "background-not-green"));
    await studio.actions.upload();
    expect(state()).toMatchObject({ error: problemTexts.notGreen, name: " Wave " });
    expect(main.deleteUltraVideoAction).toHaveBeenCalledWith("upload");
  });

  it("is deleted when the user cancels while it is being stored", async () => {
    const { studio, main } = await readyToUpload();
    // Taken before the mock is replaced, as the new implementation calls it; looked up later, it
    // would call itself.
    const store = main.saveUploadedUltraVideoAction.getMockImplementation()!;
    // Cancels first and stores afterwards, so the file appears when the step is already over. It
    // has to be removed again and mustn't be finalized.
    main.saveUploadedUltraVideoAction.mockImplementation((upload) => studio.cancel().then(() => store(upload)));
    await studio.actions.upload();
    expect(main.deleteUltraVideoAction).toHaveBeenCalledWith("upload");
    expect(main.finalizeUltraVideoAction).not.toHaveBeenCalled();
  });
});
