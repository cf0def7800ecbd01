/*
 * Shows the canvas with its view buttons, the zoom, a note on the grid and a badge while a cut is
 * being made. `useCutPreview` owns the cut: it derives a request from the draft and passes it to a
 * `CutPreview` when the mode has a use for it. The canvas gets that same preview, while the
 * component itself follows only its state of work. The buttons go through the editor and touch the
 * view or the tools, never the rig.
 */
import { useEffect, useMemo } from "react";
import { buildCutoutRig } from "../../../../rig/cutout/window/build-cutout-rig";
import { layerVeilOf } from "../../../../rig/mesh/layer-veil";
import { logFor } from "../../../../shell/log";
import { asPercent } from "../../../../shell/slider-range";
import { formatMessage } from "../../../../shell/texts";
import { useDesktopI18n, useLocalizedMessages } from "../../../../shell/window/desktop-i18n";
import type { Picture } from "../../../../shell/window/surface";
import { useStore } from "../../../../shell/window/use-store";
import { Button } from "../../../../ui/button";
import { Badge } from "../../../../ui/card";
import { resetView } from "../../canvas-gestures";
import { canHideGrid, drawingOf } from "../../editor-state";
import { frameTexts } from "../../texts/frame-texts";
import { hintTexts } from "../../texts/hint-texts";
import { useEditor } from "../editor-context";
import { CutPreview } from "./cut-preview";
import styles from "./cutting-mat.module.css";
import { EditorCanvas } from "./editor-canvas";

const log = logFor("rig editor");

/** The cut of the picture, made only in the modes that show it. */
function useCutPreview(picture: Picture): CutPreview {
  const { editor, state } = useEditor();
  // A preview belongs to one editor and one picture; when either changes, a new one is made and
  // the effect below releases the old.
  const preview = useMemo(
    () =>
      new CutPreview(
        editor.world.clock,
        // Parts can be corrected before they are switched on.
        ({ cutout, ...options }, signal) =>
          buildCutoutRig(picture, { ...cutout, enabled: true }, undefined, { ...options, signal }),
        (error) => {
          // The log keeps the error itself, while the user gets a general message. `CutPreview`
          // doesn't report failures of builds that it has aborted.
          log.error("The picture could not be cut", error);
          editor.tell({ text: hintTexts.cutFailed, isFailure: true });
        },
      ),
    [editor, picture],
  );
  // Without this, the last cut and a build still under way would outlive the component.
  useEffect(() => () => preview.release(), [preview]);

  const { cutout, layers, triangleLayerIds, skeleton } = state.rig;
  const { mode } = state.view;
  const { manner, isCut } = drawingOf(state);
  // In the parts mode the skeleton is left out, so moving bones doesn't change the request there.
  const seamlessOn = mode !== "parts" && manner === "seamless" ? skeleton : undefined;
  const { mesh } = state.document.rig;
  // The edited triangle layers replace the stored ones of the mesh, so the veil follows painting
  // before it is saved. The memo keeps the request the same object between unrelated renders, such
  // as pointer moves, and the effect below doesn't run for them.
  const request = useMemo(
    () => ({ cutout, seamlessOn, veil: layerVeilOf({ ...mesh, triangleLayerIds }, layers) }),
    [cutout, seamlessOn, mesh, triangleLayerIds, layers],
  );
  const isPosed = mode === "constraints" || mode === "motion";
  // The parts mode needs a cut as soon as a part is selected, even if the cutout is switched off.
  // The posed modes need one only if the drawing is cut at all.
  const isShown = mode === "parts" ? state.tools.selectedPartId !== null : isPosed && isCut;
  useEffect(() => {
    // Leaving these modes doesn't release the cut, so coming back with the same request needs no
    // new build.
    if (isShown) preview.request(request);
  }, [preview, request, isShown]);
  return preview;
}

/** The figure on its mat, with the buttons that change only how it is shown. */
export function CuttingMat({ picture }: { picture: Picture }) {
  const words = useLocalizedMessages(frameTexts);
  const { locale } = useDesktopI18n();
  const { editor, state } = useEditor();
  const preview = useCutPreview(picture);
  const { isCutting } = useStore(preview);
  const { showsGrid, showsBones } = state.tools;
  const { mode, zoom } = state.view;
  const { columns, rows } = state.document.rig.mesh;
  const grid = formatMessage(words[state.rig.weightMode === "auto" ? "automaticGrid" : "paintedGrid"], {
    grid: `${columns}×${rows}`,
  });

  return (
    <div className={styles.mat} aria-busy={isCutting}>
      <EditorCanvas picture={picture} preview={preview} />
      <div className={styles.buttons}>
        <Button size="small" onClick={() => editor.adjust(resetView)}>
          {words.resetView}
        </Button>
        {canHideGrid(mode) && (
          <Button size="small" onClick={() => editor.show({ tools: { showsGrid: !showsGrid } })}>
            {showsGrid ? words.hideGrid : words.showGrid}
          </Button>
        )}
        {mode === "motion" && (
          <Button size="small" onClick={() => editor.show({ tools: { showsBones: !showsBones } })}>
            {showsBones ? words.hideBones : words.showBones}
          </Button>
        )}
      </div>
      <p className={styles.reading}>
        <strong>{asPercent(zoom, locale)}</strong> {grid}
      </p>
      {isCutting && <Badge className={styles.cutting}>✂ {words.cutting}</Badge>}
    </div>
  );
}
