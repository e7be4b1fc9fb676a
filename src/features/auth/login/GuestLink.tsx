/*
 * Decides whether the app may be entered without an account, and draws the link that does it. Both
 * parts read the same access rule through accessOf: mayEnterAsGuest turns it into yes or no, and
 * the link turns it into a route for onNavigate or a call of onRefused.
 */
import { StyleSheet, Text } from 'react-native';

import { t } from '@/config/languages/i18n';
import { getExternalCodeSetup } from '@/hooks/registry';
import type { RouteRequest } from '@/navigation/types';
import { useAppSelector } from '@/store/hooks';
import { Features, isFeatureEnabled } from '@/store/site/features';
import { hasTabs } from '@/store/site/menu';
import type { RootState } from '@/store/state';
import { useTheme } from '@/store/useTheme';
import { AppTouchableOpacity } from '@/ui/buttons/AppTouchableOpacity';
import { Icon } from '@/ui/icons/Icon';

interface Props {
  onNavigate(route: RouteRequest): void;
  onRefused(): void;
}

const accessOf = (state: RootState) => state.settings.settings.access_controls?.app;

/** Whether the site lets anybody look around without an account. */
export function mayEnterAsGuest(state: RootState): boolean {
  // Without a rule both values are undefined and the answer is no, since can_access must be
  // exactly true or false. With false, "app_page" may still pass, because a press then has
  // somewhere to lead; "login_screen" doesn't.
  const { can_access: mayEnter, restrict_action: action } = accessOf(state) ?? {};
  return (
    !isFeatureEnabled(state)(Features.PRIVATE_APP) &&
    getExternalCodeSetup().configApi.guestLoginEnabled &&
    hasTabs(state) &&
    (mayEnter === true || (mayEnter === false && action !== 'login_screen'))
  );
}

const icons = {
  user: { fontIconName: 'user', weight: 100 },
  go: { fontIconName: 'angle-right', weight: 400 },
};

export function GuestLink({ onNavigate, onRefused }: Props) {
  const { global, colors } = useTheme();
  const access = useAppSelector(accessOf);
  // A false can_access isn't the end: "app_page" opens noAuth with the id of one page,
  // "iap_products" opens AppLockScreen. With an action not named here a press does nothing.
  const enter = () => {
    if (access?.can_access) return onNavigate({ name: 'noAuth' });
    switch (access?.restrict_action) {
      case 'login_screen':
        return onRefused();
      case 'app_page':
        return onNavigate({ name: 'noAuth', params: { pageId: access.app_page_id } });
      case 'iap_products':
        return onNavigate({ name: 'AppLockScreen' });
      default:
        return undefined;
    }
  };
  const tint = colors.authTextColor;
  return (
    <AppTouchableOpacity onPress={enter} style={styles.row}>
      <Icon icon={icons.user} size={28} tintColor={tint} />
      <Text numberOfLines={1} style={[global.regularText, styles.text, { color: tint }]}>
        {t('login:asGuest')}
      </Text>
      <Icon icon={icons.go} size={18} tintColor={tint} />
    </AppTouchableOpacity>
  );
}

const styles = StyleSheet.create({
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    minHeight: 44,
    gap: 8,
    marginTop: 20,
    marginBottom: 12,
  },
  text: { flexShrink: 1 },
});
