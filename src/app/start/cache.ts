import { hasValidData as hasValidMenu } from '@/store/site/menu';
import { hasValidData as hasValidSettings } from '@/store/site/settings';
import type { RootState } from '@/store/state';

/** Whether what was kept from before is enough to show the app. */
export const isCacheValid = ({ settings, menuSettings }: RootState): boolean =>
  hasValidSettings(settings) && hasValidMenu(menuSettings);
