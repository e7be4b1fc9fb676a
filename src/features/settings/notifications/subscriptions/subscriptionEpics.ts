/*
 * Carries out subscription requests through the API and turns the answers into actions. The kinds
 * load by themselves; when a list was pulled, their success starts its first page. Adding and
 * removing also react to following and leaving a forum, because the group of that forum may have
 * to follow. Both bring the direct request and the forum's into one shape before they call the
 * API, and then report the outcome differently for the two.
 */
import { catchError, concat, EMPTY, filter, map, mergeMap, of } from 'rxjs';

import { orGone } from '@/api/orGone';
import { errorToAction } from '@/common/errors';
import { getCountFromHeaders, type Id, isSameId } from '@/common/records';
import { bulkRecourcesByUrlRequest } from '@/navigation/links/siteLinkActions';
import type { ForumRecord } from '@/records/forums';
import type { GroupRecord } from '@/records/groups';
import { type AnyAction, isAction } from '@/store/actions';
import { asObservable, createEpic } from '@/store/createEpic';
import type { Epic } from '@/store/epic';
import { pageAfter } from '@/store/listState';
import { orFailure } from '@/store/orFailure';
import { Settings } from '@/store/platformSettingNames';
import { getPlatformSettings } from '@/store/platformSettings';
import { newestOf, on } from '@/store/requests';
import type { RootState } from '@/store/state';

import {
  newNotificationSubscriptionAddFailure,
  newNotificationSubscriptionAddLoading,
  newNotificationSubscriptionAddSuccess,
  notificationSubscriptionRemoveRequestFailed,
  notificationSubscriptionRemoveRequestLoading,
  notificationSubscriptionRemoveRequestSuccess,
  notificationSubscriptionsByTypeRequestFailed,
  notificationSubscriptionsByTypeRequestLoading,
  notificationSubscriptionsByTypeRequestSuccess,
  notificationSubscriptionTypesRequestFailed,
  notificationSubscriptionTypesRequestLoading,
  notificationSubscriptionTypesRequestSuccess,
  requestNotificationSubscriptionTypes,
} from './subscriptionActions';
import { freshList } from './subscriptionsSlice';

/**
 * Used both as `per_page` and to recognise the last page, so the two can't drift apart.
 */
const perPage = 20;

/** What stands in their records is enough to open them. */
const openedByRecord = new Set(['topic', 'forum', 'group']);

/**
 * Kinds without an entry report null in place of a code, for success and for failure.
 */
const messages: Readonly<Record<string, { success: string; error: string } | undefined>> = {
  group: { success: 'groupSubscribeSuccess', error: 'groupSubscribeFailed' },
};

/**
 * A request with both flags false passes without a call to the API.
 */
export const loadNotificationSubscriptionTypes = createEpic({
  trigger: on('NOTIFICATION_SUBSCRIPTION_TYPES_REQUESTED', action => action.refresh || action.refreshList),
  loadingActionBuilder: ({ refreshList, filter: type }) =>
    notificationSubscriptionTypesRequestLoading(refreshList, type),
  requestPromiseBuilder: (_action, _state, api) => api.getNotificationSubscriptionTypes(),
  // When no kind was asked for, the first of the answer takes its place: `topic, forum` gives
  // `topic`. An empty answer leaves it undefined, and then no list is loaded.
  successActionBuilder: ({ refresh, refreshList, filter: type }, types) =>
    notificationSubscriptionTypesRequestSuccess(types, refresh, type ?? types[0]?.type, refreshList),
  errorActionBuilder: error => errorToAction(error, notificationSubscriptionTypesRequestFailed),
});

/** A page of one kind; or the first one after the kinds, when their list was pulled. */
function askedPage(action: AnyAction): { type: string; refresh: boolean } | undefined {
  // An empty kind is dropped here, before it could reach the API.
  if (isAction(action, 'NOTIFICATION_SUBSCRIPTIONS_BY_TYPE_REQUESTED'))
    return action.filter ? { type: action.filter, refresh: action.refresh } : undefined;
  // Kinds that came without a pull end here; otherwise loading them for the filter bar would fetch
  // a list as well.
  if (!isAction(action, 'NOTIFICATION_SUBSCRIPTION_TYPES_SUCCESS') || !action.refreshList) return undefined;
  const { filter: type, response } = action;
  // The kind must be in the fresh answer, since it may have vanished from the site after the list
  // was opened.
  return type && response.some(record => record.type === type) ? { type, refresh: true } : undefined;
}

/**
 * The kind is the key given to `newestOf`, which tells a request for topics apart from one for
 * forums.
 */
export const loadNotificationSubscriptionsList: Epic = (actions, { getState }, { getApi }) =>
  actions.pipe(
    map(askedPage),
    filter(asked => asked !== undefined),
    newestOf(
      ({ type }) => type,
      ({ type, refresh }) => {
        const { config, accountSettings } = getState();
        const list = accountSettings.notificationSubscriptions.subscriptions[type];
        // A refresh starts over at page 1. Otherwise the page is worked out from the stored list,
        // or from `freshList` with its `lastLoadedPage` of 0 when the kind has none yet.
        const page = refresh ? 1 : pageAfter(list ?? freshList);
        const request = getApi(config).getNotificationSubscriptionsByType({ per_page: perPage, page, type });
        const answer = asObservable(request).pipe(
          mergeMap(({ data, headers }) => {
            const count = getCountFromHeaders(headers);
            // A page that isn't full is the last: 7 rows or none end the list, 20 don't. A total
            // of exactly 40 therefore takes a third, empty page to end it.
            const isLastPage = data.length < perPage;
            const shown = of(
              notificationSubscriptionsByTypeRequestSuccess(data, type, page, isLastPage, refresh, count),
            );
            // Records without a link add nothing, as `flatMap` flattens the empty array away.
            const links = data.flatMap(({ link }) => link ?? []);
            // The rows are sent first, and then one request for all their links together, so
            // showing the list doesn't wait for the linked things.
            return openedByRecord.has(type) || links.length === 0
              ? shown
              : concat(shown, of(bulkRecourcesByUrlRequest(links.join(' '))));
          }),
          orFailure(message => notificationSubscriptionsByTypeRequestFailed(message, type)),
        );
        return concat(of(notificationSubscriptionsByTypeRequestLoading(refresh, type)), answer);
      },
    ),
  );

/** Members who follow a forum follow its group as well, when they belong to it and the site has it so. */
function groupOfForum(action: AnyAction, asked: string, state: RootState) {
  // The type is compared as a plain string, which doesn't narrow the action; hence the cast, with
  // `forum` left optional and checked below.
  const { type, forum } = action as AnyAction & { forum?: ForumRecord };
  if (type !== asked || !getPlatformSettings(state)[Settings.ENABLE_GROUP_SUBSCRIPTIONS]) return undefined;
  const group: Partial<GroupRecord> | undefined = forum?._embedded?.group?.[0];
  // Forum 12 in group 5 gives `{ forumId: 12, group }` for a member of the group and undefined for
  // others.
  return forum && group?.id && group.is_member ? { forumId: forum.id, group } : undefined;
}

/**
 * What a request comes down to, whether it was made directly or through a forum. A `parentId` of 0
 * marks the direct one; another value is the forum's id and keeps the messages quiet.
 */
interface Wanted {
  type: string;
  id: Id; // of the thing; of the subscription when it ends
  title: string;
  parentId: Id;
}

function added(action: AnyAction, state: RootState): Wanted | undefined {
  if (isAction(action, 'NOTIFICATION_SUBSCRIPTION_ITEM_ADD_REQUESTED'))
    return { type: action.filter, id: action.id, title: action.title, parentId: 0 };
  const { forumId, group } = groupOfForum(action, 'FORUM_SUBSCRIBE_REQUESTED', state) ?? {};
  // A group that is followed already is left alone, so that joining a second forum of it creates
  // no second subscription.
  if (!group?.id || group.is_subscribed) return undefined;
  return { type: 'group', id: group.id, title: group.name ?? '', parentId: forumId ?? 0 };
}

/**
 * Several additions may run side by side, as `mergeMap` doesn't cancel the earlier ones.
 */
export const addNewNotificationSubscription: Epic = (actions, { getState }, { getApi }) =>
  actions.pipe(
    map(action => added(action, getState())),
    filter(wanted => wanted !== undefined),
    mergeMap(({ type, id, title, parentId }) => {
      const { config, user, accountSettings } = getState();
      const { data: types } = accountSettings.notificationSubscriptions.subscriptionTypes;
      // A group followed through its forum is a side effect: its success carries no code and its
      // failure is swallowed, whereas a direct request reports both.
      const isForForum = parentId !== 0;
      const codes = isForForum ? undefined : messages[type];
      const body = { type, item_id: Number(id), user_id: user.userObject?.id ?? 0 };
      // Loading is told first. If the kind isn't known yet, the kinds are asked for too, because
      // the reducer can only correct the count of a kind it holds; `refreshList` stays false, so
      // no list follows.
      return concat(
        of(newNotificationSubscriptionAddLoading(id, title, type)),
        types.some(record => record.type === type)
          ? EMPTY
          : of(requestNotificationSubscriptionTypes(true, type, false)),
        asObservable(getApi(config).setNewSubscription(body)).pipe(
          map(record =>
            newNotificationSubscriptionAddSuccess(type, record, parentId, codes?.success ?? null),
          ),
          catchError((error: unknown) =>
            isForForum
              ? EMPTY
              : of(
                  errorToAction(error, message =>
                    newNotificationSubscriptionAddFailure(message, type, codes?.error ?? null),
                  ),
                ),
          ),
        ),
      );
    }),
  );

function ended(action: AnyAction, state: RootState): Wanted | undefined {
  if (isAction(action, 'NOTIFICATION_SUBSCRIPTION_ITEM_REMOVE_REQUESTED'))
    return { type: action.filter, id: action.id, title: action.title, parentId: 0 };
  const { forumId, group } = groupOfForum(action, 'FORUM_UNSUBSCRIBE_REQUESTED', state) ?? {};
  // Ending needs the id of the subscription, not of the group: group 5 with `subscribed_id` 31
  // gives 31. A group that isn't followed gives undefined and no request.
  if (!group?.subscribed_id || !group.is_subscribed) return undefined;
  return { type: 'group', id: group.subscribed_id, title: group.name ?? '', parentId: forumId ?? 0 };
}

/**
 * Kind, id and title must all be there, or nothing is sent. The list reducer keeps the same rule
 * for the title and doesn't mark such a row as being removed. The stored record, if the list holds
 * it, goes to `orGone` beside the request.
 */
export const removeNotificationSubscription: Epic = (actions, { getState }, { getApi }) =>
  actions.pipe(
    map(action => ended(action, getState())),
    filter(wanted => wanted !== undefined),
    filter(({ type, id, title }) => Boolean(type && id && title)),
    mergeMap(({ type, id, title, parentId }) =>
      concat(
        of(notificationSubscriptionRemoveRequestLoading(id, type)),
        asObservable(
          orGone(
            getApi(getState().config)
              .removeNotificationSubscription(id)
              .then(({ previous }) => previous),
            getState().accountSettings.notificationSubscriptions.subscriptions[type]?.data.find(known =>
              isSameId(known.id, id),
            ),
          ),
        ).pipe(
          map(previous => {
            // The title is passed on for direct removals only; for a group left through its forum
            // it is null, and `deleteSuccess` becomes null with it.
            const told = parentId === 0 ? (previous.title ?? null) : null;
            return notificationSubscriptionRemoveRequestSuccess(id, type, told, previous.item_id, parentId);
          }),
          orFailure(message => notificationSubscriptionRemoveRequestFailed(message, type, title)),
        ),
      ),
    ),
  );
