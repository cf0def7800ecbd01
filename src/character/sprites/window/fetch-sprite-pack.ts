/*
 * Loads a manifest and passes it on only once validated; a failed request, an HTTP error status,
 * malformed JSON or a manifest fault rejects.
 */
import { type SpritePackManifest, validateSpritePack } from "../sprite-pack";

export async function fetchSpritePack(url: string, signal?: AbortSignal): Promise<SpritePackManifest> {
  const response = await fetch(url, { signal });
  if (!response.ok) throw new Error(`The sprite pack was answered with HTTP ${response.status}`);
  return validateSpritePack(await response.json());
}
