/*
 * Lets a signed-in member restore purchases and reports the result. A press dispatches
 * restorePurchases; the row then follows the loading record of the in-app products in the store.
 * Its effect watches that record for the moment when the work ends and picks an alert by the
 * outcome.
 */
import { useEffect, useRef } from 'react';
import { ActivityIndicator } from 'react-native';

import { messageToShow } from '@/common/errors';
import { t } from '@/config/languages/i18n';
import { restorePurchases } from '@/kits/purchases/data/purchaseActions';
import { dialogs } from '@/platform/dialogs';
import { useAppDispatch, useAppSelector } from '@/store/hooks';
import { Features, shouldFeatureBeEnabled } from '@/store/site/features';
import { useTheme } from '@/store/useTheme';
import { SettingsList } from '@/ui/settingsList/SettingsList';

import { SettingsGroup } from '../SettingsGroup';
import { SettingsIcon } from './SettingsIcon';

const bag = { fontIconName: 'shopping-bag', weight: 400 };

/** Tells the site of purchases that it has missed: after a new phone, or without a connection at the time. */
export function RestoreRow() {
  const dispatch = useAppDispatch();
  const { colors } = useTheme();
  const sells = useAppSelector(state => shouldFeatureBeEnabled(Features.IN_APP_PURCHASES, state));
  const isSignedIn = useAppSelector(state => state.auth.isLoggedIn);
  const {
    areProductsSynchronising: isBusy = false,
    syncSuccess: outcome,
    syncError,
  } = useAppSelector(state => state.inAppPurchases.inAppProductsLoading);
  // Keeps the busy flag from the effect's previous run. A ref, so writing it causes no further
  // render.
  const wasBusy = useRef(false);
  useEffect(() => {
    // True just on the change from busy to idle. An old outcome found on mounting stays silent,
    // since wasBusy starts as false.
    const isOver = wasBusy.current && !isBusy;
    wasBusy.current = isBusy;
    if (!isOver || !outcome) return;
    if (outcome === 'syncNothing' || outcome === 'syncKnown' || outcome === 'syncKept')
      dialogs.alert(t('toasts:syncNothingTitle'), t(`toasts:${outcome}Message`));
    else dialogs.alert(t(`toasts:${outcome}`), syncError && messageToShow(syncError, t));
  }, [isBusy, outcome, syncError]);

  // Has to stay below the hooks, which React needs in the same order on each render.
  if (!sells || !isSignedIn) return null;
  return (
    <SettingsGroup>
      <SettingsList.Item
        icon={<SettingsIcon icon={bag} />}
        title={t('inAppPurchases:restorePurchases')}
        hasNavArrow={false}
        rightSideContent={
          isBusy ? <ActivityIndicator size="small" color={colors.textIconColor} /> : undefined
        }
        onPress={() => {
          // Presses during a running sync do nothing.
          if (!isBusy) dispatch(restorePurchases());
        }}
      />
    </SettingsGroup>
  );
}
