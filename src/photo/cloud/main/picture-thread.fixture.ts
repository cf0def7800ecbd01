import { type PictureWork, pictureWork } from "./picture-work";

/** In place of `picture-thread.ts`, whose program exists only once it is built: the same work in the test's own thread. */
export const inPictureThread = <Name extends keyof PictureWork>(name: Name, ...values: Parameters<PictureWork[Name]>) =>
  Reflect.apply(pictureWork[name], null, values) as ReturnType<PictureWork[Name]>;
