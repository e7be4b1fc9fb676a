import { t } from '@/config/languages/i18n';

import { tell } from './tell';

/** For buttons that send nothing without a connection: whoever pressed one learns why nothing happens. */
export const tellOffline = () => tell(t('toasts:noConnection'), 'error');
