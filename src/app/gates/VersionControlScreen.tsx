/*
 * Tells the member that this build has to be updated and, where a store address can be built from
 * the site's settings, offers a button that leads there. The screen has no way past it: it only
 * hands the address to the phone. The texts take the sign-in colours, as they stand on the sign-in
 * backdrop, which is veiled for them.
 */
import { useMemo } from 'react';
import { ScrollView, StyleSheet, Text } from 'react-native';

import { buildStoreUrl } from '@/api/storeAddresses';
import { t } from '@/config/languages/i18n';
import { HookComponent } from '@/hooks/HookComponent';
import { getExternalCodeSetup } from '@/hooks/registry';
import { links } from '@/platform/links';
import { useAppSelector } from '@/store/hooks';
import { useTheme } from '@/store/useTheme';
import { AppButton } from '@/ui/buttons/AppButton';

import { AuthBackdrop } from './AuthBackdrop';

async function openStore(url: string) {
  try {
    // An address that the phone can't open is passed over silently, and so is a failure while
    // asking or opening. The button therefore never raises an error, and the screen stays as it
    // was.
    if (await links.canOpen(url)) await links.open(url);
  } catch {
    // The member finds the store without us.
  }
}

/** The build is older than the oldest that the site still serves. */
export function VersionControlScreen() {
  const { global, colors, calcFontSize } = useTheme();
  const settings = useAppSelector(state => state.settings.settings);
  // Worked out again only when the settings change. An empty result leaves the button out, while
  // title and message still show.
  const storeUrl = useMemo(() => buildStoreUrl(settings), [settings]);
  const { versionControlIconRenderer } = getExternalCodeSetup().screenHooksApi;
  return (
    <AuthBackdrop isQuiet>
      <ScrollView contentContainerStyle={styles.content}>
        <HookComponent Custom={versionControlIconRenderer} />
        <Text
          role="heading"
          style={[global.boldText, styles.text, { fontSize: calcFontSize(24), color: colors.authTextColor }]}
        >
          {t('versionControl:title')}
        </Text>
        <Text
          style={[
            global.regularText,
            styles.text,
            styles.message,
            { fontSize: calcFontSize(15), color: colors.authTextColor },
          ]}
        >
          {t('versionControl:message')}
        </Text>
        {storeUrl ? (
          <AppButton
            global={global}
            label={t('versionControl:buttonLabel')}
            onPress={() => void openStore(storeUrl)}
            style={[styles.button, { backgroundColor: colors.authButtonBgColor }]}
            labelStyle={{ color: colors.authButtonTextColor }}
          />
        ) : null}
      </ScrollView>
    </AuthBackdrop>
  );
}

const styles = StyleSheet.create({
  content: { flexGrow: 1, alignItems: 'center', justifyContent: 'center', gap: 20, padding: 20 },
  text: { textAlign: 'center' },
  message: { maxWidth: 290 },
  button: { width: '100%', maxWidth: 400 },
});
