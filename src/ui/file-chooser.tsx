import type { Ref } from "react";
import { shellChannels } from "../shell/channels";
import { bridgeFor } from "../shell/window/bridge-access";

export interface FileChoice {
  /** Media types, or extensions with their dot. */
  accept: readonly string[];
  multiple?: boolean;
  onPick(files: [File, ...File[]]): void;
}

interface FileChooserProps extends FileChoice {
  ref: Ref<HTMLInputElement>;
  disabled?: boolean;
}

/** Unseen; `click()` on its element opens it. A chooser that is closed without a choice calls nothing. */
export function FileChooser({ accept, onPick, ...input }: FileChooserProps) {
  return (
    <input
      {...input}
      type="file"
      hidden
      accept={accept.join()}
      onClick={() => bridgeFor(shellChannels).reportFileChooser()}
      onChange={({ target }) => {
        const [first, ...others] = target.files ?? [];
        // Emptied, so that the same files can be picked again.
        target.value = "";
        if (first) onPick([first, ...others]);
      }}
    />
  );
}
