import { RIG_MESH_COLUMNS, RIG_MESH_ROWS } from "../../rig/document/create";
import type { RigDocument } from "../../rig/document/rig-document";
import { FloorContact } from "../../rig/engine/floor-contact";
import { Mesh } from "../../rig/mesh/mesh";
import type { SkeletonDefinition } from "../../rig/skeleton/definition";
import { addShieldBones, addWeaponBones } from "../../rig/skeleton/extra-bones";
import { Skeleton } from "../../rig/skeleton/skeleton";
import { createSpringBones, type SpringBones } from "../../rig/springs/spring-bones";

/** The moving parts of one character: its bones, its mesh and its springs. All figures of the character share them. */
export class Puppet {
  readonly skeleton: Skeleton;
  readonly mesh: Mesh;
  readonly floor: FloorContact;
  /** The side that a figure seen from the side looks to. */
  readonly looksTo: "left" | "right";
  readonly #secondaryMotion: RigDocument["rig"]["secondaryMotion"] | undefined;

  /** Without a rig, the mesh and the springs are the usual ones for the skeleton. */
  constructor(bones: SkeletonDefinition, rig?: RigDocument["rig"]) {
    const definition = addShieldBones(addWeaponBones(bones));
    this.skeleton = new Skeleton(definition);
    this.floor = new FloorContact(this.skeleton);
    this.#secondaryMotion = rig?.secondaryMotion;
    this.mesh = new Mesh(rig?.mesh.columns ?? RIG_MESH_COLUMNS, rig?.mesh.rows ?? RIG_MESH_ROWS);
    if (rig?.mesh.weightMode === "manual") this.mesh.setWeights(rig.mesh.weights, definition);
    else this.mesh.assignWeights(definition);

    const placeOf = (boneId: string) => this.skeleton.getBone(boneId)?.bindX ?? 0;
    this.looksTo = placeOf("head") > placeOf(definition.rootId) ? "right" : "left";
  }

  /** At rest. */
  createSprings(): SpringBones {
    return createSpringBones(this.skeleton.getAllBoneIds(), this.#secondaryMotion);
  }
}
