/*
 * Shows a bordered warning row with an icon and a translated text, marked as an alert so that
 * screen readers can announce it.
 */
import { StyleSheet, Text, View } from 'react-native';

import { t } from '@/config/languages/i18n';
import { GUTTER } from '@/config/theme/dimensions';
import { useTheme } from '@/store/useTheme';
import { Icon } from '@/ui/icons/Icon';

/** Why a quiz takes no more answers. */
export function TimeOutNotice() {
  const { global, colors } = useTheme();
  return (
    <View role="alert" style={[styles.notice, { borderColor: colors.warningColor }]}>
      <Icon fontIconName="info" weight={400} size={24} tintColor={colors.warningColor} />
      <Text style={[global.text, styles.text]}>{t('quiz:timout_error')}</Text>
    </View>
  );
}

/**
 * The text takes the width left beside the icon, so a long translation wraps instead of running
 * out of the box.
 */
const styles = StyleSheet.create({
  notice: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 10,
    marginHorizontal: GUTTER,
    padding: 10,
    borderWidth: 1,
    borderRadius: 10,
  },
  text: { flex: 1 },
});
