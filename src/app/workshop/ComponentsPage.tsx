import { ChoicesSection } from './components/ChoicesSection';
import { InputsSection } from './components/InputsSection';
import { PickersSection } from './components/PickersSection';
import { SheetsSection } from './components/SheetsSection';
import { SortingSection } from './components/SortingSection';

/** One section for each topic. */
export default function ComponentsPage() {
  return (
    <>
      <SheetsSection />
      <InputsSection />
      <ChoicesSection />
      <PickersSection />
      <SortingSection />
    </>
  );
}
