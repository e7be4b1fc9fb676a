import { useState } from 'react';

import { t } from '@/config/languages/i18n';
import { dialogs } from '@/platform/dialogs';

const patience = 4000; // ms; answers must not arrive late for the sake of a question

/**
 * Sites take a quiz as often as they allow, and each time counts. Who has handed it in on another device meanwhile hears of
 * that first.
 */
export function useOtherTry() {
  const [isLooking, setLooking] = useState(false);
  /** Where the site can't be asked, or is slow to tell, handing in goes on. */
  async function handIn(asking: PromiseLike<boolean>, send: () => void) {
    setLooking(true);
    const tired = new Promise<boolean>(resolve => setTimeout(() => resolve(false), patience));
    const isOther = await Promise.race([asking, tired]).catch(() => false);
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
