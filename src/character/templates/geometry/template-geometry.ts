/*
 * Loads the measured geometry of each template and validates it while the module is imported, so a
 * malformed measurement file stops the import with an error instead of spoiling a character later.
 */
import type { TemplateId } from "../template-ids";
import femaleDetective from "./chibi-detective-female-v1.generated.json" with { type: "json" };
import redScarf from "./chibi-detective-red-scarf-v2.generated.json" with { type: "json" };
import detective from "./chibi-detective-v1.generated.json" with { type: "json" };
import { type TemplateGeometry, templateGeometrySchema } from "./geometry-schema";
import chick from "./pet-chick-v1.generated.json" with { type: "json" };
import duckling from "./pet-duckling-v1.generated.json" with { type: "json" };
import hedgehog from "./pet-hedgehog-v1.generated.json" with { type: "json" };
import kitten from "./pet-kitten-v1.generated.json" with { type: "json" };
import pony from "./pet-pony-v1.generated.json" with { type: "json" };
import puppy from "./pet-puppy-v1.generated.json" with { type: "json" };
import songbird from "./pet-songbird-v1.generated.json" with { type: "json" };
import fashionGirl from "./purple-fashion-girl-v1.generated.json" with { type: "json" };

/**
 * Taking `unknown` makes the schema, not the shape inferred from the JSON, decide the type. The
 * schema's objects are strict, so an unexpected key throws as well.
 */
const read = (file: unknown) => templateGeometrySchema.parse(file);

/**
 * The `Record` type forces an entry for every template id, but the compiler can't tell whether a
 * key is paired with its own file.
 */
export const TEMPLATE_GEOMETRY: Record<TemplateId, TemplateGeometry> = {
  "chibi-detective-v1": read(detective),
  "chibi-detective-red-scarf-v2": read(redScarf),
  "purple-fashion-girl-v1": read(fashionGirl),
  "chibi-detective-female-v1": read(femaleDetective),
  "pet-pony-v1": read(pony),
  "pet-kitten-v1": read(kitten),
  "pet-puppy-v1": read(puppy),
  "pet-songbird-v1": read(songbird),
  "pet-chick-v1": read(chick),
  "pet-duckling-v1": read(duckling),
  "pet-hedgehog-v1": read(hedgehog),
};
