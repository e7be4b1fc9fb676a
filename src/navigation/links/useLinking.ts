import { useCallback, useEffect, useRef, useState } from 'react';

import { getApi } from '@/api/getApi';
import { errorToAction } from '@/common/errors';
import { checkIsSameHost } from '@/common/links';
import { decodeHtmlEntities } from '@/common/text';
import { device } from '@/platform/device';
import type { LoadRequest } from '@/platform/webView/types';
import type { AccessRecord, DeepLinkRecord } from '@/records/common';
import { useAppDispatch, useAppSelector, useAppStore } from '@/store/hooks';
import { isFeatureEnabled } from '@/store/site/features';
import { getLinkHandlingSetting } from '@/store/site/settings';
import type { RootState } from '@/store/state';

import { getFXAccessFromDeepLink } from '../access/records';
import { useAuthModal } from '../modalContext';
import { navigateToProfile } from '../profileAction';
import { isNavigationService, type NavigationTarget } from '../types';
import { isLinkable } from './addresses';
import { isGone } from './destination';
import { htmlHandleClicksWithDeep } from './openLink';
import { openLinkUrl } from './openLinkUrl';
import { linkPressed } from './pressedLinks';
import {
  bulkRecourcesByUrlFail,
  bulkRecourcesByUrlSuccess,
  bulkResourcesByUrlLoading,
} from './siteLinkActions';

interface Click {
  event: unknown;
  url: string;
}

/** Android reports what a page loads by itself like a press: right after it was drawn nothing counts as one. */
const settleTime = 2000; // ms

/** The answer can have changed since: of message lists and what had gone always, else when the pressed item says so. */
function isStale(link: DeepLinkRecord | undefined, access: AccessRecord | undefined) {
  if (!link) return false;
  if (/\/members\/[^/]+\/messages/.test(link.url) || isGone(link)) return true;
  return access?.can_access !== undefined && access.can_access !== getFXAccessFromDeepLink(link).can_access;
}

const areBlocksLoading = (state: RootState) => {
  const { blockData } = state as { blockData?: { loading?: { size?: number } | object } };
  const loading = blockData?.loading;
  return Boolean(loading && ('size' in loading ? loading.size : Object.keys(loading).length));
};

/** Opens links of content: as a screen when the site knows one, else where site and member want pages. */
export function useLinking(navigation: NavigationTarget) {
  const store = useAppStore();
  const dispatch = useAppDispatch();
  const { showModal } = useAuthModal();
  // Links of a page become known a moment after it: a press waits for both.
  const isResolving = useAppSelector(state => state.urls.loading || areBlocksLoading(state));
  const [queuedLinkClickEvent, setQueued] = useState<Click | null>(null);
  // Not by an effect of the state: a tab that was left draws nothing, and would keep its wait.
  const endWait = useRef<() => void>(undefined);
  const [loadingDeepLink, setLoadingDeepLink] = useState<string | null>(null);
  /** `isAsked`: the site has been asked about this very link. */
  const queue = useCallback((click: Click | null, isAsked = false) => {
    endWait.current?.();
    endWait.current = click ? linkPressed() : undefined;
    setQueued(click);
    setLoadingDeepLink(click && isAsked ? click.url : null);
    return endWait.current;
  }, []);
  useEffect(() => () => void queue(null), [queue]);
  const lastCalm = useRef(0);

  useEffect(() => {
    lastCalm.current = Date.now();
  });

  const openLink = useCallback(
    (event: unknown, url: string, keepUnresolved = false, forceRefresh = false): boolean | undefined => {
      const state = store.getState();
      queue(null);
      return htmlHandleClicksWithDeep(
        navigation,
        (tab, member, params) => dispatch(navigateToProfile(navigation, tab, member, params)),
        state.urls.byUrl,
        keepUnresolved,
        isFeatureEnabled(state),
        forceRefresh,
        getLinkHandlingSetting(state),
        showModal,
        state.auth.isLoggedIn,
      )(event, url);
    },
    [store, dispatch, navigation, showModal, queue],
  );

  const handleLinkClicks = useCallback(
    (event: unknown, url: string, keepUnresolved = false, forceRefresh = false): boolean | undefined => {
      const state = store.getState();
      const { byUrl, loading } = state.urls;
      if ((!loading && !areBlocksLoading(state)) || byUrl.has(url))
        return openLink(event, url, keepUnresolved, forceRefresh);
      queue({ event, url });
      return undefined;
    },
    [store, openLink, queue],
  );

  const wasResolving = useRef(isResolving);
  useEffect(() => {
    const hasEnded = wasResolving.current && !isResolving;
    wasResolving.current = isResolving;
    if (!hasEnded || !queuedLinkClickEvent || loadingDeepLink) return undefined;
    // The next turn: the screen has drawn with the new links by then.
    const { event, url } = queuedLinkClickEvent;
    const timer = setTimeout(() => handleLinkClicks(event, url), 0);
    return () => clearTimeout(timer);
  }, [isResolving, queuedLinkClickEvent, loadingDeepLink, handleLinkClicks]);

  // Whoever has gone elsewhere meanwhile isn't called back to the link on their return.
  useEffect(
    () => (isNavigationService(navigation) ? undefined : navigation.addListener?.('blur', () => queue(null))),
    [navigation, queue],
  );

  const loadDeepLink = useCallback(
    async (url: string): Promise<boolean> => {
      dispatch(bulkResourcesByUrlLoading());
      try {
        dispatch(bulkRecourcesByUrlSuccess(await getApi(store.getState().config).bulkResources([url])));
        return true;
      } catch (error) {
        dispatch(errorToAction(error, bulkRecourcesByUrlFail));
        return false;
      }
    },
    [store, dispatch],
  );

  const urlRequiresLogin = useCallback(
    (url: string, shouldPrompt = true): boolean => {
      const isRefused = url.includes('fxapp/profile') && !store.getState().auth.isLoggedIn;
      if (isRefused && shouldPrompt) showModal();
      return isRefused;
    },
    [store, showModal],
  );

  const attemptDeepLink = useCallback(
    (keepUnresolved = false, forceRefresh = false) =>
      (event: unknown, address: string, access?: AccessRecord): boolean | undefined | Promise<void> => {
        const url = decodeHtmlEntities(address).trim();
        if (urlRequiresLogin(url)) return true;
        const { urls, config } = store.getState();
        const known = urls.byUrl.get(url);
        if (!isStale(known, access) && (known || !checkIsSameHost(url, config.server_url)))
          return handleLinkClicks(event, url, keepUnresolved, forceRefresh);
        const wait = queue({ event, url }, true);
        // Its own answer counts, whatever else is asked, and only while no other link has been pressed.
        return loadDeepLink(url).then(() => {
          if (wait === endWait.current) openLink(event, url);
        });
      },
    [store, handleLinkClicks, openLink, loadDeepLink, urlRequiresLogin, queue],
  );

  const onShouldStartLoadWithRequest = useCallback(
    (request: LoadRequest & { loading?: boolean }): boolean => {
      const { url, navigationType, loading } = request;
      if (isLinkable(url)) {
        void openLinkUrl(url);
        return false;
      }
      const isAndroid = device.os === 'android';
      const isOwnLoading = isAndroid ? Date.now() - lastCalm.current < settleTime : loading;
      const isPress = navigationType === 'click' || (isAndroid && navigationType === 'other');
      if (!isPress || !url.startsWith('http') || isOwnLoading) return true;
      lastCalm.current = Date.now();
      void attemptDeepLink()(null, url);
      return false;
    },
    [attemptDeepLink],
  );

  return {
    queuedLinkClickEvent,
    onShouldStartLoadWithRequest,
    handleLinkClicks,
    loadDeepLink,
    attemptDeepLink,
    urlRequiresLogin,
    loadingDeepLink,
  };
}

export type Linking = ReturnType<typeof useLinking>;
