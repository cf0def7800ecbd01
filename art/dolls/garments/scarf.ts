import { mixHex } from "../../../src/shell/color";
import { radians } from "../../../src/shell/numbers";
import { knit, tassels } from "../../felt/knitting";
import { limbAnchor } from "../../felt/limbs";
import { shadowed } from "../../felt/materials";
import type { Spine, SpinePoint } from "../../felt/points";
import type { Neckwear, Trunk } from "../figure/doll";
import { Lathe, type LatheRows } from "../figure/lathe";
import { isFromBehind } from "../figure/view";

const NECK: LatheRows = [
  [-110, 44, 36],
  [-97, 49, 41],
  [-80, 49, 41],
  [-70, 44, 38],
];
const KNOT_HEIGHT = -84;
const END_LENGTH = 20.7;

/** Where the knot sits round the neck. As the doll turns it slips towards us, or its end would hang out of sight. */
const knotAngle = ({ view }: Trunk, onBack: boolean) => (onBack ? -150 : 24 - view.yaw * 0.95);

/** The center line of a hanging end: three lengths that hang from one another. */
export function scarfEndSpine(trunk: Trunk, onBack: boolean): Spine {
  const neck = new Lathe(trunk, NECK);
  const angle = knotAngle(trunk, onBack);
  const halfWidth = 13.5 * (0.72 + 0.28 * Math.abs(neck.facing(angle, KNOT_HEIGHT)));
  const swings = onBack ? trunk.pose.scarfBack : trunk.pose.scarf.map((swing, index) => swing - 5 + index * 3);
  const spine: SpinePoint[] = [[neck.point(angle, KNOT_HEIGHT, -4)[0], -91, halfWidth]];
  for (const [index, swing] of swings.entries()) {
    const [x, y] = spine.at(-1)!;
    const direction = radians(swing);
    spine.push([
      x - Math.sin(direction) * END_LENGTH,
      y + Math.cos(direction) * END_LENGTH,
      halfWidth + 1 + index * 0.8,
    ]);
  }
  return spine;
}

/** A child's knitted scarf: a ring round the neck, one end on the chest and one on the back. */
function knittedScarf(color: string): Neckwear {
  return {
    end(stage, trunk, onBack) {
      // From straight ahead the end on the back is hidden, and as part of the overlay it would show through.
      if (onBack && trunk.view.yaw === 0) return;
      const spine = scarfEndSpine(trunk, onBack);
      const [x, y] = spine.at(-1)!;
      const swing = (onBack ? trunk.pose.scarfBack : trunk.pose.scarf)[2];
      knit(stage, spine, { color, columns: 4, row: 6.2, anchor: limbAnchor(spine), ...shadowed(0.5, 4.5, 3, 1) });
      tassels(stage, x, y, 14, swing, { count: 5, length: 11, color, thickness: 5 });
    },

    ring(stage, trunk) {
      const neck = new Lathe(trunk, NECK);
      const onBack = isFromBehind(trunk.view);
      const radius = neck.ring(-90).at(-1)![0];
      const wrap = [-90, -50, 0, 50, 90].map((angle): SpinePoint => {
        const nearness = Math.cos(radians(angle));
        return [radius * Math.sin(radians(angle)), (onBack ? -101 : -97) + 17 * nearness, 15 + 4.5 * nearness];
      });
      knit(stage, wrap, { color, columns: 4, row: 6.4, puff: 15, ...shadowed(0.5, 5, 3, 1) });

      const angle = knotAngle(trunk, onBack);
      const facing = neck.facing(angle, KNOT_HEIGHT);
      if (facing < 0.2) return;
      const [x] = neck.point(angle, KNOT_HEIGHT);
      const width = Math.sqrt(facing);
      const knot: Spine = [
        [x, -97, 12 * width],
        [x, -81, 15.5 * width],
        [x - 1, -64, 12.5 * width],
      ];
      const lighter = mixHex(color, "#ffffff", 0.04);
      knit(stage, knot, { color: lighter, columns: 3, row: 6.2, puff: 10, ...shadowed(0.45, 3, 2, 1) });
    },
  };
}

/** Once lit, this reads as the key color that the application recolors. */
export const RED_SCARF = knittedScarf("#de343d");
