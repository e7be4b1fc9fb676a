import { useNavigation, usePreventRemove } from '@react-navigation/native';
import { useEffect, useRef } from 'react';

import { t } from '@/config/languages/i18n';
import { AppAlert } from '@/platform/dialogs';

/**
 * Asks before a screen goes with what has been typed in it, whichever way the member leaves. The question goes when there
 * is nothing left to lose: its answer must not close the screen below.
 */
export function useLeaveGuard(
  isUnsaved: boolean,
  area: 'profile' | 'composer' | 'emailInvites' = 'profile',
  onLeave?: () => void,
): void {
  const navigation = useNavigation();
  const takeBack = useRef<() => void>(undefined);
  usePreventRemove(isUnsaved, ({ data }) => {
    takeBack.current?.();
    takeBack.current = AppAlert.ask(t(`${area}:unsavedTitle`), t(`${area}:unsavedMessage`), [
      { text: t('common:no'), style: 'cancel' },
      {
        text: t('common:yes'),
        onPress() {
          onLeave?.();
          navigation.dispatch(data.action);
        },
      },
    ]);
  });
  useEffect(() => (isUnsaved ? () => takeBack.current?.() : undefined), [isUnsaved]);
}
