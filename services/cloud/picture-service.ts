// The image service. It knows an order by its prompt, and of the photo only the color of the clothes.
import { createCanvas, loadImage } from "@napi-rs/canvas";
import { z } from "zod";
import { PHOTO_ACTION_PACK_ACTIONS } from "../../src/character/photo/photo-actions";
import { IMAGE_GENERATION_PATH } from "../../src/photo/cloud/image-config";
import { buildFullBodyPrompt, buildPhotoActionPrompt, buildStandardPosePrompt } from "../../src/photo/cloud/prompts";
import { rgbToHex } from "../../src/shell/color";
import { drawAnimal } from "../../tools/drawn/animals";
import { drawPerson } from "../../tools/drawn/person";
import type { Counter, Routes } from "./counter";
import { endlessBody, type Flaw } from "./faults";
import { drawKeyPose } from "./key-poses";

const GREEN = "#00ff00";
const MAGENTA = "#ff00ff";
const STUDIO_GRAY = "#8d8a86";

/**
 * Loose objects let unknown fields through, so they stay in the recorded body. A content entry may
 * have an image, a text, both or neither.
 */
const orderSchema = z.looseObject({
  model: z.string(),
  input: z.object({
    messages: z.tuple([
      z.object({
        role: z.literal("user"),
        content: z.array(z.object({ image: z.string().startsWith("data:image/"), text: z.string() }).partial()),
      }),
    ]),
  }),
  parameters: z.looseObject({ n: z.int().min(1).max(12) }),
});

interface Subject {
  item: string;
  /** `index` counts the pictures of one order. */
  draw(background: string, index: number): Buffer | Promise<Buffer>;
  /**
   * Without one, `makeFile` uses green.
   */
  background?: string;
}

/** The color of the chest, where the drawn person has it. */
async function shirtIn(photo: string): Promise<string> {
  const image = await loadImage(photo);
  const pen = createCanvas(image.width, image.height).getContext("2d");
  pen.drawImage(image, 0, 0);
  // One pixel in the middle column, 0.36 of the way down: (512, 553) in a picture of 1024 by 1536.
  // Its alpha is ignored.
  const [red = 0, green = 0, blue = 0] = pen.getImageData(image.width >> 1, Math.round(0.36 * image.height), 1, 1).data;
  return rgbToHex([red, green, blue]);
}

/**
 * `drawPerson` gets a first argument that grows by 4 with each picture, so that the pictures of
 * one order differ: three keyframes are drawn with 0, 4 and 8.
 */
const person = (item: string, photo: string, raise: number): Subject => ({
  item,
  draw: async (background, index) =>
    drawPerson(raise + 4 * index, { background, scale: 1, shirt: await shirtIn(photo) }),
});

/** Only the rabbit's ears reach the top tenth of a pose guide. */
async function animalOfGuide(guide: string): Promise<"dog" | "rabbit"> {
  // The guide is squeezed to 100 by 100 on a canvas 10 high, so everything below its top tenth
  // falls outside.
  const pen = createCanvas(100, 10).getContext("2d");
  pen.drawImage(await loadImage(guide), 0, 0, 100, 100);
  // `at % 4 === 0` picks the red channel out of the RGBA bytes; a single pixel with red above 128
  // makes it a rabbit.
  return pen.getImageData(0, 0, 100, 10).data.some((level, at) => at % 4 === 0 && level > 128) ? "rabbit" : "dog";
}

/**
 * Prompts are rebuilt with the application's own builders and compared whole, so a changed wording
 * there is still recognized here. Nothing is drawn yet: drawing waits until `makeFile` calls
 * `draw`.
 */
function subjectOf(prompt: string, images: readonly string[], count: number): Subject {
  const [photo = ""] = images;
  const action = PHOTO_ACTION_PACK_ACTIONS.find((id) => prompt === buildPhotoActionPrompt(id));
  if (action)
    return {
      item: `action:${action}`,
      background: MAGENTA,
      // Ignores the index, so several pictures of one action would be alike.
      draw: async (background) => drawKeyPose(action, background, await shirtIn(photo)),
    };
  const facing = (["left", "right"] as const).find((side) => prompt === buildStandardPosePrompt("quadruped", side));
  if (facing) {
    return {
      item: "standard-pose",
      // A quadruped's order must carry the pose guide as its second image, after the photo.
      draw: async (background) => drawAnimal(await animalOfGuide(images[1]!), { facing, background, scale: 1 }),
    };
  }
  if (prompt === buildStandardPosePrompt("human", "front")) return person("standard-pose", photo, 0);
  if (prompt === buildFullBodyPrompt("human")) return person("full-body", photo, -35);
  if (prompt === buildFullBodyPrompt("pet"))
    return { item: "full-body", draw: (background) => drawAnimal("dog", { background, scale: 1 }) };
  // A prompt that matches nothing above is not refused. The number of pictures decides: several
  // are keyframes, a single one is a limb repair.
  return count > 1 ? person("keyframes", photo, 0) : person("limb-repair", photo, 8);
}

async function asJpeg(png: Buffer): Promise<Buffer> {
  const image = await loadImage(png);
  const canvas = createCanvas(image.width, image.height);
  canvas.getContext("2d").drawImage(image, 0, 0);
  return canvas.toBuffer("image/jpeg");
}

/**
 * Gives back a function and not a response, because a response's body can be read just once. The
 * picture is drawn here a single time, and each call wraps the same bytes anew.
 */
async function makeFile(subject: Subject, index: number, flaw?: Flaw): Promise<() => Response> {
  if (flaw === "endless-picture") return endlessBody;
  // The flaw overrides the subject's own background too, so an action on magenta also turns gray.
  const png = await subject.draw(flaw === "wrong-background" ? STUDIO_GRAY : (subject.background ?? GREEN), index);
  const bytes = new Uint8Array(flaw === "jpeg" ? await asJpeg(png) : png);
  return () => new Response(bytes);
}

export function pictureRoutes(counter: Counter): Routes {
  return {
    async [`POST ${IMAGE_GENERATION_PATH}`](request) {
      const body = orderSchema.parse(await request.json());
      const { content } = body.input.messages[0];
      // The prompt is the text of the last content entry, while images are gathered from all
      // entries in their order; `?? []` drops those without one.
      const subject = subjectOf(
        content.at(-1)?.text ?? "",
        content.flatMap(({ image }) => image ?? []),
        body.parameters.n,
      );
      return counter.sell(request, { item: subject.item, body }, async (flaw) => {
        // With this flaw the answer is a normal success whose list of pictures is empty.
        const length = flaw === "no-picture" ? 0 : body.parameters.n;
        // All pictures are drawn at once, yet `Promise.all` keeps their order, so the published
        // addresses follow the index.
        const files = await Promise.all(Array.from({ length }, (_, index) => makeFile(subject, index, flaw)));
        const pictures = files.map((file) => ({ image: counter.publish(request, file) }));
        return Response.json({
          output: { choices: [{ finish_reason: "stop", message: { role: "assistant", content: pictures } }] },
        });
      });
    },
  };
}
