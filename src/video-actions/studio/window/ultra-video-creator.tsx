/*
 * Joins the studio to the real window: it connects the main process and the picture, clip and
 * review functions, and shows what the studio's state calls for. The route's hash chooses the
 * page, and each change of page ends one visit and opens the next on the same studio. Page then
 * goes by the phase, and Bench puts a wait card or the steps on the workbench. The components
 * below reach the studio through StudioContext.
 */
import { useEffect, useState } from "react";
import { useReplacedLook } from "../../../companions/files/window/replaced-look";
import { standardPoseChannels } from "../../../photo/cloud/channels";
import { useFileDrop } from "../../../photo/screens/window/photo-field";
import { translate } from "../../../shell/texts";
import { useHash } from "../../../shell/window/app-router";
import { bridgeFor } from "../../../shell/window/bridge-access";
import { Button } from "../../../ui/button";
import { Notices } from "../../../ui/notice";
import { WorkshopPage, Workspace } from "../../../ui/workbench";
import { videoFullBodyChannels, videoPackChannels, videoReferenceChannels, videoTaskChannels } from "../../channels";
import { reviewUltraVideoAction } from "../../review/window/review-video";
import { studioRouteTexts } from "../studio-route-texts";
import { studioTexts } from "../studio-texts";
import { ActionSteps } from "./action-steps";
import { cloudCopyOf, prepareCharacterCutout, readCharacterPhoto } from "./character-pictures";
import { CharacterSteps } from "./character-steps";
import { NoteCard } from "./note-card";
import { readUltraVideoMetadata } from "./read-clip";
import { StepBar } from "./step-bar";
import styles from "./studio.module.css";
import { StudioStage } from "./studio-stage";
import { activeTaskOf, type StudioPage } from "./studio-state";
import { TaskHistory } from "./task-history";
import { StudioContext, useStudio } from "./use-studio";
import { VideoStudio } from "./video-studio";
import { WaitCard } from "./wait-card";

/**
 * The keys carry the "#" because they are compared with the hash. Any other hash opens the page
 * "auto".
 */
const PAGES: Record<string, StudioPage> = {
  "#/ultra-video/character": "character",
  "#/ultra-video/actions": "actions",
};

/**
 * Looked up by phase, so a new phase needs an entry here.
 */
const TITLES = {
  loading: studioRouteTexts.title,
  repair: studioRouteTexts.title,
  "create-character": studioTexts.createCharacterTitle,
  "create-default-action": studioTexts.firstActionTitle,
  "add-action": studioTexts.addActionTitle,
};

/**
 * The browser adds the "#" itself: "/ultra-video/actions" becomes "#/ultra-video/actions", which
 * is a key of PAGES.
 */
function goToRoute(route: string): void {
  location.hash = route;
}

const createStudio = () =>
  new VideoStudio({
    main: bridgeFor({
      ...videoPackChannels,
      ...videoReferenceChannels,
      ...videoFullBodyChannels,
      ...videoTaskChannels,
      ...standardPoseChannels,
    }),
    readCharacterPhoto,
    cloudCopyOf,
    prepareCharacterCutout,
    readUltraVideoMetadata,
    reviewUltraVideoAction,
    goTo: (page) => goToRoute(`/ultra-video/${page}`),
    notifyIfHidden(title) {
      // Permission is only looked up, not asked for; without it the user gets no message. The
      // language comes from the document, since no component's context is at hand here.
      if (document.hidden && Notification.permission === "granted")
        new Notification(translate(document.documentElement.lang, title));
    },
  });

function Bench() {
  const { state, say } = useStudio();
  const { work, phase } = state;
  // The order of these returns is the order of precedence: damage hides everything else, a picture
  // in the making comes before a video, and the steps appear only when there is nothing to wait
  // for.
  if (phase === "repair")
    return <NoteCard cloth="scarf" title={say(studioTexts.damagedTitle)} text={say(studioTexts.damaged)} />;
  const task = activeTaskOf(state);
  if (work?.kind === "full-body")
    return <WaitCard kind="full-body" startedAt={work.startedAt} isFinishing={work.progress === 100} />;
  // Counts from the creation of the task, not from the opening of the page, so the time waited is
  // still right after the user has been away.
  if (task)
    return <WaitCard kind="video" startedAt={Date.parse(task.createdAt)} isFinishing={task.status === "validating"} />;
  // Other kinds of work leave the steps in view, but the disabled fieldset locks all the form
  // controls inside it.
  return (
    <fieldset disabled={work !== null} className={styles.steps}>
      {phase === "create-character" ? <CharacterSteps /> : <ActionSteps />}
    </fieldset>
  );
}

function Page({ page }: { page: StudioPage }) {
  const { studio, state, say } = useStudio();
  const { phase, work, error } = state;
  // A photo dropped while work runs is ignored. The hook is called in every phase, as hooks must
  // be, but its handlers are attached only while a character is being created.
  const dropTarget = useFileDrop((file) => !work && void studio.characters.choosePhoto(file));
  // Goes by the route and not the phase, so "auto" counts as the first page and leads back to the
  // import.
  const isSecondPage = page === "actions";
  const controls = (
    <div className={styles.controls}>
      {isSecondPage && <TaskHistory />}
      <Button tone="quiet" size="small" onClick={() => goToRoute(isSecondPage ? "/ultra-video/character" : "/import")}>
        <span aria-hidden>←</span> {say(isSecondPage ? studioTexts.backToCharacter : studioTexts.backToImport)}
      </Button>
    </div>
  );
  return (
    <WorkshopPage title={say(TITLES[phase])} controls={controls}>
      <Workspace
        preview={<StudioStage />}
        footer={phase !== "loading" && <StepBar />}
        {...(phase === "create-character" && dropTarget)}
      >
        {phase !== "loading" ? (
          <Bench />
        ) : (
          <Notices error={error && say(error)} notice={error ? null : say(studioTexts.readingExisting)} />
        )}
      </Workspace>
    </WorkshopPage>
  );
}

/** The screen on which a video character is made from a photo, and then its actions. It stays mounted between the two. */
export function UltraVideoCreator() {
  const page = PAGES[useHash()] ?? "auto";
  // The function is passed, not called, so React makes one studio on the first render and keeps
  // it. Calling it here would build another on each render.
  const [studio] = useState(createStudio);
  const { beforeReplacing, question } = useReplacedLook();

  // React runs the clean-up before the next effect, so the old visit is aborted before the new one
  // opens. TaskList depends on that signal to stop listening and to drop a review that is under
  // way.
  useEffect(() => {
    const visit = new AbortController();
    void studio.open(page, visit.signal);
    return () => visit.abort();
  }, [studio, page]);

  return (
    <StudioContext value={{ studio, beforeReplacing }}>
      <Page page={page} />
      {question}
    </StudioContext>
  );
}
