import type { DialogButton } from './types';

let word = () => 'OK';

/** Android's own word is English in every language. */
export const sayUsualButton = (say: () => string) => {
  word = say;
};

/** What closes a message that offers no choice. */
export const usualButtons = (): readonly DialogButton[] => [{ text: word() }];
