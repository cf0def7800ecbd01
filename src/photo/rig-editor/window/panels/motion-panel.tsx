/*
 * Switches between the timeline of keyframes and the capture from video. The chosen tab is kept in
 * the editor's tools, so it outlives this panel being unmounted, and the desk is merely passed on
 * to the capture tab.
 */
import { Activity } from "react";
import { useLocalizedMessages } from "../../../../shell/window/desktop-i18n";
import { Tabs } from "../../../../ui/tabs";
import { motionTexts } from "../../texts/motion-texts";
import type { CaptureDesk } from "../capture-desk";
import { useEditor } from "../editor-context";
import { CaptureTab } from "./capture-tab";
import { KeyframesTab } from "./keyframes-tab";

export function MotionPanel({ desk }: { desk: CaptureDesk }) {
  const words = useLocalizedMessages(motionTexts);
  const { editor, state } = useEditor();
  const { motionTab } = state.tools;
  // The timeline is mounted only while its tab is chosen, so its folds are closed again on return.
  // Once a capture ends behind the timeline, the hidden tab is unmounted too.
  return (
    <>
      <h2>{words.title}</h2>
      <Tabs
        label={words.title}
        options={(["timeline", "capture"] as const).map((value) => ({ value, label: words[value] }))}
        value={motionTab}
        onChange={(tab) => editor.show({ tools: { motionTab: tab } })}
      />
      {motionTab === "timeline" && <KeyframesTab />}
      {/* Only hidden while a capture runs, which reads its frames from the video in there. */}
      {(motionTab === "capture" || state.busy === "capturing") && (
        <Activity mode={motionTab === "capture" ? "visible" : "hidden"}>
          <CaptureTab desk={desk} />
        </Activity>
      )}
    </>
  );
}
