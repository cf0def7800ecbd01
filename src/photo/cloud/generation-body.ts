// What goes to the service's one route for pictures, and what comes back.
import { isRecord } from "../../shell/records";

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
