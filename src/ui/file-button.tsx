import { type ComponentProps, useRef } from "react";
import { Button } from "./button";

interface FileButtonProps extends ComponentProps<typeof Button> {
  /** Media types, or extensions with their dot. */
  accept: readonly string[];
  multiple?: boolean;
  onPick(files: [File, ...File[]]): void;
}

/** Opens the file chooser. A chooser that is closed without a choice calls nothing. */
export function FileButton({ accept, multiple, onPick, ...button }: FileButtonProps) {
  const chooser = useRef<HTMLInputElement>(null);
  return (
    <>
      <Button {...button} onClick={() => chooser.current?.click()} />
      <input
        ref={chooser}
        type="file"
        hidden
        multiple={multiple}
        accept={accept.join()}
        onChange={({ target }) => {
          const [first, ...others] = target.files ?? [];
          // Emptied, so that the same files can be picked again.
          target.value = "";
          if (first) onPick([first, ...others]);
        }}
      />
    </>
  );
}
