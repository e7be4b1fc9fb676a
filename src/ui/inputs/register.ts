/*
 * Registers SelectScreen so that a dynamic import loads its module.
 */
import { lazyScreen } from '@/navigation/lazyScreen';
import { registerScreens } from '@/navigation/screenRegistry';

export const register = () => registerScreens({ SelectScreen: lazyScreen(() => import('./SelectScreen')) });
