/*
 * Draws a horizontal strip of numbered circles, one to a question, and keeps the current one near
 * the middle of the window. Which question is current is up to the caller: a press hands the index
 * to `onSelect`, and the new `current` that comes back recolours the circles and scrolls the
 * strip.
 */
import { useEffect, useRef } from 'react';
import { StyleSheet, Text, View } from 'react-native';

import { t } from '@/config/languages/i18n';
import { barTextScale, GUTTER } from '@/config/theme/dimensions';
import { windowSize } from '@/config/theme/windowSize';
import { languages } from '@/platform/languages';
import { useTheme } from '@/store/useTheme';
import { AppTouchableOpacity } from '@/ui/buttons/AppTouchableOpacity';
import { type GradientScrollHandle, GradientScrollView } from '@/ui/lists/GradientScrollView';

interface Props {
  /**
   * `total` counts the questions, while `current` and the index given to `onSelect` start at 0;
   * one is added for the number that is shown and spoken.
   */
  total: number;
  current: number;
  onSelect(index: number): void;
}

/**
 * Both the width of a pressable cell in the styles and the step of the scroll sum, so the two stay
 * in line.
 */
const target = 44; // points

/** The numbers of all questions, each the way to its own. */
export function Pagination({ total, current, onSelect }: Props) {
  const { global, colors } = useTheme();
  const strip = useRef<GradientScrollHandle>(null);
  useEffect(() => {
    // With the layout mirrored, the first question stands at the far right: of 20 questions, index
    // 9 is then the 11th from the left, 10.
    const fromLeft = languages.isRTL() ? total - 1 - current : current;
    // The middle of the cell less half the window. At index 9 in a window 390 wide that is 9.5 *
    // 44 - 195 = 223. The first cells come out negative and stay at 0.
    strip.current?.scrollToOffset(Math.max(0, (fromLeft + 0.5) * target - windowSize().width / 2));
  }, [current, total]);
  return (
    <GradientScrollView
      ref={strip}
      color={colors.bodyBg}
      containerStyle={styles.strip}
      scrollViewProps={{ horizontal: true, contentContainerStyle: styles.content }}
    >
      {Array.from({ length: total }, (_, index) => {
        const isCurrent = index === current;
        return (
          <AppTouchableOpacity
            key={index}
            accessibilityLabel={`${t('quiz:oneQuestion')} ${index + 1}`}
            aria-current={isCurrent}
            onPress={() => onSelect(index)}
            style={styles.target}
          >
            <View
              style={[
                styles.circle,
                { borderColor: colors.primaryColor },
                isCurrent && { backgroundColor: colors.secondaryButtonColor },
              ]}
            >
              <Text
                maxFontSizeMultiplier={barTextScale}
                style={[
                  global.textAlt,
                  { color: isCurrent ? colors.secondaryButtonBg : colors.secondaryButtonColor },
                ]}
              >
                {index + 1}
              </Text>
            </View>
          </AppTouchableOpacity>
        );
      })}
    </GradientScrollView>
  );
}

/**
 * The circle is 30 wide in a cell of 44, which leaves 7 at either side; taking 7 off the padding
 * puts the edge of the first circle at the gutter.
 */
const styles = StyleSheet.create({
  strip: { flexGrow: 0, flexShrink: 0, flexBasis: 'auto', height: 50 },
  content: { paddingHorizontal: GUTTER - 7, alignItems: 'center' },
  target: { width: target, height: target, alignItems: 'center', justifyContent: 'center' },
  circle: {
    width: 30,
    height: 30,
    borderWidth: 1,
    borderRadius: 15,
    alignItems: 'center',
    justifyContent: 'center',
  },
});
