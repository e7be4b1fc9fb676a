/*
 * Loads members' records and opens their profiles. getAnyUser fetches one member on request and
 * reports to the callbacks in the action. getUser fetches the signed-in member anew when asked to,
 * or after actions that staleMember picks out. navigateToProfile opens a profile from what is
 * known, or first sends a request for getAnyUser whose callbacks open it.
 */
import { EMPTY, filter, mergeMap, of } from 'rxjs';

import { type Cancelable, toCancelable } from '@/api/cancelable';
import { errorToAction, messageToShow } from '@/common/errors';
import { isSameId, type Id } from '@/common/records';
import { t } from '@/config/languages/i18n';
import { getUserFailure, getUserSuccess } from '@/kits/session/userActions';
import { toUserBasedOnSettings } from '@/navigation/links/shortcuts';
import type { MemberRecord } from '@/records/members';
import { type ActionOf, type AnyAction, isAction, makeAction } from '@/store/actions';
import { createEpic } from '@/store/createEpic';
import type { Epic } from '@/store/epic';
import { on } from '@/store/requests';
import { isPlatformDisabled } from '@/store/site/settingsChange';
import type { RootState } from '@/store/state';
import { tell } from '@/ui/toasts/tell';

import { closeSheet, openSheet } from '../openModeration';
import {
  getAnyUserFailure,
  getAnyUserInProcess,
  getAnyUserRequested,
  getAnyUserSuccess,
} from './userActions';
import { getUsersMap } from './usersCache';

export const getAnyUser = createEpic({
  trigger: on('GET_ANY_USER_REQUESTED'),
  loadingActionBuilder: getAnyUserInProcess,
  requestPromiseBuilder: ({ id }, _state, api, token, appId, appVersion) =>
    api.getMember(id, appId, appVersion, token),
  successActionBuilder({ callbackAfterSuccess }, member) {
    callbackAfterSuccess?.(member);
    return getAnyUserSuccess(member);
  },
  errorActionBuilder(error, _state, { onFailure }) {
    onFailure?.(error);
    return errorToAction(error, getAnyUserFailure);
  },
});

const ownPosts = new Set<string>([
  'NEW_TOPIC_SUCCESS',
  'NEW_REPLY_SUCCESS',
  'MEMBER_PROFILE_INFO_EDIT_REQUEST_SUCCESS',
]);

/** The id of the signed-in member when the action calls for the own record anew. */
function staleMember(action: AnyAction, { auth }: RootState): Id | undefined {
  const ownId = auth.user?.user_id;
  if (isAction(action, 'GET_USER_REQUESTED')) return action.id;
  if (ownPosts.has(action.type)) return ownId;
  // Opening someone else's profile info leaves the own record alone.
  return isAction(action, 'MEMBER_PROFILE_INFO_REQUEST') && isSameId(action.userId, ownId)
    ? ownId
    : undefined;
}

/**
 * Two requests as one: cancelling stops both, and if either fails the whole fails.
 */
function both<A, B>(one: Cancelable<A>, other: Cancelable<B>): Cancelable<[A, B]> {
  const cancel = () => {
    one.cancel();
    other.cancel();
  };
  return toCancelable(cancel, Promise.all([one.promise, other.promise]));
}

export const getUser = createEpic<AnyAction, Partial<MemberRecord>>({
  // While a fetch is running, further calls are dropped rather than queued.
  trigger: (action: AnyAction, state: RootState) =>
    staleMember(action, state) !== undefined && !state.user.isFetching,
  loadingActionBuilder: () => makeAction('GET_USER_IN_PROCESS', {}),
  requestPromiseBuilder(action, state, api, _token, appId, appVersion) {
    const id = staleMember(action, state) ?? 0;
    const user = api.getUser(id, appId, appVersion);
    // Where both answers have a field, the one from getMember counts.
    return isPlatformDisabled(state.settings.settings)
      ? user
      : both(user, api.getMember(id, appId, appVersion)).then(([own, member]) => ({ ...own, ...member }));
  },
  successActionBuilder: (_action, user) => getUserSuccess(user),
  errorActionBuilder: error => errorToAction(error, getUserFailure),
});

type Opening = ActionOf<'NAVIGATE_TO_PROFILE'>;

/**
 * With || an empty message falls back to the general text too.
 */
const tellFailure = (error: unknown) => tell(messageToShow(error, t) || t('common:somethingWrong'), 'error');

/**
 * Opens profiles. Of a member who is known by id alone, the site tells the rest first; who has been met before is
 * shown at once, and anew when the answer comes.
 */
export const navigateToProfile: Epic = (actions, store, { navigationService }) => {
  const open = ({ selectedTabId: tab, params }: Opening, member: Partial<MemberRecord>) =>
    toUserBasedOnSettings(navigationService, tab, member as MemberRecord, params);

  return actions.pipe(
    filter(action => isAction(action, 'NAVIGATE_TO_PROFILE')),
    mergeMap(action => {
      const state = store.getState();
      if (isPlatformDisabled(state.settings.settings)) return of<AnyAction>({ type: 'NOTHING' });
      // An action without a user opens the signed-in member's own profile.
      const member = action.user ?? state.user.userObject;
      // Without an id there is nothing to open, and no NAVIGATE_TO_PROFILE_DONE follows either.
      if (member?.id === undefined) return EMPTY;
      const done = makeAction('NAVIGATE_TO_PROFILE_DONE');
      const known = getUsersMap(state).get(String(member.id));
      // { id: 5 } alone is too little to show. If the cache has member 5 with a link, that record
      // opens at once; if not, the site is asked first. A user with more fields than the id opens
      // without waiting.
      const isIdOnly = Object.keys(member).length <= 1;
      if (isIdOnly && !known?.link) {
        const waiting = { kind: 'waiting' } as const;
        openSheet(waiting);
        // The sheet closes before the profile opens, and on failure before the message, so it
        // doesn't stay in either case.
        const show = (loaded: MemberRecord) => {
          closeSheet(waiting);
          open(action, loaded);
        };
        const fail = (error: unknown) => {
          closeSheet(waiting);
          tellFailure(error);
        };
        // Both go out together, so NAVIGATE_TO_PROFILE_DONE doesn't mean that the record has come.
        return of<AnyAction[]>(getAnyUserRequested(member.id, show, fail), done);
      }
      // The cached record goes before the one in the action.
      open(action, known ?? member);
      // No callbacks this time: the profile is already open, and the answer just renews the record
      // in the store.
      return isIdOnly && action.skipCache ? of<AnyAction[]>(getAnyUserRequested(member.id), done) : of(done);
    }),
  );
};
