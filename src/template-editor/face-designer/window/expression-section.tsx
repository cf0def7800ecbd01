/*
 * Offers the expression presets as a grid, handing over the function that applies one and the
 * function that recognises one in a design. Unlike the styles, the list isn't narrowed by the
 * profile, so the badge and the grid's label both give its full length.
 */
import {
  applyExpressionPreset,
  detectExpressionPreset,
  FACE_EXPRESSION_PRESETS,
} from "../../../character/face/expression-presets";
import { EXPRESSION_PRESET_NAMES } from "../../../character/face/face-preset-texts";
import { formatMessage } from "../../../shell/texts";
import { Badge } from "../../../ui/card";
import { Group } from "../../../ui/group";
import { Presets } from "./designer-controls";
import { useDesigner } from "./use-designer";

export function ExpressionSection() {
  const { words } = useDesigner();
  const count = FACE_EXPRESSION_PRESETS.length;
  return (
    <Group
      title={words.expressionTemplates}
      hint={words.expressionTemplatesHint}
      aside={<Badge cloth="scarf">{formatMessage(words.expressionCount, { count })}</Badge>}
    >
      <Presets
        label={formatMessage(words.expressionsGrid, { count })}
        kind="expression"
        presets={FACE_EXPRESSION_PRESETS}
        names={EXPRESSION_PRESET_NAMES}
        apply={applyExpressionPreset}
        detect={detectExpressionPreset}
      />
    </Group>
  );
}
