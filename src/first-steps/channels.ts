import type { OnboardingAction } from "../companions/sign-in/login-state";
import { invoke, type } from "../shell/channel-table";

export const guideChannels = {
  /** Returns false for an action that can't be carried out. */
  performOnboardingAction: invoke("companion:onboarding-action", {
    from: ["onboarding"],
    takes: type<[action: OnboardingAction]>(),
    answers: type<boolean>(),
  }),
};
