/*
 * Offers the deletion of the account, but only to those whom `canDeleteAccount` lets through. A
 * tap opens a first dialog, its OK opens a second, and only the destructive button there
 * dispatches the request. While the store says that the deletion is loading, the row is disabled
 * and shows a spinner.
 */
import { ActivityIndicator, Text, View } from 'react-native';

import { t } from '@/config/languages/i18n';
import { dialogs } from '@/platform/dialogs';
import { useAppDispatch, useAppSelector } from '@/store/hooks';
import { useTheme } from '@/store/useTheme';
import { AppTouchableOpacity } from '@/ui/buttons/AppTouchableOpacity';
import { useTitleScale } from '@/ui/settingsList/OneTitleSize';

import { deleteAccountRequest } from './accountActions';
import { canDeleteAccount } from './canDeleteAccount';

/**
 * A function, so that the label is translated when a dialog opens and not when the module loads.
 * `as const` keeps the style a literal type, as the dialog's buttons need.
 */
const cancel = () => ({ text: t('common:cancel'), style: 'cancel' as const });

function Row() {
  const { global, colors } = useTheme();
  const titleScale = useTitleScale();
  const dispatch = useAppDispatch();
  const userId = useAppSelector(state => state.user.userObject?.id);
  const { loading } = useAppSelector(state => state.accountSettings.deleteAccount);

  const confirm = () =>
    dialogs.alert(t('deleteAccount:messageFinalConfirmation'), undefined, [
      cancel(),
      {
        text: t('deleteAccount:buttonLabel'),
        style: 'destructive',
        onPress() {
          // Without a user object there is no id to send, so the press does nothing. The
          // comparison is with `undefined` so that the check does not depend on the id being
          // truthy.
          if (userId !== undefined) dispatch(deleteAccountRequest(userId));
        },
      },
    ]);
  const ask = () =>
    dialogs.alert(t('deleteAccount:title'), t('deleteAccount:message'), [
      cancel(),
      { text: t('common:ok'), onPress: confirm },
    ]);
  return (
    <View style={global.tabLinksContainer}>
      <AppTouchableOpacity
        role="button"
        aria-label={t('settings:deleteAccount')}
        aria-busy={loading}
        disabled={loading}
        onPress={ask}
        style={global.logout}
      >
        {loading ? (
          <ActivityIndicator size="small" color={colors.textIconColor} />
        ) : (
          <Text maxFontSizeMultiplier={titleScale} style={global.settingsItemTitle}>
            {t('settings:deleteAccount')}
          </Text>
        )}
      </AppTouchableOpacity>
    </View>
  );
}

/**
 * The check stays outside `Row`, so the hooks of `Row` run only while deletion is allowed, and the
 * row disappears as soon as the selector turns false.
 */
export const DeleteAccountRow = () => (useAppSelector(canDeleteAccount) ? <Row /> : null);
