/*
 * Registers the developer's screens and fills in `reload` and `end` of the development session,
 * while the code behind them is loaded only on first use.
 */
import { developmentSession } from '@/hooks/developmentSession';
import { lazyScreen } from '@/navigation/lazyScreen';
import { registerScreens } from '@/navigation/screenRegistry';

/** Resumes the session of an earlier start. */
export const openDevSession = async () =>
  (await import('./session/DevSessionManager')).getDevSessionManager();

export function register() {
  registerScreens({
    TestAppOptionsScreen: lazyScreen(async () => ({
      default: (await import('./screens/TestAppOptionsScreen')).TestAppOptionsScreen,
    })),
    DevelopmentSiteScreen: lazyScreen(async () => ({
      default: (await import('./screens/DevelopmentSiteScreen')).DevelopmentSiteScreen,
    })),
    DevelopmentSessionScreen: lazyScreen(async () => ({
      default: (await import('./screens/DevelopmentSessionScreen')).DevelopmentSessionScreen,
    })),
  });
  // `reload` and `end` are taken off the manager and called alone, so they have to work without
  // `this`.
  developmentSession.reload = () => void openDevSession().then(({ reload }) => reload());
  developmentSession.end = () => void openDevSession().then(({ end }) => end());
}
