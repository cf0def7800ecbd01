import { cpSync, readdirSync, readFileSync, writeFileSync } from "node:fs";
import { join } from "node:path";
import { beforeEach, expect, it, vi } from "vitest";
import type { Fault } from "../../../../services/cloud/faults";
import { connectToCloud } from "../../../../services/cloud/stand-in.fixture";
import { drawPerson, PERSON_COLORS } from "../../../../tools/drawn/person";
import { startMainProcess } from "../../../app/main/main-process.fixture";
import { held } from "../../../app/main/video-app.fixture";
import { toPngDataUrl } from "../../../companions/files/main/data-url";
import { hexToRgb } from "../../../shell/color";
import { POSE_GUIDE_PATHS } from "../pose-guides";
import type { StandardPoseResult } from "../standard-pose";
import { decodePng } from "./png-codec";

const PUBLIC = join(import.meta.dirname, "../../../../public");
/**
 * The default request. Its id returns in later calls, so a second `generate()` without changes
 * asks for the same id again.
 */
const REQUEST = {
  requestId: "request-1",
  sourceDataUrl: toPngDataUrl(drawPerson(0, { scale: 0.1 })),
  species: "human",
  facing: "front",
};

beforeEach(() => {
  vi.spyOn(console, "warn").mockImplementation(() => {});
});

async function start(env: Record<string, string> = {}) {
  const cloud = await connectToCloud();
  // Set before the main process starts, so that it finds them from its first step on.
  for (const [name, value] of Object.entries(env)) vi.stubEnv(name, value);
  const main = await startMainProcess();
  // Each process gets its own copies of the guides, so a test can damage one without touching the
  // real file.
  for (const path of Object.values(POSE_GUIDE_PATHS)) cpSync(join(PUBLIC, path), join(main.root, "public", path));
  const generate = (change: object = {}) =>
    main.call("import", "generateStandardPose", { ...REQUEST, ...change }) as Promise<StandardPoseResult>;
  // The body of the latest paid request. Its content holds the photo first, then the guide.
  const order = () =>
    cloud.paid.at(-1)!.body as { input: { messages: [{ content: { image: string }[] }] }; parameters: object };
  return { cloud, main, generate, order };
}

/**
 * Looks pixels up by fractions of the picture, whatever its size: at a width of 1024, an `x` of
 * 0.02 is column 20. Fractions must stay below 1, or the index runs into the next row.
 */
async function pixelsOf(dataUrl: string) {
  const { width, height, pixels } = await decodePng(Buffer.from(dataUrl.split(",")[1]!, "base64"));
  return (x: number, y: number) => {
    const at = (Math.round(y * height) * width + Math.round(x * width)) * 4;
    return [...pixels.subarray(at, at + 4)];
  };
}

it("buys a person's standard pose after a stick figure, cuts it out, and logs no more than it should", async () => {
  const { cloud, main, generate, order } = await start({ DASHSCOPE_REGION: "singapore" });
  expect(await main.call("import", "getStandardPoseCapability")).toMatchObject({
    configured: true,
    estimatedUsd: 0.03,
  });
  const result = await generate();
  expect(result).toMatchObject({ model: "wan2.6-image", estimatedUsd: 0.03, width: 1024, backgroundCompliant: true });
  const pose = await pixelsOf(result.dataUrl);
  // The corner has been cut out, and the body is still opaque.
  expect([pose(0.02, 0.02)[3], pose(0.5, 0.4)[3]]).toEqual([0, 255]);

  expect(cloud.paidItems()).toEqual(["standard-pose"]);
  // Compares the order of the keys too, so a parameter that is added or moved fails here.
  expect(Object.keys(order().parameters)).toEqual(["n", "size", "negative_prompt", "prompt_extend", "watermark"]);
  const reference = await pixelsOf(order().input.messages[0].content[1]!.image);
  // The first point lies on the figure in the guide, the second on its green background.
  expect([reference(0.065, 0.415), reference(0.5, 0.8)]).toEqual([
    [20, 96, 112, 255],
    [0, 255, 0, 255],
  ]);

  const report = { requestId: "request-1", species: "human", stage: "rigging", outcome: "failed" };
  await main.call("import", "recordStandardPoseDiagnostic", { ...report, detail: "token=abc", note: "secret" });
  // A code has to begin with a letter or a digit, so the whole report is refused and must not
  // appear in the log below.
  await expect(main.call("import", "recordStandardPoseDiagnostic", { ...report, code: "-" })).rejects.toThrow(
    "Invalid",
  );
  const folder = join(main.root, "logs");
  const lines = readdirSync(folder)
    .sort()
    .flatMap((name) => readFileSync(join(folder, name), "utf8").trim().split("\n"));
  const reports = lines.map((line) => JSON.parse(line));
  expect(reports.map(({ stage, outcome }) => `${stage} ${outcome}`)).toEqual([
    "cloud-request started",
    "cloud-request completed",
    "download completed",
    "rigging failed",
  ]);
  // An exact comparison: the unknown key `note` has to be gone, and the token within the detail
  // blacked out.
  expect(reports.at(-1)).toEqual({ timestamp: expect.any(String), ...report, detail: "token=[redacted]" });
});

it("turns an animal's guide the way that it is to face, and pays for nothing after a damaged guide", async () => {
  const { cloud, main, generate, order } = await start();
  expect(await generate({ species: "rabbit", facing: "right" })).toMatchObject({
    width: 1536,
    backgroundCompliant: true,
  });
  const guide = await pixelsOf(order().input.messages[0].content[1]!.image);
  // A red above 200 cannot come from the green ground, so the animal is on the right; on the left
  // there is only ground.
  expect([guide(0.77, 0.31)[0]! > 200, guide(0.23, 0.2)]).toEqual([true, [0, 255, 0, 255]]);

  // The rabbit's guide is an intact picture but not the one expected, so being readable is not
  // enough. The count of one below is the rabbit's request from before.
  writeFileSync(
    join(main.root, "public", POSE_GUIDE_PATHS.quadruped),
    readFileSync(join(PUBLIC, POSE_GUIDE_PATHS.rabbit)),
  );
  await expect(generate({ species: "quadruped" })).rejects.toThrow("qwen-quadruped-pose-reference-invalid");
  expect(cloud.paid).toHaveLength(1);
});

// Eight requests are made and four count as paid, so a silent second try after a paid failure
// would show in the total.
it("gives each fault of the service its code, and asks only once", async () => {
  const { cloud, generate } = await start();
  const codes: [Fault, string][] = [
    ["unauthorized", "qwen-auth-failed; http=401"],
    ["rate-limited", "qwen-rate-limited"],
    ["server-error", "qwen-service-unavailable"],
    ["endless-answer", "qwen-response-too-large"],
    ["no-picture", "qwen-no-image-returned"],
    ["jpeg", "qwen-invalid-image"],
    ["endless-picture", "qwen-invalid-image-size"],
  ];
  for (const [fault, code] of codes) {
    cloud.failNext(fault);
    await expect(generate()).rejects.toThrow(code);
  }
  // A wrong background is no error here: the picture comes back uncut, with an opaque corner, and
  // the flag says so.
  cloud.failNext("wrong-background");
  const { backgroundCompliant, dataUrl } = await generate();
  expect([backgroundCompliant, (await pixelsOf(dataUrl))(0, 0)[3]]).toEqual([false, 255]);
  expect(cloud.paid).toHaveLength(4);
});

it("sends nothing without a usable key, for a malformed request or for too large a photo", async () => {
  const keyless = await start({ DASHSCOPE_API_KEY: "sk-sp-plan" });
  expect(await keyless.main.call("import", "getStandardPoseCapability", "rabbit")).toMatchObject({
    configured: false,
    fault: { en: expect.stringContaining("DASHSCOPE_API_KEY holds a subscription plan’s key") },
  });
  await expect(keyless.generate()).rejects.toThrow("qwen-plan-key-not-supported");

  const { cloud, generate } = await start();
  await expect(generate({ requestId: "short" })).rejects.toThrow("Invalid standard pose request");
  await expect(generate({ sourceDataUrl: "file:///photo" })).rejects.toThrow("Invalid photo data URL");
  // `Buffer.concat` pads with zeros up to the given length, so this still begins as a PNG but is
  // one byte over 10 MiB.
  const large = Buffer.concat([drawPerson(0, { scale: 0.1 })], 10 * 1024 * 1024 + 1);
  await expect(generate({ sourceDataUrl: toPngDataUrl(large) })).rejects.toThrow("qwen-input-too-large");
  expect(cloud.paid).toEqual([]);
});

it("keeps a request's id and the companion for it while its page waits, and its picture after that too", async () => {
  const { cloud, main, generate } = await start();
  const hold = held();
  // One hold for both requests, so a single release later lets both answers go.
  cloud.failNext(hold, hold);
  // Catching at once keeps a rejection from going unhandled while other steps run, and turns it
  // into a text to compare.
  const [first, second] = ["request-1", "request-2"].map((requestId) => generate({ requestId }).catch(String));
  // Both must have been paid before anything is cancelled, or there would be no picture to keep.
  await expect.poll(cloud.paidItems, { timeout: 60_000 }).toHaveLength(2);
  await expect(generate()).rejects.toThrow("Duplicate standard pose request");
  await expect(main.call("pets", "createPetProfile", { name: "Other" })).rejects.toThrow("A new look is being made");

  expect(await main.call("import", "cancelStandardPose", "request-1")).toBe(true);
  expect(await first).toContain("qwen-request-cancelled");
  // The first request is given up for good. The second only loses its page, so its picture must
  // still be kept.
  await main.call("import", "settleStandardPose", "request-1");
  main.shell.windows.get("import")!.destroy();
  expect(await second).toContain("qwen-request-cancelled");
  const nextVisit = main.call("import", "fetchStandardPose", "request-2").catch(String);
  // Polled because the fetch may not have begun to wait yet; until it has, there is nothing to
  // cancel and the answer is false.
  await expect.poll(() => main.call("import", "cancelStandardPose", "request-2")).toBe(true);
  main.shell.windows.get("import")!.destroy();
  expect(await nextVisit).toContain("qwen-request-cancelled");

  // A request made in the middle of a switch between companions is refused, whereas a companion
  // can be created there now that no page is waiting.
  await main.companions.petSwitch.switchBy(async () => {
    await expect(generate()).rejects.toThrow("qwen-request-cancelled");
    return main.companions.profiles.createPet("Other");
  });
  main.showMessageBox.mockResolvedValue({ response: 0 });
  // Quitting is held up as long as the paid picture is still on its way, and is free again once it
  // has arrived.
  expect(await main.shell.unsavedWork.mayQuit()).toBe(false);
  hold.release();
  const { desk } = await import("../../../../browser-desktop/host/desk-link");
  const news = () => desk.state.notices.flatMap((notice) => (notice.kind === "notification" ? notice.title : []));
  // Exactly one notice: the settled first request brings none, though its answer was released too.
  await expect.poll(news).toEqual(["Character created"]);
  expect(await main.shell.unsavedWork.mayQuit()).toBe(true);
  expect(await main.call("import", "getPaidStandardPose", ["human"])).toMatchObject({ requestId: "request-2" });
  await main.call("import", "fetchStandardPose", "request-2");
  // Fetching the kept picture has not added a third payment.
  expect(cloud.paid).toHaveLength(2);
});

it("tells the next visit of a paid picture that could not be had while nobody waited for it", async () => {
  const { cloud, main, generate } = await start();
  const hold = held();
  // The answer is held back first, and the download that follows it then fails.
  cloud.failNext(hold);
  cloud.failNextDownload("unauthorized");
  const first = generate().catch(String);
  await hold.reached;
  main.shell.windows.get("import")!.destroy();
  // The page's waiting has to be over before the release, or the failure would reach the page
  // itself and not be left for the next visit.
  await first;
  hold.release();
  await expect.poll(() => main.cloud.orders.list("standard-pose")).toMatchObject([{ isLost: true }]);

  // A lost picture is still listed, so that the next visit can learn of it; fetching then fails
  // with the hint that it may have been billed.
  expect(await main.call("import", "getPaidStandardPose", ["human"])).toMatchObject({ requestId: "request-1" });
  await expect(main.call("import", "fetchStandardPose", "request-1")).rejects.toMatchObject({
    code: "qwen-action-interrupted",
    mayBeBilled: true,
  });
});

it("repaints one limb, and nothing outside its mask", async () => {
  const { cloud, main } = await start();
  const sourceDataUrl = toPngDataUrl(drawPerson(0, { background: "none", scale: 1 }));
  const target = {
    id: "upper-arm-R",
    path: [
      { x: 0.63, y: 0.26 },
      { x: 0.75, y: 0.31 },
    ],
    radii: [0.05, 0.05],
  };
  const repair = (change: object = {}) =>
    main.call("import", "repairStandardPosePart", {
      requestId: "request-1",
      sourceDataUrl,
      target,
      ...change,
    }) as Promise<StandardPoseResult>;

  // This point just above the arm is empty before the repair and has the shirt's color after it,
  // which proves that new paint was taken over.
  const [before, after] = [await pixelsOf(sourceDataUrl), await pixelsOf((await repair()).dataUrl)];
  // The arm is painted somewhat higher than it was.
  expect([before(0.7, 0.261)[3], after(0.7, 0.261)]).toEqual([0, [...hexToRgb(PERSON_COLORS.shirt), 255]]);
  // Points well away from the target's path, on the figure and beside it, which have to keep their
  // exact color and alpha.
  for (const [x, y] of [
    [0.3, 0.285],
    [0.5, 0.4],
    [0.88, 0.375],
    [0.1, 0.9],
  ] as const)
    expect(after(x, y)).toEqual(before(x, y));

  await expect(repair({ target: { ...target, radii: [0.003, 0.05] } })).rejects.toThrow(
    "Invalid standard pose repair request",
  );
  // The small drawing differs in size from the canvas that a repair needs. Neither refusal is paid
  // for, so only the first repair is listed below.
  await expect(repair({ sourceDataUrl: REQUEST.sourceDataUrl })).rejects.toThrow("qwen-repair-canvas-mismatch");
  expect(cloud.paidItems()).toEqual(["limb-repair"]);
  // Unlike a whole pose, a repair with a wrong background is refused outright instead of being
  // returned with a flag.
  cloud.failNext("wrong-background");
  await expect(repair()).rejects.toThrow("qwen-standard-pose-background-invalid");
});
