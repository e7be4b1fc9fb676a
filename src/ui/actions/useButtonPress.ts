import { useRef } from 'react';

import { inWords, t } from '@/config/languages/i18n';
import { dialogs } from '@/platform/dialogs';
import { useAppDispatch } from '@/store/hooks';

import type { ActionButtonSpec } from './actionButtonSpec';

/** After a press the sheet stays this long, so that the member sees what happens; in ms. */
const closingDelays = { handled: 300, run: 700, navigation: 1 };

interface Press<T> {
  button: ActionButtonSpec<T>;
  object: T;
  readHint?(): void; // the first press takes the hint away and does no more
  closeBottomSheet?(): void;
  startLoading(): void;
}

/** What a press does: at once, after a question, or with a line of text. */
export function useButtonPress<T>({ button, object, readHint, closeBottomSheet, startLoading }: Press<T>) {
  const dispatch = useAppDispatch();
  const lastRun = useRef(-Infinity);

  const closeAfter = (delay: number) =>
    closeBottomSheet && setTimeout(closeBottomSheet, button.isNavigation ? closingDelays.navigation : delay);

  const run = (text?: string) => {
    // The row can still be pressed while its sheet goes: once is enough.
    if (Date.now() - lastRun.current < closingDelays.run) return;
    lastRun.current = Date.now();
    const result = button.doFunction?.(object, text);
    if (button.useDispatch !== false && result) dispatch(result as never);
    if (!button.isNavigation) startLoading();
    closeAfter(closingDelays.run);
  };

  const askForText = async (title: string) => {
    const text = await dialogs.prompt({
      title,
      initial: button.promptDefaultValue?.(object),
      ok: t('common:ok'),
      cancel: t('common:cancel'),
    });
    if (text !== null) run(text);
  };

  const confirm = (question: string) =>
    dialogs.alert(inWords(button.label ?? ''), question, [
      { text: t('common:cancel'), style: 'cancel' },
      { text: t('common:confirm'), onPress: () => run() },
    ]);

  return () => {
    if (button.onPress) {
      button.onPress();
      closeAfter(closingDelays.handled);
      return;
    }
    if (!button.doFunction) return;
    if (readHint) return readHint();
    const { isValid, errorTitle = '', errorMessage } = button.onPressValidation ?? {};
    if (errorMessage && isValid?.(object) === false) dialogs.alert(errorTitle, errorMessage);
    else if (button.promptMessage) void askForText(inWords(button.promptMessage));
    else if (button.confirmMessage) confirm(inWords(button.confirmMessage));
    else run();
  };
}
