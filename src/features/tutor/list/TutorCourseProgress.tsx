/*
 * Draws one row with a thin progress track and, beside it, the same figure as text; both are fed
 * from the single `percent` prop, which is passed on as it comes, without clamping or rounding
 * here.
 */
import { StyleSheet, Text, View } from 'react-native';

import { t } from '@/config/languages/i18n';
import { percentText } from '@/config/languages/wording';
import { GUTTER } from '@/config/theme/dimensions';
import { useTheme } from '@/store/useTheme';

import { ProgressTrack } from '../ProgressTrack';

/** How far the member is with a course. */
export function TutorCourseProgress({ percent }: { percent: number }) {
  const { global, colors } = useTheme();
  return (
    <View style={styles.row}>
      <ProgressTrack
        percent={percent}
        height={5}
        color={colors.linkColor}
        delay={250}
        label={t('course:progress')}
      />
      <Text style={global.textAlt}>{percentText(percent)}</Text>
    </View>
  );
}

const styles = StyleSheet.create({ row: { flexDirection: 'row', alignItems: 'center', gap: GUTTER / 2 } });
