/*
 * Turns a companion's id into a still picture that follows its character. A hook asks the bridge
 * for the portrait source, and asks again whenever a character or a profile is reported as
 * changed. The component reduces the answer to a subject string and hands that to the thumbnail
 * along with a function that loads and paints. A new string is what triggers a repaint, so
 * whatever a portrait should react to has to be part of it.
 */
import { type ReactNode, useEffect, useState } from "react";
import { readSkinTone } from "../../../character/face/window/skin-tone";
import { templateById } from "../../../character/templates/template-catalog";
import { characterFileChannels, profileChannels } from "../../../companions/channels";
import type { PortraitSource } from "../../../companions/files/portrait-source";
import { bridgeFor } from "../../../shell/window/bridge-access";
import { templateProjectLoad } from "../../project/window/load-pet-project";
import { lookOfProject } from "../../project/window/project-look";
import { BUST_FRAMING, pictureKey } from "../framing";
import { preparePortrait } from "./paint-portrait";
import { preparePhotoPortrait } from "./photo-portrait";
import { Thumbnail } from "./thumbnail";

/** Undefined until it is known, null for a companion that has no character. */
function usePortraitSource(petId?: string): PortraitSource | null | undefined {
  const [source, setSource] = useState<PortraitSource | null>();
  useEffect(() => {
    const profiles = bridgeFor(profileChannels);
    // Numbers the requests, so that an answer counts only while its request is the newest: with 1
    // and 2 under way, answer 1 is dropped even if it comes last.
    let lastRequest = 0;
    const load = () => {
      const request = ++lastRequest;
      const show = (found: PortraitSource | null) => request === lastRequest && setSource(found);
      profiles.getPortraitSource(petId).then(show, () => show(null));
    };
    load();
    const unsubscribe = [
      bridgeFor(characterFileChannels).onCharacterProjectUpdated(load),
      profiles.onPetProfilesChanged(load),
    ];
    return () => {
      // NaN equals nothing, not even itself, so an answer that arrives after the cleanup can't set
      // the state.
      lastRequest = Number.NaN;
      for (const stop of unsubscribe) stop();
    };
  }, [petId]);
  return source;
}

async function prepare(source: PortraitSource) {
  if ("picture" in source) return preparePhotoPortrait(source.picture, source.rig);
  const { project, face } = source;
  const isDoll = !templateById(project.templateFace.templateId).rigProfile;
  const faceSkinTone = await readSkinTone(face, project.templateFace);
  const look = lookOfProject({ ...templateProjectLoad(project), face, faceSkinTone })!;
  return preparePortrait(look, isDoll ? BUST_FRAMING : "standing");
}

/**
 * The rig is represented by its date of change and pictures by their last characters, which keeps
 * the string short.
 */
const subjectOf = (source: PortraitSource) =>
  "picture" in source
    ? JSON.stringify([pictureKey(source.picture), source.rig?.updatedAt])
    : JSON.stringify([source.project.templateFace, source.face && pictureKey(source.face)]);

interface CompanionPortraitProps {
  /** An id or `THE_ECHOMATE`; the companion on the desktop when absent. */
  petId?: string;
  /** Shown for a companion that has no character yet. */
  children?: ReactNode;
}

/** A companion as it looks now, filling its box: dolls and people down to the chest, animals whole. */
export function CompanionPortrait({ petId, children }: CompanionPortraitProps) {
  const source = usePortraitSource(petId);
  // While the source is still undefined this renders nothing, so the fallback doesn't flash up
  // before the answer is known.
  if (!source) return source === null && children;
  return <Thumbnail subject={subjectOf(source)} prepare={() => prepare(source)} />;
}
