/*
 * Hands components the flow from the context together with values derived from its store and the
 * user's language.
 */
import { createContext, use } from "react";
import { formatMessage } from "../../../shell/texts";
import { useDesktopI18n, useLocalizedMessages } from "../../../shell/window/desktop-i18n";
import { useStore } from "../../../shell/window/use-store";
import { photoScreenTexts } from "../texts/screen-texts";
import type { PhotoFlow } from "./photo-flow";

export const FlowContext = createContext<PhotoFlow | null>(null);

/** The flow around a component, its present state, the words of its screen, and what one picture costs. */
export function useFlow() {
  const flow = use(FlowContext);
  if (!flow) throw new Error("useFlow must be used inside PhotoModeler");
  // The subject's texts come last and win where both have the same key.
  const words = { ...useLocalizedMessages(photoScreenTexts), ...useLocalizedMessages(flow.subject.texts) };
  const state = useStore(flow.store);
  const { locale } = useDesktopI18n();
  // At least three decimals: 0.2 becomes "0.200" in English. A missing estimate counts as 0.
  const dollars = (state.capability.estimatedUsd ?? 0).toLocaleString(locale, { minimumFractionDigits: 3 });
  const price = formatMessage(words.estimatedCost, { cost: `US$${dollars}` });
  return { flow, subject: flow.subject, state, words, price, locale };
}
