import * as Linking from 'expo-linking';
import { openBrowserAsync } from 'expo-web-browser';

import { PlatformError } from '../errors';
import { isRefused } from './schemes';
import type { Links } from './types';

const checked = (url: string) => {
  if (isRefused(url)) throw new PlatformError('refused', 'This kind of address is never opened');
  return url;
};

export const links: Links = {
  canOpen: async url => !isRefused(url) && (await Linking.canOpenURL(url)),
  open: async url => void (await Linking.openURL(checked(url))),
  openInBrowserTab: async url => void (await openBrowserAsync(checked(url))),
  launchUrl: () => Linking.getInitialURL(),
  onUrl(listener) {
    const subscription = Linking.addEventListener('url', ({ url }) => listener(url));
    return () => subscription.remove();
  },
  openSettings: () => Linking.openSettings(),
};
