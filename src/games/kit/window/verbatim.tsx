import type { ComponentProps } from "react";

/** A text with a name that somebody chose: the phrase translator leaves it alone. */
export function Verbatim(props: ComponentProps<"span">) {
  return <span data-runtime-i18n-ignore="true" {...props} />;
}
