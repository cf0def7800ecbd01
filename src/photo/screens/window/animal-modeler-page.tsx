import { useLocalizedMessages } from "../../../shell/window/desktop-i18n";
import { WorkshopPage } from "../../../ui/workbench";
import { ANIMAL } from "../photo-subjects";
import { AnimalPhotoModeler } from "./animal-photo-modeler";

const toCreator = () => location.assign("#/import");

/** The animal screen on a page of its own. The creator finds a person's photo that it hands over. */
export function AnimalModelerPage() {
  return (
    <WorkshopPage title={useLocalizedMessages(ANIMAL.texts).title}>
      <AnimalPhotoModeler onBack={toCreator} onSwitch={toCreator} />
    </WorkshopPage>
  );
}
