// What goes to the service's one route for pictures, and what comes back.
import { MIB } from "../../companions/files/companion-files";
import { isRecord } from "../../shell/records";

/** What the service can be asked to paint on. */
export const CANVASES = { portrait: { width: 1024, height: 1536 }, landscape: { width: 1536, height: 1024 } };
export const GENERATED_IMAGE_MAX_BYTES = 32 * MIB;

/** The prompt follows its pictures, which are data URLs. */
export function generationBody(model: string, images: readonly string[], prompt: string, parameters: object): string {
  const content = [...images.map((image) => ({ image })), { text: prompt }];
  return JSON.stringify({ model, input: { messages: [{ role: "user", content }] }, parameters });
}

/** Every text that an answer holds under the key "image", depth first. */
export function imageUrlsIn(answer: unknown): string[] {
  const urls: string[] = [];
  // A stack of our own: an answer may be nested deeper than calls can be.
  const waiting = [answer];
  while (waiting.length > 0) {
    const value = waiting.pop();
    if (isRecord(value) && typeof value.image === "string") urls.push(value.image);
    if (typeof value === "object" && value !== null)
      for (const member of Object.values(value).reverse()) waiting.push(member);
  }
  return urls;
}
