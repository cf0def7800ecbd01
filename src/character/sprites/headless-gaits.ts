/** Walking and running away. Hair hides the back there and can't be erased, so the packs also have them without a head. */
export const hasHeadlessAtlas = (actionId: string) => /^(walk|run)-back(-right)?$/.test(actionId);

export const headlessAtlasName = (actionId: string) => `${actionId}.headless.webp`;
