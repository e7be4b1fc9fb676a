/*
 * Brings links that the system hands to the app to their screens. Account links go straight to
 * their own navigation; links to other hosts and known ones open at once, and the rest go through
 * resolveAndOpen, which asks the site first. What can't open yet, because of the sign-in or a
 * change of eyes, is held in pendingLink and taken up when the member is there. A count of drops
 * ties these together: whatever ends a wait raises it, and an answer that finds it changed is
 * ignored.
 */
import { Map } from 'immutable';
import { useEffect, useRef, useState } from 'react';

import { getApi } from '@/api/getApi';
import { beforeSessionEnd } from '@/api/session';
import { isRefusal } from '@/common/errors';
import { decodePart } from '@/common/files';
import { buildConfig } from '@/config/build/buildConfig';
import { t } from '@/config/languages/i18n';
import { orOwn } from '@/hooks/faults';
import { getExternalCodeSetup } from '@/hooks/registry';
import { backKey } from '@/platform/backKey';
import { dialogs } from '@/platform/dialogs';
import { useEffectEvent } from '@/platform/useEffectEvent';
import { useAppDispatch, useAppSelector, useAppStore } from '@/store/hooks';
import { isFeatureEnabled } from '@/store/site/features';
import { getLinkHandlingSetting, whenToBuyOnRegister } from '@/store/site/settings';
import { isPlatformDisabled } from '@/store/site/settingsChange';
import type { RootState } from '@/store/state';

import { tellOpeningFromOutside } from '../fromOutside';
import { useAuthModal } from '../modalContext';
import { navigateToProfile } from '../profileAction';
import type { NavigationService } from '../service';
import { authDeeplinkNavigate, isAppSchemeLink } from './accountLinks';
import { isGone } from './destination';
import { htmlHandleClicksWithDeep, type LinksByUrl } from './openLink';
import { followLinks, forgetFollowed, hold, holdFollowed, noteFollowed, take } from './pendingLink';
import { bulkRecourcesByUrlSuccess } from './siteLinkActions';

/** Host with port, path and query of an address, without the phone's incomplete reader of addresses. */
function partsOf(address: string) {
  const [, host = '', path = '', query = ''] =
    /^[a-z][\w+.-]*:\/\/([^/?#]*)([^?#]*)(?:\?([^#]*))?/i.exec(address) ?? [];
  return { host: host.toLowerCase(), path, query };
}

export function readQuery(query: string): Record<string, string> {
  const pairs = query.split('&').filter(Boolean);
  return Object.fromEntries(
    pairs.map(pair => {
      // Everything after the first `=` belongs to the value: `a=b=c` gives `b=c` for `a`. A name
      // without `=` gets an empty value, and of repeated names the last one counts.
      const [name = '', ...value] = pair.split('=');
      return [name, decodePart(value.join('='))];
    }),
  );
}

const resetAction = 'open_reset_password';

/** Signed out, nothing of the site can open but the page for a new password. */
function isAtDoor(service: NavigationService, { auth }: RootState): boolean {
  if (auth.isLoggedIn) return false;
  const navigator = service.getNavigator();
  // Before the navigator exists there is nowhere to open a link, so it has to wait. A navigator
  // that can't name its root yet counts as open, by contrast.
  if (!navigator) return true;
  const { routes = [], index = 0 } = navigator.getRootState() ?? {};
  const root = routes[index]?.name;
  return root !== undefined && root !== 'noAuth'; // where guests look around
}

const longestWait = 10_000; // ms; then the member goes on without the link
const recent = 60_000; // ms in which the site may say that the session was over when the link came

const tellUnreached = () => dialogs.toast(t('fxAppBuildTime:splashscreenServerError'));

/** Follows the links that the system hands to the app; true while the site is asked about one. */
export function useOutsideLinks(navigationService: NavigationService): boolean {
  const store = useAppStore();
  const dispatch = useAppDispatch();
  const { showModal } = useAuthModal();
  const isLoggedIn = useAppSelector(state => state.auth.isLoggedIn);
  const isChangingEyes = useAppSelector(state => state.user.viewAsLoading);
  const [isResolving, setIsResolving] = useState(false);
  // A ref, because a running request must read the present count, which a value from its own
  // drawing wouldn't show.
  const drops = useRef(0);

  // resolveAndOpen passes a map with just the fresh answer; otherwise the links in the store
  // decide.
  const open = (url: string, byUrl: LinksByUrl = store.getState().urls.byUrl) => {
    const state = store.getState();
    if (byUrl.get(url)?.action === resetAction) forgetFollowed(); // a new password ends the session by itself
    tellOpeningFromOutside();
    htmlHandleClicksWithDeep(
      navigationService,
      (tab, member, params) => dispatch(navigateToProfile(undefined, tab, member, params)),
      byUrl,
      false,
      isFeatureEnabled(state),
      false,
      getLinkHandlingSetting(state),
      () => {
        // Held without a member, so it opens for whoever signs in next.
        hold(url);
        showModal();
      },
      state.auth.isLoggedIn,
    )(null, url);
  };

  const resolveAndOpen = async (url: string): Promise<void> => {
    noteFollowed(url);
    // Both values are noted before the request and compared after it, as sign-in state and wait
    // can change meanwhile.
    const wasLoggedIn = store.getState().auth.isLoggedIn;
    const dropsBefore = drops.current;
    setIsResolving(true);
    let isReached = true;
    // A link that the site can't explain opens nothing.
    const [link] = await getApi(store.getState().config)
      .bulkResources([url])
      .catch((error: unknown) => {
        // A refusal is an answer too: the site was reached and the link opens nothing, without a
        // message.
        isReached = isRefusal(error);
        return [];
      });
    // The wait is already over, and by now the flag may belong to a newer link, so it is left
    // alone.
    if (drops.current !== dropsBefore) return undefined;
    if (!wasLoggedIn && store.getState().auth.isLoggedIn) return resolveAndOpen(url); // the answer was for a guest
    // Held whether or not the site knew the link, since it is asked again after the sign-in. The
    // page for a new password is let through, because those who need it can't sign in.
    if (isAtDoor(navigationService, store.getState()) && link?.action !== resetAction) hold(url);
    else if (link) {
      dispatch(bulkRecourcesByUrlSuccess([link]));
      open(url, Map([[url, link]]));
    } else if (!isReached) tellUnreached();
    setIsResolving(false);
    return undefined;
  };

  const follow = useEffectEvent((url: string) => {
    const state = store.getState();
    if (isAppSchemeLink(url)) {
      // With the platform disabled or right after a logout the account link is dropped, not held.
      if (!isPlatformDisabled(state.settings.settings) && !state.auth.cameFromLogout)
        authDeeplinkNavigate(url, navigationService, { whenToBuyOnRegister: whenToBuyOnRegister(state) });
      return;
    }
    const { externalLinkNavigate } = getExternalCodeSetup().deeplinksApi;
    const { host, path, query } = partsOf(url);
    const known = state.urls.byUrl.get(url);
    const openIt = () => {
      // The order matters. Another host needs no answer from the site, so it comes first, even
      // during a change of eyes. A known link skips the request unless its goal had gone or the
      // member is signed out at the door; both cases need resolveAndOpen.
      if (host !== partsOf(buildConfig.server_url).host) open(url);
      else if (state.user.viewAsLoading) hold(url);
      else if (known && !isGone(known) && !isAtDoor(navigationService, state)) {
        noteFollowed(url);
        open(url);
      } else void resolveAndOpen(url);
    };
    // A registered `externalLinkNavigate` takes the place of openIt and gets the path, the query
    // and a way to navigate; openIt goes along as the second argument.
    orOwn(externalLinkNavigate ?? openIt, openIt, 'anything')(path, readQuery(query), route =>
      navigationService.navigate(route),
    );
  });

  const getMember = () => store.getState().auth.user?.user_id;
  const followWaiting = useEffectEvent(() => {
    // Taking empties the slot even when the link belongs to somebody else, so it can't turn up
    // later.
    const url = take(getMember());
    if (url) void resolveAndOpen(url);
  });
  useEffect(() => {
    // Runs after a sign-in and after a change of eyes, the two moments a held link waits for. If
    // either state changes before the frame, the frame is cancelled and the link stays held.
    if (!isLoggedIn || isChangingEyes) return undefined;
    const frame = requestAnimationFrame(() => followWaiting()); // by then the member's navigators are there
    return () => cancelAnimationFrame(frame);
  }, [isLoggedIn, isChangingEyes]);

  // Subscribes once per mount; `follow` is an effect event, so it still sees the latest values.
  // The returned function is the cleanup that makes followLinks hold links in between.
  useEffect(() => followLinks(url => follow(url)), []);

  const drop = useEffectEvent(() => {
    drops.current++;
    setIsResolving(false);
  });
  // Holds the link before dropping the request; followWaiting asks about it anew once the change
  // is over.
  const putOff = useEffectEvent(() => {
    if (!isResolving) return;
    holdFollowed();
    drop();
  });
  useEffect(() => {
    if (isChangingEyes) putOff();
  }, [isChangingEyes]);
  // A link still being asked about is kept whatever its age. Otherwise it must be recent and the
  // session must have been ended: followed 40 seconds ago it is kept, 90 seconds ago it isn't.
  // Forgetting comes last, because holdFollowed reads what it clears.
  const keepForReturn = useEffectEvent(() => {
    if (isResolving) holdFollowed(getMember());
    else if (store.getState().auth.wasEnded) holdFollowed(getMember(), recent);
    forgetFollowed();
    drop();
  });
  useEffect(() => beforeSessionEnd(() => keepForReturn()), []);
  const giveUp = useEffectEvent(() => {
    drop();
    tellUnreached();
  });
  // The limit runs from when the flag went up. A second link followed during the wait leaves the
  // flag as it is and gets just the time that remains.
  useEffect(() => {
    if (!isResolving) return undefined;
    const timer = setTimeout(() => giveUp(), longestWait);
    // Going back gives the link up for good: once forgotten, it can't be held when the session
    // ends.
    const stop = backKey.subscribe(() => {
      forgetFollowed();
      drop();
      return true;
    });
    return () => {
      clearTimeout(timer);
      stop();
    };
  }, [isResolving]);

  return isResolving;
}
