import { useEffect } from 'react';
import { ScrollView, StyleSheet, Text } from 'react-native';

import { sourceFromConfigImage } from '@/config/images';
import { t } from '@/config/languages/i18n';
import { DEVICE_HEIGHT } from '@/config/theme/dimensions';
import { Picture } from '@/platform/pictures';
import { useAppDispatch, useAppSelector } from '@/store/hooks';
import { appInitialisationRequested } from '@/store/site/appInitialisation';
import { useTheme } from '@/store/useTheme';

const pause = 30_000; // ms between two questions whether the site is back

/** While the site is looked after; the app goes on by itself. */
export function MaintenanceModeScreen() {
  const dispatch = useAppDispatch();
  const { global, colors, calcFontSize } = useTheme();
  const logo = sourceFromConfigImage(useAppSelector(state => state.config.login_logo));
  useEffect(() => {
    const timer = setInterval(() => dispatch(appInitialisationRequested()), pause);
    return () => clearInterval(timer);
  }, [dispatch]);
  return (
    <ScrollView
      style={[styles.screen, { backgroundColor: colors.bodyBg }]}
      contentContainerStyle={styles.content}
    >
      {logo ? <Picture source={logo} resizeMode="contain" style={styles.logo} /> : null}
      <Text role="heading" style={[global.textHeaderTitle, styles.text, { fontSize: calcFontSize(27) }]}>
        {t('empty:maintenanceModeTitle')}
      </Text>
      <Text style={[global.regularText, styles.text, { fontSize: calcFontSize(19) }]}>
        {t('empty:appMaintenanceModeDesc')}
      </Text>
    </ScrollView>
  );
}

const styles = StyleSheet.create({
  screen: { flex: 1 },
  content: {
    paddingTop: DEVICE_HEIGHT / 4,
    paddingBottom: 24,
    paddingHorizontal: 24,
    gap: 20,
    alignItems: 'center',
  },
  logo: { width: 150, height: 100 },
  text: { textAlign: 'center' },
});
