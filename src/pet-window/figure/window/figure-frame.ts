import type { FaceMood } from "../../../actions/faces/face-mood";
import type { ExpressionAnchor } from "../../../character/overlays/expression-anchor";
import type { AnimationState } from "../../../rig/clips/clip";
import type { RigSpecies } from "../../../rig/species";
import type { Point, Size } from "../../../shell/geometry";
import type { Context2D } from "../../../shell/window/surface";
import type { PetCharacter } from "../../canvas/window/character-loader";
import type { ActionFurniture } from "../../furniture/action-furniture";
import type { SustainedActivity } from "../../scenes/sustained-activity";
import type { Act } from "../act";
import type { HandSide } from "../grips";
import type { BodyMarks, Hands, ScenePose } from "../scene-pose";

/** What each way of drawing the character is given for one frame. Lengths are logical units. */
export interface FigureFrame {
  context: Context2D;
  now: number;
  /** Since the frame before; infinite when the character was drawn some other way there, or not at all. */
  elapsedMs: number;
  character: PetCharacter;
  /** What the body plays, also while an expression shows on it. */
  state: AnimationState;
  act: Act;
  species: RigSpecies;
  mood: FaceMood | null;
  reducedMotion: boolean;
  setting: Setting;
  /**
   * Set for a figure that another picture shows, which draws the shadow and what the figure holds itself. An "actor"
   * moves there, and fights to the right; on a "portrait" nothing swings.
   */
  cutOut?: "portrait" | "actor";
  /** Where an actor's hands are wanted, as far as its arms reach. */
  hands?: ActorHands;
}

export type ActorHands = Readonly<Partial<Record<HandSide, Point>>>;

/** What the character stands on, sits on or is busy in, and how that moves it from its usual place. */
export interface Setting {
  furniture: ActionFurniture | null;
  activity: SustainedActivity | null;
  /** Where the activity puts a doll's body and her hands. */
  scenePose?: ScenePose;
  /** 1 on the furniture, 0 on the floor. */
  seated: number;
  scale: number;
  offset: Point;
  opacity: number;
}

/** What a scene needs to put its props into a figure's hands. */
export interface PosedBody {
  marks: BodyMarks;
  palms: Hands;
  /** Draws the limbs once more, over a prop. Set only for a figure whose hands the scene has placed. */
  redraw?: (limbs: "arms" | "hands") => void;
}

/** Where the character turned out to be, for what is drawn over it. */
export interface DrawnFigure extends Size {
  /** How the figure was drawn. This changes whenever the picture doesn't follow smoothly from the last frame's. */
  description: string;
  isSprite?: boolean;
  /**
   * Whether a sprite goes the other way than it was drawn. This is no part of the description, since the figure has
   * turned round smoothly.
   */
  isMirrored?: boolean;
  expressionAnchor: ExpressionAnchor | null;
  /** Whether it shows the back of its head, on which no eyes or mouth may be drawn. */
  isFromBehind?: boolean;
  /** Negative for a figure that has turned round, and so is mirrored. */
  scaleX?: number;
  /** The top of the head or the hat. */
  crown?: Point;
  /** Where the blow of the frame's act is. */
  blow?: Point;
  /** Only of a figure on its skeleton. */
  headAnchor?: Point;
  bodyAnchor?: Point;
  /** Whether the figure is in an activity's room, which fills the frame. */
  isInRoom?: boolean;
  /** Only in an activity. */
  posed?: PosedBody;
  /** How fast its fastest joint moves, in units a second. */
  speed?: number;
  /** When a sprite shows its next drawing. Missing where it also moves in between. */
  changesAt?: number;
}
