import { observe, onRaised } from '../testing/observe';
import type { Crashes } from './types';

/** Reports are written down; errors that nobody catches count as fatal, as on phones. */
export const crashes: Crashes = observe(
  'crashes',
  {
    available: true,
    start: () => ({ notify() {} }),
    onScriptError(handler) {
      const onError = (event: ErrorEvent) => handler(event.error ?? new Error(event.message), true);
      const onRejection = (event: PromiseRejectionEvent) => handler(event.reason, false);
      window.addEventListener('error', onError);
      window.addEventListener('unhandledrejection', onRejection);
      return () => {
        window.removeEventListener('error', onError);
        window.removeEventListener('unhandledrejection', onRejection);
      };
    },
    onNativeError: handler => onRaised('nativeError', handler),
  },
  {},
);
