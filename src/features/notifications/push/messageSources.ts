import { merge, Observable } from 'rxjs';

import { messaging, notifications } from '@/platform/messaging';

import { formatDeviceNotification, formatFCMMessage, type PushRecord } from './pushRecord';

const messagesOf = (
  how: 'foreground' | 'background' | 'opened',
  flags?: Pick<PushRecord, 'showLocal' | 'fromBackgroundHandler'>,
) =>
  new Observable<PushRecord>(subscriber =>
    messaging.on(how, message => subscriber.next(formatFCMMessage(message, flags))),
  );

/** Presses on what the app itself has posted; others come as opened messages. */
const taps = new Observable<PushRecord>(subscriber =>
  notifications.onTap(event => {
    const record = formatDeviceNotification(event);
    if (record.data.localNotification) subscriber.next(record);
  }),
);

export const allMessages = merge(
  messagesOf('foreground', { showLocal: true }),
  messagesOf('background', { fromBackgroundHandler: true }),
  messagesOf('opened'),
  taps,
);

let first: Promise<PushRecord | undefined> | undefined;

/** The message that has started the app, for the first who asks; it is opened once. */
export function takeFirstMessage(): Promise<PushRecord | undefined> {
  if (first) return Promise.resolve(undefined);
  first = messaging.initial().then(
    message => message && formatFCMMessage(message),
    () => undefined,
  ) as Promise<PushRecord | undefined>;
  return first;
}
