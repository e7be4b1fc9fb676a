import { chosenAtStart } from './chosenAtStart';
import { PlatformError } from './errors';

/** "?room=none" in the address plays a phone that has no room for anything, until "?room=some". */
export const hasRoom = () => chosenAtStart('room') !== 'none';
hasRoom(); // the address tells it only while the page loads

export function checkRoom() {
  if (!hasRoom()) throw new PlatformError('disk_full', 'The phone is full');
}
