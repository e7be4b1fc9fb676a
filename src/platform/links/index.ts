/*
 * Opens addresses and passes on those that the app is started or called with. Both ways of opening
 * share one wrapper, which checks the address before anything else sees it.
 */
import * as Linking from 'expo-linking';
import { openBrowserAsync } from 'expo-web-browser';

import { contained } from '../emitter';
import { PlatformError } from '../errors';
import { attempt } from '../kit';
import { isRefused } from './schemes';
import type { Links } from './types';

const opening = (open: (url: string) => Promise<unknown>) => (url: string) =>
  attempt(async () => {
    // `attempt` hands a PlatformError on unchanged, so callers still find the code "refused".
    if (isRefused(url)) throw new PlatformError('refused', 'This kind of address is never opened');
    await open(url);
  });

export const links: Links = {
  // A refused address answers false instead of rejecting, and the system isn't asked.
  canOpen: url => attempt(async () => !isRefused(url) && (await Linking.canOpenURL(url))),
  open: opening(Linking.openURL),
  openInBrowserTab: opening(openBrowserAsync),
  launchUrl: () => attempt(Linking.getInitialURL),
  onUrl(listener) {
    const tell = contained(listener);
    const subscription = Linking.addEventListener('url', ({ url }) => tell(url));
    return () => subscription.remove();
  },
  openSettings: () => attempt(Linking.openSettings),
};
