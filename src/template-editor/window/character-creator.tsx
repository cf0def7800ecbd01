import { lazy, Suspense, useEffect, useState } from "react";
import { usePendingProduction } from "../../photo/job/window/use-pending-production";
import { usePaidPictureGuard } from "../../photo/screens/window/paid-picture-guard";
import { pendingPhotoTarget } from "../../photo/screens/window/pending-photo";
import { useHash } from "../../shell/window/app-router";
import { useLocalizedMessages } from "../../shell/window/desktop-i18n";
import { RouteLoadingIndicator } from "../../ui/route-loading-indicator";
import { WorkshopPage } from "../../ui/workbench";
import { creatorPageTexts } from "../creator-page-texts";
import { CREATOR_MODES, type CreatorMode, ModeTabs } from "./mode-tabs";
import { PhotoTab } from "./photo-tab";
import { TemplateCharacterEditor } from "./template-character-editor";

const PhotoProductionView = lazy(async () => ({
  default: (await import("../../photo/job/window/photo-production-view")).PhotoProductionView,
}));

/** The routes that name a tab. "#/import" alone leaves an open page on the one it shows. */
const TAB_ROUTES: Readonly<Record<CreatorMode, string>> = {
  "template-face": "#/import?with=template",
  "photo-rig": "#/import?with=photo",
};
const tabOf = (hash: string) => CREATOR_MODES.find((mode) => TAB_ROUTES[mode] === hash) ?? null;

/** The import window's page, on which the active companion's character is made. */
export function CharacterCreator() {
  const words = useLocalizedMessages(creatorPageTexts);
  const wantedTab = tabOf(useHash());
  const [subject, setSubject] = useState(pendingPhotoTarget);
  const [production, forgetProduction] = usePendingProduction();
  const [chosenMode, setMode] = useState<CreatorMode | null>(subject ? "photo-rig" : wantedTab);
  const mode = chosenMode ?? (production ? "photo-rig" : "template-face");
  const { guard, question } = usePaidPictureGuard();
  const chooseMode = (chosen: CreatorMode) => {
    // Kept in the address, so that whoever leads here later sees whether this page shows the other tab.
    location.replace(TAB_ROUTES[chosen]);
    setMode(chosen);
    setSubject(null);
  };
  // The window may be open already when the guide or a menu leads to one of its tabs.
  useEffect(() => {
    if (wantedTab) setMode(wantedTab);
  }, [wantedTab]);
  const openVideo = () => location.assign("#/ultra-video/character");
  const startOver = () => {
    forgetProduction();
    setMode("photo-rig");
    setSubject("human");
  };
  const photoTab = production ? (
    <Suspense fallback={<RouteLoadingIndicator label={words.loading} />}>
      <PhotoProductionView {...production} onDiscarded={startOver} />
    </Suspense>
  ) : (
    <PhotoTab subject={subject} guard={guard} onSubject={setSubject} />
  );

  return (
    <WorkshopPage title={words.eyebrow} controls={<ModeTabs mode={mode} onChoose={chooseMode} onVideo={openVideo} />}>
      {mode === "template-face" ? <TemplateCharacterEditor /> : photoTab}
      {question}
    </WorkshopPage>
  );
}
