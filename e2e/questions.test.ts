/*
 * Checks the questions that stand between the user and lost work: in the creator, at a reload of
 * the browser tab, over unsaved rig edits, in the video history and at quitting. Most tests give
 * the refusing answer first and then the agreeing one, in the same session. The refusal has to
 * leave everything as it was, because the second round starts from that state. What counts is read
 * from the desktop's stored project, its windows or the cloud's paid items.
 */
import { EventEmitter, once } from "node:events";
import { expect, it } from "vitest";
import { openCloud } from "../services/cloud/stand-in.fixture";
import type { CharacterProject } from "../src/character/project/character-project";
import { toPngDataUrl } from "../src/companions/files/main/data-url";
import { createCustomClip } from "../src/rig/clips/stored-clips";
import { sizeOfPng } from "../src/shell/image-size";
import { generationOf } from "../src/video-actions/main/video-stores.fixture";
import { drawPerson } from "../tools/drawn/person";
import { openCreator, press, QUIET_USER } from "./creator-probes";
import type { Desktop } from "./desktop";
import { openDesktop } from "./desktop.fixture";
import { leaveGame, openGame } from "./game-probes";
import { openRigEditor, photoUser } from "./rig-editor-probes";

/**
 * Comes out undefined both when there is no project and when the project has no template face, so
 * a photo companion and a missing project look alike here.
 */
const templateOnDesktop = async (desktop: Desktop) =>
  (await desktop.callBridge<CharacterProject | null>("pet", "getCharacterProject"))?.templateFace?.templateId;

it("asks before work is lost in the creator, and does as each answer says", async () => {
  const desktop = await openDesktop({ files: QUIET_USER });
  const creator = await openCreator(desktop);
  const detective = await templateOnDesktop(desktop);
  const isGone = () => desktop.windowElement("import").waitFor({ state: "detached" });
  async function applyAndAnswer(question: string, answer: string) {
    await press(creator, "(Save face and apply|Apply standard-face) companion");
    const dialog = creator.getByRole("dialog", { name: question });
    await press(dialog, answer);
    // Waits until the dialog is gone, since the next call may look for one with the same title and
    // would otherwise find this one.
    await dialog.waitFor({ state: "detached" });
  }

  await press(creator, "Face designer");
  await press(creator, "✦ Randomize face");
  await press(creator, "Violet Fashion Companion");
  await press(creator, "Face designer");
  // Two companions now have a randomized face, while applying takes just the one selected. That is
  // what the question is about.
  await press(creator, "✦ Randomize face");
  await applyAndAnswer("Apply this look only?", "Keep editing");
  expect(await templateOnDesktop(desktop)).toBe(detective);
  await applyAndAnswer("Apply this look only?", "Apply this look");
  await isGone();
  const violet = await templateOnDesktop(desktop);
  // Compared with the first template and not with a fixed id; the value is kept as the one that a
  // refusal has to preserve below.
  expect(violet).not.toBe(detective);

  await openCreator(desktop);
  // No face is changed this time, so the question is about the look on the desktop and not about
  // edits in the creator.
  await press(creator, "Detective Companion");
  await applyAndAnswer("Replace the present look?", "Not yet");
  expect(await templateOnDesktop(desktop)).toBe(violet);
  await applyAndAnswer("Replace the present look?", "Replace it");
  await isGone();
  expect(await templateOnDesktop(desktop)).toBe(detective);
});

it("has the browser ask before its tab is left where a window would ask, and nowhere else", async () => {
  const desktop = await openDesktop({ files: QUIET_USER });
  const { page } = desktop;
  let answer = (_isAsked: boolean) => {};
  page.on("dialog", (question) => {
    answer(true);
    // Dismissing refuses the reload, so the page and its unsaved work stay for the next step. A
    // dialog left unanswered would block the page.
    void question.dismiss();
  });
  // By the page itself: the browser's driver would wait for a reload that the user has refused.
  const isAskedAtReload = async () => {
    // Whichever comes first decides: a dialog gives true, a finished load gives false. After a
    // refused reload the load listener remains, but when it fires later its promise is already
    // settled and nothing changes.
    const isAsked = new Promise<boolean>((resolve) => {
      answer = resolve;
      page.once("load", () => resolve(false));
    });
    // The timer lets evaluate return before the page goes away; a reload inside the call itself
    // could break it off with an error.
    await page.evaluate(() => void setTimeout(() => location.reload()));
    return isAsked;
  };

  const creator = await openCreator(desktop);
  // This reload really takes place, so the creator has to be open again afterwards for the presses
  // that follow.
  expect(await isAskedAtReload()).toBe(false);
  await press(creator, "Face designer");
  await press(creator, "✦ Randomize face");
  expect(await isAskedAtReload()).toBe(true);
  await press(creator, "(Save face and apply|Apply standard-face) companion");
  await desktop.windowElement("import").waitFor({ state: "detached" });

  await openGame(desktop, "gomoku");
  // An open game is reason enough to ask, with no move made; once it is left, the tab may go
  // without a question.
  expect(await isAskedAtReload()).toBe(true);
  await leaveGame(desktop);
  expect(await isAskedAtReload()).toBe(false);
});

it("lets a doll take a photo's place over unsaved edits of its rig only when the user agrees", async () => {
  // Early versions kept a photo without a project.
  const { "pet-project.json": _project, ...files } = photoUser();
  const desktop = await openDesktop({ files });
  await desktop.chooseFromTray("Change / create character");
  const creator = desktop.window("import");
  const editor = await openRigEditor(desktop);
  await press(editor, "Actions");
  await press(editor, "\\+ New action");
  await editor.getByText("Unsaved changes").waitFor();
  // Two questions come in turn: the creator's about the look, which is always agreed to here, and
  // then the one about the unsaved rig, which gets the answer under test. Keeping the edits must
  // leave the creator open too, because the second call presses its button again.
  async function replaceAndAnswer(answer: string) {
    await press(creator, "Apply standard-face companion");
    await press(creator.getByRole("dialog", { name: "Replace the present look?" }), "Replace it");
    const question = desktop.page.getByRole("dialog").filter({ hasText: "Close without saving?" });
    await question.getByRole("button", { name: answer }).click();
    await question.waitFor({ state: "detached" });
  }
  await replaceAndAnswer("Keep editing");
  await editor.getByText("Unsaved changes").waitFor();
  expect(await templateOnDesktop(desktop)).toBeUndefined();
  await replaceAndAnswer("Discard changes");
  await desktop.windowElement("rig-editor").waitFor({ state: "detached" });
  expect(await templateOnDesktop(desktop)).toBeDefined();
});

it("asks in the list of earlier videos, too, before a new one takes the place of a photo and its actions", async () => {
  const cloud = await openCloud();
  const files = photoUser();
  const rig = files["pet-rig.json"];
  // Gives the photo a custom action to lose, which the question's text mentions below.
  const clips = [...rig.clips, createCustomClip("Bow", 0, Math.random)];
  const desktop = await openDesktop({ files: { ...files, "pet-rig.json": { ...rig, clips } }, env: cloud.env });
  await desktop.callBridge("pet", "openImportWindow");
  const studio = desktop.window("import");
  const ask = <Answer>(method: string, payload?: unknown) => desktop.callBridge<Answer>("import", method, payload);

  const cutoutDataUrl = toPngDataUrl(drawPerson(-10, { background: "none" }));
  // One size serves both pictures, as they are drawn alike but for the background.
  const size = sizeOfPng(drawPerson(-10, { background: "none" }))!;
  const greenScreenDataUrl = toPngDataUrl(drawPerson(-10, { background: "#00ff00" }));
  await ask("saveUltraVideoCharacterMother", { subjectKind: "human", cutoutDataUrl, greenScreenDataUrl, ...size });
  const pictures = { characterReferenceDataUrl: cutoutDataUrl, sourceImageDataUrl: greenScreenDataUrl, ...size };
  cloud.failNext("lost-order");
  await ask("generateUltraVideoAction", generationOf("first", pictures));
  // The failed task has to be in the list before the history is opened, for it is the one that is
  // created again.
  await expect.poll(() => ask("listUltraVideoTasks")).toMatchObject([{ status: "failed" }]);
  // Only the part after the # changes, so the window moves to the actions without loading anew.
  await (await desktop.frame("import")).evaluate(() => location.assign("#/ultra-video/actions"));

  await press(studio, "Task history");
  const question = studio.getByRole("dialog", { name: "Replace the present look?" });
  async function retryAndAnswer(answer: string) {
    await press(studio.getByRole("dialog", { name: "Task history" }), "Create again");
    await question.getByText("Neither the look nor its custom actions").waitFor();
    await press(question, answer);
    await question.waitFor({ state: "detached" });
  }
  await retryAndAnswer("Not yet");
  // Still the failed task alone: a refused retry adds none.
  expect(await ask("listUltraVideoTasks")).toHaveLength(1);
  await retryAndAnswer("Replace it");
  // The lost order left no paid item, and neither did the refused retry, so the single video is
  // the one agreed to.
  await expect.poll(cloud.paidItems).toEqual(["video"]);
});

it("asks before it quits while the cloud has yet to answer a paid order, and does as each answer says", async () => {
  const cloud = await openCloud();
  const desktop = await openDesktop({ files: QUIET_USER, env: cloud.env });
  await openCreator(desktop);
  const service = new EventEmitter();
  // The order stays open until the test emits the event, which keeps the app in the state where
  // quitting has to ask.
  cloud.failNext({ until: () => once(service, "answer") });
  const order = {
    requestId: "request-1",
    sourceDataUrl: `data:image/png;base64,${drawPerson(0, { scale: 0.1 }).toString("base64")}`,
    species: "human",
    facing: "front",
  };
  // Not awaited, since it can't settle before the cloud answers. The catch takes up the rejection
  // that may come when the app goes away under the call.
  desktop.callBridge("import", "generateStandardPose", order).catch(() => {});
  await expect.poll(cloud.paidItems).toEqual(["standard-pose"]);

  async function quitAndAnswer(answer: string) {
    await desktop.chooseFromTray("Quit");
    const dialog = desktop.page.getByRole("dialog").filter({ hasText: "Quit before the cloud has finished?" });
    await dialog.getByRole("button", { name: answer }).click();
    await dialog.waitFor({ state: "detached" });
  }
  await quitAndAnswer("Keep waiting");
  await desktop.windowElement("import").waitFor();
  // Listened for before the answer is given, because the process exits once and an event that has
  // passed can't be awaited.
  const exit = once(desktop.process, "exit");
  await quitAndAnswer("Quit anyway");
  // The cloud is let go only after the user has agreed to quit, so the question was asked with the
  // order still open.
  service.emit("answer");
  await exit;
});
