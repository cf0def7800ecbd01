/*
 * Switches between the choice of a subject and the tool for it, going by the `subject` prop alone.
 * The parent owns that value: a choice, a step back and a switch are all reported through
 * `onSubject`, and the screen changes once the parent passes the new value down.
 */
import { lazy, Suspense } from "react";
import { clearPhotoProductionSession } from "../../photo/job/window/photo-session";
import type { SubjectKind } from "../../photo/screens/photo-subjects";
import type { PaidPictureGuard } from "../../photo/screens/window/paid-picture-guard";
import { useLocalizedMessages } from "../../shell/window/desktop-i18n";
import { RouteLoadingIndicator } from "../../ui/route-loading-indicator";
import { creatorPageTexts } from "../creator-page-texts";
import { PhotoChoice } from "./photo-choice";

/**
 * `lazy` expects a module with a default export, so the named component is wrapped. The import
 * runs when a human subject is first rendered.
 */
const HumanPhotoModeler = lazy(async () => ({
  default: (await import("../../photo/screens/window/human-photo-modeler")).HumanPhotoModeler,
}));
const AnimalPhotoModeler = lazy(async () => ({
  default: (await import("../../photo/screens/window/animal-photo-modeler")).AnimalPhotoModeler,
}));

interface PhotoTabProps {
  /** Null while the user chooses. */
  subject: SubjectKind | null;
  guard: PaidPictureGuard;
  onSubject(subject: SubjectKind | null): void;
}

export function PhotoTab({ subject, guard, onSubject }: PhotoTabProps) {
  const words = useLocalizedMessages(creatorPageTexts);
  if (!subject) return <PhotoChoice onChoose={onSubject} />;
  const isHuman = subject === "human";
  // The two tools are different component types, so a switch unmounts one with its local state.
  const Modeler = isHuman ? HumanPhotoModeler : AnimalPhotoModeler;
  return (
    <Suspense fallback={<RouteLoadingIndicator label={isHuman ? words.loading : words.loadingPetTool} />}>
      <Modeler
        guard={guard}
        onComplete={clearPhotoProductionSession}
        onBack={() => onSubject(null)}
        onSwitch={() => onSubject(isHuman ? "animal" : "human")}
      />
    </Suspense>
  );
}
