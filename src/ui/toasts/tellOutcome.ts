import { getErrorCode, messageToShow, NO_INTERNET_ERROR_CODE } from '@/common/errors';
import type { TextKey } from '@/common/text';
import { t } from '@/config/languages/i18n';
import { dialogs } from '@/platform/dialogs';

/**
 * Tells why a change has failed. Where the app can't look up on the site whether it was made, a lost answer is no failure:
 * `unclear` says so, and what a second try would do.
 */
export function tellOutcome(error: unknown, title: string, unclear: TextKey = 'sending:mayHaveArrived') {
  const ok = [{ text: t('common:ok') }];
  if (getErrorCode(error) === NO_INTERNET_ERROR_CODE)
    dialogs.alert(t('sending:unclearTitle'), t(unclear), ok);
  else dialogs.alert(title, messageToShow(error, t), ok);
}
