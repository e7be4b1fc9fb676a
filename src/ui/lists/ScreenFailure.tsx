/*
 * Fills a screen that could not be shown with a notice, a retry button and, where there is
 * somewhere to go, a way back. Retrying is left to the owner through `onRetry`.
 */
import { NavigationContext } from '@react-navigation/native';
import { useContext } from 'react';
import { ScrollView, StyleSheet } from 'react-native';

import { t } from '@/config/languages/i18n';
import { GUTTER } from '@/config/theme/dimensions';
import { useTheme } from '@/store/useTheme';

import { AppButton } from '../buttons/AppButton';
import { EmptyList } from '../loaders/EmptyList';
import { failureIcon } from './ListFailure';

/** Looks as a list does that didn't load, and leads back: a screen without its code has no header. */
export function ScreenFailure({ onRetry }: { onRetry(): void }) {
  const { global, colors } = useTheme();
  // Read from the context directly, because `useNavigation` throws outside a navigator while this
  // merely gives `undefined`.
  const navigation = useContext(NavigationContext);
  // One route is this screen itself, so a way back takes at least two; without a navigator the
  // count is 0 and the button is left out.
  const hasWayBack = (navigation?.getState().routes.length ?? 0) > 1;
  const button = (label: string, onPress: () => void) => (
    <AppButton global={global} isSecondary label={label} onPress={onPress} />
  );
  return (
    <ScrollView
      role="alert"
      style={{ backgroundColor: colors.bodyFrontBg }}
      contentContainerStyle={styles.page}
    >
      <EmptyList
        global={global}
        emptyText={{
          icon: failureIcon,
          title: t('list:failedTitle'),
          text: t('common:failDefaultMessage'),
        }}
        style={styles.notice}
      />
      {button(t('common:retry'), onRetry)}
      {hasWayBack ? button(t('common:back'), () => navigation?.goBack()) : null}
    </ScrollView>
  );
}

/**
 * `flexGrow` lets short content sit in the middle of the screen, and taller content still scrolls.
 */
const styles = StyleSheet.create({
  page: { flexGrow: 1, alignItems: 'center', justifyContent: 'center', gap: 12, padding: GUTTER },
  notice: { marginBottom: 8 },
});
