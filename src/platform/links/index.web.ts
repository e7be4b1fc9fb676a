/*
 * Opens web addresses in a new window, under the same refusals as on phones; the calls that have
 * no counterpart in a browser resolve without doing anything.
 */
import { PlatformError } from '../errors';
import { observe, onRaised } from '../testing/observe';
import { isRefused } from './schemes';
import type { Links } from './types';

async function open(url: string): Promise<void> {
  // As the function is async, callers get this as a rejection, not as a throw.
  if (isRefused(url)) throw new PlatformError('refused', 'This kind of address is never opened');
  // Other kinds (mail, calls, stores) are for phones: the call is written down.
  if (/^\s*https?:/i.test(url)) window.open(url, '_blank', 'noopener,noreferrer');
}

export const links: Links = observe(
  'links',
  {
    canOpen: async url => !isRefused(url),
    open,
    openInBrowserTab: open,
    launchUrl: async () => null,
    onUrl: listener => onRaised('url', listener),
    openSettings: async () => {},
  },
  { canOpen: true, open: true, openInBrowserTab: true, launchUrl: true, openSettings: true },
);
