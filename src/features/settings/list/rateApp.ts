import { buildStoreUrl } from '@/api/storeAddresses';
import { t } from '@/config/languages/i18n';
import { isPreview } from '@/config/preview';
import { dialogs } from '@/platform/dialogs';
import { links } from '@/platform/links';
import type { SettingsRecord } from '@/records/settings';

/** Opens the app's page in the phone's store; where there is none nothing happens. */
export async function rateApp(settings: Partial<SettingsRecord>): Promise<void> {
  if (isPreview()) {
    dialogs.alert(t('toasts:featureDisabledInPreviewer'), t('toasts:featureDisabledInPreviewerMessage'));
    return;
  }
  const url = buildStoreUrl(settings);
  if (url && (await links.canOpen(url))) await links.open(url).catch(() => undefined);
}
