/*
 * Lets the member choose between the in-app and the external browser and ticks the current choice.
 * The stored choice is read once after mounting, and a tap writes the new one to storage before
 * the tick moves. The tick therefore shows what has been saved, and a failed save leaves it where
 * it was.
 */
import { useEffect, useState } from 'react';
import { StyleSheet, Text, View } from 'react-native';

import { t } from '@/config/languages/i18n';
import { GUTTER } from '@/config/theme/dimensions';
import { useReadingColumn } from '@/config/theme/windowSize';
import type { ScreenNavigation } from '@/navigation/types';
import { dialogs } from '@/platform/dialogs';
import { isPhoneFull } from '@/platform/errors';
import {
  getLinkHandlingChoice,
  LinkHandlingOptions,
  saveLinkHandlingChoice,
} from '@/store/site/linkHandling';
import { useTheme } from '@/store/useTheme';
import { SettingsHeader } from '@/ui/header/SettingsHeader';
import { Icon } from '@/ui/icons/Icon';
import { SettingsList } from '@/ui/settingsList/SettingsList';

import { SettingsGroup } from './SettingsGroup';

const { inApp, external } = LinkHandlingOptions;

/** Where the member wants web pages, on sites that leave it to them. */
export function SettingsLinkHandlingScreen({ navigation }: { navigation: ScreenNavigation }) {
  const { global, colors } = useTheme();
  const readingColumn = useReadingColumn();
  // An empty string means that no choice is known: none is stored, the read has not finished, or
  // it has failed. The rows then tick the in-app browser.
  const [option, setOption] = useState('');
  // A failed read is passed over without a message, since the screen still works with the default.
  useEffect(() => {
    getLinkHandlingChoice().then(
      stored => setOption(stored ?? ''),
      () => undefined,
    );
  }, []);
  const choose = (value: string) => {
    // Compares with the stored choice and not with the ticked row. While `option` is empty the
    // in-app row is ticked, yet tapping it still saves that value as an explicit choice.
    if (value === option) return;
    // State changes only after the save succeeds. On failure the text depends on the cause: a full
    // phone gets its own message, other errors the general one.
    saveLinkHandlingChoice(value).then(
      () => setOption(value),
      (error: unknown) =>
        dialogs.alert(
          t('settings:link_handling_save_error_title'),
          t(isPhoneFull(error) ? 'common:disk_full' : 'settings:link_handling_save_error_message'),
        ),
    );
  };
  // A plain function and not a component, so its items are created directly within this screen's
  // render and read `option` from it.
  const row = (value: string, title: string) => (
    <SettingsList.Item
      title={title}
      hasNavArrow={false}
      rightSideContent={
        value === (option || inApp) ? (
          <View role="img" aria-label={t('settings:selected')}>
            <Icon fontIconName="check" weight={400} size={25} tintColor={colors.highlightColor} />
          </View>
        ) : undefined
      }
      onPress={() => choose(value)}
    />
  );
  return (
    <View style={global.settingsPage}>
      <SettingsHeader title={t('settings:link_handling')} navigation={navigation} />
      <View style={[readingColumn, styles.content]}>
        <Text style={[global.textMetaSemiBold, styles.message]}>
          {t('settings:link_handling_info_message')}
        </Text>
        <SettingsGroup>
          {row(inApp, t('settings:in_app_browser'))}
          {row(external, t('settings:external_browser'))}
        </SettingsGroup>
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  content: { paddingHorizontal: GUTTER },
  message: { marginTop: 16, marginBottom: 8, marginStart: 4 },
});
