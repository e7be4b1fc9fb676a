/*
 * Draws a centred pill with a lock and the translated word for "closed", taking theme, translation
 * and extra styles from its caller rather than from hooks.
 */
import { type StyleProp, StyleSheet, Text, View, type ViewStyle } from 'react-native';

import type { Translate } from '@/common/text';
import type { GlobalStyles, ThemeColors } from '@/config/theme/globalStyle';
import { Icon } from '@/ui/icons/Icon';

interface Props {
  t: Translate;
  colors: ThemeColors;
  global: GlobalStyles;
  containerStyle?: StyleProp<ViewStyle>;
  contentStyle?: StyleProp<ViewStyle>;
}

const lock = { fontIconName: 'lock', weight: 400 };

/** Marks a forum or a discussion that takes no more posts. */
export const ClosedLabel = ({ t, colors, global, containerStyle, contentStyle }: Props) => (
  <View style={[styles.row, containerStyle]}>
    <View style={[styles.pill, { backgroundColor: colors.filterBg }, contentStyle]}>
      <Icon icon={lock} size={13} tintColor={colors.textColor} styles={styles.icon} />
      <Text style={[global.subForumTitle, styles.text]}>{t('forums:closed')}</Text>
    </View>
  </View>
);

/**
 * The radius is half of `minHeight`, 12 of 24, so the ends are round at that height.
 * `containerStyle` and `contentStyle` stand last in their arrays and so override `row`, `pill` and
 * the theme's background.
 */
const styles = StyleSheet.create({
  row: { flexDirection: 'row', justifyContent: 'center', marginTop: 20 },
  pill: {
    flexDirection: 'row',
    alignItems: 'center',
    minHeight: 24,
    borderRadius: 12,
    paddingHorizontal: 10,
  },
  icon: { width: 13, height: 13, marginEnd: 5 },
  text: { textTransform: 'capitalize' },
});
