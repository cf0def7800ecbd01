import { clamp } from "../../shell/numbers";
import { roundTo3 } from "./claw-rounding";
import { type ClawAim, type ClawGrade, type ClawState, type GripHint, MAX_ASSIST_LEVEL } from "./claw-state";
import { type ClawToyDefinition, clawToyOf } from "./toys";

/** Below this alignment the claw only brushes the toy. */
export const LEAST_ALIGNMENT = 0.28;

export const clawRequiredGrip = ({ weight }: ClawToyDefinition) => roundTo3(0.57 + (weight - 0.7) * 0.31);

function clawGradeForAlignment(alignment: number): ClawGrade {
  if (alignment >= 0.82) return "perfect";
  if (alignment >= 0.58) return "solid";
  return alignment >= LEAST_ALIGNMENT ? "risky" : "none";
}

/** The claw prefers the nearest toy in its reach, and one that sits further forward. */
function findTarget({ toys, claw, assistLevel }: ClawState) {
  return toys
    .filter((toy) => toy.state === "available")
    .map((toy) => {
      const definition = clawToyOf(toy.definitionId);
      const offCenter = Math.abs(claw.x - toy.x) / (definition.grabRadius + 6 * assistLevel);
      return { toy, definition, offCenter, rank: offCenter - (toy.y - 370) / 1200 };
    })
    .filter(({ offCenter }) => offCenter <= 1)
    .sort((a, b) => a.rank - b.rank || a.toy.y - b.toy.y || (a.toy.id < b.toy.id ? -1 : 1))
    .at(0);
}

/** Returns what a drop at the claw's present place would do. No chance is involved: the drop does just that. */
export function evaluateClawAim(state: ClawState): ClawAim {
  const { assistLevel, strictness = 1 } = state;
  const target = findTarget(state);
  if (!target) {
    return {
      targetToyId: null,
      targetDefinitionId: null,
      grade: "none",
      alignment: 0,
      gripStrength: 0,
      requiredGrip: 0,
      predictedOutcome: "no-target",
      assistLevel,
      guaranteed: false,
    };
  }
  const alignment = roundTo3(Math.max(0, 1 - target.offCenter * strictness));
  const gripStrength = roundTo3(clamp(0.39 + alignment * 0.56 + assistLevel * 0.045, 0, 1.12));
  const requiredGrip = clawRequiredGrip(target.definition);
  const guaranteed = assistLevel >= MAX_ASSIST_LEVEL;
  const holds = guaranteed || (alignment >= LEAST_ALIGNMENT && gripStrength + Number.EPSILON >= requiredGrip);
  const grade = clawGradeForAlignment(alignment);
  return {
    targetToyId: target.toy.id,
    targetDefinitionId: target.definition.id,
    grade: grade === "solid" && !holds ? "risky" : grade,
    alignment,
    gripStrength,
    requiredGrip,
    predictedOutcome: holds ? "success" : "slip",
    assistLevel,
    guaranteed,
  };
}

/** Whatever the machine or the companion shows of a grip before the drop follows from this. */
export function gripHintOf({ strictness }: ClawState, { targetToyId, guaranteed, grade }: ClawAim): GripHint {
  if (!targetToyId) return "none";
  if (guaranteed) return "guaranteed";
  return strictness === undefined ? grade : "by-eye";
}
