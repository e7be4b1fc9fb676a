/*
 * Holds the groups of rows that the settings screen stacks below each other. Each component reads
 * the store, the build or the customer's setup itself and returns null if it has nothing to offer,
 * so the screen can place them without conditions; EntryRows alone is handed its data. The sandbox
 * and sign-out parts go through HookComponent, which receives the customer's component along with
 * the props for it.
 */
import { isTestApp } from '@/config/build/predicates';
import { t } from '@/config/languages/i18n';
import type { SettingsEntry } from '@/hooks/apis/settingsScreenApi';
import { HookComponent } from '@/hooks/HookComponent';
import { getExternalCodeSetup } from '@/hooks/registry';
import { openShareAppLink } from '@/navigation/openShareAppLink';
import { hasScreen } from '@/navigation/screenRegistry';
import { signOutOfApp } from '@/navigation/signOut';
import { useAppDispatch, useAppSelector } from '@/store/hooks';
import { Features, isFeatureEnabled } from '@/store/site/features';
import { getAppSharing } from '@/store/site/settings';
import { useTheme } from '@/store/useTheme';
import { SettingsList } from '@/ui/settingsList/SettingsList';

import { SettingsGroup } from '../SettingsGroup';
import { LogoutTab } from './LogoutTab';
import { SettingsIcon } from './SettingsIcon';

const share = { fontIconName: 'share-square', weight: 400 };
const code = { fontIconName: 'code', weight: 400 };

/** While the app serves as a customer's sandbox, their code adds to this screen. */
const isSandbox = () => getExternalCodeSetup().appInitialisationApi.sandboxEnabled;

/**
 * Hidden entries are dropped only here, after the customer's filter has seen the whole list. The
 * entry's key becomes the React key, so the keys of visible entries must differ.
 */
export function EntryRows({ entries }: { entries: readonly SettingsEntry[] }) {
  const { colors } = useTheme();
  return (
    <SettingsGroup>
      {entries
        .filter(({ shouldRender }) => shouldRender)
        .map(({ key, icon, title, action, iconColor, size, style, ...row }) => (
          <SettingsList.Item
            key={key}
            icon={<SettingsIcon icon={icon} size={size} tintColor={iconColor} style={style} />}
            title={title}
            arrowTint={colors.textIconColor}
            arrowIcon={row.arrowIcon}
            rightSideContent={row.rightSideContent}
            hasNavArrow={row.hasNavArrow}
            onPress={action}
          />
        ))}
    </SettingsGroup>
  );
}

export function ShareRow() {
  const { colors } = useTheme();
  const isOn = useAppSelector(state => isFeatureEnabled(state)(Features.SHAREAPPLINK));
  const sharing = useAppSelector(getAppSharing);
  // Both are needed: the feature may be on while there are no sharing settings to hand to
  // openShareAppLink.
  if (!isOn || !sharing) return null;
  return (
    <SettingsGroup>
      <SettingsList.Item
        icon={<SettingsIcon icon={share} />}
        title={t('settings:share')}
        arrowTint={colors.textIconColor}
        onPress={() => void openShareAppLink(sharing)}
      />
    </SettingsGroup>
  );
}

export function DeveloperRow({ open }: { open(route: 'TestAppOptionsScreen'): void }) {
  const { colors } = useTheme();
  // Needs a test app that isn't serving as a sandbox and a registered options screen; without the
  // last check the press would ask for a route that isn't there.
  if (!isTestApp() || isSandbox() || !hasScreen('TestAppOptionsScreen')) return null;
  return (
    <SettingsGroup>
      <SettingsList.Item
        icon={<SettingsIcon icon={code} />}
        title={t('settings:test_app_options')}
        arrowTint={colors.textIconColor}
        onPress={() => open('TestAppOptionsScreen')}
      />
    </SettingsGroup>
  );
}

/**
 * The theme's colours are passed as plain props, so the customer's component needn't read the
 * theme for them.
 */
export function SandboxReset() {
  const { global, colors } = useTheme();
  if (!isSandbox()) return null;
  return (
    <HookComponent
      Custom={getExternalCodeSetup().settingsScreenApi.SandBoxResetComponent}
      t={t}
      global={global}
      textColor={colors.textColor}
      iconColor={colors.textColor}
      arrowTint={colors.textIconColor}
      listProps={{ borderColor: colors.borderColor, backgroundColor: colors.bodyFrontBg }}
    />
  );
}

export function SandboxReport() {
  const { global } = useTheme();
  // A plain read of the registry, not a subscription: a change of the flag shows only with the
  // next render.
  if (!isSandbox()) return null;
  const Custom = getExternalCodeSetup().settingsScreenApi.SandBoxReportComponent;
  return <HookComponent Custom={Custom} t={t} global={global} />;
}

/**
 * Hands over both the customer's LogoutComponent and the app's own LogoutTab as the default. Both
 * work from the same props: logout starts the sign-out, and isLoggingOut tells that it is under
 * way.
 */
export function SignOutRow() {
  const dispatch = useAppDispatch();
  const { global } = useTheme();
  const { isLoggedIn, isLoggingOut } = useAppSelector(state => state.auth);
  if (!isLoggedIn) return null;
  return (
    <HookComponent
      Custom={getExternalCodeSetup().settingsScreenApi.LogoutComponent}
      Default={LogoutTab}
      _globalStyles={global}
      t={t}
      isLoggingOut={isLoggingOut}
      logout={() => void dispatch(signOutOfApp())}
    />
  );
}
