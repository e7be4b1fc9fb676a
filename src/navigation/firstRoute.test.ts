import { type FirstRouteInputs, getInitialSwitchRoute } from './firstRoute';

const member: FirstRouteInputs = {
  isMaintenanceModeOn: false,
  shouldEnforceVersionControl: false,
  isLoggedIn: true,
  shouldShowRegisterProducts: false,
  hasToChooseSite: false,
  shouldLockApp: false,
};
const closed = (restrict_action: string) => ({ appAccess: { can_access: false, restrict_action } });

test.each<[string, Partial<FirstRouteInputs>, string]>([
  ['a member', {}, 'noAuth'],
  ['a guest', { isLoggedIn: false, shouldLockApp: true }, 'Auth'],
  [
    'maintenance wins over everything',
    { isMaintenanceModeOn: true, shouldEnforceVersionControl: true, isLoggedIn: false },
    'MaintenanceModeScreen',
  ],
  ['too old, signed out', { shouldEnforceVersionControl: true, isLoggedIn: false }, 'VersionControlScreen'],
  ['products after the sign-up', { shouldShowRegisterProducts: true }, 'AppLockScreen'],
  ['closed: sign-in', closed('login_screen'), 'Auth'],
  ['closed: page', closed('app_page'), 'noAuth'],
  ['closed: products', closed('iap_products'), 'AppLockScreen'],
  ['closed in an unknown way', { ...closed('other'), hasToChooseSite: true }, 'AuthSiteSelectionScreen'],
  ['site before purchase', { hasToChooseSite: true, shouldLockApp: true }, 'AuthSiteSelectionScreen'],
  ['purchase', { shouldLockApp: true }, 'AppLockScreen'],
])('the app begins for %s', (_name, inputs, route) => {
  expect(getInitialSwitchRoute({ ...member, ...inputs })).toBe(route);
});
