/*
 * Lets the user choose a picture and a piece count, then start a new game or resume the stored
 * one. Picture and size belong to the parent and change through its callbacks; kept here are only
 * the stored game, read once, and the progress of an upload. A file from the user is prepared
 * asynchronously and then goes through the same `choose` as a built-in picture. Preparation locks
 * the start and the file input, but not the built-in pictures or the resume button, so its outcome
 * can arrive too late.
 */
import { type ChangeEvent, type CSSProperties, useEffect, useRef, useState } from "react";
import { PHOTO_FILE_TYPES } from "../../../photo/image-file";
import { imageRefusalTexts } from "../../../photo/image-file-texts";
import { formatMessage } from "../../../shell/texts";
import { useLocalizedMessages } from "../../../shell/window/desktop-i18n";
import { Button } from "../../../ui/button";
import { Card } from "../../../ui/card";
import { CoveringInput } from "../../../ui/covering-input";
import { Notices } from "../../../ui/notice";
import { FittedStage } from "../../kit/window/fitted-stage";
import { JIGSAW_ART, JIGSAW_PICTURE_SIZE } from "../jigsaw-art";
import { JIGSAW_LABELS, JIGSAW_SIZE_LABELS } from "../jigsaw-phrases";
import { JIGSAW_SIZES, type JigsawSize, jigsawGrid, placedCount } from "../jigsaw-rules";
import { JIGSAW_TEXTS } from "../jigsaw-texts";
import { JIGSAW_PICTURES, type JigsawPicture } from "../pictures";
import { formatJigsawTime } from "../relay";
import type { SavedJigsaw } from "../saved-jigsaw";
import styles from "./jigsaw-setup.module.css";
import { type PictureRefusal, prepareUploadedPicture } from "./own-picture";
import { Said } from "./said";
import { loadSavedJigsaw } from "./stored-jigsaw";

/**
 * Counted after the file's ending is cut off.
 */
const NAME_MAX_LENGTH = 32;

/**
 * Hands the grid to the style sheet as custom properties, which the CSSProperties type doesn't
 * know, hence the cast.
 */
function gridVariables(size: JigsawSize): CSSProperties {
  const { rows, columns } = jigsawGrid(size);
  return { "--rows": rows, "--columns": columns } as CSSProperties;
}

interface SetupProps {
  picture: JigsawPicture;
  size: JigsawSize;
  onPicture(picture: JigsawPicture): void;
  /**
   * A new size is no choice of picture: an upload in preparation carries on and is still taken
   * afterwards.
   */
  onSize(size: JigsawSize): void;
  onStart(): void;
  onResume(saved: SavedJigsaw): void;
}

export function JigsawSetup({ picture, size, onPicture, onSize, onStart, onResume }: SetupProps) {
  const words = useLocalizedMessages(JIGSAW_TEXTS);
  const refusals = useLocalizedMessages(imageRefusalTexts);
  // The function itself is passed, so storage is read on mount only. "broken" means that something
  // is stored but can't be parsed; null means that nothing is.
  const [saved] = useState(loadSavedJigsaw);
  // null when there is nothing to report, "preparing" during the work, else the key of the refusal
  // to show.
  const [upload, setUpload] = useState<PictureRefusal | "preparing" | null>(null);

  /** A picture takes a while to prepare, and what the user does meanwhile holds. */
  const latestChoice = useRef<object>(null);
  useEffect(
    () => () => {
      // Resuming unmounts this screen, perhaps in the middle of a preparation. With null here the
      // file no longer matches, so its late result is dropped and can't replace the resumed game's
      // picture.
      latestChoice.current = null;
    },
    [],
  );

  // Both kinds of picture end up here. Recording the choice first makes a file still in
  // preparation outdated; resetting `upload` unlocks the start button and removes an earlier
  // refusal.
  function choose(next: JigsawPicture) {
    latestChoice.current = next;
    setUpload(null);
    onPicture(next);
  }

  async function takeFile({ target }: ChangeEvent<HTMLInputElement>) {
    const file = target.files?.[0];
    // So that the same file can be chosen again.
    target.value = "";
    // Without a file the current picture stays, and so does a refusal that is on show.
    if (!file) return;
    setUpload("preparing");
    // Must be set before the await, because the comparison after it tells whether this file is
    // still wanted.
    latestChoice.current = file;
    const prepared = await prepareUploadedPicture(file);
    if (latestChoice.current !== file) {
      // An outdated result never reaches the parent, which otherwise revokes the address, so it
      // has to be released here. A refusal is a string and has nothing to release.
      if (typeof prepared !== "string") URL.revokeObjectURL(prepared.url);
      return;
    }
    // A refusal leaves the picture chosen before in place.
    if (typeof prepared === "string") return setUpload(prepared);
    const { url: src, width, height } = prepared;
    // Only the last ending goes: "lake.summer.jpg" becomes "lake.summer". A name such as ".png"
    // leaves nothing, and the localized default steps in.
    const name = file.name.replace(/\.[^.]*$/, "").slice(0, NAME_MAX_LENGTH) || words.ownName;
    // The object URL is unique, so it can also be the id. `uploaded` makes the parent revoke the
    // address later and keeps the game out of the store.
    choose({
      id: src,
      src,
      name,
      alt: name,
      description: formatMessage(words.ownPicture, { width, height }),
      uploaded: true,
    });
  }

  // A refused upload hides the message about a broken save. That message shows again during a
  // preparation and after a successful choice.
  const trouble = upload && upload !== "preparing" ? refusals[upload] : saved === "broken" ? words.brokenSave : null;
  return (
    <div className={styles.setup} style={{ backgroundImage: `url(${JIGSAW_ART.workshop.src})` }}>
      <FittedStage {...JIGSAW_PICTURE_SIZE} data-runtime-i18n-ignore={picture.uploaded}>
        <img src={picture.src} alt={picture.alt} className={styles.preview} />
        <div className={styles.cuts} style={gridVariables(size)} />
        <p className={styles.caption}>
          <strong>{picture.name}</strong> {picture.description}
        </p>
      </FittedStage>

      <Card className={styles.choices}>
        <h2>{JIGSAW_LABELS.chooseSize}</h2>
        <div role="radiogroup" aria-label={JIGSAW_LABELS.size} className={styles.sizes}>
          {JIGSAW_SIZES.map((count) => (
            <label key={count}>
              <CoveringInput type="radio" name="size" checked={count === size} onChange={() => onSize(count)} />
              <strong>
                <Said what={["pieces", { count }]} />
              </strong>
              {JIGSAW_SIZE_LABELS[count]}
            </label>
          ))}
        </div>
        <p>{JIGSAW_LABELS.howToPlay}</p>
        <Button
          tone="primary"
          size="large"
          autoFocus
          disabled={upload === "preparing"}
          data-testid="jigsaw-start"
          onClick={onStart}
        >
          {JIGSAW_LABELS.start}
        </Button>
        {saved && saved !== "broken" && (
          <Button className={styles.resume} data-testid="jigsaw-resume" onClick={() => onResume(saved)}>
            <img src={saved.picture.src} alt="" />
            <span>
              {JIGSAW_LABELS.resume}
              <small>
                <Said
                  what={[
                    "savedAt",
                    {
                      placed: placedCount(saved.state),
                      total: saved.state.totalPieces,
                      time: formatJigsawTime(saved.state.elapsedMs),
                    },
                  ]}
                />
              </small>
            </span>
          </Button>
        )}
        <Notices error={trouble} />
      </Card>

      <div role="radiogroup" aria-label={JIGSAW_LABELS.pictures} className={styles.pictures}>
        {JIGSAW_PICTURES.map((builtIn) => (
          <label key={builtIn.id}>
            <CoveringInput
              type="radio"
              name="picture"
              checked={builtIn === picture && upload !== "preparing"}
              onChange={() => choose(builtIn)}
            />
            <img src={builtIn.src} alt={builtIn.name} />
          </label>
        ))}
        <label className={styles.upload}>
          <CoveringInput
            type="file"
            accept={PHOTO_FILE_TYPES.join()}
            disabled={upload === "preparing"}
            onChange={takeFile}
          />
          <strong>{upload === "preparing" ? JIGSAW_LABELS.preparing : JIGSAW_LABELS.ownPicture}</strong>
          <Said what={["formats"]} />
        </label>
      </div>
    </div>
  );
}
