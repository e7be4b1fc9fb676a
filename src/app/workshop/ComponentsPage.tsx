/*
 * Lays out the sections of the workshop one below the other, as a page that holds no state and
 * passes nothing on to them.
 */
import { ActionsSection } from './components/ActionsSection';
import { ButtonsSection } from './components/ButtonsSection';
import { ChoicesSection } from './components/ChoicesSection';
import { FormSection } from './components/FormSection';
import { IconsSection } from './components/IconsSection';
import { InputsSection } from './components/InputsSection';
import { PickersSection } from './components/PickersSection';
import { PicturesSection } from './components/PicturesSection';
import { SheetsSection } from './components/SheetsSection';
import { SortingSection } from './components/SortingSection';
import { WaitingSection } from './components/WaitingSection';

/** One section for each topic. */
export default function ComponentsPage() {
  // The order here is the order on the page, whereas the imports are sorted by name. A new section
  // needs both an import and a place in this list.
  return (
    <>
      <ButtonsSection />
      <ActionsSection />
      <SheetsSection />
      <FormSection />
      <InputsSection />
      <ChoicesSection />
      <PickersSection />
      <SortingSection />
      <PicturesSection />
      <WaitingSection />
      <IconsSection />
    </>
  );
}
