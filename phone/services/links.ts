/*
 * Answers the calls that leave the app or bring a link into it. Opened addresses, shares and
 * browser visits are only noted in `inside`, and the answers are fixed. The address that the app
 * was started with is given out by both linking modules, while `arrive` sends a later one to both
 * kinds of listeners. One clipboard string serves the two clipboard modules.
 */
import { type Scope, taken } from '../engine';
import type { NativeModule } from '../expo';
import type { Inside, Native } from '../inside';

/** Ways out of the app and into it: other apps, the browser, the clipboard, links from outside. */
export function links(inside: Inside, startedBy: { url?: string }) {
  let clipboard = '';
  let linking: NativeModule | undefined;
  const open = async (url: string) => {
    inside.note('opened', url);
    return true;
  };
  const outside = {
    getInitialURL: async () => startedBy.url ?? null,
    canOpenURL: async () => true,
    openURL: open,
    openSettings: async () => inside.note('settings'),
  };
  // The same object stands under the name that belongs to the running system, so only one of the
  // two names exists.
  const modules: Record<string, Native> = {
    ...(inside.system === 'ios' ? { LinkingManager: outside } : { IntentAndroid: outside }),
    ShareModule: {
      share: async (content: Scope) => {
        inside.note('shared', taken(content));
        return { action: 'sharedAction' };
      },
    },
    Clipboard: { getString: async () => clipboard },
  };
  const expo: Record<string, Native> = {
    ExpoLinking: {
      getLinkingURL: () => startedBy.url ?? null,
      onCreate: (module: NativeModule) => {
        // Kept so that `arrive` can emit through it; until this has run, an address reaches the
        // app only by the `url` event.
        linking = module;
      },
    },
    ExpoWebBrowser: {
      openBrowserAsync: async (url: string) => {
        inside.note('browser', url);
        return { type: inside.system === 'ios' ? 'cancel' : 'opened' };
      },
      openAuthSessionAsync: async (url: string, _back: string, options: Scope) => {
        inside.note('browser for a sign-in', url, taken(options));
        // A sign-in ends as if the member had closed the browser, so no address to return to is
        // ever given.
        return { type: 'cancel' };
      },
      warmUpAsync: async () => ({}),
      coolDownAsync: async () => ({}),
    },
    ExpoClipboard: {
      getStringAsync: async () => clipboard,
      setStringAsync: async (text: string) => {
        clipboard = text;
        return true;
      },
      hasStringAsync: async () => clipboard !== '',
    },
  };
  return {
    modules,
    expo,
    get clipboard() {
      return clipboard;
    },
    /** Another app opens an address that is ours. */
    arrive(url: string) {
      inside.emit('url', { url });
      linking?.emit('onURLReceived', inside.engine.copy({ url }));
    },
  };
}
