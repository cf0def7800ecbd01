/*
 * Shows the draft on the workshop stage, drawn by the preview's own engine, with a badge that
 * tells how far its look and face have come. The editor's state is turned into a look for the
 * canvas, and the canvas reports its loading back into the store.
 */
import { useMemo } from "react";
import { TEMPLATE_NAMES } from "../../../character/templates/template-name-texts";
import { PetCanvas } from "../../../pet-window/canvas/window/pet-canvas";
import { StageLabel, StageNote, StageSpinner, WorkshopStage } from "../../../pet-window/workshop/window/workshop-stage";
import type { AnimationState } from "../../../rig/clips/clip";
import { useDesktopI18n, useLocalizedMessages } from "../../../shell/window/desktop-i18n";
import { Badge } from "../../../ui/card";
import { dressed, isFaceReady } from "../../character-draft";
import { TEMPLATE_EDITOR_MESSAGES } from "../../editor-texts";
import { rigSummary } from "../../rig-summary";
import { lookOfDraft } from "../../window/draft-look";
import { isAppearancePending } from "../../window/editor-store";
import { useEditor } from "../../window/use-editor";

/**
 * Keyed by the draft's `faceSource`. The values are message keys, and `as const` keeps them
 * literal so that they can index `words`.
 */
const FACE_TEXTS = {
  uploaded: "uploadedFaceBound",
  "face-builder": "faceBuilderPreview",
  "template-default": "standardFaceActive",
} as const;

/** The draft, alive, as large as there is room for. */
export function PreviewStage({ hoverState }: { hoverState: AnimationState | null }) {
  const state = useEditor();
  const { editor, template, draft, shownDraft, actionOverrides, isCloseUp } = state;
  const { locale } = useDesktopI18n();
  const words = useLocalizedMessages(TEMPLATE_EDITOR_MESSAGES);
  // Memoized so that a render caused by hovering or by a playing action hands the canvas the same
  // look object. Whatever else the look comes to depend on must join the dependency list.
  const look = useMemo(
    () =>
      isCloseUp
        ? // Glasses would hide the lashes and brows that are being designed. From near, sprites would blur: the
          // skeleton's pictures are much finer.
          { ...lookOfDraft(dressed(shownDraft, { eyewearId: null }), actionOverrides), spriteActionStateIds: [] }
        : lookOfDraft(shownDraft, actionOverrides),
    [shownDraft, actionOverrides, isCloseUp],
  );
  const isPending = isAppearancePending(state);

  // The figure follows `shownDraft`, but the badge asks `draft` about the face. A pending
  // appearance takes precedence over both face texts, so the badge names a face source only once
  // nothing is pending and the face is ready.
  return (
    <WorkshopStage
      aria-busy={isPending}
      closeUpOf={isCloseUp ? template : null}
      figure={(scale) => (
        <PetCanvas
          engine={editor.preview.engine}
          look={look}
          scale={scale}
          preloadSpriteState={hoverState}
          reportSurfaceReady={false}
          desktopWindowInteraction={false}
          onAssetLoadingChange={(canvasLoading) => editor.store.set({ canvasLoading })}
        />
      )}
    >
      <StageLabel name={TEMPLATE_NAMES[template.id][locale]} title={rigSummary(locale, template)}>
        <Badge cloth={isPending ? "honey" : "teal"}>
          {isPending && <StageSpinner />}
          {
            words[
              isPending ? "applyingAppearance" : isFaceReady(draft) ? FACE_TEXTS[draft.faceSource] : "waitingForFace"
            ]
          }
        </Badge>
      </StageLabel>
      {look.templateFaceGuide && <StageNote>{words.uploadFitGuide}</StageNote>}
    </WorkshopStage>
  );
}
