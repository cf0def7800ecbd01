/*
 * Offers the designed face, the photo and the template's own face as cards, and below them the
 * tools of the one in use. Clicks go to `editor.face`, which changes the draft, and the cards are
 * drawn again from that draft. One file input serves both the photo card and the button in the
 * photo tools. Its file goes to `takePhoto` along with the function that crops it.
 */
import { useRef } from "react";
import { HEAD_FRAMING } from "../../../pet-window/portrait/framing";
import { MAX_PHOTO_FILE_BYTES, PHOTO_FILE_TYPES } from "../../../photo/image-file";
import { formatMessage } from "../../../shell/texts";
import { useLocalizedMessages } from "../../../shell/window/desktop-i18n";
import { Button } from "../../../ui/button";
import { Badge } from "../../../ui/card";
import { Choice, Choices } from "../../../ui/choice";
import { FileChooser } from "../../../ui/file-chooser";
import { GoodToKnow } from "../../../ui/good-to-know";
import { Hint, Step } from "../../../ui/group";
import { dressed, isAnimal } from "../../character-draft";
import { TEMPLATE_EDITOR_MESSAGES } from "../../editor-texts";
import { reachOfTemplate } from "../../face-designer/designer-reach";
import { FaceDesignerPanel } from "../../face-designer/window/face-designer-panel";
import { cropFaceFromPhoto } from "../../face-photo/window/crop-face";
import { FaceBankImporter } from "../../face-photo/window/face-bank-importer";
import { Portrait } from "../../portrait/window/portrait";
import { useEditor } from "../../window/use-editor";

/**
 * The file input belongs to `FaceSourceStep`, so this gets only a callback that opens it.
 */
function PhotoTools({ onChooseFile }: { onChooseFile(): void }) {
  const { template, draft, photoBusy } = useEditor();
  const words = useLocalizedMessages(TEMPLATE_EDITOR_MESSAGES);
  // Animals have wording of their own. Which of the two texts is shown depends on whether the
  // draft already holds a photo face.
  const [choose, replace] = isAnimal(template)
    ? [words.chooseOwnFacePhoto, words.replaceOwnFacePhoto]
    : [words.chooseFacePhoto, words.replaceFacePhoto];
  // The limit is divided by 2 ** 20 to show mebibytes: 20,971,520 bytes would read as 20.
  return (
    <>
      <Button disabled={photoBusy} onClick={onChooseFile}>
        {photoBusy ? words.uploading : draft.photoFace ? replace : choose}
      </Button>
      <Hint>{formatMessage(words.photoPrivacy, { size: MAX_PHOTO_FILE_BYTES / 2 ** 20 })}</Hint>
      {isAnimal(template) && (
        <GoodToKnow>
          <Hint>{formatMessage(words.photoFitRecommendation, { guidance: words.uploadGuidance })}</Hint>
        </GoodToKnow>
      )}
      <FaceBankImporter />
    </>
  );
}

/**
 * Stands on the photo card until there is a photo face to show. The empty `alt` keeps it from
 * being read out beside the card's label.
 */
const CAMERA = <img src="./assets/creator/local-method.webp" alt="" width={96} />;

/** The three places that a face can come from, and the tools of the chosen one. */
export function FaceSourceStep() {
  const { editor, template, draft, photoBusy } = useEditor();
  const words = useLocalizedMessages(TEMPLATE_EDITOR_MESSAGES);
  const chooser = useRef<HTMLInputElement>(null);
  const { faceSource, photoFace, alignment } = draft;
  const animal = isAnimal(template);

  // Each card shows the same draft with only the source exchanged and without glasses, so that the
  // faces can be compared before one is chosen. The draft itself is not changed.
  const faceFrom = (source: typeof faceSource) => (
    <Portrait draft={{ ...dressed(draft, { eyewearId: null }), faceSource: source }} framing={HEAD_FRAMING} />
  );
  // Goes to the designer for people and to the photo for animals.
  const recommended = <Badge>{words.recommended}</Badge>;
  const parts = formatMessage(words.faceBuilderDetail, { count: reachOfTemplate(template).features.length });
  // The source has to be checked too, because turning to the designer leaves the photo and its
  // alignment in the draft.
  const isAligned = faceSource === "uploaded" && photoFace !== null && alignment.source === "mediapipe-face";

  // The photo card returns to a photo that the draft still holds and opens the file chooser only
  // when there is none. The designer stays open to clicks while a photo is cut out: turning to it
  // from another source makes `takePhoto` drop its result. The panels are keyed by template, so a
  // change of template mounts them anew and no local state carries over.
  return (
    <Step
      number={3}
      cloth="scarf"
      title={words.chooseFaceSource}
      aside={isAligned && <Badge cloth="teal">{words.autoAlign}</Badge>}
    >
      <Choices label={words.faceSourceMethods} shape="row">
        <Choice
          picture={faceFrom("face-builder")}
          label={animal ? words.faceBuilderOptional : words.faceBuilder}
          detail={animal ? `${parts} · ${words.animalLayout}` : parts}
          tag={!animal && recommended}
          chosen={faceSource === "face-builder"}
          onClick={() => editor.face.chooseDesigner()}
        />
        <Choice
          picture={photoFace ? faceFrom("uploaded") : CAMERA}
          label={photoBusy ? words.uploading : animal ? words.uploadOwnFace : words.uploadPhoto}
          detail={animal ? words.animalPhotoHint : words.photoAlignHint}
          tag={animal && recommended}
          chosen={faceSource === "uploaded"}
          disabled={photoBusy}
          onClick={() => (photoFace ? editor.face.returnToPhoto() : chooser.current?.click())}
        />
        <Choice
          picture={faceFrom("template-default")}
          label={words.standardFace}
          detail={words.restoreOriginal}
          chosen={faceSource === "template-default"}
          disabled={photoBusy}
          onClick={() => editor.face.chooseStandard()}
        />
      </Choices>
      <FileChooser
        ref={chooser}
        accept={PHOTO_FILE_TYPES}
        disabled={photoBusy}
        onPick={([file]) => void editor.face.takePhoto(file, cropFaceFromPhoto)}
      />
      {faceSource === "face-builder" && <FaceDesignerPanel key={template.id} />}
      {faceSource === "uploaded" && <PhotoTools key={template.id} onChooseFile={() => chooser.current?.click()} />}
      {faceSource === "template-default" && <Hint>{words.standardFaceDescription}</Hint>}
    </Step>
  );
}
