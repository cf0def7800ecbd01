/*
 * Joins a visible button to an unseen file input through a ref, so a press on one clicks the other
 * and picked files reach `onPick`.
 */
import { type ComponentProps, useRef } from "react";
import { Button } from "./button";
import { type FileChoice, FileChooser } from "./file-chooser";

/** Opens the file chooser. */
export function FileButton({ accept, multiple, onPick, ...button }: FileChoice & ComponentProps<typeof Button>) {
  const chooser = useRef<HTMLInputElement>(null);
  return (
    <>
      <Button {...button} onClick={() => chooser.current?.click()} />
      <FileChooser ref={chooser} {...{ accept, multiple, onPick }} />
    </>
  );
}
