import { ExplainedFailure } from "../shell/failure";
import { type LocaleRow, rowOf, type TextValues, translate } from "../shell/texts";

/** A fault of the user's picture or video, as opposed to one of ours. `reason` is the sentence to show. */
export class MediaRefusal extends ExplainedFailure {
  constructor(text: LocaleRow, values?: TextValues) {
    super(rowOf((locale) => translate(locale, text, values)));
  }

  /** The same refusal for one file among several. */
  naming({ name }: { name: string }): MediaRefusal {
    return new MediaRefusal(rowOf((locale) => `${name} · ${this.text[locale]}`));
  }
}
