import type { RecolorWorkerReply, RecolorWorkerRequest } from "./recolor-messages";
import { recoloredCopy } from "./recolor-surface";

function handleRecolorMessage({ requestId, bitmap, settings }: RecolorWorkerRequest): RecolorWorkerReply {
  try {
    return { type: "recolored", requestId, bitmap: recoloredCopy(bitmap, settings).transferToImageBitmap() };
  } catch (error) {
    return { type: "error", requestId, message: (error instanceof Error && error.message) || "后台模板换色失败" };
  } finally {
    bitmap.close();
  }
}

self.onmessage = ({ data }: MessageEvent<RecolorWorkerRequest>) => {
  const reply = handleRecolorMessage(data);
  self.postMessage(reply, { transfer: reply.type === "recolored" ? [reply.bitmap] : [] });
};
