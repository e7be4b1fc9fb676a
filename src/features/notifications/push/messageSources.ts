/*
 * Platform events become PushRecords here, in two ways. One merged stream carries messages and
 * taps for as long as it is subscribed to; a separate function hands out, once, the message that
 * started the app. The flags put on a record tell its receiver whether to show it, count it or
 * open it.
 */
import { merge, Observable } from 'rxjs';

import { messaging, notifications } from '@/platform/messaging';
import type { LocalNotification } from '@/platform/messaging/types';

import { formatDeviceNotification, formatFCMMessage, type PushRecord } from './pushRecord';

const messagesOf = (
  how: 'foreground' | 'background' | 'opened',
  flags?: Pick<PushRecord, 'showLocal' | 'fromBackgroundHandler'>,
) =>
  new Observable<PushRecord>(subscriber =>
    messaging.on(how, message => subscriber.next(formatFCMMessage(message, flags))),
  );

/** What the app itself has posted; others come as opened messages. */
function ownRecord(pressed: LocalNotification | null): PushRecord | undefined {
  // Without the localNotification mark in its data, a tap yields undefined and is dropped, so one
  // press isn't handled twice.
  const record = pressed && formatDeviceNotification(pressed);
  return record?.data.localNotification ? record : undefined;
}

const taps = new Observable<PushRecord>(subscriber =>
  notifications.onTap(pressed => {
    const record = ownRecord(pressed);
    if (record) subscriber.next(record);
  }),
);

export const allMessages = merge(
  messagesOf('foreground', { showLocal: true }),
  messagesOf('background', { fromBackgroundHandler: true }),
  messagesOf('opened'),
  taps,
);

let first: Promise<PushRecord | undefined> | undefined;

/** The message whose press has started the app, for the first who asks; it is opened once. */
export function takeFirstMessage(): Promise<PushRecord | undefined> {
  // The promise itself is the mark that the message is taken: a second caller gets undefined even
  // while the first still waits.
  if (first) return Promise.resolve(undefined);
  // A failed request counts as no message, so the app's own pressed notification gets its chance.
  first = messaging
    .initial()
    .catch(() => null)
    .then(message => (message ? formatFCMMessage(message) : ownRecord(notifications.initial())));
  return first;
}
