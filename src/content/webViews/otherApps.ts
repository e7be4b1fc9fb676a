import { t } from '@/config/languages/i18n';
import { dialogs } from '@/platform/dialogs';
import { links } from '@/platform/links';

let isAsking = false;

/**
 * For addresses that a web page leads to. It can do so without anybody having touched it, so the member is asked
 * before a call, a message or another app begins; one question at a time.
 */
export async function openFromPage(url: string): Promise<void> {
  if (!(await links.canOpen(url).catch(() => false))) return;
  const open = () => void links.open(url).catch(() => undefined);
  if (/^https?:/i.test(url)) return open();
  if (isAsking) return undefined;
  isAsking = true;
  const answer = (then?: () => void) => () => {
    isAsking = false;
    then?.();
  };
  return dialogs.alert(
    t('common:openOtherApp'),
    url,
    [
      { text: t('common:cancel'), style: 'cancel', onPress: answer() },
      { text: t('common:opening_link'), onPress: answer(open) },
    ],
    { onDismiss: answer() },
  );
}
