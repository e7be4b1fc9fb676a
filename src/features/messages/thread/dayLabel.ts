import { getLocalizedDateFormatter, type LocalizedDateFormatter } from '@/common/dates';
import { t } from '@/config/languages/i18n';
import { listText } from '@/config/languages/wording';
import type { ThreadMessage } from '@/kits/messages/records';

const year = 365 * 24 * 60 * 60_000; // ms

const inDigits = getLocalizedDateFormatter('en'); // other languages have digits of their own

/** The day on which a message was written, where the member is. */
export const dayOfMessage = ({ date_sent: sent, date = '' }: ThreadMessage): string =>
  inDigits(sent ?? date, 'format', 'YYYY-MM-DD');

/** How a day is called above its first message. */
export function dayLabel(format: LocalizedDateFormatter, day: string): string {
  const [years = 0, month = 1, date = 1] = day.split('-').map(Number);
  return format(new Date(years, month - 1, date), 'calendar', {
    sameDay: t('messages:moment_today'),
    lastDay: t('messages:moment_lastDay'),
    lastWeek: 'dddd',
    sameElse: midnight =>
      format(
        midnight,
        'format',
        Date.now() - midnight.getTime() < year ? listText(['dddd', t('messages:moment_day')]) : 'll',
      ),
  });
}
