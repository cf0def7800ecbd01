/** Loads and decodes a picture; anonymously, so that pictures of the asset scheme leave a canvas readable. */
export async function loadImage(address: string): Promise<HTMLImageElement> {
  const image = new Image();
  image.crossOrigin = "anonymous";
  image.src = address;
  await image.decode();
  return image;
}
