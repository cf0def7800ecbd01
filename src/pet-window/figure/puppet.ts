import type { SkeletalPose } from "../../rig/clips/clip";
import { RIG_MESH_COLUMNS, RIG_MESH_ROWS } from "../../rig/document/create";
import type { RigDocument } from "../../rig/document/rig-document";
import { FloorContact } from "../../rig/engine/floor-contact";
import { Mesh } from "../../rig/mesh/mesh";
import type { SkeletonDefinition } from "../../rig/skeleton/definition";
import { addShieldBones, addWeaponBones } from "../../rig/skeleton/extra-bones";
import { Skeleton } from "../../rig/skeleton/skeleton";
import { createSpringBones, type SpringBones } from "../../rig/springs/spring-bones";

const FIRST_STEP_SECONDS = 1 / 60;
const SHORTEST_STEP_SECONDS = 1 / 240;
/** After a longer pause the figure was drawn some other way, and the old swing means nothing. */
const LONGEST_PAUSE_MS = 250;

/** The moving parts of one character: its bones, its mesh and its springs. */
export class Puppet {
  readonly skeleton: Skeleton;
  readonly mesh: Mesh;
  readonly floor: FloorContact;
  /** The side that a figure seen from the side looks to. */
  readonly looksTo: "left" | "right";
  readonly #springs: SpringBones;
  #swungAt = Number.NEGATIVE_INFINITY;

  /** Without a rig, the mesh and the springs are the usual ones for the skeleton. */
  constructor(bones: SkeletonDefinition, rig?: RigDocument["rig"]) {
    const definition = addShieldBones(addWeaponBones(bones));
    this.skeleton = new Skeleton(definition);
    this.floor = new FloorContact(this.skeleton);
    this.#springs = createSpringBones(this.skeleton.getAllBoneIds(), rig?.secondaryMotion);
    this.mesh = new Mesh(rig?.mesh.columns ?? RIG_MESH_COLUMNS, rig?.mesh.rows ?? RIG_MESH_ROWS);
    if (rig?.mesh.weightMode === "manual") this.mesh.setWeights(rig.mesh.weights, definition);
    else this.mesh.assignWeights(definition);

    const placeOf = (boneId: string) => this.skeleton.getBone(boneId)?.bindX ?? 0;
    this.looksTo = placeOf("head") > placeOf(definition.rootId) ? "right" : "left";
  }

  /** The pose with the lag of hair, ears and cloth. Call once for each frame. */
  swing(pose: SkeletalPose, now: number): SkeletalPose {
    const pause = now - this.#swungAt;
    const startsAnew = pause > LONGEST_PAUSE_MS;
    if (startsAnew) this.#springs.reset();
    this.#swungAt = now;
    this.#springs.update(startsAnew ? FIRST_STEP_SECONDS : Math.max(SHORTEST_STEP_SECONDS, pause / 1000), pose);
    return this.#springs.apply(pose);
  }
}
