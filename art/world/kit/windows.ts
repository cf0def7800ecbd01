/*
 * Builds windows with what is seen through them, and the cloth that hangs around them. `casement`
 * leads: it sews the frame, has `view` fill the opening with sky and `countryside`, then lays bars
 * and sill on top. `view` clips whatever it is given, which lets the landscape overshoot the
 * opening freely. `curtain` and `scalloped` stand apart and can be hung before any window.
 */
import { cord, outline, points, slab, steps } from "../../felt/outlines";
import { channels } from "../../felt/patterns";
import type { Brush } from "../../felt/piece";
import { type Box, boundsOf, type Polygon } from "../../felt/points";
import { fold } from "../../felt/relief";
import { felt, INK, patch } from "./cloth";
import { type Diorama, prop } from "./diorama";
import { cloud, hills, moon, sky, stars } from "./outdoors";

/** The sky of the hour in an opening, and in it whatever `outside` draws. */
export function view(stage: Diorama, opening: Polygon, outside: () => void): void {
  // The sky is fitted to the bounds of the opening, so its whole range of colors shows at any
  // height.
  const [, top, , bottom] = boundsOf([opening]);
  stage.glowing(0.85, () => {
    stage.piece(opening, patch(INK.blue, { paint: sky(stage.hour, top, bottom) }));
    // Must follow the sky, which would otherwise cover it. The callback draws in the stage's
    // coordinates, not in those of the opening.
    stage.within(opening, outside);
  });
}

/** Two hills under clouds or stars, to fill a window. */
function countryside(stage: Diorama, [left, top, right, bottom]: Box): void {
  const [width, height] = [right - left, bottom - top];
  // Turns shares of the box into places on the stage. In a box 200 wide from x 100, a share of 0.5
  // gives 200 and -0.2 gives 60.
  const fit = (shares: string) =>
    points(shares)
      .map(([u, v]) => `${left + u * width},${top + v * height}`)
      .join(" ");
  // Moon or clouds depend on the lamps, while the sky behind them depends on the hour.
  if (stage.lampsOn) {
    moon(stage, [left + width * 0.74, top + height * 0.27, width / 150]);
    stars(stage, fit("0.16,0.2 0.36,0.36 0.38,0.14 0.14,0.5 0.6,0.56"), 4.6);
  } else {
    cloud(stage, [left + width * 0.28, top + height * 0.42, width / 200]);
    cloud(stage, [left + width * 0.8, top + height * 0.27, width / 260]);
  }
  // The far hills first, then the near ones. Both start and end outside the box and run down past
  // the picture, so they need the clipping that `view` sets up.
  hills(stage, fit("-0.2,0.74 0.2,0.64 0.5,0.76 0.8,0.66 1.2,0.72"), stage.lampsOn ? "#56659c" : "#a4cc90");
  hills(stage, fit("-0.2,0.9 0.3,0.9 0.66,0.79 1.2,0.88"), stage.lampsOn ? "#42548a" : "#80b270");
}

interface CasementStyle {
  /** Panes across and down. */
  panes?: readonly [number, number];
  /** A porthole has no sill. */
  round?: boolean;
}

export function casement(stage: Diorama, area: Box, { panes = [2, 2], round }: CasementStyle = {}): void {
  const [left, top, right, bottom] = area;
  const [width, height] = [right - left, bottom - top];
  // Half the width makes a circle only if the area is square. The frame adds its border of 12 to
  // the radius, so both curves keep the same center.
  const radius = round ? width / 2 : 10;
  stage.piece(slab(left - 12, top - 12, width + 24, height + 24, radius + 12), felt(INK.white, 9));
  view(stage, slab(left, top, width, height, radius), () => countryside(stage, area));
  const bar = felt(INK.white, 3.4);
  // Bars stand between panes, one fewer than there are panes. Two panes in 200 from x 100 put the
  // middle of the bar at 200, and 3.5 is half its thickness. They reach 2 beyond the opening, onto
  // the frame.
  for (const pane of steps(1, panes[0] - 1, 1)) {
    stage.piece(slab(left + (width * pane) / panes[0] - 3.5, top - 2, 7, height + 4, 3), bar);
  }
  for (const pane of steps(1, panes[1] - 1, 1)) {
    stage.piece(slab(left - 2, top + (height * pane) / panes[1] - 3.5, width + 4, 7, 3), bar);
  }
  // Overlaps the lower border of the frame and sticks out 8 beyond it on both sides.
  if (!round) stage.piece(slab(left - 20, bottom + 6, width + 40, 13, 5), felt(INK.white, 8));
}

/** 60 wide and 200 long from its upper left corner, tied back to the left. */
export const curtain = prop((stage, color: string, paint?: Brush) => {
  const bump: Brush = (context) => {
    // The folds come in two sets that narrow towards the tie, from above down to 116 and from
    // below up to 136. The gap between them is where the cord goes.
    for (const x of [12, 27, 42]) {
      fold(context, points(`${x},-3 ${x * 0.8},64 ${x * 0.55},116`), { width: 12 });
      fold(context, points(`${x * 0.8},203 ${x * 0.62},168 ${x * 0.55},136`), { width: 11 });
    }
  };
  const cloth = outline("0,0! 60,0! 52,60 26,128 34,168 37,200! 0,200! 3,124");
  stage.piece(cloth, felt(color, 14, { paint, bump, bumpDepth: 4.6 }));
  stage.piece(cord("-1,124 14,131 28,126", 5), felt(INK.gold, 6));
});

/** Cloth with a scalloped hem, one scallop to a pleat: a valance, an awning, a tablecloth. */
export function scalloped(stage: Diorama, area: Box, pleats: number, color: string, paint?: Brush): void {
  const [left, top, right, bottom] = area;
  const pleat = (right - left) / pleats;
  // The scallops deepen with the pleats but stop at 12: a pleat of 20 dips 6.8, one of 40 would
  // reach 13.6 and gets 12.
  const dip = Math.min(12, pleat * 0.34);
  // Runs from right to left, because the outline comes along the top from the left and returns
  // along the hem. A scallop gives its right corner and two low points. Its left corner is the
  // next one's right, and the last is closed by the final point of `cloth`. `pleats` must be at
  // least 1.
  const hem = steps(0, pleats - 1, 1).map((index) => {
    const x = right - index * pleat;
    return `${x},${bottom - dip}! ${x - pleat * 0.22},${bottom - dip * 0.15} ${x - pleat * 0.78},${bottom - dip * 0.15}`;
  });
  const cloth = outline(`${left},${top}! ${right},${top}! ${hem.join(" ")} ${left},${bottom - dip}!`);
  // The channels use the same pleat width as the hem, so relief and scallops stay in step.
  stage.piece(cloth, felt(color, 10, { paint, bump: channels(left, right, pleat), bumpDepth: pleat * 0.13 }));
}
