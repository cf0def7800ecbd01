import { decodeImageDataUrl } from "../../companions/files/main/data-url";
import type { CloudPictures } from "../../photo/cloud/main/cloud-pictures";
import { CLOUD_SOURCE_MAX_BYTES, generateFullBodyReference } from "../../photo/cloud/main/picture-requests";
import type { ChannelHandlers } from "../../shell/main/channel-registry";
import type { videoFullBodyChannels } from "../channels";
import { parseUltraVideoFullBodyRequest } from "../records/video-requests";
import { toVideoIpcError } from "./video-errors";

/** Has the cloud complete a photo that does not show its subject from head to foot. */
export function fullBodyHandlers(cloud: CloudPictures): ChannelHandlers<typeof videoFullBodyChannels> {
  return {
    generateUltraVideoFullBody(payload) {
      const request = parseUltraVideoFullBodyRequest(payload);
      if (!request) throw new TypeError("Invalid Ultra full-body generation payload");
      const { requestId, subjectKind } = request;
      return cloud.request(requestId, "ultra-full-body-request-already-running", (client, signal) => {
        const { buffer: source, mimeType: sourceMimeType } = decodeImageDataUrl(
          request.sourceDataUrl,
          CLOUD_SOURCE_MAX_BYTES,
        );
        return generateFullBodyReference({ client, requestId, source, sourceMimeType, subjectKind, signal }).catch(
          toVideoIpcError,
        );
      });
    },
    cancelUltraVideoFullBodyGeneration: (requestId) => typeof requestId === "string" && cloud.cancel(requestId),
  };
}
