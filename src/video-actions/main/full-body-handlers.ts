/*
 * Checks full-body requests from the pages and hands them to the cloud, which runs the drawing
 * with its own client and abort signal. Each order carries the details by which FullBodyOrders can
 * later list it for the companion it was made for. A picture can still come back after its request
 * was aborted, and is then also announced to the windows. Listing and giving up work on the stored
 * orders, not on the running request.
 */
import { decodeImageDataUrl } from "../../companions/files/main/data-url";
import type { Companions } from "../../companions/main/companions";
import type { CloudPictures } from "../../photo/cloud/main/cloud-pictures";
import type { ImageClient } from "../../photo/cloud/main/image-client";
import { CLOUD_SOURCE_MAX_BYTES, generateFullBodyReference } from "../../photo/cloud/main/picture-requests";
import type { ChannelHandlers } from "../../shell/main/channel-registry";
import { videoFullBodyChannels } from "../channels";
import { parseRequestId, parseUltraVideoFullBodyRequest } from "../records/video-requests";
import type { FullBodyOrders } from "./full-body-orders";
import { toVideoIpcError } from "./video-errors";

/** Has the cloud complete a photo that does not show its subject from head to foot. */
export function fullBodyHandlers(
  cloud: CloudPictures,
  drawings: FullBodyOrders,
  { shell, pages }: Companions,
): ChannelHandlers<typeof videoFullBodyChannels> {
  return {
    generateUltraVideoFullBody: pages.guard((payload) => {
      const request = parseUltraVideoFullBodyRequest(payload);
      if (!request) throw new TypeError("Invalid Ultra full-body generation payload");
      const { requestId, subjectKind, sourceDataUrl, cloudConsent: mayBuy } = request;
      // Read here and not inside `draw`, so that the order is tied to the companion who is active
      // when the request comes in, however late the drawing starts.
      const details = drawings.detailsOf(request);
      const draw = async (client: ImageClient, signal: AbortSignal) => {
        // A source that cannot be decoded rejects the drawing before anything is sent. That error
        // does not pass through toVideoIpcError, which only covers the generation below.
        const { buffer: source, mimeType: sourceMimeType } = decodeImageDataUrl(sourceDataUrl, CLOUD_SOURCE_MAX_BYTES);
        const order = { client, source, sourceMimeType, subjectKind, mayBuy, details, signal };
        const result = await generateFullBodyReference(order).catch(toVideoIpcError);
        // The generation may finish in spite of an abort. The picture is still returned, but the
        // page may have stopped waiting, so its request id is pushed as well.
        if (signal.aborted) {
          cloud.tellOfLate("full-body", result.requestId);
          shell.windows.push(videoFullBodyChannels.onUltraVideoFullBodyArrived, result.requestId);
        }
        return result;
      };
      return cloud.request(requestId, "ultra-full-body-request-already-running", draw);
    }),
    cancelUltraVideoFullBodyGeneration: (requestId) => typeof requestId === "string" && cloud.cancel(requestId),
    // Without the key they wait, since they could not be fetched.
    getUltraVideoFullBodyOrders: async () => (cloud.client ? drawings.list() : []),
    giveUpUltraVideoFullBody: pages.guard(async (requestId) => {
      const id = parseRequestId(requestId);
      // A request id that cannot be parsed is passed over without an error, and no order is
      // settled.
      if (id) await drawings.giveUp(id);
    }),
  };
}
