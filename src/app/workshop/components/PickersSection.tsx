/*
 * Puts the pickers side by side with fixed options: dropdowns, multiselect modals, a date picker
 * and a whole selection screen. Only the date is held in state and handed back to its picker; the
 * others report to a handler that does nothing, so what they show after a choice is up to them.
 * The theme supplies colours, and the store supplies the config that the date picker asks for.
 */
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';

import { t } from '@/config/languages/i18n';
import { useAppSelector } from '@/store/hooks';
import { useTheme } from '@/store/useTheme';
import { AppDropDown } from '@/ui/inputs/AppDropDown';
import { AppMultiselectModal } from '@/ui/inputs/AppMultiselectModal';
import { CustomDateTimePicker } from '@/ui/inputs/CustomDateTimePicker';
import SelectScreen from '@/ui/inputs/SelectScreen';

import { Section } from './Section';

const colours = { 0: '', 1: 'Red', 2: 'Blue', 3: 'Green' };
/**
 * Ninety entries, from 1935 (`at` 0) to 2024 (`at` 89). The keys look like integers, so JavaScript
 * lists them in ascending order however they were added.
 */
const years = Object.fromEntries(Array.from({ length: 90 }, (_, at) => [1935 + at, String(1935 + at)]));
/**
 * The position in the list becomes the id, so Dinghy is 0 and Barque is 6; a consumer must not
 * take id 0 for "no boat".
 */
const boats = ['Dinghy', 'Ketch', 'Schooner', 'Yawl', 'Cutter', 'Sloop', 'Barque'].map((name, id) => ({
  id,
  name,
}));
const nothing = () => undefined;
/**
 * Supplies just `goBack`, so SelectScreen can be shown here without a navigator; a call to another
 * navigation method would fail.
 */
const noNavigation = { goBack: nothing };
/**
 * Same boats in the shape SelectScreen reads from its route. The titles carry an HTML entity, as
 * in "Ketch &amp; crew", which has to be decoded before it reads as a plain ampersand.
 */
const selectParams = {
  title: 'Move the reply to',
  items: boats.map(({ id, name }) => ({ ID: id, post_title: `${name} &amp; crew` })),
};

export function PickersSection() {
  const { colors } = useTheme();
  const config = useAppSelector(state => state.config);
  // Undefined until a date is picked, which lets the placeholder "Birthday" be seen first.
  const [date, setDate] = useState<Date>();
  return (
    <Section title="Pickers">
      <AppDropDown
        label="Colour"
        description="Of your sail"
        placeholder="Choose one"
        placeholderStyle={{ color: colors.descLightTextColor }}
        tintColor={colors.textColor}
        options={colours}
        value={0}
        onChange={nothing}
      />
      <AppDropDown
        label="Year"
        tintColor={colors.textColor}
        options={years}
        value={1990}
        onChange={nothing}
      />
      <AppDropDown label="Can’t be changed" options={colours} value={2} isDisabled onChange={nothing} />
      <AppMultiselectModal
        options={boats}
        placeholder="Boats, as many as you like"
        showArrowIcon
        onChange={nothing}
      />
      <AppMultiselectModal
        options={boats}
        placeholder="One boat, after Done"
        allowMultiple={false}
        callOnchangeOnDone
        onChange={nothing}
      />
      <CustomDateTimePicker
        t={t}
        colors={colors}
        config={config}
        placeholderText="Birthday"
        dateFormate="DD MMMM YYYY"
        oldValue={date}
        handleDateInput={setDate}
      />
      <View style={styles.screen}>
        <SelectScreen navigation={noNavigation} route={{ params: selectParams }} />
      </View>
    </Section>
  );
}

/**
 * A fixed height bounds the embedded screen, since the section around it grows with its content
 * and gives it none.
 */
const styles = StyleSheet.create({ screen: { height: 400 } });
