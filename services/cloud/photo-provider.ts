// The remote photo provider. It has three services, as the real one does; no job gets further than those.

import { z } from "zod";
import { PHOTO_VIEWS } from "../../src/photo/job/daily-actions";
import { PHOTO_PROVIDER_PATH } from "../../src/photo/job/service-configs";
import { sha256Of } from "../../src/shell/main/digest";
import { drawPerson } from "../../tools/drawn/person";
import type { Counter, Routes } from "./counter";

const PART_IDS = Array.from({ length: 26 }, (_, index) => `part-${index + 1}`);

const taskSchema = z.looseObject({
  taskId: z.enum(["identity-lock", "view-synthesis", "part-decomposition"]),
  appearanceHash: z.string(),
});

/**
 * The digest is taken over the raw bytes, before base64, so a receiver has to decode the data
 * before comparing. The type follows from the name's ending, not from the content.
 */
export function providerArtifact(name: string, content: Buffer | object) {
  const bytes = Buffer.isBuffer(content) ? content : Buffer.from(JSON.stringify(content));
  const sha256 = sha256Of(bytes);
  return {
    name,
    mimeType: name.endsWith(".png") ? "image/png" : "application/json",
    sha256,
    dataBase64: bytes.toString("base64"),
  };
}

/** The task's manifest first, then its pictures. */
export function artifactsOfTask({ taskId, appearanceHash }: z.infer<typeof taskSchema>) {
  // One small drawing serves for all pictures of the task; they differ in name alone.
  const picture = drawPerson(0, { background: "none", scale: 0.125 });
  const deliver = (manifestName: string, manifest: object, pictures: readonly string[]) => [
    providerArtifact(manifestName, { appearanceHash, ...manifest }),
    ...pictures.map((name) => providerArtifact(`${name}.png`, picture)),
  ];
  if (taskId === "identity-lock")
    return deliver("identity-reference.json", { identityLocked: true }, ["identity-front", "identity-face"]);
  if (taskId === "view-synthesis")
    return deliver(
      "view-manifest.json",
      {},
      PHOTO_VIEWS.map((view) => `view-${view}`),
    );
  // `asset` has to equal the name under which the picture is delivered below, such as
  // parts/part-1.png, for the manifest's entries to be found.
  const parts = PART_IDS.map((id) => ({ id, asset: `parts/${id}.png` }));
  return deliver(
    "parts-manifest.json",
    { hiddenPixelsCompleted: true, parts },
    PART_IDS.map((id) => `parts/${id}`),
  );
}

export function photoProviderRoutes(counter: Counter): Routes {
  return {
    async [`POST /${PHOTO_PROVIDER_PATH}`](request) {
      const form = await request.formData();
      // A missing `request` part, broken JSON or an unknown task throws here, before anything is
      // sold, and the server turns that into a 400.
      const task = taskSchema.parse(JSON.parse(await (form.get("request") as Blob).text()));
      // Of the form's parts the names are recorded, not the contents.
      const body = { ...task, fields: [...form.keys()], idempotencyKey: request.headers.get("idempotency-key") };
      // With any flaw the answer still says approved but holds just the first artifact, the
      // manifest, whose pictures are then missing. An undefined end makes `slice` keep them all.
      return counter.sell(request, { item: `task:${task.taskId}`, body }, (flaw) =>
        Response.json({ status: "approved", artifacts: artifactsOfTask(task).slice(0, flaw ? 1 : undefined) }),
      );
    },
  };
}
