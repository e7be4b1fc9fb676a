/*
 * Lists the version of the core code and that of the build, then whatever a customer's code adds,
 * then the address of the site. The two last parts depend on `sandboxEnabled` from the registry:
 * it lets the custom component in, and it hides the address unless this is a test app. The address
 * also needs an administrator.
 */
import { StyleSheet, Text, View } from 'react-native';

import { buildConfig } from '@/config/build/buildConfig';
import { isTestApp } from '@/config/build/predicates';
import { appCodeVersion } from '@/config/codeVersion';
import { t } from '@/config/languages/i18n';
import { GUTTER } from '@/config/theme/dimensions';
import { useReadingColumn } from '@/config/theme/windowSize';
import { HookComponent } from '@/hooks/HookComponent';
import { getExternalCodeSetup } from '@/hooks/registry';
import { isUserAdmin } from '@/kits/groups/rights';
import { useAppSelector } from '@/store/hooks';
import { useTheme } from '@/store/useTheme';
import type { BackButtonOptions } from '@/ui/buttons/backButton';
import { SettingsHeader } from '@/ui/header/SettingsHeader';
import { SettingsList } from '@/ui/settingsList/SettingsList';

import { SettingsGroup } from './SettingsGroup';

/** Which app this is; administrators also see which site it belongs to. */
export function SettingsAboutScreen({ navigation }: { navigation: BackButtonOptions['navigation'] }) {
  const { global, colors } = useTheme();
  const readingColumn = useReadingColumn();
  // The selector returns just the answer of the check, so a change elsewhere in the user object
  // does not render this screen again while that answer stays the same.
  const isAdmin = useAppSelector(state => isUserAdmin(state.user.userObject));
  const { appInitialisationApi, settingsScreenApi } = getExternalCodeSetup();
  const { sandboxEnabled } = appInitialisationApi;
  // Shared by both version rows and handed to the custom component as `itemProps`, so that added
  // rows can look the same. These rows lead nowhere, hence no arrow.
  const info = { hasNavArrow: false, titleInfoStyle: global.settingsTitleInfo };
  // The address, by case: an administrator without the sandbox sees it, an administrator in the
  // sandbox sees it only in a test app, and other members never do.
  return (
    <View style={global.settingsPage}>
      <SettingsHeader title={t('settings:about')} navigation={navigation} />
      <View style={[readingColumn, styles.content]}>
        <SettingsGroup>
          <SettingsList.Item {...info} title={t('settings:coreVersion')} titleInfo={appCodeVersion.version} />
          <SettingsList.Item
            {...info}
            title={t('settings:buildVersion')}
            titleInfo={`${buildConfig.app_version} (${buildConfig.app_version_number})`}
          />
        </SettingsGroup>
        {sandboxEnabled ? (
          <HookComponent
            Custom={settingsScreenApi.AfterAboutTabListComponent}
            t={t}
            itemProps={info}
            listProps={{ borderColor: colors.borderColor, backgroundColor: colors.bodyFrontBg }}
            global={global}
            colors={colors}
          />
        ) : null}
        {isAdmin && (!sandboxEnabled || isTestApp()) ? (
          <Text style={[global.itemMeta, styles.site]}>{buildConfig.server_url}</Text>
        ) : null}
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  content: { padding: GUTTER },
  site: { marginTop: 16, textAlign: 'center' },
});
