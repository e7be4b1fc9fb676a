import { t } from '@/config/languages/i18n';
import { dialogs } from '@/platform/dialogs';

/** For buttons that send nothing without a connection: whoever pressed one learns why nothing happens. */
export const tellOffline = () => dialogs.toast(t('toasts:noConnection'));
