// What the red-scarf detective wears instead of the scarf. All of it is seen from the front only.
import { shadowed } from "../../felt/materials";
import { rotation } from "../../felt/matrix";
import { cord, outline, symmetric } from "../../felt/outlines";
import type { Piece } from "../../felt/piece";
import { pillow } from "../../felt/shapes";
import type { Neckwear } from "../figure/doll";
import { draped, LOOSE } from "./tailoring";

/** Once lit, this reads as the key color that the application recolors. */
export const RED_CLOTH: Piece = { color: "#de343d" };

/** A triangle of cloth with its point on the chest. */
export const bandana = (cloth: Piece): Neckwear => ({
  ring(stage) {
    const folds = draped(7, "30,-92 18,-78 2,-72");
    stage.piece(symmetric("0,-92 36,-100! 30,-82 0,-56!"), { ...LOOSE, ...folds, ...cloth });
    stage.piece(cord("-35,-100,5 -20,-91,6 0,-88,6.5 20,-91,6 35,-100,5"), {
      puff: 7,
      ...shadowed(0.4, 2.4, 2),
      ...cloth,
    });
  },
});

/** A roll of cloth, knotted at the side with two perky ends. */
export const neckerchief = (cloth: Piece): Neckwear => ({
  ring(stage) {
    const soft = { puff: 8, ...shadowed(0.45, 3, 2.4), ...cloth };
    stage.piece(cord("-35,-100,5 -20,-91,7 0,-88,7.5 20,-91,7 35,-100,5"), soft);
    for (const angle of [14, -52]) {
      stage.at(rotation(angle, 17, -86), () => stage.piece(outline("17,-88 26,-72 17,-54! 8,-72"), soft));
    }
    stage.piece(pillow(17, -87, 7.5, 8, 2.5), soft);
  },
});
