import { useState } from 'react';

import { t } from '@/config/languages/i18n';
import { dialogs } from '@/platform/dialogs';

/**
 * Sites take a quiz as often as they allow, and each time counts. Who has handed it in on another device meanwhile hears of
 * that first.
 */
export function useOtherTry() {
  const [isLooking, setLooking] = useState(false);
  /** Where the site can't be asked, handing in goes on, and tells why it fails. */
  async function handIn(asking: PromiseLike<boolean>, send: () => void) {
    setLooking(true);
    const isOther = await asking.then(undefined, () => false);
    setLooking(false);
    if (!isOther) {
      send();
      return;
    }
    dialogs.alert(t('quiz:lateTitle'), t('quiz:anotherTry'), [
      { text: t('common:cancel'), style: 'cancel' },
      { text: t('quiz:handInAgain'), onPress: send },
    ]);
  }
  return { isLooking, handIn };
}
