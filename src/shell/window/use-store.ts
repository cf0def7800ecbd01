import { useSyncExternalStore } from "react";
import type { StateStore } from "../state-store";

/** The store's present state. The component is drawn again whenever it changes. */
export function useStore<State extends object>(store: StateStore<State>): State {
  return useSyncExternalStore(store.subscribe, () => store.state);
}
