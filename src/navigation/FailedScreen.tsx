import { NavigationContext } from '@react-navigation/native';
import { useContext } from 'react';
import { Pressable, StyleSheet, Text, View } from 'react-native';

import { t } from '@/config/languages/i18n';
import { useTheme } from '@/store/useTheme';

/** In place of a screen that can't be drawn: its code didn't come, or has a fault. */
export function FailedScreen({ onRetry }: { onRetry(): void }) {
  const { global, colors } = useTheme();
  const navigation = useContext(NavigationContext);
  const hasWayBack = (navigation?.getState().routes.length ?? 0) > 1;
  const button = (label: string, onPress: () => void) => (
    <Pressable role="button" onPress={onPress} style={styles.button}>
      <Text style={[global.text, { color: colors.linkColor }]}>{label}</Text>
    </Pressable>
  );
  return (
    <View role="alert" style={[styles.page, { backgroundColor: colors.bodyFrontBg }]}>
      <Text role="heading" style={[global.emptyTitle, styles.text]}>
        {t('list:failedTitle')}
      </Text>
      <Text style={[global.text, styles.text]}>{t('common:failDefaultMessage')}</Text>
      {button(t('common:retry'), onRetry)}
      {hasWayBack ? button(t('common:back'), () => navigation?.goBack()) : null}
    </View>
  );
}

const styles = StyleSheet.create({
  page: { flex: 1, alignItems: 'center', justifyContent: 'center', padding: 24 },
  text: { textAlign: 'center', marginBottom: 8 },
  button: {
    minHeight: 44,
    minWidth: 44,
    paddingHorizontal: 16,
    justifyContent: 'center',
    alignItems: 'center',
  },
});
