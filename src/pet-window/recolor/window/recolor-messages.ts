// A bitmap belongs to whoever has received it last.
import type { TemplateRecolorSettings } from "../../../character/templates/appearance";

export interface RecolorWorkerRequest {
  type: "recolor";
  requestId: number;
  bitmap: ImageBitmap;
  settings: TemplateRecolorSettings;
}

export type RecolorWorkerReply =
  { type: "recolored"; requestId: number; bitmap: ImageBitmap } | { type: "error"; requestId: number; message: string };
