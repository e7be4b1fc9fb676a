import { lazyScreen, registerScreens } from '@/navigation/screenRegistry';

export const register = () => registerScreens({ SelectScreen: lazyScreen(() => import('./SelectScreen')) });
