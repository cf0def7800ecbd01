/**
 * Sets what counts as a video and its greatest size, 268,435,456 bytes.
 */
export const MAX_VIDEO_FILE_BYTES = 256 * 1024 * 1024;
export const VIDEO_FILE_TYPES = ["video/mp4", "video/webm", "video/quicktime", "video/*"];

/**
 * Goes by the type alone; an empty type is no video.
 */
export const isVideoFile = ({ type }: { type: string }) => type.startsWith("video/");
