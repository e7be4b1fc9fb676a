/*
 * Brings the feedback reducer and the toasts into the app once this module is loaded.
 */
import { registerToasts } from '@/ui/toasts/toastTable';

import { appFeedback } from './feedback/appFeedback';
import { toasts } from './toasts';

export const reducers = { appFeedback };

export const connect = () => registerToasts(toasts);
