import { createContext, use } from "react";
import { useLocalizedMessages } from "../../../shell/window/desktop-i18n";
import { useStore } from "../../../shell/window/use-store";
import { photoScreenTexts } from "../texts/screen-texts";
import type { PhotoFlow } from "./photo-flow";

export const FlowContext = createContext<PhotoFlow | null>(null);

/** The flow around a component, its present state, and the words of its screen. */
export function useFlow() {
  const flow = use(FlowContext);
  if (!flow) throw new Error("useFlow must be used inside PhotoModeler");
  const words = { ...useLocalizedMessages(photoScreenTexts), ...useLocalizedMessages(flow.subject.texts) };
  return { flow, subject: flow.subject, state: useStore(flow.store), words };
}
