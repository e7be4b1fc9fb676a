/*
 * Shows the segmented control, checkboxes and radio lists. The segment and the first checkbox keep
 * their values in this component, while the second checkbox and the radio lists get no state from
 * here. The three lists share one look and differ in their flags: a preset choice, a numbered list
 * with several choices, and the answer mode.
 */
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';

import { useTheme } from '@/store/useTheme';
import { AppCheckbox } from '@/ui/inputs/AppCheckbox';
import { AppRadios } from '@/ui/inputs/AppRadios';
import { CheckBox } from '@/ui/inputs/Check';
import { SegmentedControl } from '@/ui/inputs/SegmentedControl';

import { Section } from './Section';

/**
 * The second title holds markup and the third is long, so the lists show how they treat both.
 */
const tides = [
  { title: 'At high tide' },
  { title: 'At <b>low</b> tide' },
  { title: 'Whenever the wind allows it, and the harbour master too' },
];
/**
 * The verdict travels with the items: the buoy is chosen and right, the bell chosen and wrong, the
 * boat neither chosen nor judged.
 */
const answered = [
  { title: 'A buoy', selected: true, isRight: true },
  { title: 'A bell', selected: true, isWrong: true },
  { title: 'A boat' },
];

export function ChoicesSection() {
  const { global, colors } = useTheme();
  // An index into the control's values, so 1 starts on Friends.
  const [segment, setSegment] = useState(1);
  const [isChecked, setChecked] = useState(false);
  // rowDirection needs as const, because in a plain object literal its type would widen to string
  // and no longer fit a prop that takes certain words only.
  const look = {
    rowDirection: 'column' as const,
    backgroundColor: colors.bodyBg,
    itemStyle: { paddingHorizontal: 14 },
    checkedColor: colors.primaryColor,
    rightColor: colors.successColor,
    wrongColor: colors.warningColor,
    elevateSelected: true,
  };
  return (
    <Section title="Choices">
      <SegmentedControl
        values={['Everyone', 'Friends', 'Only me']}
        selectedIndex={segment}
        onChange={({ nativeEvent }) => setSegment(nativeEvent.selectedSegmentIndex)}
        fontStyle={global.textAlt}
        activeFontStyle={global.textAltSemi}
        backgroundColor={colors.bodyBg}
        itemBgColor={colors.bodyFrontBg}
      />
      <AppCheckbox
        label="Keep me signed in"
        isChecked={isChecked}
        onPress={setChecked}
        tintColor={colors.primaryColor}
      />
      <AppCheckbox
        label="Tell me about new posts"
        align="right"
        description="At most once a day"
        onPress={() => undefined}
        tintColor={colors.primaryColor}
      />
      <View style={styles.marks}>
        {[false, true].map(isMarked => (
          <CheckBox key={String(isMarked)} isChecked={isMarked} tintColor={colors.primaryColor} />
        ))}
      </View>
      <AppRadios {...look} radios={tides} selected={[0]} />
      <AppRadios {...look} radios={tides} multiselect numbered />
      <AppRadios {...look} radios={answered} answerMode />
    </Section>
  );
}

const styles = StyleSheet.create({ marks: { flexDirection: 'row', gap: 16 } });
