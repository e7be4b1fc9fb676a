import { useNavigation, usePreventRemove } from '@react-navigation/native';

import { t } from '@/config/languages/i18n';
import { AppAlert } from '@/platform/dialogs';

/** Asks before a screen goes with what has been typed in it, whichever way the member leaves. */
export function useLeaveGuard(
  isUnsaved: boolean,
  area: 'profile' | 'composer' | 'emailInvites' = 'profile',
  onLeave?: () => void,
): void {
  const navigation = useNavigation();
  usePreventRemove(isUnsaved, ({ data }) =>
    AppAlert.alert(t(`${area}:unsavedTitle`), t(`${area}:unsavedMessage`), [
      { text: t('common:no'), style: 'cancel' },
      {
        text: t('common:yes'),
        onPress() {
          onLeave?.();
          navigation.dispatch(data.action);
        },
      },
    ]),
  );
}
