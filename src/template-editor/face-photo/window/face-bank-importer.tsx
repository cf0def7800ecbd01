/*
 * Lets the user pick photos or a video, has a face bank built from them and shows which views the
 * draft holds. The media task supplies the signal that cancels a build and keeps its messages. The
 * finished bank goes to the editor, and the hoops are drawn from the draft, not from the result of
 * the build. While `photoBusy` is set, the picker is disabled.
 */
import { FACE_MATERIAL_VIEWS } from "../../../companions/files/template-items";
import { rowOf, translate } from "../../../shell/texts";
import { useDesktopI18n, useLocalizedMessages } from "../../../shell/window/desktop-i18n";
import { Button } from "../../../ui/button";
import { Group, Hint, Row } from "../../../ui/group";
import { Notices } from "../../../ui/notice";
import { MediaButton } from "../../controls/window/media-button";
import { mediaTexts } from "../../media-texts";
import { useEditor } from "../../window/use-editor";
import { useMediaTask } from "../../window/use-media-task";
import { faceBankTexts } from "../face-bank-texts";
import { buildFaceMaterialBank, type FaceBankBuildResult } from "./build-face-bank";
import styles from "./face-bank-importer.module.css";

/**
 * Gives a text for each locale instead of one string, so that the message can follow a change of
 * language. The views are joined by the rules of the locale, in English as "Front, Left, and
 * Right". A second sentence is added when the middle of a picture stood in for a face.
 */
function createdText({ bank, foundEveryFace }: FaceBankBuildResult) {
  return rowOf((locale) => {
    const views = new Intl.ListFormat(locale).format(bank.materials.map(({ view }) => mediaTexts[view][locale]));
    const created = translate(locale, faceBankTexts.faceBankCreated, { views });
    return foundEveryFace ? created : `${created} ${faceBankTexts.faceBankGuessed[locale]}`;
  });
}

/** The user's face from the front and from both sides, each in its hoop. */
export function FaceBankImporter() {
  const { editor, draft, photoBusy } = useEditor();
  const { locale } = useDesktopI18n();
  const words = useLocalizedMessages(faceBankTexts);
  const task = useMediaTask({ cancelled: faceBankTexts.faceBankCancelled, failed: faceBankTexts.faceBankFailed });

  const build = (files: File[]) =>
    task.run(async (signal) => {
      editor.face.setPhotoBusy(true);
      // The flag is cleared whether the build succeeds, fails or is cancelled. In the last two
      // cases the await throws, so the lines below are not reached and the draft keeps the face it
      // had.
      const built = await buildFaceMaterialBank(files, signal).finally(() => editor.face.setPhotoBusy(false));
      editor.face.takeFaceBank(built.bank, built.primary);
      return createdText(built);
    });

  // Without a bank, the hoops stay blank. A single photo taken elsewhere in the editor also leaves
  // a bank, but of one view, so the button speaks of rebuilding only from two views on.
  const materials = draft.faceBank?.materials ?? [];
  return (
    <Group title={words.faceBankTitle} hint={words.faceBankHint}>
      <Hint>{words.faceBankCopy}</Hint>
      <ul className={styles.views} aria-busy={task.isBusy}>
        {FACE_MATERIAL_VIEWS.map((view) => {
          const face = materials.find((material) => material.view === view)?.dataUrl;
          return (
            <li key={view} data-view={view} data-ready={!!face}>
              <span className={styles.hoop}>
                {face ? <img src={face} alt="✓" /> : <span className={styles.blank} />}
              </span>
              {mediaTexts[view][locale]}
            </li>
          );
        })}
      </ul>
      <Row>
        <MediaButton className={styles.build} disabled={photoBusy} onPick={(files) => void build(files)}>
          {task.isBusy ? words.faceBankBuilding : materials.length > 1 ? words.faceBankRebuild : words.faceBankCreate}
        </MediaButton>
        {task.isBusy && (
          <Button tone="quiet" onClick={task.cancel}>
            {mediaTexts.cancel[locale]}
          </Button>
        )}
      </Row>
      <Notices
        error={task.messages.error?.[locale]}
        notice={task.isBusy ? words.faceBankProcessing : task.messages.notice?.[locale]}
      />
    </Group>
  );
}
