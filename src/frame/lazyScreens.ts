import { lazyScreen } from '@/navigation/lazyScreen';

/** The app's own, whatever a customer's code has put on its route. */
export const MoreScreen = lazyScreen(() => import('./more/MoreScreen'));

export const PageScreen = lazyScreen(async () => ({
  default: (await import('./pages/PageScreen')).PageScreen,
}));
