import { useNavigation, usePreventRemove } from '@react-navigation/native';
import { useEffect, useRef } from 'react';

import { t } from '@/config/languages/i18n';
import { dialogs } from '@/platform/dialogs';
import { mayGoBackAgain } from '@/ui/buttons/BackRow';

/**
 * Asks before a screen goes with what has been typed in it, whichever way the member leaves. Once there is nothing left
 * to lose the question goes, and the member gets where they were going: a save can end while they press "Back".
 */
export function useLeaveGuard(
  isUnsaved: boolean,
  area: 'profile' | 'composer' | 'emailInvites' | 'sending' = 'profile', // sending: nobody can call it back
  onLeave?: () => void,
): void {
  const navigation = useNavigation();
  const question = useRef<{ takeBack(then?: () => void): void; leave(): void }>(undefined);
  usePreventRemove(isUnsaved, ({ data }) => {
    const leave = () => navigation.dispatch(data.action);
    question.current?.takeBack();
    const takeBack = dialogs.ask(t(`${area}:unsavedTitle`), t(`${area}:unsavedMessage`), [
      { text: t('common:no'), style: 'cancel', onPress: () => mayGoBackAgain(navigation) },
      {
        text: t('common:yes'),
        onPress() {
          onLeave?.();
          leave();
        },
      },
    ]);
    question.current = { takeBack, leave };
  });
  useEffect(() => {
    const asked = question.current;
    if (isUnsaved || !asked) return;
    // Many forms close by themselves when they are done: another step back would close the screen below.
    const goOn = () => navigation.isFocused() && asked.leave();
    asked.takeBack(() => setTimeout(goOn));
  }, [isUnsaved, navigation]);
  // Over the page of a link that comes meanwhile, the answer would close that one.
  useEffect(
    () =>
      navigation.addListener('blur', () => {
        question.current?.takeBack();
        question.current = undefined;
        mayGoBackAgain(navigation);
      }),
    [navigation],
  );
  useEffect(() => () => question.current?.takeBack(), []);
}
