import { useWindowInsets } from '@/config/theme/windowInsets';
import { useWindowHeight } from '@/config/theme/windowSize';

import { useKeyboard } from './useKeyboard';

const littleRoom = 380; // points: a header and a whole footer would leave a line or two to write in

/** On small phones the keyboard leaves room for what is in use alone. */
export function useLittleRoom(): boolean {
  const { keyboardShown, keyboardHeight } = useKeyboard();
  const { top } = useWindowInsets();
  const height = useWindowHeight();
  return keyboardShown && height - top - keyboardHeight < littleRoom;
}
