import { useLocalizedMessages } from "../../../shell/window/desktop-i18n";
import { WINDOW_TITLES } from "../../../shell/window-texts";
import { WorkshopPage } from "../../../ui/workbench";
import { AnimalPhotoModeler } from "./animal-photo-modeler";

const toCreator = () => location.assign("#/import");

/** The animal screen on a page of its own. The creator finds a person's photo that it hands over. */
export function AnimalModelerPage() {
  return (
    <WorkshopPage title={useLocalizedMessages(WINDOW_TITLES).importWindow}>
      <AnimalPhotoModeler onBack={toCreator} onSwitch={toCreator} />
    </WorkshopPage>
  );
}
