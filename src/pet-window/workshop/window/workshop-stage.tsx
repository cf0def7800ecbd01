import { type ComponentProps, type CSSProperties, type ReactNode, useLayoutEffect, useRef, useState } from "react";
import type { TemplateDefinition } from "../../../character/templates/template-definition";
import type { Size } from "../../../shell/geometry";
import { takeLostFocus } from "../../../ui/lost-focus";
import { placeCamera, ROOM_MARGIN } from "../camera";
import styles from "./workshop-stage.module.css";

function useMeasuredSize() {
  const element = useRef<HTMLDivElement>(null);
  const [size, setSize] = useState<Size | null>(null);
  useLayoutEffect(() => {
    const box = element.current!;
    const watch = new ResizeObserver(() => setSize({ width: box.clientWidth, height: box.clientHeight }));
    watch.observe(box);
    return () => watch.disconnect();
  }, []);
  return [element, size] as const;
}

interface WorkshopStageProps extends ComponentProps<"div"> {
  /** What stands on the rug, in a box of the pet canvas's size at this scale. */
  figure(scale: number): ReactNode;
  /** Shows this template's face from near. */
  closeUpOf?: TemplateDefinition | null;
}

/** The sewing room in which a character is shown while it is made, as large as there is room for. */
export function WorkshopStage({ figure, closeUpOf = null, children, ...rest }: WorkshopStageProps) {
  const [stage, size] = useMeasuredSize();
  const camera = size && placeCamera(size, closeUpOf);
  return (
    <div ref={stage} data-close-up={closeUpOf !== null} className={styles.stage} {...rest}>
      {camera && (
        <div
          className={styles.set}
          style={
            {
              left: camera.left,
              top: camera.top,
              "--scale": camera.scale,
              "--room-margin": `${ROOM_MARGIN * camera.scale}px`,
            } as CSSProperties
          }
        >
          {figure(camera.scale)}
        </div>
      )}
      {children}
    </div>
  );
}

/** The name tag at the top of the stage, with a badge at its far end. */
export function StageLabel({ name, title, children }: { name: string; title?: string; children?: ReactNode }) {
  return (
    <header className={styles.label} title={title}>
      <h2 ref={takeLostFocus} tabIndex={-1}>
        {name}
      </h2>
      {children}
    </header>
  );
}

export const StageSpinner = () => <span className={styles.spinner} />;

export const StageNote = ({ children }: { children: ReactNode }) => <p className={styles.note}>{children}</p>;
