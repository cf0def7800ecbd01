import type { Stage } from "../../felt/stage";
import type { Build } from "./build";
import type { Arm, Leg } from "./limb";
import type { Pose } from "./pose";
import type { View } from "./view";

export const SKIN = "#fcd6ba";

/** What a garment on the trunk needs to know. It is drawn in body units, the origin between the hips. */
export interface Trunk {
  view: View;
  pose: Pose;
}

/** What hair and hats need to know. They are drawn in head units, the eyes at (±39, 42). */
export interface Head {
  view: View;
  pose: Pose;
}

type Layer<Subject> = (stage: Stage, subject: Subject) => void;

/** The layers stand in drawing order. Each is drawn alone too, for the cut-out parts, so each must be whole. */
export interface Costume {
  /** Behind the trunk. In the cut-out it hides the legs like the trunk does, so it must keep clear of them. */
  back?: Layer<Trunk>;
  /** From above the hip to the sole. */
  leg: Layer<Leg>;
  /** From the neck to below the hip joints, which it has to cover. */
  trunk: Layer<Trunk>;
  /** Over the hair. It gives way, with the hair, to a chosen hairstyle. */
  hat?: Layer<Head>;
  /** From the shoulder, with a round end, to the fingertips. */
  arm: Layer<Arm>;
  /** A cap or pad over the top of the sleeve. It moves with the upper arm. */
  shoulder?: Layer<Arm>;
  neckwear?: Neckwear;
  /** Raised knees stay under the hem. Otherwise they come before it, as with a short coat. */
  hasSkirt?: boolean;
}

/** What the application lays over the arms as the skeletal overlay. */
export interface Neckwear {
  /** An end that hangs down the chest (`onBack` false) or the back. */
  end?: (stage: Stage, trunk: Trunk, onBack: boolean) => void;
  /** Round the neck, over the chin and the shoulders. */
  ring: Layer<Trunk>;
}

export interface Hairstyle {
  /** Behind the face and the whole body. All that hangs lower than the chin belongs here. */
  behind: Layer<Head>;
  /** Over the face. */
  front: Layer<Head>;
}

export interface Doll {
  build: Build;
  costume: Costume;
  hair: Hairstyle;
}
