import { sharing } from '@/platform/sharing';
import type { SettingsRecord } from '@/records/settings';

export type AppSharing = NonNullable<SettingsRecord['app_sharing']>;

/** Offers the site's link to this app to other apps; done once the sheet has closed, however it did. */
export async function openShareAppLink({ label, link = '' }: AppSharing): Promise<void> {
  await sharing.link({ title: label, url: link }).catch(() => undefined);
}
