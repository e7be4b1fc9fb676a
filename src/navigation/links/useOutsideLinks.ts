import { Map } from 'immutable';
import { useEffect, useEffectEvent, useState } from 'react';

import { getApi } from '@/api/getApi';
import { buildConfig } from '@/config/build/buildConfig';
import { getExternalCodeSetup } from '@/hooks/registry';
import { links } from '@/platform/links';
import { useAppDispatch, useAppStore } from '@/store/hooks';
import { isFeatureEnabled } from '@/store/site/features';
import { getLinkHandlingSetting, whenToBuyOnRegister } from '@/store/site/settings';
import { isPlatformDisabled } from '@/store/site/settingsChange';

import { useAuthModal } from '../modalContext';
import { navigateToProfile } from '../profileAction';
import type { NavigationService } from '../service';
import { authDeeplinkNavigate, isAppSchemeLink } from './accountLinks';
import { isGone } from './destination';
import { htmlHandleClicksWithDeep, type LinksByUrl } from './openLink';
import { bulkRecourcesByUrlSuccess } from './siteLinkActions';

/** Host with port, path and query of an address, without the phone's incomplete reader of addresses. */
function partsOf(address: string) {
  const [, host = '', path = '', query = ''] =
    /^[a-z][\w+.-]*:\/\/([^/?#]*)([^?#]*)(?:\?([^#]*))?/i.exec(address) ?? [];
  return { host: host.toLowerCase(), path, query };
}

function decode(text: string) {
  try {
    return decodeURIComponent(text);
  } catch {
    return text;
  }
}

export function readQuery(query: string): Record<string, string> {
  const pairs = query.split('&').filter(Boolean);
  return Object.fromEntries(
    pairs.map(pair => {
      const [name = '', ...value] = pair.split('=');
      return [name, decode(value.join('='))];
    }),
  );
}

/** The system names the address that started the app as long as it runs. */
let isLaunchFollowed = false;

/** Follows the links that the system hands to the app; true while the site is asked about one. */
export function useOutsideLinks(navigationService: NavigationService): boolean {
  const store = useAppStore();
  const dispatch = useAppDispatch();
  const { showModal } = useAuthModal();
  const [isResolving, setIsResolving] = useState(false);

  const open = (url: string, byUrl: LinksByUrl = store.getState().urls.byUrl) => {
    const state = store.getState();
    htmlHandleClicksWithDeep(
      navigationService,
      (tab, member, params) => dispatch(navigateToProfile(undefined, tab, member, params)),
      byUrl,
      false,
      isFeatureEnabled(state),
      false,
      getLinkHandlingSetting(state),
      showModal,
      state.auth.isLoggedIn,
    )(null, url);
  };

  const resolveAndOpen = async (url: string) => {
    setIsResolving(true);
    try {
      const [link] = await getApi(store.getState().config).bulkResources([url]);
      if (link) {
        dispatch(bulkRecourcesByUrlSuccess([link]));
        open(url, Map([[url, link]]));
      }
    } catch {
      // A link that the site can't explain opens nothing.
    } finally {
      setIsResolving(false);
    }
  };

  const follow = useEffectEvent((url: string) => {
    const state = store.getState();
    if (isAppSchemeLink(url)) {
      if (!isPlatformDisabled(state.settings.settings) && !state.auth.cameFromLogout)
        authDeeplinkNavigate(url, navigationService, { whenToBuyOnRegister: whenToBuyOnRegister(state) });
      return;
    }
    const { externalLinkNavigate } = getExternalCodeSetup().deeplinksApi;
    const { host, path, query } = partsOf(url);
    const known = state.urls.byUrl.get(url);
    if (externalLinkNavigate)
      externalLinkNavigate(path, readQuery(query), route => navigationService.navigate(route));
    else if ((known && !isGone(known)) || host !== partsOf(buildConfig.server_url).host) open(url);
    else void resolveAndOpen(url);
  });

  useEffect(() => {
    if (!isLaunchFollowed)
      links.launchUrl().then(
        url => url && follow(url),
        () => undefined,
      );
    isLaunchFollowed = true;
    return links.onUrl(url => follow(url));
  }, []);

  return isResolving;
}
