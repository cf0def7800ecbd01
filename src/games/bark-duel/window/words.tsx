/*
 * Renders a notice in the desktop's current language and passes the other span attributes on to
 * Verbatim.
 */
import type { ComponentProps } from "react";
import { useDesktopI18n } from "../../../shell/window/desktop-i18n";
import { Verbatim } from "../../kit/window/verbatim";
import { type Notice, wordsOf } from "../notices";

export function Words({ of, ...rest }: ComponentProps<"span"> & { of: Notice }) {
  return <Verbatim {...rest}>{wordsOf(of, useDesktopI18n().locale)}</Verbatim>;
}
