import { memo, type ReactNode } from 'react';
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';

import { t } from '@/config/languages/i18n';
import type { GlobalStyles } from '@/config/theme/globalStyle';
import { AppPressable } from '@/ui/buttons/AppPressable';
import { useLargeLetters } from '@/ui/sharedHooks/useLargeLetters';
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
  const isLarge = useLargeLetters(); // the steps stand below the name then
  const isDone = skipProgress || item.completed;
  const state = allowNavigation ? isDone && t('course:completed') : t('course:locked');
  return (
    <View style={[globalStyle.courseRoundBoxItem, styles.row, props.style]}>
      {props.beforeLabel}
      <View style={styles.texts}>
        <AppPressable
          accessibilityLabel={[item.title, state].filter(Boolean).join(', ')}
          onPress={props.onPress}
          style={[styles.label, !allowNavigation && styles.closed]}
        >
          <ShortText lines={1} style={globalStyle.courseRoundBoxItemText}>
            {item.title}
          </ShortText>
        </AppPressable>
        {isLarge ? <View style={styles.steps}>{props.beforeProgress}</View> : null}
      </View>
      {isLarge ? null : props.beforeProgress}
      <LearnMark {...{ item, colors, skipProgress, allowNavigation }} size={18} />
    </View>
  );
});

const styles = StyleSheet.create({
  row: { height: 'auto', minHeight: 50, gap: 10, paddingEnd: 12 },
  texts: { flex: 1 },
  label: { minHeight: 44, justifyContent: 'center', paddingVertical: 6 },
  steps: { alignSelf: 'flex-start', paddingBottom: 6 },
  closed: { opacity: 0.6 },
});
