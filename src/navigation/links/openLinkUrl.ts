/*
 * Asks the phone whether it can open an address, then passes it on: on iOS by the plain opener,
 * elsewhere in a browser tab unless shouldOpenInExternalBrowser chooses the external browser.
 */
import { t } from '@/config/languages/i18n';
import { device } from '@/platform/device';
import { dialogs } from '@/platform/dialogs';
import { links } from '@/platform/links';

import { shouldOpenInExternalBrowser } from './addresses';

/** Opens an address outside the app; what the phone can't open is dropped. */
export async function openLinkUrl(url: string): Promise<void> {
  // A check that fails counts as a no.
  const canOpen = await links.canOpen(url).catch(() => false);
  if (!canOpen) return;
  if (device.os === 'ios') await links.open(url).catch(() => undefined);
  else if (shouldOpenInExternalBrowser(url))
    await links.open(url).catch(() => {
      // Of the three ways to open, this one tells the member about a failure.
      dialogs.alert(`${t('linking:failedMessage')}${url}`);
    });
  else await links.openInBrowserTab(url).catch(() => undefined);
}
