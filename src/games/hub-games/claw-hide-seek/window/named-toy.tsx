import { clawToyOf } from "../../../claw/toys";
import { ToyPicture } from "../../../claw/window/toy-picture";
import { useRuntimeTranslator } from "../../../window/runtime-translator";

/** The claw machine names its toys in simplified Chinese, and the page's localizer leaves this game's screen alone. */
export function useToyName(): (definitionId: string) => string {
  const translate = useRuntimeTranslator();
  return (definitionId) => translate(clawToyOf(definitionId).displayName);
}

export function NamedToy({ definitionId }: { definitionId: string }) {
  const nameOf = useToyName();
  return <ToyPicture definitionId={definitionId} label={nameOf(definitionId)} />;
}
