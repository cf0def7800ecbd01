import { type CSSProperties, useLayoutEffect, useMemo, useRef, useState } from "react";
import { TEMPLATE_NAMES } from "../../../character/templates/template-name-texts";
import { PetCanvas } from "../../../pet-window/canvas/window/pet-canvas";
import type { AnimationState } from "../../../rig/clips/clip";
import type { Size } from "../../../shell/geometry";
import { useDesktopI18n, useLocalizedMessages } from "../../../shell/window/desktop-i18n";
import { Badge } from "../../../ui/card";
import { isFaceReady } from "../../character-draft";
import { TEMPLATE_EDITOR_MESSAGES } from "../../editor-texts";
import { rigSummary } from "../../rig-summary";
import { lookOfDraft } from "../../window/draft-look";
import { isAppearancePending } from "../../window/editor-store";
import { useEditor } from "../../window/use-editor";
import { placeCamera } from "../camera";
import styles from "./preview-stage.module.css";

const FACE_TEXTS = {
  uploaded: "uploadedFaceBound",
  "face-builder": "faceBuilderPreview",
  "template-default": "standardFaceActive",
} as const;

function useMeasuredSize() {
  const element = useRef<HTMLDivElement>(null);
  const [size, setSize] = useState<Size | null>(null);
  useLayoutEffect(() => {
    const box = element.current!;
    const watch = new ResizeObserver(() => setSize({ width: box.clientWidth, height: box.clientHeight }));
    watch.observe(box);
    return () => watch.disconnect();
  }, []);
  return [element, size] as const;
}

/** The draft, alive, as large as there is room for. */
export function PreviewStage({ hoverState }: { hoverState: AnimationState | null }) {
  const state = useEditor();
  const { editor, template, draft, shownDraft, actionOverrides, isCloseUp } = state;
  const { locale } = useDesktopI18n();
  const words = useLocalizedMessages(TEMPLATE_EDITOR_MESSAGES);
  const [stage, size] = useMeasuredSize();
  const look = useMemo(
    // From near, sprites would blur: the skeleton's pictures are much finer.
    () => ({ ...lookOfDraft(shownDraft, actionOverrides), ...(isCloseUp && { spriteActionStateIds: [] }) }),
    [shownDraft, actionOverrides, isCloseUp],
  );
  const camera = size && placeCamera(size, isCloseUp ? template : null);
  const isPending = isAppearancePending(state);

  return (
    <div ref={stage} aria-busy={isPending} data-close-up={isCloseUp} className={styles.stage}>
      {camera && (
        <div
          className={styles.set}
          style={{ left: camera.left, top: camera.top, "--scale": camera.scale } as CSSProperties}
        >
          <PetCanvas
            engine={editor.preview.engine}
            look={look}
            scale={camera.scale}
            preloadSpriteState={hoverState}
            reportSurfaceReady={false}
            desktopWindowInteraction={false}
            onAssetLoadingChange={(canvasLoading) => editor.store.set({ canvasLoading })}
          />
        </div>
      )}
      <header className={styles.label} title={rigSummary(locale, template)}>
        <h2>{TEMPLATE_NAMES[template.id][locale]}</h2>
        <Badge cloth={isPending ? "honey" : "teal"}>
          {isPending && <span className={styles.spinner} />}
          {
            words[
              isPending ? "applyingAppearance" : isFaceReady(draft) ? FACE_TEXTS[draft.faceSource] : "waitingForFace"
            ]
          }
        </Badge>
      </header>
      {look.templateFaceGuide && <p className={styles.note}>{words.uploadFitGuide}</p>}
    </div>
  );
}
