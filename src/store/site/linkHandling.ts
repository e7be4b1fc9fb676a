import { StorageManager } from '@/config/storage';
import { PlatformError } from '@/platform/errors';

/** Where links that no screen takes are opened. */
export const LinkHandlingOptions = {
  inApp: 'in_app_browser',
  external: 'external_browser',
  askMember: 'ask_member',
} as const;

export const LINK_HANDLING = 'LINK_HANDLING';

/** What the member has answered; null until the question has been asked. */
export const getLinkHandlingChoice = () => StorageManager.getItem(LINK_HANDLING);

export async function saveLinkHandlingChoice(choice: string): Promise<void> {
  if (!(await StorageManager.secureChoice(LINK_HANDLING, choice))) throw new PlatformError('disk_full');
}
