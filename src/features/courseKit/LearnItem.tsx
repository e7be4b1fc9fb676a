/*
 * Draws one row of a course outline. The flag allowNavigation decides its look: an open item shows
 * its progress, a closed one is faded and carries a lock. The caller supplies the press handler
 * and may put nodes before the label and before the mark.
 */
import { memo, type ReactNode } from 'react';
import { type StyleProp, StyleSheet, Text, View, type ViewStyle } from 'react-native';

import type { GlobalStyles, ThemeColors } from '@/config/theme/globalStyle';
import { AppPressable } from '@/ui/buttons/AppPressable';
import { Icon } from '@/ui/icons/Icon';

import { Progress } from './ProgressMark';

interface Props {
  /**
   * All fields are optional: a missing progression counts as 0, and a missing title leaves the
   * label empty.
   */
  item: { id?: number; title?: string; completed?: boolean; progression?: number };
  globalStyle: GlobalStyles;
  colors: ThemeColors;
  onPress(): void;
  beforeLabel?: ReactNode;
  beforeProgress?: ReactNode;
  /**
   * Shows the item as completed whatever its own numbers say: with a progression of 40 the mark
   * still gets 0 and isCompleted.
   */
  skipProgress?: boolean;
  /**
   * Changes only the look. The row stays pressable when this is false or left out, so onPress has
   * to decide what a tap on a closed item does.
   */
  allowNavigation?: boolean;
  style?: StyleProp<ViewStyle>;
}

const ringColor = '#e7e9ec';

/** A lesson, topic or quiz in one line: what stands before it, its name, and how much is done, or a lock. */
export const LearnItem = memo(function LearnItem(props: Props) {
  // Because of memo the row renders again only when a prop differs by identity; handlers, styles
  // or nodes created anew by the parent undo that saving.
  const { item, globalStyle, colors, skipProgress, allowNavigation } = props;
  return (
    <View style={[globalStyle.courseRoundBoxItem, styles.row, props.style]}>
      {props.beforeLabel}
      <AppPressable onPress={props.onPress} style={[styles.label, !allowNavigation && styles.closed]}>
        <Text numberOfLines={1} style={globalStyle.courseRoundBoxItemText}>
          {item.title}
        </Text>
      </AppPressable>
      {props.beforeProgress}
      <View style={styles.mark}>
        {allowNavigation ? (
          <Progress
            size={18}
            isCompleted={skipProgress || item.completed}
            progress={skipProgress ? 0 : (item.progression ?? 0)}
            colors={colors}
            progressColor={colors.highlightColor}
            unfilledColor={ringColor}
          />
        ) : (
          <Icon
            fontIconName="lock"
            weight={400}
            size={18}
            tintColor={colors.headingsColor}
            styles={styles.lock}
          />
        )}
      </View>
    </View>
  );
});

/**
 * The mark is as wide as the ring and the lock, so the labels end at the same place whichever of
 * them is shown.
 */
const styles = StyleSheet.create({
  row: { height: 'auto', minHeight: 50, gap: 10, paddingEnd: 12 },
  label: { flex: 1, minHeight: 44, justifyContent: 'center' },
  closed: { opacity: 0.45 },
  mark: { width: 18, alignItems: 'center' },
  lock: { opacity: 0.3 },
});
