import { memo, type ReactNode } from 'react';
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';

import { t } from '@/config/languages/i18n';
import type { GlobalStyles } from '@/config/theme/globalStyle';
import { AppPressable } from '@/ui/buttons/AppPressable';
import { ShortText } from '@/ui/ShortText';

import { LearnMark, type LearnMarkProps } from '../LearnMark';

interface Props extends LearnMarkProps {
  item: LearnMarkProps['item'] & { id?: number; title?: string };
  globalStyle: GlobalStyles;
  onPress(): void;
  beforeLabel?: ReactNode;
  beforeProgress?: ReactNode;
  style?: StyleProp<ViewStyle>;
}

/** A lesson, topic or quiz in one line: what stands before it, its name, and how much is done, or a lock. */
export const LearnItem = memo(function LearnItem(props: Props) {
  const { item, globalStyle, colors, skipProgress, allowNavigation } = props;
  const isDone = skipProgress || item.completed;
  const state = allowNavigation ? isDone && t('course:completed') : t('course:locked');
  return (
    <View style={[globalStyle.courseRoundBoxItem, styles.row, props.style]}>
      {props.beforeLabel}
      <AppPressable
        accessibilityLabel={[item.title, state].filter(Boolean).join(', ')}
        onPress={props.onPress}
        style={[styles.label, !allowNavigation && styles.closed]}
      >
        <ShortText lines={1} style={globalStyle.courseRoundBoxItemText}>
          {item.title}
        </ShortText>
      </AppPressable>
      {props.beforeProgress}
      <LearnMark {...{ item, colors, skipProgress, allowNavigation }} size={18} />
    </View>
  );
});

const styles = StyleSheet.create({
  row: { height: 'auto', minHeight: 50, gap: 10, paddingEnd: 12 },
  label: { flex: 1, minHeight: 44, justifyContent: 'center' },
  closed: { opacity: 0.6 },
});
