/*
 * Registers the composer's screen, whose module is imported only once `lazyScreen` calls the
 * loader.
 */
import { lazyScreen } from '@/navigation/lazyScreen';
import { registerScreens } from '@/navigation/screenRegistry';

const screens = {
  ActivitiesCreatePostScreen: lazyScreen(async () => ({
    default: (await import('./ActivityCreatePostWithContext')).ActivityCreatePostWithContext,
  })),
};

export const register = () => registerScreens(screens);
