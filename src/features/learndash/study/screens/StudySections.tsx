/*
 * Arranges the steps below a lesson or topic and its materials. With both, one section holds two
 * tabs; with one of them, that part stands under a heading of its own; with neither, nothing is
 * drawn. The chosen tab is kept here, so it survives while the layout changes between these forms.
 */
import { type ReactNode, useState } from 'react';
import { StyleSheet, Text, View } from 'react-native';

import { t } from '@/config/languages/i18n';
import { GUTTER } from '@/config/theme/dimensions';
import type { GlobalStyles } from '@/config/theme/globalStyle';
import { HookComponent } from '@/hooks/HookComponent';
import { useTheme } from '@/store/useTheme';
import { SegmentedControl } from '@/ui/inputs/SegmentedControl';

import { CourseMaterials } from '../../CourseMaterials';
import { hookNames, slotsOf } from './slots';
import type { StudyItem } from './StudyPage';
import type { StudyNavigation } from './useStudyPlace';

/**
 * Heads the steps and is also the default for the MaterialsTitle slot. That slot is given no
 * title, so the fallback to the materials label applies there.
 */
const SectionTitle = ({ global, title }: { global: GlobalStyles; title?: string }) => (
  <Text role="heading" style={[global.courseRoundBoxTitle, styles.heading]}>
    {title ?? t('lesson:materials')}
  </Text>
);

interface Props {
  item: StudyItem;
  /**
   * Tested for truthiness: an element that renders nothing would still bring up the tabs or a
   * heading, so pass null when there are no steps.
   */
  steps: ReactNode; // nothing while there are none to show
  stepsTitle: string;
  navigation: StudyNavigation;
}

/** What hangs below a lesson or topic, and what belongs to it: side by side where there is both. */
export function StudySections({ item, steps, stepsTitle, navigation }: Props) {
  const { kind, materials } = item;
  const { global, colors, tagsStyles, baseFontStyle } = useTheme();
  const [tabIndex, setTabIndex] = useState(0);
  const hookApi = hookNames[kind];
  const materialsList = materials ? (
    <CourseMaterials {...{ global, colors, t, navigation, tagsStyles, baseFontStyle, materials, hookApi }} />
  ) : null;
  // Index 0 shows the steps and 1 the materials, in the order of values. Only the chosen one is
  // rendered.
  if (steps && materialsList)
    return (
      <View style={styles.section}>
        <SegmentedControl
          values={[t('lesson:content'), t('lesson:materials')]}
          selectedIndex={tabIndex}
          onChange={({ nativeEvent }) => setTabIndex(nativeEvent.selectedSegmentIndex)}
          fontStyle={global.textAlt}
          activeFontStyle={global.textAltSemi}
          backgroundColor={colors.bodyBg}
          itemBgColor={colors.bodyFrontBg}
        />
        <View style={styles.tab}>{tabIndex === 0 ? steps : materialsList}</View>
      </View>
    );
  if (steps)
    return (
      <View style={styles.section}>
        <SectionTitle global={global} title={stepsTitle} />
        {steps}
      </View>
    );
  return materialsList ? (
    <View style={styles.section}>
      <HookComponent Custom={slotsOf(kind).MaterialsTitle} Default={SectionTitle} global={global} t={t} />
      {materialsList}
    </View>
  ) : null;
}

const styles = StyleSheet.create({
  section: { paddingHorizontal: GUTTER, paddingTop: GUTTER },
  heading: { marginBottom: 10 },
  tab: { paddingTop: GUTTER },
});
