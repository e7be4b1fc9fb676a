/*
 * Draws a heading and one sentence, centred, for a route that has no screen to show;
 * withActiveCallBacks falls back to it. The route decides whether a header with a back button
 * stands above, and the user in the store decides which sentence is read.
 */
import { StyleSheet, Text, View } from 'react-native';

import { t } from '@/config/languages/i18n';
import type { ScreenNavigation } from '@/navigation/types';
import { useAppSelector } from '@/store/hooks';
import { isMainNavigator } from '@/store/site/sites';
import type { RootState } from '@/store/state';
import { useTheme } from '@/store/useTheme';
import { backButton } from '@/ui/buttons/backButton';
import { Header } from '@/ui/header/Header';

interface Props {
  navigation: ScreenNavigation;
  route: { params?: object };
}

/**
 * Not translated, unlike the other texts here; it is drawn for site administrators only.
 */
const forAdministrators =
  "We don't support deep linking for core screens in the bottom tab bar, as they are already accessible directly through it.";

/**
 * Only a literal true counts: without a userObject the reader gets the translated text.
 */
const isAdministrator = ({ user }: RootState) => user.userObject?.is_wp_admin === true;

/** In place of a screen that this build or this tab can't show. */
export function ContentUnavailableScreen({ navigation, route }: Props) {
  const { global, colors, calcFontSize } = useTheme();
  const isAdmin = useAppSelector(isAdministrator);
  return (
    <View style={[styles.screen, { backgroundColor: colors.bodyFrontBg }]}>
      {isMainNavigator(route) ? null : (
        <Header
          global={global}
          headerLeft={backButton({ navigation, headerColor: colors.headerIconColor })}
        />
      )}
      <View style={styles.texts}>
        <Text role="heading" style={[global.boldText, styles.text, { fontSize: calcFontSize(18) }]}>
          {t('empty:contentUnavailableTitle')}
        </Text>
        <Text style={[global.regularText, styles.text, { fontSize: calcFontSize(16) }]}>
          {isAdmin ? forAdministrators : t('empty:contentUnavailableDesc')}
        </Text>
      </View>
    </View>
  );
}

/**
 * The texts are placed absolutely, a quarter of the way down the whole screen, so they stand at
 * the same height with the header or without it.
 */
const styles = StyleSheet.create({
  screen: { flex: 1 },
  texts: {
    position: 'absolute',
    top: '25%',
    start: 24,
    end: 24,
    gap: 16,
    alignItems: 'center',
  },
  text: { textAlign: 'center' },
});
