import { device } from '@/platform/device';
import { dialogs } from '@/platform/dialogs';

export interface Message {
  kind: 'error' | 'success' | 'warning' | 'plain';
  text: string;
}

let draw: ((message: Message) => void) | undefined;

/** Where iPhones draw messages; elsewhere, and before the app stands, the phone's own layer does. */
export function drawMessages(drawing: typeof draw) {
  draw = drawing;
}

/** Says something in short, over whatever screen the member is on. */
export function tell(text: string, kind: Message['kind'] = 'plain') {
  if (draw && device.os === 'ios') draw({ kind, text });
  else dialogs.toast(text);
}

let goneShownAt = 0; // ms since 1970

/** A page says itself that what it has shown is gone. */
export function noteGoneShown() {
  goneShownAt = Date.now();
}
export const wasGoneShown = (since: number) => goneShownAt >= since;
