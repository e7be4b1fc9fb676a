import { lazyScreen } from '../lazyScreen';

/** The app's own, whatever a customer's code has put on its route. */
export const MoreScreen = lazyScreen(() => import('./more/MoreScreen'));
