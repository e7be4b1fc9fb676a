/*
 * Shows the current language of the app and opens a sheet to pick another from those of the site.
 * A pick closes the sheet and goes to the function from useLanguageChange, which either explains
 * why the change can't be made or asks before restarting. Nothing changes until the member
 * confirms; then switchLanguage is dispatched.
 */
import { useState } from 'react';
import { StyleSheet, Text, View } from 'react-native';

import { isTestApp } from '@/config/build/predicates';
import { getBackendLanguageCode } from '@/config/languages/codes';
import { t } from '@/config/languages/i18n';
import { isLanguageSupported } from '@/config/languages/LanguageManager';
import { labelTextScale } from '@/config/theme/dimensions';
import { dialogs } from '@/platform/dialogs';
import { useAppDispatch, useAppSelector } from '@/store/hooks';
import {
  getActiveLanguages,
  getAppLanguage,
  getFallbackToEnglish,
  getIsSupportedLanguage,
} from '@/store/site/settings';
import { useTheme } from '@/store/useTheme';
import { OptionSheet } from '@/ui/filters/OptionSheet';
import { Icon } from '@/ui/icons/Icon';
import { SettingsList } from '@/ui/settingsList/SettingsList';

import { SettingsGroup } from '../SettingsGroup';
import { type LanguageChoice, languageChoices, siteLanguages, switchLanguage } from './languages';
import { SettingsIcon } from './SettingsIcon';

const globe = { fontIconName: 'globe', weight: 400 };

/**
 * The note beside a language in the sheet. The default language is marked as such even when this
 * build lacks it; the note about a new build appears in test apps alone.
 */
function noteOn({ code, isDefault }: LanguageChoice): string | undefined {
  if (isDefault) return t('common:default_language');
  return isTestApp() && !isLanguageSupported(code) ? t('common:new_build_required') : undefined;
}

function useLanguageChange() {
  const dispatch = useAppDispatch();
  const current = useAppSelector(getAppLanguage);
  // Read from the site's state and not from the language picked, so the answer is the same for
  // each choice in the sheet.
  const isServed = useAppSelector(state =>
    Boolean(getIsSupportedLanguage(state) || getFallbackToEnglish(state)),
  );
  // The order of the checks decides what the member hears. A language missing from this build is
  // refused first, whatever the site says. With 'en' current, picking 'en' again does nothing;
  // picking 'de' gives the error if isServed is false, and the question about restarting if it is
  // true.
  return (code: string) => {
    if (!isLanguageSupported(code)) {
      dialogs.alert(t('common:new_build_required'), t('common:new_build_required_message'), [
        { text: t('common:ok') },
      ]);
    } else if (code !== current && !isServed) {
      dialogs.alert(t('settings:languageError'), t('settings:languageNotSupported'), [
        { text: t('common:ok') },
      ]);
    } else if (code !== current) {
      dialogs.alert(t('settings:restartRequired'), t('settings:restartLanguageMessage'), [
        { text: t('common:cancel'), style: 'cancel' },
        {
          text: t('settings:restartLanguageButton'),
          // The only path to the switch. Cancel has no handler, so it leaves the language as it
          // was.
          onPress: () => void dispatch(switchLanguage(code)),
        },
      ]);
    }
  };
}

/** Shows where the site speaks more than one language. */
export function LanguageRow() {
  const { global, colors } = useTheme();
  // The selector is a hook and runs on every render, ahead of the return below for sites with a
  // single language.
  const active = siteLanguages(useAppSelector(getActiveLanguages));
  const current = useAppSelector(getAppLanguage) ?? '';
  const change = useLanguageChange();
  const [isOpen, setOpen] = useState(false);
  // With one language or none there is nothing to choose, and the whole group is left out.
  if (Object.keys(active).length < 2) return null;
  // `active` is keyed by the site's codes, which may differ from the app's, so the code is
  // converted before the lookup. If the site doesn't list it, the row shows the code itself.
  const code = getBackendLanguageCode(current);
  const close = () => setOpen(false);
  return (
    <>
      <SettingsGroup>
        <SettingsList.Item
          icon={<SettingsIcon icon={globe} />}
          title={t('settings:language')}
          hasNavArrow={false}
          titleInfoComponent={
            <View style={styles.current}>
              <Text maxFontSizeMultiplier={labelTextScale} style={[global.settingsTitleInfo, styles.name]}>
                {active[code]?.name ?? code}
              </Text>
              <Icon fontIconName="angle-down" weight={400} size={20} tintColor={colors.textIconColor} />
            </View>
          }
          onPress={() => setOpen(true)}
        />
      </SettingsGroup>
      <OptionSheet
        title={t('settings:language')}
        visible={isOpen}
        options={languageChoices(active).map(choice => ({
          value: choice.code,
          label: choice.name,
          note: noteOn(choice),
        }))}
        selected={current}
        onSelect={({ value }) => {
          // Closes whatever the outcome, since `change` may do no more than show a message, and
          // nothing after it would hide the sheet.
          close();
          change(String(value));
        }}
        onHide={close}
      />
    </>
  );
}

const styles = StyleSheet.create({
  current: { flexDirection: 'row', alignItems: 'center', gap: 6, marginStart: 'auto' },
  name: { flexShrink: 1 },
});
