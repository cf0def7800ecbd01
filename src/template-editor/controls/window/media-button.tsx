import { type ComponentProps, useRef } from "react";
import { PHOTO_FILE_TYPES } from "../../../photo/image-file";
import { VIDEO_FILE_TYPES } from "../../../photo/video-file";
import { Button } from "../../../ui/button";

/** Lets the user pick photos or a video. A chooser that is closed without a choice calls nothing. */
export function MediaButton({ onPick, ...button }: ComponentProps<typeof Button> & { onPick(files: File[]): void }) {
  const chooser = useRef<HTMLInputElement>(null);
  return (
    <>
      <Button {...button} onClick={() => chooser.current?.click()} />
      <input
        ref={chooser}
        type="file"
        hidden
        multiple
        accept={[...PHOTO_FILE_TYPES, ...VIDEO_FILE_TYPES].join()}
        onChange={({ target }) => {
          const files = [...(target.files ?? [])];
          // Emptied, so that the same files can be picked again.
          target.value = "";
          if (files.length > 0) onPick(files);
        }}
      />
    </>
  );
}
