/*
 * Tests the chroma key on drawn frames: which pixels must vanish, which must keep their exact
 * color, and which frames must not be shown at all. A test draws a figure before a backdrop, often
 * adds shapes, and may then blur or light the pixels as a camera or a video would. ChromaKey.key
 * changes these pixels in place, so the checks read colors and alpha from the same array, while
 * isChromaKeySafe judges what key returns. Each frame gets a new ChromaKey, except in the last
 * test, where one sees five frames in turn.
 */
import { createCanvas, Path2D, type SKRSContext2D } from "@napi-rs/canvas";
import { expect, it } from "vitest";
import type { Pixels } from "../../rig/pixels";
import { drawFigure, type Figure, PORTRAIT, pixelsOf } from "../review/figures.fixture";
import { ChromaKey, heightOfFigure, isChromaKeySafe, reachesSides } from "./chroma-key";

/**
 * A point on the shirt and one on the backdrop, in pixels of the default frame. Tests with a frame
 * of 450 by 675 need points of their own.
 */
const CHEST = { x: 140, y: 160 };
const WALL = { x: 20, y: 20 };

function colorAt({ data, width }: Pixels, { x, y }: { x: number; y: number }): number[] {
  // Four bytes for each pixel, row by row: in a frame 300 wide, the point 140,160 is pixel 48,140
  // and starts at byte 192,560.
  return [...data.slice(4 * (y * width + x), 4 * (y * width + x) + 4)];
}

function key(figure: Figure, change = (pixels: Pixels) => pixels) {
  const keyed = change(pixelsOf(drawFigure(figure)));
  // The call to key has already changed `keyed` when it is returned, so callers get the cutout and
  // not the drawn frame.
  return { isSafe: isChromaKeySafe(new ChromaKey().key(keyed)), keyed };
}

/** A lamp's light, the figure's shadow beside it and on the floor, and the camera's noise of so many levels. */
function film(pixels: Pixels, shadow: number, noise: number): Pixels {
  const { data, width, height } = pixels;
  // The top left pixel gives the screen's color. Only exact matches are lit below, so the frame
  // must not be blurred before.
  const backdrop = data.slice(0, 3).join();
  for (let pixel = 0; pixel < width * height; pixel++) {
    const [x, y] = [(pixel % width) / width, Math.floor(pixel / width) / height];
    const isScreen = data.slice(4 * pixel, 4 * pixel + 3).join() === backdrop;
    // A soft band at 65% of the width: the light falls to 0.7 in its middle and is back at about
    // 0.89 a distance of 0.15 away.
    const beside = 1 - 0.3 * Math.exp(-(((x - 0.65) / 0.15) ** 2));
    // A narrow band near the bottom: with a shadow of 0.5 the light halves at a height of 0.95 and
    // is back at about 0.99 at 0.97.
    const onFloor = 1 - shadow * Math.exp(-(((y - 0.95) / 0.01) ** 2));
    const light = isScreen ? (1 - 0.25 * x) * beside * onFloor : 1;
    // The noise is computed from the position, so each run sees the same. For 7 levels it goes
    // from -3.5 to 2.5. The loop stops before alpha.
    for (let at = 4 * pixel; at < 4 * pixel + 3; at++) data[at] = data[at]! * light + ((at * 7919) % noise) - noise / 2;
  }
  return pixels;
}

/** As a video's compression does. */
function smear(pixels: Pixels, reach = 2): Pixels {
  const { data, width } = pixels;
  // The averages must come from a copy, or pixels that are already blurred would be smeared on
  // into the next ones.
  const sharp = data.slice();
  const steps = Array.from({ length: 2 * reach + 1 }, (_, index) => index - reach);
  // The byte offsets of a square window: 25 for a reach of 2, nine for a reach of 1. As multiples
  // of four they keep each channel to itself.
  const around = steps.flatMap((row) => steps.map((column) => 4 * (row * width + column)));
  for (let at = 0; at < data.length; at++)
    data[at] = around.reduce((sum, step) => sum + (sharp[at + step] ?? sharp[at]!), 0) / around.length;
  return pixels;
}

it.each([
  ["pure green", "#00ff00"],
  ["a studio's cloth", "#00b140"],
  ["a cloth in dim light", "#3ca046"],
  ["a bright, pale cloth", "#96d78c"],
  ["a service's dull green", "#1edc28"],
])("takes out a screen of %s, and no green clothes", (_, backdrop) => {
  // Five of these seven shirts have green as their strongest channel, so a key that goes by that
  // alone would make holes in them.
  for (const shirt of ["#d9534f", "#556b2f", "#6b8e23", "#228b22", "#2e8b57", "#a4d65e", "#f5e642"]) {
    const { keyed, isSafe } = key({ backdrop, shirt });
    const [red = 0, green = 0, blue = 0, alpha] = colorAt(keyed, CHEST);
    // The color must be equal to the digit: taking a little green out of the shirt fails as well
    // as making it transparent.
    expect([`#${Buffer.of(red, green, blue).toString("hex")}`, alpha]).toEqual([shirt, 255]);
    expect([colorAt(keyed, WALL)[3], isSafe]).toEqual([0, true]);
  }
});

// The two greens are only 31, 8 and 12 levels apart in red, green and blue, and the blur adds a
// run of mixes between them that could lead from the screen into the shirt.
it("doesn't enter clothes through their soft edge where they are nearly as green as the screen", () => {
  expect(colorAt(key({ backdrop: "#00b140", shirt: "#1fa94c" }, smear).keyed, CHEST)[3]).toBe(255);
});

it.each([
  ["a cloth in dim light", "#3c9646", 0.5, 7],
  ["a studio's cloth in a noisy video", "#00b140", 0.2, 21],
])("takes out all of a filmed screen, with its shadows and its noise: %s", (_, backdrop, shadow, noise) => {
  const { keyed } = key({ backdrop, shirt: "#556b2f" }, (pixels) => film(pixels, shadow, noise));
  // The same figure without a backdrop tells where the screen was: wherever its alpha is 0, the
  // keyed frame must be empty too.
  const cutout = pixelsOf(drawFigure());
  const left = cutout.data.filter((alpha, at) => at % 4 === 3 && alpha === 0 && keyed.data[at]! > 0);
  expect(left).toHaveLength(0);
  expect(colorAt(keyed, CHEST)[3]).toBe(255);
});

it("keeps the green of a small pattern", () => {
  const { width, height } = PORTRAIT;
  const frame = drawFigure({ backdrop: "#00ff00", shirt: "#f2f2ee" });
  const pen = frame.getContext("2d");
  // From here on, coordinates are pixels of the frame, whatever transform the figure was drawn
  // with. Later tests do the same.
  pen.resetTransform();
  pen.fillStyle = "#228b22";
  // Ten columns 4 pixels apart and ten rows 8 apart. The shift of x % 8 below makes them a
  // checkerboard: it is 0 at x = 120 and 4 at x = 124.
  const checks = Array.from({ length: 100 }, (_, index) => [120 + 4 * (index % 10), 130 + 8 * Math.floor(index / 10)]);
  for (const [x = 0, y = 0] of checks) pen.fillRect(x, y + (x % 8), 4, 4);
  const keyed = { width, height, data: pixelsOf(frame).data };
  new ChromaKey().key(keyed);
  // Looks at the middle of each square, and lists those that have lost any of their alpha.
  const lost = checks.filter(([x = 0, y = 0]) => colorAt(keyed, { x: x + 2, y: y + (x % 8) + 2 })[3]! < 255);
  expect(lost).toEqual([]);
});

it.each<[string, string, number, number, number, string?]>([
  ["an emerald on a white dress", "#12a35c", 225, 209, 5],
  ["mirrored glasses", "#2fae6a", 206, 129, 5],
  ["an apple before it", "#6cb52d", 225, 300, 6],
  ["a stone at its side", "#12a35c", 310, 300, 10],
  ["a badge on a white dress, before a studio's cloth", "#2e8b57", 225, 250, 7, "#00b140"],
])("keeps the green of %s", (_, color, x, y, radius, backdrop = "#00ff00") => {
  const frame = drawFigure({ frame: { width: 450, height: 675 }, backdrop, shirt: "#f2f2ee" });
  const pen = frame.getContext("2d");
  pen.resetTransform();
  pen.fillStyle = color;
  // An end angle of 7 is more than a full turn of about 6.28, so the circle is closed.
  pen.arc(x, y, radius, 0, 7);
  pen.fill();
  // A reach of 1 averages 3 by 3 pixels. The smallest circle has a radius of 5, so its middle
  // still has the pure color and can be compared exactly.
  const keyed = smear(pixelsOf(frame), 1);
  new ChromaKey().key(keyed);
  const [red = 0, green = 0, blue = 0, alpha] = colorAt(keyed, { x, y });
  expect([`#${Buffer.of(red, green, blue).toString("hex")}`, alpha]).toEqual([color, 255]);
});

it("keeps the green of stripes up to slanting outlines", () => {
  const frame = drawFigure({ frame: { width: 450, height: 675 }, backdrop: "#00ff00" });
  const pen = frame.getContext("2d");
  pen.resetTransform();
  // The sides slant by 20 pixels over 220 rows, so the stripes end a little further out from band
  // to band instead of at one straight edge.
  pen.clip(new Path2D("M150,200H300L320,420H130Z"));
  for (let y = 200; y < 420; y += 5) {
    // y % 10 is 0 or 5, so bands of five rows alternate, with green from 205, 215 and so on.
    pen.fillStyle = y % 10 ? "#2e8b57" : "#f2f2ee";
    pen.fillRect(0, y, 450, 5);
  }
  const keyed = smear(pixelsOf(frame), 1);
  new ChromaKey().key(keyed);
  // Row 207 is the middle of the green band from 205 to 209, where a blur of one row doesn't bring
  // in the neighbors. The 20 samples go down to row 397.
  const stripes = Array.from({ length: 20 }, (_, index) => colorAt(keyed, { x: 225, y: 207 + 10 * index }).join());
  expect(new Set(stripes)).toEqual(new Set(["46,139,87,255"]));
});

it("shows no screen through a drinking glass", () => {
  const frame = drawFigure({ frame: { width: 450, height: 675 }, backdrop: "#1edc28" });
  const pen = frame.getContext("2d");
  pen.resetTransform();
  pen.fillStyle = "#f0a030";
  pen.fillRect(300, 290, 14, 20);
  // An alpha of 59 in hex is about 35%, so the screen still gives some 65% of the color: before
  // the key, green is near 229 and blue near 113.
  pen.fillStyle = "#ebf5fa59";
  pen.fillRect(300, 270, 14, 20);
  const keyed = smear(pixelsOf(frame), 1);
  new ChromaKey().key(keyed);
  const [red = 0, green = 0, blue = 0] = colorAt(keyed, { x: 307, y: 280 });
  expect(green).toBeLessThan(Math.max(red, blue) + 20);
});

it.each([
  ["#1edc28", "#7fd08f"],
  ["#42a852", "#98e8a8"],
])("keeps a pale green tie before %s", (backdrop, color) => {
  const frame = drawFigure({ frame: { width: 450, height: 675 }, backdrop });
  const pen = frame.getContext("2d");
  pen.resetTransform();
  // The dark ground reaches beyond the tie on all sides, so the tie doesn't touch the screen
  // anywhere.
  pen.fillStyle = "#2a3c66";
  pen.fillRect(170, 240, 110, 160);
  pen.fillStyle = color;
  pen.fillRect(220, 250, 9, 90);
  const keyed = smear(pixelsOf(frame), 1);
  new ChromaKey().key(keyed);
  expect(colorAt(keyed, { x: 224, y: 300 })).toEqual([...Buffer.from(color.slice(1), "hex"), 255]);
});

it.each(["#00b140", "#1edc28"])("shows no green in the folds of white clothes before %s", (backdrop) => {
  const frame = drawFigure({ frame: { width: 450, height: 675 }, backdrop, shirt: "#f2f2ee" });
  const pen = frame.getContext("2d");
  pen.resetTransform();
  // This is 110, 129, 111: green leads by 18, and must lead by less than 5 afterwards. The pale
  // tie of the same size and place above leads by far more, and has to stay as it is.
  pen.fillStyle = "#6e816f";
  pen.fillRect(220, 250, 9, 90);
  const keyed = smear(pixelsOf(frame), 1);
  new ChromaKey().key(keyed);
  const [red = 0, green = 0, blue = 0] = colorAt(keyed, { x: 224, y: 300 });
  expect(green).toBeLessThan(Math.max(red, blue) + 5);
});

it("keeps a black bag that stands alone and reflects the screen", () => {
  const frame = drawFigure({ backdrop: "#42a852" });
  const pen = frame.getContext("2d");
  pen.resetTransform();
  // This is 20, 41, 20, so green is twice as strong as the rest, and the shape has no contact with
  // the figure. It must still stay, with its tint.
  pen.fillStyle = "#142914";
  pen.fillRect(20, 120, 30, 40);
  const keyed = smear(pixelsOf(frame), 1);
  new ChromaKey().key(keyed);
  expect(colorAt(keyed, { x: 35, y: 140 })).toEqual([20, 41, 20, 255]);
});

it("takes out the folds of a hanging cloth, and no green ball in the air", () => {
  const frame = drawFigure({ backdrop: "#42a852" });
  const pen = frame.getContext("2d");
  pen.resetTransform();
  pen.fillStyle = "#173c1d";
  // A dark, slanting strip of the screen itself. At row 100 it lies between x = 28 and x = 38, so
  // the 60 pixels checked below hold all of its width.
  pen.fill(new Path2D("M20,20L32,20L44,180L36,180Z"));
  pen.fillStyle = "#8fbf2f";
  pen.fill(new Path2D("M230,40h20v20h-20Z"));
  const keyed = smear(pixelsOf(frame), 1);
  new ChromaKey().key(keyed);
  const rest = Array.from({ length: 60 }, (_, x) => colorAt(keyed, { x, y: 100 })[3]);
  expect(new Set(rest)).toEqual(new Set([0]));
  expect(colorAt(keyed, { x: 240, y: 50 })).toEqual([143, 191, 47, 255]);
});

it("keeps soap bubbles in the air", () => {
  const frame = drawFigure({ frame: { width: 450, height: 675 }, backdrop: "#1edc28" });
  const pen = frame.getContext("2d");
  pen.resetTransform();
  pen.fillStyle = "#ffffffbf";
  pen.fillRect(60, 120, 16, 16);
  pen.fillStyle = "#3cdf45";
  // Lies inside the white square and leaves a rim two pixels wide. The inside is close to the
  // screen's color, and the check at x = 60 looks at the rim.
  pen.fillRect(62, 122, 12, 12);
  const keyed = pixelsOf(frame);
  new ChromaKey().key(keyed);
  expect(colorAt(keyed, { x: 60, y: 128 })[3]).toBeGreaterThan(150);
});

it("takes out a screen with a soft light behind the figure, also between strands of hair", () => {
  const { width, height } = PORTRAIT;
  const frame = createCanvas(width, height);
  const pen = frame.getContext("2d");
  pen.fillStyle = "#0f0";
  pen.fillRect(0, 0, width, height);
  // White of about 25% in the middle fades to nothing, so the screen goes from about 64, 255, 64
  // to pure green, and no single color describes it.
  const light = pen.createRadialGradient(width / 2, height / 2, 0, width / 2, height / 2, height / 2);
  light.addColorStop(0, "#ffffff40");
  light.addColorStop(1, "#fff0");
  pen.fillStyle = light;
  pen.fillRect(0, 0, width, height);
  const figure = drawFigure({ shirt: "#2456b8" });
  pen.drawImage(figure, 0, 0);
  pen.strokeStyle = "#4a2e1c";
  // The strands fan out from one point, from x = 90 to about x = 188 at their lower ends, so the
  // gaps between them start at almost nothing and widen.
  for (let x = 120; x < 160; x += 2.6) pen.stroke(new Path2D(`M140,60L${x + (x - 140) * 1.5},200`));
  const keyed = pixelsOf(frame);
  expect(isChromaKeySafe(new ChromaKey().key(keyed))).toBe(true);
  const { data } = keyed;
  // Green counts as visible from an alpha above 60 and a lead of more than 40 over the stronger of
  // red and blue. Fainter traces pass.
  const isGreen = (at: number) => data[at + 3]! > 60 && data[at + 1]! > Math.max(data[at]!, data[at + 2]!) + 40;
  expect(data.filter((_, at) => at % 4 === 0 && isGreen(at))).toHaveLength(0);
  expect(colorAt(keyed, { x: 60, y: 200 })[3]).toBe(0);
  expect(colorAt(keyed, CHEST)[3]).toBe(255);
});

// An x of 9 puts the figure outside the frame, so only the screen is left. A size of 9 makes it so
// large that it covers too much of the screen.
it.each<[string, Figure]>([
  ["an empty screen", { backdrop: "#00ff00", x: 9 }],
  ["a greenish wall", { backdrop: "#6e9664" }],
  ["a room", { backdrop: "#d9d2c4" }],
  ["too little screen", { backdrop: "#00ff00", size: 9, y: 5 }],
])("doesn't show %s", (_, figure) => {
  expect(key(figure).isSafe).toBe(false);
});

it("leaves a soft outline without a trace of the screen", () => {
  const { keyed } = key({ backdrop: "#00ff00" }, smear);
  let [soft, greenish] = [0, 0];
  for (let at = 0; at < keyed.data.length; at += 4) {
    const [red = 0, green = 0, blue = 0, alpha = 0] = keyed.data.subarray(at, at + 4);
    if (alpha > 0 && alpha < 255) soft++;
    if (alpha > 0 && green > Math.max(red, blue) + 8) greenish++;
  }
  // Asks for more half transparent pixels than the frame has rows. Otherwise a key that cuts the
  // outline hard would pass the check for green just as well.
  expect(soft).toBeGreaterThan(PORTRAIT.height);
  expect(greenish).toBe(0);
});

it.each<[string, (pen: SKRSContext2D) => void]>([
  ["glasses", (pen) => pen.fillRect(200, 60, 50, 60)],
  [
    "a hand that moves fast",
    (pen) => {
      // Fifty layers of 5%, each one pixel further on. Where all of them overlap they cover about
      // 92%, and to both sides less and less, as with a blurred movement.
      for (let x = 0; x < 50; x++) pen.fillRect(170 + x, 60, 50, 24);
    },
  ],
])("shows no screen through %s", (name, draw) => {
  const { width, height } = PORTRAIT;
  const frame = drawFigure({ backdrop: "#00ff00" });
  const pen = frame.getContext("2d");
  pen.resetTransform();
  pen.fillStyle = name === "glasses" ? "rgba(235,245,255,0.2)" : "rgba(224,172,138,0.05)";
  draw(pen);
  const { data } = pixelsOf(frame);
  new ChromaKey().key({ width, height, data });
  const isGreen = (at: number) => data[at + 3]! > 60 && data[at + 1]! > Math.max(data[at]!, data[at + 2]!) + 40;
  expect(data.filter((_, at) => at % 4 === 0 && isGreen(at))).toHaveLength(0);
});

it("gives fur its own color to its tips", () => {
  const { width, height } = PORTRAIT;
  const frame = createCanvas(width, height);
  const pen = frame.getContext("2d");
  pen.fillStyle = "#0f0";
  pen.fillRect(0, 0, width, height);
  pen.translate(width / 2, height / 2);
  pen.strokeStyle = "#c77a35";
  for (let hair = 0; hair < 700; hair++) {
    // Turning by 2.4 radians each time, close to the golden angle, spreads the 700 hairs evenly
    // without two falling on the same line soon.
    pen.rotate(2.4);
    pen.stroke(new Path2D(`M0,0H${70 + ((hair * 37) % 30)}`));
  }
  const { data } = pixelsOf(frame);
  new ChromaKey().key({ width, height, data });
  const visible = [...data.keys()].filter((at) => at % 4 === 0 && data[at + 3]! > 60);
  // The fur is 199, 122, 53, so green is about 0.61 of red. Above 0.9 the hair has taken on the
  // screen's color.
  const olive = visible.filter((at) => data[at + 1]! > 0.9 * data[at]!);
  // Makes sure that the fur is still there, since the share of olive pixels would also be small if
  // the tips had been cut away.
  expect(visible.length).toBeGreaterThan(20_000);
  expect(olive.length).toBeLessThan(0.04 * visible.length);
});

it("leaves brown hair brown above a face, before a studio's cloth", () => {
  const frame = drawFigure({ frame: { width: 450, height: 675 }, backdrop: "#00b140" });
  const pen = frame.getContext("2d");
  pen.resetTransform();
  pen.fillStyle = "#f2c5bd";
  pen.fillRect(40, 100, 40, 60);
  // Eight rows of hair between the screen and the face. Red leads green by 14 here and by 45 in
  // the face, so the limit of 25 below fails if the hair takes on the face's color.
  pen.fillStyle = "#7d6f62";
  pen.fillRect(40, 92, 40, 8);
  const keyed = smear(pixelsOf(frame), 1);
  new ChromaKey().key(keyed);
  for (const y of [93, 95, 97]) {
    const [red = 0, green = 0, blue = 0] = colorAt(keyed, { x: 60, y });
    expect(Math.max(red, blue) - green).toBeLessThan(25);
  }
});

it("draws no gray line round gray clothes where compression changes a studio's cloth a little", () => {
  const frame = drawFigure({ backdrop: "#00b140" });
  const pen = frame.getContext("2d");
  pen.resetTransform();
  // A border two pixels wide round the gray box, 10, 172, 82 against the screen's 0, 177, 64. The
  // columns 198 and 199 must vanish, and 200 is the first gray one.
  pen.fillStyle = "#0aac52";
  pen.fillRect(198, 58, 54, 64);
  pen.fillStyle = "#404046";
  pen.fillRect(200, 60, 50, 60);
  const keyed = pixelsOf(frame);
  new ChromaKey().key(keyed);
  expect([198, 199, 200].map((x) => colorAt(keyed, { x, y: 90 })[3])).toEqual([0, 0, 255]);
});

it("shows no screen between dark hair and a white dress", () => {
  const frame = drawFigure({ backdrop: "#00b140" });
  const pen = frame.getContext("2d");
  pen.resetTransform();
  pen.fillStyle = "#f2f2ee";
  pen.fillRect(200, 60, 60, 80);
  const gap = pen.createLinearGradient(0, 60, 0, 72);
  gap.addColorStop(0, "#00b140");
  gap.addColorStop(1, "#1d813a");
  pen.fillStyle = gap;
  // A gap three pixels wide that is open to the screen at the top and gets darker downwards, so
  // its lower end no longer has the screen's color.
  pen.fillRect(228, 60, 3, 13);
  const keyed = pixelsOf(frame);
  new ChromaKey().key(keyed);
  const { data } = keyed;
  const isGreen = (at: number) => data[at + 3]! > 60 && data[at + 1]! > Math.max(data[at]!, data[at + 2]!) + 40;
  expect(data.filter((_, at) => at % 4 === 0 && isGreen(at))).toHaveLength(0);
});

it("leaves strands of blond hair beside a red dress, before a studio's cloth", () => {
  const frame = drawFigure({ backdrop: "#00b140" });
  const pen = frame.getContext("2d");
  pen.resetTransform();
  pen.fillStyle = "#c01030";
  pen.fillRect(160, 60, 60, 160);
  for (let x = 0; x < 10; x++) {
    // The strands cover 90%, 70% and 50% in turn. The one checked at x = 227 covers 70% and
    // reaches down to row 150, past the checked row 130.
    pen.fillStyle = `rgba(216, 181, 106, ${0.9 - 0.2 * (x % 3)})`;
    pen.fillRect(220 + x, 60, 1, 100 - ((7 * x) % 20));
  }
  const keyed = pixelsOf(frame);
  new ChromaKey().key(keyed);
  const [, green = 0, blue = 0, alpha = 0] = colorAt(keyed, { x: 227, y: 130 });
  expect(alpha).toBeGreaterThan(100);
  // In the hair's own color green is 75 above blue. A lead of more than 40 rules out a strand that
  // has turned gray or taken on the red of the dress.
  expect(green).toBeGreaterThan(blue + 40);
});

it("leaves a thin black strand whole, which a video makes greener than the screen", () => {
  const frame = drawFigure({ backdrop: "rgb(30, 220, 40)" });
  const pen = frame.getContext("2d");
  pen.resetTransform();
  pen.fillStyle = "#1a1614";
  pen.fillRect(200, 60, 50, 80);
  pen.fillStyle = "rgb(45, 190, 52)";
  pen.fillRect(196, 60, 4, 80);
  // A mix of this screen and the black beside it would keep its red between 26 and 30. Here red is
  // 0, so the strand can't be explained as such a mix, and must still remain visible.
  pen.fillStyle = "rgb(0, 126, 7)";
  pen.fillRect(197, 60, 1, 80);
  const keyed = pixelsOf(frame);
  new ChromaKey().key(keyed);
  expect(colorAt(keyed, { x: 197, y: 100 })[3]).toBeGreaterThan(40);
});

it("leaves long gray hair gray beside a red dress", () => {
  const frame = drawFigure({ backdrop: "#00ff00", x: 9 });
  const pen = frame.getContext("2d");
  pen.resetTransform();
  pen.strokeStyle = "#b8b8bc";
  pen.lineWidth = 1.4;
  for (let x = 0; x < 60; x += 1.7)
    pen.stroke(new Path2D(`M140,60L${170 + x * (1 + (x % 3) / 9)},${280 + (x % 7) * 9}`));
  pen.lineWidth = 80;
  pen.strokeStyle = "#c01030";
  pen.stroke(new Path2D("M140,100V340"));
  const keyed = pixelsOf(frame);
  new ChromaKey().key(keyed);
  const { data } = keyed;
  // Blue is 4 above green in the hair and 32 above it in the dress, so neither is pink by itself.
  // A lead of more than 40 comes from a pixel whose mix was split into the wrong colors.
  const isPink = (at: number) => data[at + 3]! > 60 && data[at + 2]! > data[at + 1]! + 40;
  expect(data.filter((_, at) => at % 4 === 0 && isPink(at))).toHaveLength(0);
});

it.each([
  ["a veil beside a red dress", "#c01030", "#ffffff4d", "#ffffff4d"],
  ["a fast hand behind a blue book", "#2456b8", "#e0ac8a99", "#e0ac8a00"],
])("shows no screen through %s", (_, solid, from, to) => {
  const frame = drawFigure({ backdrop: "#00ff00" });
  const pen = frame.getContext("2d");
  pen.resetTransform();
  pen.fillStyle = solid;
  pen.fillRect(80, 100, 120, 120);
  // Starts at the edge of the solid shape. The veil covers 30% all along, while the hand goes from
  // 60% to nothing over 20 pixels.
  const fading = pen.createLinearGradient(200, 0, 220, 0);
  fading.addColorStop(0, from);
  fading.addColorStop(1, to);
  pen.fillStyle = fading;
  pen.fillRect(200, 130, 20, 30);
  const keyed = pixelsOf(frame);
  new ChromaKey().key(keyed);
  const { data } = keyed;
  const isGreen = (at: number) => data[at + 3]! > 60 && data[at + 1]! > Math.max(data[at]!, data[at + 2]!) + 40;
  expect(data.filter((_, at) => at % 4 === 0 && isGreen(at))).toHaveLength(0);
});

it("leaves a shoe its own color below blue trousers", () => {
  const frame = drawFigure({ backdrop: "#00ff00", x: 9 });
  const pen = frame.getContext("2d");
  pen.resetTransform();
  pen.lineWidth = 40;
  pen.strokeStyle = "#f2f2ee";
  pen.stroke(new Path2D("M100,340L140,300"));
  // With a flat end the trousers stop at about y = 310. A round one would reach 20 pixels further,
  // over the shoe.
  pen.lineCap = "butt";
  pen.strokeStyle = "#2456b8";
  pen.stroke(new Path2D("M150,80L140,310"));
  const keyed = pixelsOf(frame);
  new ChromaKey().key(keyed);
  // The point is 50 pixels from the lower end of the trousers, whose blue must not spread into the
  // white this far.
  expect(colorAt(keyed, { x: 100, y: 340 })).toEqual([242, 242, 238, 255]);
});

it("draws no bright line round green clothes where a video shares its colors among pixels", () => {
  const shareColors = (pixels: Pixels) => {
    const { data, width, height } = pixels;
    const sharp = data.slice();
    const lumaAt = (at: number) => 0.2126 * sharp[at]! + 0.7152 * sharp[at + 1]! + 0.0722 * sharp[at + 2]!;
    for (let y = 0; y < height; y++) {
      for (let x = 0; x < width; x++) {
        // Clearing the lowest bit finds the block of two by two: the pixel 5,7 shares its color
        // with columns 4 and 5 in rows 6 and 7.
        const block = [0, 1].flatMap((row) =>
          [0, 1].map((column) => 4 * (((y & ~1) + row) * width + (x & ~1) + column)),
        );
        const at = 4 * (y * width + x);
        // Each pixel keeps its own brightness and gets the block's average distance from
        // brightness in each channel, so edges stay sharp in light but not in color.
        for (let channel = 0; channel < 3; channel++)
          data[at + channel] =
            lumaAt(at) + block.reduce((sum, next) => sum + sharp[next + channel]! - lumaAt(next), 0) / 4;
      }
    }
    return pixels;
  };
  const { keyed } = key({ backdrop: "#00ff00", shirt: "#228b22", x: 0.503 }, shareColors);
  // Goes through the green bytes, with red one before and alpha two after. The shirt's own green
  // is 105 above its red, so a lead of more than 110 is brighter than the cloth.
  const bright = keyed.data.filter(
    (green, at) => at % 4 === 1 && green > keyed.data[at - 1]! + 110 && keyed.data[at + 2]! > 24,
  );
  // A few are left where the arms touch the shirt.
  expect(bright.length).toBeLessThan(15);
});

it("fades what is nearly the screen's color, so that noise doesn't make it flicker", () => {
  // Forty shirts, one level of blue apart. The first is exactly the screen's color and must
  // vanish, and the last, 39 levels away, must be whole.
  const alphas = Array.from({ length: 40 }, (_, blue) => {
    const { keyed } = key({ backdrop: "#96d78c", shirt: `rgb(150,215,${140 + blue})` });
    return colorAt(keyed, CHEST)[3]!;
  });
  expect([alphas[0], alphas.at(-1)]).toEqual([0, 255]);
  // The slice shifts the list by one, so `index` points to the step before. One level of blue, as
  // noise may add, must change alpha by less than 24.
  expect(Math.max(...alphas.slice(1).map((alpha, index) => Math.abs(alpha - alphas[index]!)))).toBeLessThan(24);
});

it.each([
  ["in the middle", {}, false],
  ["at a side", { x: 0.05 }, true],
])("notices whether a figure %s is cut off", (_, figure, isCut) => {
  expect(reachesSides(key({ backdrop: "#00ff00", ...figure }).keyed)).toBe(isCut);
});

it("measures how high a figure reaches", () => {
  // The height is a share of the frame, and one digit of precision allows a difference of less
  // than 0.05.
  expect(heightOfFigure(key({ backdrop: "#00ff00", y: 0.9, size: 0.5 }).keyed)).toBeCloseTo(0.6, 1);
});

it("takes no limb that moves fast for green clothes, and keeps these from the first frame that shows them", () => {
  // Stays the same for all five frames, so what it takes from one frame can affect the next.
  const videoKey = new ChromaKey();
  const frames = Array.from({ length: 5 }, (_, index) => {
    const frame = drawFigure({ backdrop: "#00b140", shirt: "#6b8e23" });
    const pen = frame.getContext("2d");
    pen.resetTransform();
    pen.fillStyle = "#e0ac8a99";
    // Only in the last two frames. Skin that covers 60% of this screen gives about 134, 174, 108,
    // a green not unlike the shirt's.
    if (index > 2) pen.fillRect(200, 120, 16, 12);
    // Dark red in four frames and green in the last, so this green has no earlier frame to vouch
    // for it and must be kept at once.
    pen.fillStyle = index === 4 ? "#145a32" : "#5a1432";
    pen.fillRect(40, 200, 40, 60);
    const keyed = smear(pixelsOf(frame), 1);
    videoKey.key(keyed);
    const [red = 0, green = 0, blue = 0, alpha = 0] = colorAt(keyed, { x: 208, y: 126 });
    // Stricter than the checks above: any lead of green in a visible pixel counts.
    const isHandGreen = alpha > 60 && green > Math.max(red, blue);
    return { isHandGreen, shirt: colorAt(keyed, CHEST), bag: colorAt(keyed, { x: 60, y: 230 }) };
  });
  expect(frames.filter(({ isHandGreen }) => isHandGreen)).toEqual([]);
  expect(new Set(frames.map(({ shirt }) => shirt.join()))).toEqual(new Set(["107,142,35,255"]));
  expect(frames.at(-1)!.bag).toEqual([20, 90, 50, 255]);
});
