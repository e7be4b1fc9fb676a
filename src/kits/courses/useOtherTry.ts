import { useState } from 'react';

import { ofThisSession } from '@/api/session';
import { t } from '@/config/languages/i18n';
import { dialogs } from '@/platform/dialogs';

const patience = 4000; // ms; answers must not arrive late for the sake of a question

/** Where an attempt that began here goes on: on another device, perhaps, or nowhere, since it was handed in there. */
export type Whereabouts = 'here' | 'elsewhere' | 'over';

/**
 * Sites take a quiz as often as they allow, and each time counts. Who has handed it in on another device meanwhile hears of
 * that first. What goes on there isn't handed in from here: `takeOver` brings its answers.
 */
export function useOtherTry() {
  const [isLooking, setLooking] = useState(false);
  /** Where the site can't be asked, or is slow to tell, handing in goes on. */
  async function handIn(
    asking: PromiseLike<Whereabouts>,
    send: () => void,
    takeOver?: () => Promise<unknown>,
  ) {
    setLooking(true);
    const tired = new Promise<Whereabouts>(resolve => setTimeout(() => resolve('here'), patience));
    const where = await ofThisSession(Promise.race([asking, tired]).catch(() => 'here' as const));
    if (where === 'elsewhere') await takeOver?.();
    setLooking(false);
    if (where === 'here') send();
    if (where !== 'over') return;
    dialogs.alert(t('quiz:lateTitle'), t('quiz:anotherTry'), [
      { text: t('common:cancel'), style: 'cancel' },
      { text: t('quiz:handInAgain'), onPress: send },
    ]);
  }
  return { isLooking, handIn };
}
