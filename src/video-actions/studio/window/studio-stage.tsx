/*
 * Draws the stage from the studio's state. Scene tries the cases from the most finished to the
 * least: a saved result, a stored video, a clip being trimmed, the character's cutout, the photo,
 * and at last two example pictures. The first that fits is shown. Cutouts and finished videos
 * share placeFrame, which turns a frame's size and the subject's place in it into CSS variables.
 */
import type { CSSProperties } from "react";
import { StageLabel, StageNote } from "../../../pet-window/workshop/window/workshop-stage";
import type { Size } from "../../../shell/geometry";
import { Badge } from "../../../ui/card";
import { ChromaKeyVideoCanvas } from "../../playback/window/chroma-key-video-canvas";
import { actionNameIn } from "../../records/action-name";
import type { UltraVideoAction } from "../../records/video-action";
import { actionTexts } from "../action-texts";
import { characterTexts } from "../character-texts";
import { SUBJECT_AREA } from "../green-frame-layout";
import { studioTexts as words } from "../studio-texts";
import { ClipPreview } from "./clip-preview";
import { chosenVideoOf } from "./stored-videos";
import styles from "./studio-stage.module.css";
import type { StudioCharacter } from "./studio-state";
import { useStudio } from "./use-studio";

export const EXAMPLE_PHOTOS = {
  human: "/assets/creator/person-example.webp",
  pet: "/assets/creator/animal-example.webp",
};

type Frame = Pick<StudioCharacter, "width" | "height" | "subjectBounds">;

/** The room between the theater's props, in the units of its picture. */
const ROOM = { width: 400, height: 640 };

/** Places a frame of this shape so that the character in it fills the room and stands on the rug. */
function placeFrame({ width, height, subjectBounds: box }: Frame, shape: Size = { width, height }) {
  // The bounds are shares of the frame, so dividing the room by them gives the frame's size, and
  // the smaller result keeps the character inside both ways. For a frame of 720 by 1280 with a box
  // 0.5 wide and 0.8 high, the height allows 640 / 0.8 = 800 and the width 400 / 0.5 * 1280 / 720,
  // about 1422. The frame becomes 800 high, and the character 640 high and 225 wide.
  const frameHeight = Math.min(ROOM.height / box.height, (ROOM.width / box.width) * (height / width));
  // The aspect comes from the shape, which for a video is its own size and may differ from the
  // character's frame. The feet are the lower edge of the box as a share of the height: a box from
  // 0.15 with height 0.8 ends at 0.95.
  const sizes = { "--height": frameHeight, "--aspect": shape.width / shape.height, "--feet": box.y + box.height };
  return sizes as CSSProperties;
}

/**
 * The alt text is empty because the caption already names the picture.
 */
function Snapshot({ place, src, caption }: { place: string; src: string; caption: string }) {
  return (
    <figure className={styles.snapshot} data-place={place}>
      <img src={src} alt="" />
      <figcaption>{caption}</figcaption>
    </figure>
  );
}

function Premiere({ frame, action }: { frame: Frame; action: UltraVideoAction }) {
  const { locale, say } = useStudio();
  const { runtimeAsset, trim, loop } = action;
  const name = actionNameIn(locale, action);
  return (
    <>
      <div className={styles.figure} style={placeFrame(frame, runtimeAsset)}>
        <ChromaKeyVideoCanvas
          src={runtimeAsset.videoUrl}
          trimStart={trim.startSeconds}
          trimEnd={trim.endSeconds}
          loop={loop}
          autoPlay
          showControls
          className={styles.player}
          ariaLabel={say(words.actionPreviewAria, { name })}
        />
      </div>
      <StageLabel name={name}>
        <Badge cloth="teal">{say(loop ? actionTexts.loopPlayback : actionTexts.singlePlayback)}</Badge>
      </StageLabel>
    </>
  );
}

function Scene() {
  const { state, say } = useStudio();
  const { phase, photo, character, source, clip, result } = state;
  const isFirstPage = phase === "create-character";
  if (phase === "loading") return null;
  if (character && result) return <Premiere frame={character} action={result} />;
  // Without any stored video this is undefined, and the stage goes on to the cases below.
  const stored = source === "stored" && !isFirstPage && chosenVideoOf(state);
  if (stored) {
    // Compares by identity, which works because chosenVideoOf returns an object out of
    // state.stored itself. Only a video of the confirmed character may borrow the frame of the
    // character in the studio.
    const isOfCharacter = state.stored.some(({ isConfirmed, actions }) => isConfirmed && actions.includes(stored));
    // Where exactly another character stands in its frame is not known here.
    const frame = isOfCharacter && character ? character : { ...stored.runtimeAsset, subjectBounds: SUBJECT_AREA };
    return <Premiere frame={frame} action={stored} />;
  }
  if (character && clip && source === "upload" && !isFirstPage) {
    return (
      <>
        <ClipPreview clip={clip} character={character} />
        <StageLabel name={say(words.trimPreview)} />
        <StageNote>{say(words.trimPreviewHint)}</StageNote>
      </>
    );
  }
  // Without a character this gives the name of the current one, but it is used only in the branch
  // that has a character.
  const name = say(character && character.origin !== "saved" ? words.newCharacter : characterTexts.currentCharacter);
  const step = <Badge>{say(isFirstPage ? words.stepOne : words.stepTwo)}</Badge>;
  if (character) {
    return (
      <>
        {isFirstPage && <Snapshot place="corner" src={character.sourceDataUrl} caption={say(words.originalPhoto)} />}
        <img src={character.cutoutDataUrl} alt={name} className={styles.figure} style={placeFrame(character)} />
        <StageLabel name={name}>{(isFirstPage || phase === "create-default-action") && step}</StageLabel>
      </>
    );
  }
  // With no character yet, the stage shows the picked photo, or the examples until there is one.
  return (
    <>
      {photo ? (
        <Snapshot place="middle" src={photo.sourceDataUrl} caption={say(words.originalPhoto)} />
      ) : (
        <>
          {/* The upper photo lies on the lower one, so that both captions can be read on a narrow stage. */}
          <Snapshot place="right" src={EXAMPLE_PHOTOS.pet} caption={say(words.examplePet)} />
          <Snapshot place="left" src={EXAMPLE_PHOTOS.human} caption={say(words.exampleHuman)} />
        </>
      )}
      <StageLabel name={say(words.waitingStar)}>{step}</StageLabel>
    </>
  );
}

/** The little theater beside the workbench, with the photo, the character or its video. */
export function StudioStage() {
  return (
    <section className={styles.stage}>
      <Scene />
    </section>
  );
}
