import type { ComponentProps } from "react";

/** A name, or a text that is in the user's language already: the phrase translator leaves it alone. */
export function Verbatim(props: ComponentProps<"span">) {
  return <span data-runtime-i18n-ignore="true" {...props} />;
}
