// Template art is known, so its vertices are bound by the body region they lie in instead of by distance alone.

import { createGridMesh } from "../grid";
import { allTrianglesOnBaseLayer } from "../layers";
import { assignAnimalVertexRegion } from "./animal-binding";
import { assignHumanoidVertexRegion } from "./humanoid-binding";
import { isHumanoid, TemplateBody, type TemplateFigure } from "./template-body";

export const TEMPLATE_RIG_MESH_COLUMNS = 40;
export const TEMPLATE_RIG_MESH_ROWS = 32;

export function computeTemplateRigWeights(
  template: TemplateFigure,
  columns = TEMPLATE_RIG_MESH_COLUMNS,
  rows = TEMPLATE_RIG_MESH_ROWS,
) {
  const body = new TemplateBody(template);
  const bind = isHumanoid(template) ? assignHumanoidVertexRegion : assignAnimalVertexRegion;
  const bindings = createGridMesh(columns, rows).vertices.map((vertex) => bind(vertex, body));
  return {
    weights: bindings.map(({ weights }) => weights),
    regions: bindings.map(({ region }) => region),
    triangleLayerIds: allTrianglesOnBaseLayer(columns, rows),
  };
}
