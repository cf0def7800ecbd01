/*
 * Pairs each picture the combat game needs with the painter that makes it: one dusk backdrop from
 * sewRooftop and five effects, each with its own base color. The design width of 800 matches the
 * units in which sewRooftop places its pieces, so the two have to change together.
 */
import { COMBAT_ROOFTOP } from "../../../src/games/combat/combat-art";
import { GAME_FX_SHEETS } from "../../../src/games/kit/art/effect-art";
import { effectJob } from "../kit/effect-painter";
import { burst } from "../kit/effects";
import { stageJob } from "../kit/picture-jobs";
import { barrier, sigil, slash, slipstream } from "./blows";
import { sewRooftop } from "./rooftop";

export const jobs = [
  stageJob("combat", COMBAT_ROOFTOP, sewRooftop, { designWidth: 800, hour: "dusk", quality: 86 }),
  effectJob("combat", GAME_FX_SHEETS.combatSwordSlash, slash, { color: "#ffb43d" }),
  effectJob("combat", GAME_FX_SHEETS.combatGuardBarrier, barrier, { color: "#7fd4f0" }),
  effectJob("combat", GAME_FX_SHEETS.combatParrySigil, sigil, { color: "#ffcb3d" }),
  effectJob("combat", GAME_FX_SHEETS.combatEvadeTrail, slipstream, { color: "#7fe0c8" }),
  effectJob("combat", GAME_FX_SHEETS.combatClashBurst, burst, { color: "#6cc8f0" }),
];
