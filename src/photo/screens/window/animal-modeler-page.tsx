import { useLocalizedMessages } from "../../../shell/window/desktop-i18n";
import { WINDOW_TITLES } from "../../../shell/window-texts";
import { WorkshopPage } from "../../../ui/workbench";
import { AnimalPhotoModeler } from "./animal-photo-modeler";
import { usePaidPictureGuard } from "./paid-picture-guard";

const toCreator = () => location.assign("#/import");

/** The animal screen on a page of its own. The creator finds a person's photo that it hands over. */
export function AnimalModelerPage() {
  const { guard, question } = usePaidPictureGuard();
  return (
    <WorkshopPage title={useLocalizedMessages(WINDOW_TITLES).importWindow}>
      <AnimalPhotoModeler guard={guard} onBack={toCreator} onSwitch={toCreator} />
      {question}
    </WorkshopPage>
  );
}
