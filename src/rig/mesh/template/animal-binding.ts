/*
 * Binds a vertex of an animal's picture to bones in two stages. The chains of the bird or
 * quadruped table compete for it first, and a vertex that none of them reaches falls to the body
 * core, a blend of head and trunk. A body that is core only skips the competition. No state is
 * kept between vertices, so they can be bound in any order.
 */
import type { Point } from "../../../shell/geometry";
import { smoothstep } from "../../../shell/numbers";
import type { VertexWeight } from "../vertex-weights";
import { mixWeights, type TemplateBody, wholly } from "./template-body";
import { type AnimalRegion, BIRD_TEMPLATE_REGIONS, QUADRUPED_TEMPLATE_REGIONS } from "./template-regions";

export interface AnimalBinding {
  region: AnimalRegion | "animal-body";
  weights: VertexWeight[];
}

const BIRD = { regions: BIRD_TEMPLATE_REGIONS, spine: ["root", "chest"], snout: "beak" };
const QUADRUPED = { regions: QUADRUPED_TEMPLATE_REGIONS, spine: ["spineBack", "spineMid", "chest"], snout: "muzzle" };

const planOf = ({ figure }: TemplateBody) => (figure.rigProfile === "bird" ? BIRD : QUADRUPED);

/** A body core is a stiff head on a supple trunk, with a gradual change between them where the neck joint lies. */
function bindCore(vertex: Point, body: TemplateBody): AnimalBinding {
  const { spine, snout } = planOf(body);
  const towardsHead = (point: Point) =>
    body.nearestChainSegment(point, spine).distance - body.nearestChainSegment(point, ["head", snout]).distance;
  // The neck joint's own value is the reference, so the change sits at the neck whatever the
  // animal's proportions.
  const neckLevel = towardsHead(body.joint("neck"));
  // A missing spine or head chain makes the difference infinite, or NaN when both are missing; the
  // root then takes the vertex.
  if (!Number.isFinite(neckLevel)) return { region: "animal-body", weights: wholly(body.figure.skeleton.rootId) };
  const headShare = smoothstep(neckLevel - 0.11, neckLevel + 0.07, towardsHead(vertex));
  const trunk = body.nearestChainSegment(vertex, spine).weights;
  const weights = mixWeights(trunk, wholly(body.boneOrRoot("head")), headShare);
  return { region: headShare >= 0.5 ? "animal-head" : "animal-body", weights };
}

/** The limb, ear or tail that has the best claim to a vertex. */
function bindToClaimant(vertex: Point, body: TemplateBody): AnimalBinding | null {
  let best: AnimalBinding | null = null;
  let bestScore = Number.POSITIVE_INFINITY;
  for (const [region, chain, reach, priority] of planOf(body).regions) {
    const match = body.nearestChainSegment(vertex, chain);
    const score = match.distance / reach - priority;
    // On equal scores the earlier row of the table stands.
    if (match.distance > reach || score >= bestScore) continue;
    best = { region, weights: match.weights };
    bestScore = score;
  }
  return best;
}

export function assignAnimalVertexRegion(vertex: Point, body: TemplateBody): AnimalBinding {
  return (body.isCoreOnly ? null : bindToClaimant(vertex, body)) ?? bindCore(vertex, body);
}
