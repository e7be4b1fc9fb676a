/*
 * Draws one row of a lesson, topic or quiz list: a progress mark and a one-line title that react
 * to presses together, followed by whatever the caller puts in right. The exported component hands
 * the same props to HookComponent along with the row registered in the external code setup and the
 * default Row.
 */
import { memo, type ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';

import type { GlobalStyles } from '@/config/theme/globalStyle';
import { HookComponent } from '@/hooks/HookComponent';
import { getExternalCodeSetup } from '@/hooks/registry';
import { AppPressable } from '@/ui/buttons/AppPressable';
import { ShortText } from '@/ui/ShortText';

import { LearnMark, type LearnMarkProps } from '../LearnMark';

interface Props extends LearnMarkProps {
  item: LearnMarkProps['item'] & { id?: number; title: string };
  global: GlobalStyles;
  onPress?(): void;
  right?: ReactNode;
}

/**
 * The right part sits beside the pressable area, not inside it, so pressing a toggle there doesn't
 * also open the step.
 */
const Row = ({ item, global, colors, onPress, right, skipProgress, allowNavigation }: Props) => (
  <View style={styles.row}>
    <AppPressable onPress={onPress} accessibilityLabel={item.title} style={styles.area}>
      <LearnMark {...{ item, colors, skipProgress, allowNavigation }} size={27} lockSize={22} />
      <ShortText lines={1} style={[global.courseRoundBoxItemText, styles.title]}>
        {item.title}
      </ShortText>
    </AppPressable>
    {right}
  </View>
);

/** Progress, name, and what the caller adds at the end. */
export const ProgressListItem = memo((props: Props) => (
  <HookComponent
    Custom={getExternalCodeSetup().screenHooksApi.ProgressListItemComponent}
    Default={Row}
    {...props}
  />
));
// memo wraps an arrow function without a name, so the name shown by React's tools is set by hand.
ProgressListItem.displayName = 'ProgressListItem';

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', gap: 10, paddingEnd: 12 },
  area: { flex: 1, flexDirection: 'row', alignItems: 'center', gap: 12, minHeight: 50 },
  title: { flex: 1 },
});
