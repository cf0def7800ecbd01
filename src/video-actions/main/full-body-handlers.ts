import { decodeImageDataUrl } from "../../companions/files/main/data-url";
import type { PageOwners } from "../../companions/profiles/main/page-owners";
import type { CloudPictures } from "../../photo/cloud/main/cloud-pictures";
import { CLOUD_SOURCE_MAX_BYTES, generateFullBodyReference } from "../../photo/cloud/main/picture-requests";
import { QwenImageProviderError } from "../../photo/cloud/provider-error";
import type { ChannelHandlers } from "../../shell/main/channel-registry";
import type { videoFullBodyChannels } from "../channels";
import { parseRequestId, parseUltraVideoFullBodyRequest } from "../records/video-requests";
import type { FullBodyOrders } from "./full-body-orders";
import { toVideoIpcError } from "./video-errors";

/** Only the waiting ends with a cancel or the window: the cloud would draw and bill the picture all the same. */
const NEVER = new AbortController().signal;

const whenCancelled = (signal: AbortSignal) =>
  new Promise<never>((_, reject) =>
    signal.addEventListener("abort", () => reject(new QwenImageProviderError("qwen-request-cancelled"))),
  );

/** Has the cloud complete a photo that does not show its subject from head to foot. */
export function fullBodyHandlers(
  cloud: CloudPictures,
  orders: FullBodyOrders,
  pages: PageOwners,
  onDrawn: () => void,
): ChannelHandlers<typeof videoFullBodyChannels> {
  return {
    generateUltraVideoFullBody: pages.guard((payload) => {
      const request = parseUltraVideoFullBodyRequest(payload);
      if (!request) throw new TypeError("Invalid Ultra full-body generation payload");
      const { requestId, subjectKind, sourceDataUrl } = request;
      return cloud.request(requestId, "ultra-full-body-request-already-running", (client, signal) => {
        const { buffer: source, mimeType: sourceMimeType } = decodeImageDataUrl(sourceDataUrl, CLOUD_SOURCE_MAX_BYTES);
        const picture = { client, requestId, source, sourceMimeType, subjectKind, signal: NEVER };
        const drawn = orders.place(request, async () => {
          const result = await generateFullBodyReference(picture);
          onDrawn();
          return result;
        });
        return Promise.race([drawn, whenCancelled(signal)]).catch(toVideoIpcError);
      });
    }),
    cancelUltraVideoFullBodyGeneration: (requestId) => typeof requestId === "string" && cloud.cancel(requestId),
    getUltraVideoFullBodyOrder: () => orders.latest(),
    giveUpUltraVideoFullBody: pages.guard(async (requestId) => {
      const id = parseRequestId(requestId);
      if (id) await orders.giveUp(id);
    }),
  };
}
