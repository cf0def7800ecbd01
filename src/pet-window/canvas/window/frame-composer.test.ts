/*
 * Plays states on a whole pet stage with a clock set by hand, and judges the result by the pixels
 * on the canvas, the engine's state and the stage's description of what it shows. Most tests open
 * a stage, let it come to rest, measure that as a yardstick, then play a state and compare. The
 * difference between calls matters: `engine.play` followed by a step leaves no time for loading,
 * while the awaited `play` and `settle` do. Spies on chance, fetching and the console are undone
 * after each test, so none reaches the next.
 */
import { afterEach, expect, it, vi } from "vitest";
import { countTurns } from "../../../../tools/count-turns";
import { ParticleField } from "../../../character/overlays/particle-field";
import { fetchSpritePack } from "../../../character/sprites/window/fetch-sprite-pack";
import { RED_SCARF_TEMPLATE } from "../../../character/templates/human-templates";
import { TEMPLATE_ORDER } from "../../../character/templates/template-catalog";
import { FASHION_GIRL_TEMPLATE_ID, RED_SCARF_TEMPLATE_ID } from "../../../character/templates/template-ids";
import { templateSpritePackUrl } from "../../../character/templates/window/template-urls";
import type { TemplateActionOverrideEntry } from "../../../companions/files/action-override";
import type { AnimationState } from "../../../rig/clips/clip";
import { MeshRenderer } from "../../../rig/mesh/window/mesh-renderer";
import { FRAME_MS } from "../../../shell/frame-clock.fixture";
import { visibleBounds } from "../../figure/window/visible-bounds";
import { SpritePainter } from "../../sprites/window/sprite-painter";
import { STAGE_HEIGHT, STAGE_WIDTH } from "../stage";
import { STEADY_EMISSIONS } from "../state-particles";
import { PetStage, templateCharacter } from "./pet-stage.fixture";

const openStage = (templateId: string, appearance = {}) =>
  PetStage.open(templateCharacter({ templateId, ...appearance }));

/**
 * RGBA data holds four bytes per pixel, and the fourth is the alpha.
 */
const alphas = (pixels: Uint8ClampedArray) => pixels.filter((_, index) => index % 4 === 3);

const alphasOf = ({ context }: PetStage) => alphas(context.getImageData(0, 0, STAGE_WIDTH, STAGE_HEIGHT).data);

/**
 * The limit of 240 leaves out soft edges, shadows and whatever else is partly clear.
 */
const solidPixels = (stage: PetStage) => alphasOf(stage).filter((alpha) => alpha > 240).length;

/** The column around which the solid pixels of the figure's upper half lie. */
function headColumn(stage: PetStage, shown = alphasOf(stage)): number {
  // Only the top 200 rows count, so that legs and shadow don't pull the average aside.
  const places = Array.from(shown.subarray(0, 200 * STAGE_WIDTH), (alpha, index) =>
    alpha > 240 ? [index % STAGE_WIDTH] : [],
  ).flat();
  // With no solid pixel this is 0 / 0, and NaN fails the comparisons made with it, so an empty
  // stage can't pass for a still one.
  return places.reduce((sum, x) => sum + x, 0) / places.length;
}

/** How many pixels of an area have the color of the detective's hat. */
function hatPixels({ context }: PetStage, ...area: [x: number, y: number, width: number, height: number]): number {
  const { data } = context.getImageData(...area);
  // The distance is measured in RGB space: (215, 160, 100) is about 17 away and counts, while a
  // color 30 or more away doesn't.
  const isHat = (at: number) => Math.hypot(data[at]! - 205, data[at + 1]! - 150, data[at + 2]! - 90) < 30;
  return data.filter((_, index) => index % 4 === 0 && isHat(index)).length;
}

/** Makes the packaged files whose names match go missing. */
function lose(name: RegExp) {
  // The real function must be held before the spy replaces it, or the mock would call itself for
  // the files that aren't lost.
  const fetchFile = fetch;
  vi.spyOn(globalThis, "fetch").mockImplementation((address) =>
    name.test(String(address)) ? Promise.resolve(new Response(null, { status: 404 })) : fetchFile(address),
  );
  // The spy keeps the expected complaints out of the output, and is returned so that a test can
  // count them.
  return vi.spyOn(console, "error").mockImplementation(() => {});
}

afterEach(() => vi.restoreAllMocks());

it.each(TEMPLATE_ORDER.map(({ id }) => id))("%s loads without a complaint and stands on the ground", async (id) => {
  // The spy must be there before the stage opens, since the loading is what might complain.
  const logged = vi.spyOn(console, "error");
  const stage = await openStage(id);
  stage.run(200);
  const bounds = visibleBounds(stage.context.canvas, stage.context.canvas)!;
  expect(logged).not.toHaveBeenCalled();
  expect(solidPixels(stage)).toBeGreaterThan(12_000);
  // The lowest visible row must be near the bottom but not at the edge, where the feet would be
  // cut off.
  expect(bounds.y + bounds.height).toBeGreaterThan(330);
  expect(bounds.y + bounds.height).toBeLessThan(STAGE_HEIGHT);
});

it("makes the skeleton's pictures ready while a doll rests in sprites", async () => {
  const stage = await openStage(FASHION_GIRL_TEMPLATE_ID);
  await stage.play("idle");
  stage.run(1500);
  expect(stage.description).toBe("sprite idle-front");
  // Pixels are read back through this method. Spying on the prototype catches it on other canvases
  // of this kind too, not just on the stage's own.
  const reading = vi.spyOn(Object.getPrototypeOf(stage.context), "getImageData");
  // Nothing is awaited between this and the step, so the parts must have been prepared during the
  // rest. A count of 0 shows that none was read for the first frame of the jump.
  stage.engine.play("jump");
  stage.step(FRAME_MS);
  expect([stage.description, reading.mock.calls.length]).toEqual(["skeleton parts", 0]);
});

it("goes from the skeleton to a sprite and back without a blink or a jump", async () => {
  const stage = await openStage(RED_SCARF_TEMPLATE_ID);
  stage.run(200);
  const standing = { size: solidPixels(stage), column: headColumn(stage) };
  await stage.play("salute");
  const descriptions = new Set<string>();
  for (let frame = 0; frame < 150; frame++) {
    const before = stage.description;
    stage.step(FRAME_MS);
    descriptions.add(stage.description);
    // The first nine frames are all measured, and later ones only where the picture changes its
    // kind, since the salute itself may move her.
    if (frame > 8 && stage.description === before) continue;
    expect(solidPixels(stage)).toBeGreaterThan(0.85 * standing.size);
    expect(Math.abs(headColumn(stage) - standing.column)).toBeLessThan(5);
  }
  // A set keeps the order of first appearance, so this also proves that no third kind of picture
  // came in between.
  expect([...descriptions]).toEqual(["sprite salute", "skeleton parts"]);
});

it("never shows two dolls at once, however far apart the old pose and the new one are", async () => {
  // Two figures fading into each other would both be half clear, so their pixels would swell this
  // count far beyond that of a single outline.
  const stage = await openStage(RED_SCARF_TEMPLATE_ID);
  // Above her shadow, only the fuzz of her outline is half clear.
  const ghost = () => alphasOf(stage).filter((alpha, at) => at < 290 * STAGE_WIDTH && alpha > 40 && alpha < 215).length;
  stage.run(200);
  const outline = ghost();
  for (const state of ["jump", "drag", "idle", "kneel", "sleep"] as const) {
    await stage.play(state);
    for (let frame = 0; frame < 8; frame++) {
      stage.step(FRAME_MS);
      expect(ghost(), `${state}, frame ${frame}`).toBeLessThan(2 * outline);
    }
    // The new pose comes to rest before the next change, so that each change is measured by
    // itself.
    stage.run(350);
  }
});

it("stands upright when it is put down, though it was asleep when it was picked up", async () => {
  const stage = await openStage(RED_SCARF_TEMPLATE_ID, { eyewearId: "classic-black" });
  stage.run(200);
  const standing = headColumn(stage);
  await stage.play("sleep");
  stage.run(2000);
  await stage.play("drag");
  stage.run(400);
  await stage.play("idle");
  // After only 120 ms she must be upright again. A lean left over from the sleeping pose would
  // shift her head by more than the 5 columns allowed.
  stage.run(120);
  expect(stage.description).toBe("skeleton parts");
  expect(Math.abs(headColumn(stage) - standing)).toBeLessThan(5);
});

it("lets the idle sprite stand in for one that loads, then plays that from its beginning and on to its next state", async () => {
  const stage = await openStage(FASHION_GIRL_TEMPLATE_ID);
  const played: string[] = [];
  stage.engine.setStateChangeCallback((state) => played.push(state));
  stage.engine.play("fallDown");
  // These 5 s pass while the sprites can't arrive, as nothing is awaited. They mustn't count as
  // time in the fall.
  stage.step(5000);
  expect(stage.description).toBe("sprite idle-front waiting");

  await stage.settle();
  // Had the waiting time counted, the engine would have gone on to the next state by now.
  expect(played).toEqual(["fallDown"]);
  const descriptions = new Set<string>();
  // The loop ends with the state and not after a fixed time. The turns are counted, so that it
  // can't go on forever if she stays down.
  for (const turn = countTurns(1000, "her to stand again"); stage.engine.getState() !== "idle"; turn()) {
    stage.step(100);
    descriptions.add(stage.description);
    // Each following sprite gets a chance to load before the next step, so no waiting picture
    // enters the set.
    await stage.settle();
  }
  expect([...descriptions]).toEqual(["sprite tumble", "sprite get-up", "sprite idle-front"]);
});

it("plays a user's own repeated action also when it loads for longer than the skeleton acts in its place", async () => {
  const pack = await fetchSpritePack(templateSpritePackUrl(RED_SCARF_TEMPLATE)!, new AbortController().signal);
  // The packaged wave serves as the user's action: it repeats, and its alias makes it answer to
  // "bow".
  const action = { ...pack.actions.wave, loop: true, stateAliases: ["bow"] };
  const bow = { actionId: "custom-bow", action, source: {} } as unknown as TemplateActionOverrideEntry;
  const stage = await PetStage.open({
    ...templateCharacter({ templateId: RED_SCARF_TEMPLATE_ID }),
    actionOverrides: [bow],
  });
  stage.engine.play("bow");
  // The loading can't finish within this synchronous run, so the skeleton has 10 s to come to its
  // own end first.
  stage.run(10_000);
  await stage.settle();
  stage.step(FRAME_MS);
  expect(stage.description).toBe("sprite custom-bow");
});

it.each(["kneel", "crawl", "cheer", "fallDown"] as const)(
  "gathers herself at full size until the pictures of %s are there, and only then begins",
  async (state) => {
    // No mote drifts beside her, where it would count as a part of her.
    vi.spyOn(Math, "random").mockReturnValue(0.5);
    const stage = await openStage(RED_SCARF_TEMPLATE_ID, { eyewearId: "classic-black" });
    const bounds = () => visibleBounds(stage.context.canvas, stage.context.canvas)!;
    stage.run(200);
    const standing = bounds();
    stage.engine.play(state);
    // Six steps of 200 ms cover 1.2 s of waiting. The width is checked at each of them, as a pose
    // begun too early would spread her out.
    const heights = Array.from({ length: 6 }, () => {
      stage.step(200);
      expect(bounds().width).toBeLessThan(1.12 * standing.width);
      return bounds().height / standing.height;
    });
    // At her lowest she is between 92% and 97% of her standing height: enough to be seen gathering
    // herself, too little for the pose itself.
    expect(Math.min(...heights)).toBeGreaterThan(0.92);
    expect(Math.min(...heights)).toBeLessThan(0.97);

    await stage.settle();
    stage.step(FRAME_MS);
    expect(stage.description).toMatch(/^sprite/);
    // The act starts when its pictures do. Progress near 0 shows that the waiting time was not
    // taken from it.
    expect(stage.engine.getPlaybackProgress(stage.clock.now(), 1000, false).progress).toBeLessThan(0.02);
  },
);

it.each([RED_SCARF_TEMPLATE_ID, FASHION_GIRL_TEMPLATE_ID])(
  "%s makes one small gesture every 6 to 10 s while she stands about",
  async (templateId) => {
    const stage = await openStage(templateId);
    stage.run(300);
    const standing = alphasOf(stage);
    // More than her breath moves.
    const isMoving = () => {
      const now = alphasOf(stage);
      // A pixel counts when its alpha has changed by more than half the range, and more than 1,600
      // of them make a gesture.
      return standing.filter((alpha, index) => Math.abs(alpha - now[index]!) > 128).length > 1600;
    };
    const moving: boolean[] = [];
    // 130 samples at 100 ms cover 13 s, enough for the first gesture and the rest that follows it.
    while (moving.length < 130) {
      stage.step(100);
      await stage.settle();
      moving.push(isMoving());
    }
    // Index 56 is taken 5.7 s after the yardstick, which itself comes 0.3 s after the opening: 6 s
    // in all. Without a gesture this is -1 and fails.
    const first = moving.indexOf(true);
    expect(first).toBeGreaterThan(55);
    expect(first).toBeLessThan(110);
    // About 2.2 s after it began the gesture must be over, with four still samples in a row.
    expect(moving.slice(first + 22, first + 26)).not.toContain(true);

    // A click is answered at once all the same.
    stage.engine.play("skeletalWave");
    stage.step(FRAME_MS);
    expect(stage.description).toBe("sprite wave");
  },
);

it("turns to where she looks while she walks on the spot", async () => {
  const stage = await openStage(RED_SCARF_TEMPLATE_ID);
  stage.composer.setLocomotion({ speed: 0, marching: "front" });
  await stage.play("walk");
  const seen = new Set<string>();
  // Seven seconds are long enough for her to look ahead and to both sides. The comparison of sets
  // fails if a direction is missing or another appears.
  for (let second = 0; second < 7; second++) {
    stage.step(1000);
    await stage.settle();
    seen.add(stage.description);
  }
  expect(seen).toEqual(new Set(["sprite walk-front", "sprite walk-45-right", "sprite walk-45-right mirrored"]));
});

it("is due once for each drawing of a stroll", async () => {
  vi.spyOn(Math, "random").mockReturnValue(0.5);
  const stage = await openStage(RED_SCARF_TEMPLATE_ID);
  stage.composer.setLocomotion({ speed: 0, marching: "front" });
  await stage.play("walk");
  stage.run(300);
  const start = stage.clock.now();
  const pictures = new Set<string>();
  let frames = 0;
  for (const turn = countTurns(800, "the drawings of 800 ms"); stage.clock.now() < start + 800; turn()) {
    frames++;
    // Each step goes right to the time the composer asks for, rounded up to whole milliseconds so
    // that the change has happened when it is drawn.
    stage.step(Math.ceil(stage.composer.changesAt - stage.clock.now()));
    // The joined alphas serve as a key, so equal pictures count once.
    pictures.add(alphasOf(stage).join());
  }
  // Twelve different pictures in at most 14 frames leave room for two that repeat one. With fewer
  // than twelve frames, a drawing would have been skipped.
  expect(frames).toBeGreaterThanOrEqual(12);
  expect(frames).toBeLessThanOrEqual(14);
  expect(pictures.size).toBe(12);
});

/** A stage on which no gesture comes in between for 8 s. */
function openCalmStage() {
  vi.spyOn(Math, "random").mockReturnValue(0.5);
  return openStage(RED_SCARF_TEMPLATE_ID, { eyewearId: "classic-black" });
}

/** Returns a function that draws only the frames that are due for a while, and counts how many of them are painted. */
function paintCounter(stage: PetStage) {
  // These spies still call the real methods, so the stage is painted as usual while its paintings
  // are counted.
  const ways = [
    vi.spyOn(MeshRenderer.prototype, "renderTogether"),
    vi.spyOn(SpritePainter.prototype, "drawSpriteFrame"),
  ];
  return (ms: number) => {
    for (const way of ways) way.mockClear();
    const end = stage.clock.now() + ms;
    // The step is at least 1 ms, since a change already due would otherwise leave the clock where
    // it is and the loop without an end.
    while (stage.clock.now() < end) stage.step(Math.max(1, Math.ceil(stage.composer.changesAt - stage.clock.now())));
    return ways.reduce((sum, { mock }) => sum + mock.calls.length, 0);
  };
}

it.each(["idle", "sleep"] as const)("paints the pictures of a breath once while she rests: %s", async (state) => {
  const stage = await openCalmStage();
  const paintedDuring = paintCounter(stage);
  await stage.play(state);
  // She must have settled into the pose first, or the pictures on the way to it would count as
  // part of the breath. Lying down takes longer.
  stage.run(state === "sleep" ? 3000 : 1300);
  const first = paintedDuring(4200);
  expect(first).toBeGreaterThan(6);
  // Only a blink is drawn anew.
  expect(paintedDuring(2000)).toBeLessThan(first / 4);
});

it("keeps the pictures of her breath while she strolls to both sides", async () => {
  const stage = await openCalmStage();
  stage.composer.setLocomotion({ speed: 0, marching: "front" });
  const paintedDuring = paintCounter(stage);
  stage.run(1300);
  const breath = paintedDuring(4200);
  await stage.play("walk");
  // The first stroll has to paint its pictures; the second, equally long, may paint less than a
  // quarter as many.
  const stroll = paintedDuring(6400);
  expect(paintedDuring(6400)).toBeLessThan(stroll / 4);
  await stage.play("idle");
  stage.run(1300);
  // The breath was last shown before both strolls, so its pictures are the first to go if there
  // isn't room for all of them.
  expect(paintedDuring(2000)).toBeLessThan(breath / 4);
});

it("sits down and gets up again without a jump", async () => {
  const stage = await openStage(RED_SCARF_TEMPLATE_ID);
  await stage.play("sit");
  // One top edge is taken per frame over 3.3 s, which includes sitting down, sitting and getting
  // up.
  const tops = Array.from({ length: Math.round(3300 / FRAME_MS) }, () => {
    stage.step(FRAME_MS);
    return visibleBounds(stage.context.canvas, stage.context.canvas)!.y;
  });
  expect(stage.engine.getBodyState()).toBe("idle");
  // Each top is compared with the one a frame before it: `slice(1)` shifts the list, so
  // `tops[frame]` is the predecessor.
  expect(Math.max(...tops.slice(1).map((top, frame) => Math.abs(top - tops[frame]!)))).toBeLessThan(12);
});

it("lets no star of a cheer fly before she leaps", async () => {
  // One of the motes about an idle companion, which come by chance, would pass for a star.
  vi.spyOn(Math, "random").mockReturnValue(0.5);
  const stage = await openStage(RED_SCARF_TEMPLATE_ID);
  await stage.play("cheer");
  for (let time = 0; time < 200; time += 20) {
    stage.step(20);
    // This strip at her side is empty while she stands, so an alpha above 60 in it would come from
    // a star.
    const besideHer = stage.context.getImageData(30, 100, 52, 90).data;
    expect(besideHer.some((level, index) => index % 4 === 3 && level > 60)).toBe(false);
  }
});

it("has motes drift about her while she is idle, without frames of their own", () => {
  // The fixed low number stands in for chance, so that this one call emits a mote.
  const field = new ParticleField(() => 0.02);
  STEADY_EMISSIONS.get("idle")?.(field, { width: 100, height: 250 }, { x: 150, y: 120 });
  expect(field.count).toBe(1);
  // A drifting mote must not claim to be moving, or an idle companion would need a constant stream
  // of frames.
  expect(field.areMoving).toBe(false);
});

it("has her run at hand for the first arrow key, whatever she has done before", async () => {
  const stage = await openStage(RED_SCARF_TEMPLATE_ID);
  for (const state of ["cheer", "salute", "kneel", "idle"] as const) await stage.play(state);
  stage.composer.setLocomotion({ facing: "right", speed: 300 });
  stage.engine.play("walk");
  // One frame without any awaiting: the run must still be in memory after four other states have
  // been loaded.
  stage.step(FRAME_MS);
  expect(stage.description).toBe("sprite run-right");
});

it.each([
  ["jump", true],
  ["drag", false],
] as const)("whether a sleeper gets up before %s: %s", async (state, getsUp) => {
  const stage = await openStage(RED_SCARF_TEMPLATE_ID, { eyewearId: "classic-black" });
  await stage.play("sleep");
  stage.run(1500);
  await stage.play(state);
  stage.step(600);
  // After 600 ms a jumper is still on the sofa, getting up, while a dragged sleeper has left it.
  expect(stage.description.endsWith("sofa")).toBe(getsUp);
  stage.step(450);
  // The jump's 1,350 ms have hardly begun when she stands.
  stage.step(1200);
  // 2,250 ms have passed since the jump was asked for, more than its whole length. It still goes
  // on, so its time began only once she stood.
  expect([stage.engine.getState(), stage.description.endsWith("sofa")]).toEqual([state, false]);
});

it.each([
  ["under reduced motion", ({ composer }: PetStage) => Object.assign(composer, { reducedMotion: true })],
  ["on her way", ({ composer }: PetStage) => composer.setLocomotion({ facing: "right", speed: 300 })],
  ["in a preview that stands still", ({ engine }: PetStage) => engine.previewAt("walk", 0.5)],
])("leaves the sofa at once %s", async (_name, hurry) => {
  const stage = await openStage(RED_SCARF_TEMPLATE_ID, { eyewearId: "classic-black" });
  await stage.play("sleep");
  stage.run(1500);
  expect(stage.description).toMatch(/sofa$/);
  stage.engine.play("walk");
  // This comes after `play`, so that the preview isn't replaced by the walk, and before the step,
  // so that the very first frame takes it into account.
  hurry(stage);
  stage.step(FRAME_MS);
  expect(stage.description).not.toMatch(/sofa$/);
});

it.each([
  ["fight", 2350],
  ["getBeaten", 1850],
  ["fallDown", 2850],
  ["hug", 1000],
] as const)("a doll in a costume acts out %s for at least %d ms", async (state, duration) => {
  const stage = await openStage(RED_SCARF_TEMPLATE_ID, { costumeId: "executive-suit" });
  await stage.play(state);
  // One step to 10 ms before the end: had the act been cut short, the engine would already be in
  // another state.
  stage.step(duration - 10);
  expect([stage.engine.getState(), stage.engine.getRenderMode()]).toEqual([state, "skeletal"]);
});

it("acts a state out on the skeleton when its sprites are missing, and says so once", async () => {
  const stage = await openStage(FASHION_GIRL_TEMPLATE_ID);
  // The files go missing only after the stage has opened, so that the loss strikes the salute and
  // not the opening.
  const logged = lose(/salute/);
  await stage.play("salute");
  stage.run(100);
  expect(stage.description).toBe("skeleton parts");
  stage.step(10_000);
  // The state must still end by itself after 10 s, and the single complaint shows that the failed
  // load isn't reported anew with each frame.
  expect([stage.engine.getState(), logged.mock.calls.length]).toEqual(["idle", 1]);
});

it("still has a whole character without its sprite pack and its parts", async () => {
  // Here the files are lost before the stage opens, so the character has to be put together
  // without them from the start.
  lose(/manifest|cutout/);
  const stage = await openStage(RED_SCARF_TEMPLATE_ID);
  await stage.play("skeletalWave");
  stage.run(300);
  expect(solidPixels(stage)).toBeGreaterThan(12_000);
});

it("runs to keep up with the window, and turns an animal to where it goes", async () => {
  const doll = await openStage(RED_SCARF_TEMPLATE_ID);
  doll.composer.setLocomotion({ facing: "left", speed: 300 });
  await doll.play("walk");
  doll.run(50);
  expect(doll.description).toBe("sprite run-right mirrored");
  doll.composer.setLocomotion({ facing: "right", speed: 300 });
  doll.run(50);
  const width = visibleBounds(doll.context.canvas, doll.context.canvas)!.width;
  // 50 ms after the change of direction the old side still shows, narrowed by the turn. That width
  // is the measure for the full one below.
  expect(doll.description).toBe("sprite run-right mirrored");
  doll.run(150);
  expect(doll.description).toBe("sprite run-right");
  expect(visibleBounds(doll.context.canvas, doll.context.canvas)!.width).toBeGreaterThan(1.15 * width);

  const kitten = await openStage("pet-kitten-v1");
  // The head's half of the stage tells the direction. Without a facing, the kitten looks left, as
  // it does when told to.
  const columns = ([undefined, "right", "left"] as const).map((facing) => {
    kitten.composer.setLocomotion({ facing, speed: 0 });
    kitten.run(200);
    return headColumn(kitten) < STAGE_WIDTH / 2 ? "left" : "right";
  });
  expect(columns).toEqual(["left", "right", "left"]);
});

it("turns an animal to a gift and to its playmates, and pushes it away from a blow", async () => {
  const kitten = await openStage("pet-kitten-v1");
  const headAfter = async (state: AnimationState, ms: number) => {
    await kitten.play(state);
    kitten.run(ms);
    return headColumn(kitten);
  };
  const resting = await headAfter("idle", 300);
  const given = await headAfter("remoteGiftBox", 300);
  expect([resting < STAGE_WIDTH / 2, given > STAGE_WIDTH / 2]).toEqual([true, true]);
  // The blow comes from the side it faces, so the head must move at least 5 columns to the left of
  // where the gift had it.
  expect(await headAfter("remoteSlap", 400)).toBeLessThan(given - 5);
  // A precision of -1 allows a difference of less than 5 columns.
  expect(await headAfter("idle", 300)).toBeCloseTo(resting, -1);
  // In a game, its playmates stand to the right.
  expect(headColumn(kitten, alphas(kitten.portrait()))).toBeGreaterThan(STAGE_WIDTH / 2);
});

it("keeps its scene under an expression, and goes to bed without her hat", async () => {
  const stage = await openStage(RED_SCARF_TEMPLATE_ID, { eyewearId: "classic-black" });
  await stage.play("readBook");
  await stage.play("exprWink");
  // The wink is an expression and has no scene of its own, so the description still names the
  // book.
  expect(stage.description).toBe("skeleton parts, readBook");
  await stage.play("lieSleep");
  stage.run(300);
  // The area lies where her head rests in bed. Fewer than 100 pixels of the hat's color may be
  // skin or hair, but not a hat.
  expect([stage.description, hatPixels(stage, 180, 110, 90, 90) < 100]).toEqual(["skeleton parts, bed", true]);
});

it("stands there in her coat until she can appear in the pool in her swimsuit, and comes back dry", async () => {
  const stage = await openStage(RED_SCARF_TEMPLATE_ID);
  stage.run(200);
  const standing = { size: solidPixels(stage), column: headColumn(stage) };
  // Size and place are checked together, as another pose could match one of them by chance.
  const isStanding = () =>
    Math.abs(solidPixels(stage) - standing.size) < 0.1 * standing.size &&
    Math.abs(headColumn(stage) - standing.column) < 12;
  stage.engine.play("swim");
  // Nothing has been awaited, so the scene can't be there yet and she must look as she did before.
  stage.run(600);
  expect([stage.description, isStanding()]).toEqual(["skeleton parts", true]);

  await stage.play("swim");
  stage.run(3000);
  expect([stage.description, hatPixels(stage, 70, 100, 120, 50) < 100]).toEqual(["skeleton parts, swim", true]);

  await stage.play("idle");
  stage.run(200);
  expect(isStanding()).toBe(true);
});

it("holds an interaction until its sheet is there, and lets her get up when its effect has ended", async () => {
  const stage = await openStage(RED_SCARF_TEMPLATE_ID);
  stage.engine.play("remoteGrenadeBlast");
  stage.step(5000);
  expect(stage.engine.getState()).toBe("remoteGrenadeBlast");
  // The engine stays frozen until the sheet has come. This waits in real time, up to 20 s, while
  // the stage's clock stands still.
  await vi.waitUntil(() => !stage.engine.isPreviewFrozen(), 20_000);
  await stage.settle();
  stage.step(1600);
  expect([stage.engine.getState(), stage.description]).toEqual(["remoteGrenadeBlast", "sprite tumble"]);
  // The effect ends between 1,600 and 1,800 ms after it was released. The 5 s spent waiting above
  // don't count.
  stage.step(200);
  expect(stage.engine.getState()).toBe("getUp");
});

it.each([RED_SCARF_TEMPLATE_ID, "pet-puppy-v1"])("takes the same portrait of %s asleep as awake", async (id) => {
  const stage = await openStage(id);
  stage.run(200);
  const awake = stage.portrait();
  await stage.play("sleep");
  stage.run(1500);
  const differing = stage.portrait().filter((value, index) => Math.abs(value - awake[index]!) > 8);
  // This guards against two empty portraits, which would be equal too.
  expect(awake.filter((value) => value === 255).length).toBeGreaterThan(12_000);
  expect(differing.length).toBe(0);
});

it.each([
  ["a sprite", {}, 450],
  ["the skeleton", { costumeId: "executive-suit" }, 960],
])("the star of a kick by %s shows at the foot, and only when it lands", async (_name, appearance, landsAt) => {
  const stage = await openStage(RED_SCARF_TEMPLATE_ID, appearance);
  const goldRows = () => {
    // The strip is 100 pixels wide, so `pixel / 100` below gives the row with a fraction: pixel
    // 25,050 lies in row 250.5.
    const { data } = stage.context.getImageData(200, 0, 100, STAGE_HEIGHT);
    const isGold = (at: number) => data[at]! > 235 && data[at + 1]! > 170 && data[at + 2]! < 90 && data[at + 3] === 255;
    return Array.from({ length: data.length / 4 }, (_, pixel) => (isGold(4 * pixel) ? [pixel / 100] : [])).flat();
  };
  await stage.play("kick");
  // 150 ms before the blow lands there must be no gold at all. The next run ends 20 ms after it.
  stage.run(landsAt - 150);
  expect(goldRows()).toEqual([]);
  stage.run(170);
  expect(goldRows().length).toBeGreaterThan(20);
  // Each gold pixel must lie below row 250, at the height of the foot. A star at the face would be
  // far above.
  expect(Math.min(...goldRows())).toBeGreaterThan(250);
});

it("keeps a plaster on an animal that has turned round", async () => {
  const solidWhenFacing = async (facing: "left" | "right") => {
    const stage = await openStage("pet-kitten-v1");
    stage.composer.setLocomotion({ facing, speed: 0 });
    await stage.play("injured");
    stage.run(600);
    return solidPixels(stage);
  };
  // A plaster lost on one side would change the count of solid pixels by more than the 40 allowed
  // for smoothing.
  expect(Math.abs((await solidWhenFacing("right")) - (await solidWhenFacing("left")))).toBeLessThan(40);
});

it("leaves an actor's weapon and shadow to whoever shows it, but puts the hand where they want it", async () => {
  const stage = await openStage(RED_SCARF_TEMPLATE_ID);
  stage.engine.previewAt("weapon:thunder-great-hammer:right", 0.5);
  stage.run(200);
  const [hand, weapon, shadow] = [
    { x: 205, y: 245 },
    { x: 270, y: 260 },
    { x: 150, y: 339 },
  ];
  expect(alphasOf(stage)[weapon.y * STAGE_WIDTH + weapon.x]).toBeGreaterThan(0);
  // The stage shows the weapon, as checked above, but the actor's picture has only the hand at
  // these points: weapon and shadow are clear.
  expect(stage.actorAt([hand, weapon, shadow], { R: hand })).toEqual([255, 0, 0]);
  // With the hand sent elsewhere, its former place must be empty, so the hand follows the given
  // point and not the clip.
  expect(stage.actorAt([hand], { R: { x: 150, y: 250 } })).toEqual([0]);
});
