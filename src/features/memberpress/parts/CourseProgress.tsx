/*
 * Shows a member's progress through a course as a count, a percentage and a growing bar. The
 * counts come from the curriculum in the store; while that is empty, the course's own progression
 * stands in. One rounded number feeds the text, the value for screen readers and the animation, so
 * the three agree.
 */
import { useEffect } from 'react';
import { StyleSheet, Text, View } from 'react-native';

import { t } from '@/config/languages/i18n';
import { percentText, withColon } from '@/config/languages/wording';
import { FontWeights } from '@/config/theme/fontWeights';
import { Animated, useAnimatedStyle, useSharedValue, withTiming } from '@/platform/animation';
import { useAppSelector } from '@/store/hooks';
import { useTheme } from '@/store/useTheme';

import { getSectionsPregress } from '../data/curriculum';
import { getCourseTree } from '../data/selectors';
import type { MpCourseViewModel } from '../data/viewModels';

interface Props {
  /**
   * Only these two fields are needed, so a caller can pass less than a whole view model.
   */
  courseVM: Pick<MpCourseViewModel, 'id' | 'progression'>;
  showText?: boolean;
  barHeight?: number; // points
  showStep?: boolean;
  showPercent?: boolean; // after the bar
  showStepPercent?: boolean;
}

const filling = { duration: 500 };

/** How far the member is: in items, per cent, and as a bar that grows. */
export function CourseProgress(props: Props) {
  const {
    courseVM,
    showText,
    barHeight = 4,
    showStep = true,
    showPercent = true,
    showStepPercent = true,
  } = props;
  const { id } = courseVM;
  const { global, colors } = useTheme();
  const { completed, total } = getSectionsPregress(useAppSelector(state => getCourseTree(state, id)));
  // Also guards the division below against a total of 0. With 1 of 3 items done, 100 / 3 is
  // rounded to 33.
  const isKnown = total > 0; // the curriculum comes after the course, or fails
  // A step that was completed while the app ended is in one of the two only.
  const progression = isKnown ? Math.round((100 * completed) / total) : courseVM.progression;
  const percent = percentText(progression);

  // Starts at 0, so the bar grows from empty when first shown; a later rise continues from the
  // width it has reached.
  const filled = useSharedValue(0);
  // The animation starts on the next frame. If the progression changes or the component goes
  // before that, the frame is cancelled and the outdated target is not animated.
  useEffect(() => {
    if (!progression) return undefined;
    const frame = requestAnimationFrame(() => filled.set(withTiming(progression, filling)));
    return () => cancelAnimationFrame(frame);
  }, [filled, progression]);
  // The shared value runs from 0 to 100 and serves directly as a width in per cent of the track.
  const bar = useAnimatedStyle(() => ({ width: `${filled.value}%` }));

  const strong = [global.textMeta, { color: colors.textColor, fontWeight: FontWeights.bold }];
  // The line of text is left out when its three switches are off. A known count such as 1 of 3 is
  // followed by the percentage in brackets; without a curriculum the percentage stands alone.
  return (
    <View>
      {showText || showStep || showStepPercent ? (
        <Text style={[global.textMeta, styles.line]}>
          {showText ? withColon(t('course:progress')) : null}
          {showStep && isKnown ? (
            <Text style={strong}>{`${completed} ${t('common:of')} ${total}`}</Text>
          ) : null}
          {showStepPercent ? (isKnown ? ` (${percent})` : percent) : null}
        </Text>
      ) : null}
      <View style={styles.row}>
        <View
          role="progressbar"
          accessibilityLabel={t('course:progress')}
          aria-valuemin={0}
          aria-valuemax={100}
          aria-valuenow={progression}
          style={[styles.track, { height: barHeight, backgroundColor: colors.borderColor }]}
        >
          <Animated.View style={[styles.fill, { backgroundColor: colors.primaryColor }, bar]} />
        </View>
        {showPercent ? <Text style={[global.textMeta, styles.percent]}>{percent}</Text> : null}
      </View>
    </View>
  );
}

/**
 * The track takes the width that the percentage leaves and clips the fill to its rounded ends.
 */
const styles = StyleSheet.create({
  line: { marginBottom: 6 },
  row: { flexDirection: 'row', alignItems: 'center' },
  track: { flex: 1, borderRadius: 4, overflow: 'hidden' },
  fill: { height: '100%', borderRadius: 4 },
  percent: { marginStart: 8 },
});
