/*
 * Shows the notice for a site under maintenance and keeps asking in the background whether it is
 * back. The screen doesn't look at the answer or navigate itself: it dispatches the initialisation
 * request, and whatever follows from the store's new state decides when it goes away. The logo is
 * optional, and title and message come from the translations.
 */
import { useEffect } from 'react';
import { ScrollView, StyleSheet, Text } from 'react-native';

import { sourceFromConfigImage } from '@/config/images';
import { t } from '@/config/languages/i18n';
import { useWindowHeight } from '@/config/theme/windowSize';
import { Picture } from '@/platform/pictures';
import { useAppDispatch, useAppSelector } from '@/store/hooks';
import { appInitialisationRequested } from '@/store/site/appInitialisation';
import { useTheme } from '@/store/useTheme';

const pause = 30_000; // ms between two questions whether the site is back

/** While the site is looked after; the app goes on by itself. */
export function MaintenanceModeScreen() {
  const dispatch = useAppDispatch();
  const { global, colors, calcFontSize } = useTheme();
  const height = useWindowHeight();
  const logo = sourceFromConfigImage(useAppSelector(state => state.config.login_logo));
  useEffect(() => {
    // The first question goes out 30 seconds after the screen appears, not at once, and the next
    // ones don't wait for an earlier answer.
    const timer = setInterval(() => dispatch(appInitialisationRequested()), pause);
    // Without this the questions would go on after the screen has gone.
    return () => clearInterval(timer);
  }, [dispatch]);
  return (
    <ScrollView
      style={[styles.screen, { backgroundColor: colors.bodyBg }]}
      contentContainerStyle={[styles.content, { paddingTop: height / 4 }]}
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
    paddingBottom: 24,
    paddingHorizontal: 24,
    gap: 20,
    alignItems: 'center',
  },
  logo: { width: 150, height: 100 },
  text: { textAlign: 'center' },
});
