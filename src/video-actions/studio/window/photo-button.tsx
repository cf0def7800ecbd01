import type { ComponentProps } from "react";
import { PHOTO_FILE_TYPES } from "../../../photo/image-file";
import { usePaidPictureQuestion } from "../../../photo/screens/window/paid-picture-guard";
import { FileButton } from "../../../ui/file-button";
import { useStudio } from "./use-studio";

/** Takes the photo for a character. Where that costs a picture that the cloud was paid for, it asks first. */
export function PhotoButton(look: Omit<ComponentProps<typeof FileButton>, "accept" | "onPick">) {
  const { studio, state } = useStudio();
  const { ask, question } = usePaidPictureQuestion();

  function pick(file: File): void {
    const choose = () => void studio.characters.choosePhoto(file);
    if (state.character?.orderId) ask(choose);
    else choose();
  }
  return (
    <>
      <FileButton {...look} accept={PHOTO_FILE_TYPES} onPick={([file]) => pick(file)} />
      {question}
    </>
  );
}
