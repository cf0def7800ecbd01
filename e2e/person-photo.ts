import { openInChromium } from "../tools/run-in-chromium";
import type * as road from "./person-photo.page";

/** A page with the real models, in which `call` runs the steps of a person's photo on one of its `files`. */
export const openPhotoPage = () =>
  openInChromium<typeof road>(new URL("./person-photo.page.ts", import.meta.url), { hasModels: true });
