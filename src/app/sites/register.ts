/*
 * Registers both site screens by name, each with an import of its own through lazyScreen.
 */
import { lazyScreen } from '@/navigation/lazyScreen';
import { registerScreens } from '@/navigation/screenRegistry';

export const register = () =>
  registerScreens({
    SiteSelectionScreen: lazyScreen(() => import('./SiteSelectionScreen')),
    AuthSiteSelectionScreen: lazyScreen(() => import('./AuthSiteSelectionScreen')),
  });
