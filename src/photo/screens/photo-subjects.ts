import type { AnimationState } from "../../rig/clips/clip";
import type { TextTable } from "../../shell/texts";
import type { StandardPoseSpecies } from "../cloud/standard-pose";
import { ANIMAL_PHOTO_MODELER_MESSAGES } from "./texts/animal-texts";
import { HUMAN_PHOTO_MODELER_MESSAGES } from "./texts/person-texts";
import type { photoScreenTexts } from "./texts/screen-texts";

export type SubjectKind = "human" | "animal";
export type SubjectTextKey = keyof typeof HUMAN_PHOTO_MODELER_MESSAGES;

export interface TrialMove {
  state: AnimationState;
  label: keyof typeof photoScreenTexts;
}

/** All in which the person screen and the animal screen differ, apart from the steps that do the work. */
export interface PhotoSubject {
  kind: SubjectKind;
  /** The first is chosen at the start. */
  species: readonly [StandardPoseSpecies, ...StandardPoseSpecies[]];
  texts: TextTable<SubjectTextKey>;
  /** The address of a picture of the pose that can be rigged without the cloud. */
  example: string;
  /** What the finished rig can be asked to show. It greets with the first. */
  moves: readonly [TrialMove, ...TrialMove[]];
  /** A photo that goes to the cloud is first tested for showing the other kind. */
  checksKindForCloud: boolean;
  /** A pose that can't be rigged as it is leads on to the cloud method by itself. */
  turnsToCloud: boolean;
}

export const PERSON: PhotoSubject = {
  kind: "human",
  species: ["human"],
  texts: HUMAN_PHOTO_MODELER_MESSAGES,
  example: "/assets/creator/person-example.webp",
  moves: [
    { state: "skeletalWave", label: "wave" },
    { state: "skeletalWalk", label: "walk" },
    { state: "dance", label: "dance" },
    { state: "jump", label: "jump" },
  ],
  checksKindForCloud: true,
  turnsToCloud: true,
};

export const ANIMAL: PhotoSubject = {
  kind: "animal",
  species: ["quadruped", "rabbit"],
  texts: ANIMAL_PHOTO_MODELER_MESSAGES,
  example: "/assets/creator/animal-example.webp",
  moves: [
    { state: "animalTailWag", label: "wag" },
    { state: "animalQuadWalk", label: "walk" },
    { state: "animalQuadHop", label: "jump" },
    { state: "animalQuadHeadTilt", label: "tilt" },
  ],
  checksKindForCloud: false,
  turnsToCloud: false,
};
