/** Until the state is "local" or "authenticated", the application shows nothing but the welcome window. */
export type LoginState = "checking" | "needs-login" | "local" | "authenticated";

/** What the hub's device authorization reports. */
export type HubAuthState = "unavailable" | "needs-approval" | "connected" | "expired" | "error";

export type OnboardingAction = "show-pet" | "customize" | "photo" | "video" | "wave" | "dance" | "game" | "friends";
