/*
 * Shows an explanation and one button that sends the request for the export. `useDataExport` first
 * loads what the request needs and reports its progress, which decides what is drawn here. A
 * failed load replaces text and button with a retry, while a failed send leaves them in place
 * because the hook reports it in a dialog.
 */
import type { ReactNode } from 'react';
import { ScrollView, StyleSheet, Text, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { t } from '@/config/languages/i18n';
import { GUTTER } from '@/config/theme/dimensions';
import { correctBottomSafeArea } from '@/config/theme/safeAreas';
import { useReadingColumn } from '@/config/theme/windowSize';
import type { ParamsIn } from '@/navigation/routes';
import { useTheme } from '@/store/useTheme';
import { AppButton } from '@/ui/buttons/AppButton';
import type { BackButtonOptions } from '@/ui/buttons/backButton';
import { SettingsHeader } from '@/ui/header/SettingsHeader';
import { ListFailure } from '@/ui/lists/ListFailure';

import { useDataExport } from './useDataExport';

interface Props {
  navigation: BackButtonOptions['navigation'];
  /**
   * Both `params` and the function are optional: whoever opens the screen may put something at the
   * right of the header, and without it that place stays empty.
   */
  route: { params?: { renderHeaderRight?(): ReactNode } };
}

/**
 * Adds this screen's parameters to the shared route types by declaration merging, so they are
 * declared beside the props they are taken from.
 */
declare module '@/navigation/routes' {
  interface RouteParams {
    ExportDataScreen: ParamsIn<Props>;
  }
}

/** Asks the site for a copy of everything that the member has written. It comes by email. */
export function ExportDataScreen({ navigation, route }: Props) {
  const { global, colors } = useTheme();
  const readingColumn = useReadingColumn();
  const insets = useSafeAreaInsets();
  // `isLoading` covers the first load and each retry, `isSending` the request itself. Both show
  // the button as loading, but only `isLoading` is passed on as disabled.
  const { isLoading, hasFailed, isSending, retry, send } = useDataExport();
  // The bottom padding is the corrected safe area plus 10, so that the end of the content scrolls
  // clear of the bottom edge of the screen.
  return (
    <View style={global.settingsPage}>
      <SettingsHeader
        title={t('settings:exportData')}
        navigation={navigation}
        right={route.params?.renderHeaderRight?.()}
      />
      <ScrollView
        showsVerticalScrollIndicator={false}
        style={{ backgroundColor: colors.bodyFrontBg }}
        contentContainerStyle={[
          readingColumn,
          styles.content,
          { paddingBottom: correctBottomSafeArea(insets.bottom) + 10 },
        ]}
      >
        {hasFailed ? (
          <ListFailure t={t} onRetry={retry} />
        ) : (
          <>
            <Text style={[global.text, styles.message]}>{t('exportData:message')}</Text>
            <AppButton
              global={global}
              label={t('exportData:buttonLabel')}
              loading={isLoading || isSending}
              disabled={isLoading}
              onPress={() => void send()}
              style={styles.button}
            />
          </>
        )}
      </ScrollView>
    </View>
  );
}

const styles = StyleSheet.create({
  content: { alignItems: 'center', padding: GUTTER },
  message: { textAlign: 'center', marginTop: 5, lineHeight: 24 },
  button: { marginTop: 20, paddingHorizontal: 20, borderRadius: 12 },
});
