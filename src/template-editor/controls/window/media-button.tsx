/*
 * Opens the shared file button to photos and videos alike.
 */
import type { ComponentProps } from "react";
import { PHOTO_FILE_TYPES } from "../../../photo/image-file";
import { VIDEO_FILE_TYPES } from "../../../photo/video-file";
import { FileButton } from "../../../ui/file-button";

/** Lets the user pick photos or a video. */
export function MediaButton(button: Omit<ComponentProps<typeof FileButton>, "accept">) {
  // `multiple` comes after the spread, so a value among the caller's props can't switch it off.
  return <FileButton {...button} multiple accept={[...PHOTO_FILE_TYPES, ...VIDEO_FILE_TYPES]} />;
}
