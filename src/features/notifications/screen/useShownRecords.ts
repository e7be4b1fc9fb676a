import { useCallback, useState } from 'react';

import { device } from '@/platform/device';
import { motion } from '@/platform/motion';
import type { NotificationRecord } from '@/records/notifications';

const statusOf = ({ rest_actions: request }: NotificationRecord) =>
  request && 'status' in request ? request.status : '';

/** Tells whether the rows look the same; a refresh then leaves them alone. */
const signatureOf = (records: readonly NotificationRecord[]) =>
  records.map(record => [record.id, record.user?.id, statusOf(record)].join()).join(' ');

/** The rows on the screen: one that the member takes away goes at once, whatever the store is doing. */
export function useShownRecords(filter: string, records: readonly NotificationRecord[]) {
  const signature = `${filter} ${signatureOf(records)}`;
  const [shown, setShown] = useState({ signature, records });
  if (shown.signature !== signature) {
    if (device.os === 'ios') motion.animateNextLayout({ duration: 200, type: 'linear' });
    setShown({ signature, records });
  }
  const remove = useCallback((id: number) => {
    motion.animateNextLayout({ duration: 300, type: 'linear' });
    setShown(before => ({ ...before, records: before.records.filter(record => record.id !== id) }));
  }, []);
  return [shown.records, remove] as const;
}
