/*
 * Turns store actions into Firebase Analytics events and user properties. The watch helper builds
 * each epic: it filters the actions by type, hands them to a note function with the current state,
 * and emits nothing back into the store. The note functions gather list items, search terms, the
 * login method, the user id or properties from the action. The finished epics are exported in one
 * object at the end.
 */
import { EMPTY, filter, ignoreElements, tap } from 'rxjs';

import type { Id } from '@/common/records';
import {
  _logLogin,
  _logSearch,
  _logSignUp,
  _logViewItemList,
  _logViewSearchResults,
  _setUserId,
  _setUserProperties,
  isFirebaseEnabled,
  type ItemType,
  type ListedItem,
  listOf,
} from '@/kits/analytics';
import { listingOf } from '@/kits/purchases/data/products';
import { toTokenRecord } from '@/kits/session/tokens';
import type { ProductRecord } from '@/records/purchases';
import { type AnyAction, isAction } from '@/store/actions';
import type { ActionTypeTable } from '@/store/actionTypes';
import type { Epic } from '@/store/epic';
import { getLoginMethod } from '@/store/site/settings';
import type { RootState } from '@/store/state';

import { searchRequests, searchSuccesses } from './searches';

/** Looks on; an action that it can't read is one event less. */
const watch =
  (types: readonly string[], note: (action: AnyAction, state: RootState) => void): Epic =>
  (actions, store) => {
    // With Firebase off the epic completes at once and never subscribes to the actions.
    if (!isFirebaseEnabled) return EMPTY;
    const watched = new Set(types);
    return actions.pipe(
      filter(({ type }) => watched.has(type)),
      tap(action => note(action, store.getState())),
      ignoreElements(),
    );
  };

/**
 * Ties a list's success action to the kind of item it brings. Its keys are also the types that
 * logViewItemList watches, so a new list needs an entry here, and one in itemsOf if its ids aren't
 * in response.result.
 */
const ActionTypeListItemIds: Readonly<Partial<Record<keyof ActionTypeTable, ItemType>>> = {
  PROFILE_GROUPS_FETCH_SUCCESS: 'group',
  GROUPS_FETCH_SUCCESS: 'group',
  ACTIVITIES_FETCH_SUCCESS: 'activity_post',
  MEMBERS_FETCH_SUCCESS: 'member',
  MESSAGES_FETCH_SUCCESS: 'private_message',
  FORUMS_LOADING_SUCCESS: 'forum',
  TOPICS_LOADING_SUCCESS: 'discussion',
  GLOBAL_PHOTOS_FETCH_SUCCESS: 'media_item',
  GLOBAL_VIDEOS_FETCH_SUCCESS: 'media_item',
  DOCUMENTS_FETCH_SUCCESS: 'media_item',
  BOOKMARKED_ITEMS_SUCCESS: 'bookmark',
  COURSES_REQUEST_SUCCESS: 'course',
  IN_APP_PURCHASES_SCREEN_PRODUCT_LOADED: 'inapp_product',
  USER_PROFILE_TAB_LOADING_SUCCESS: 'achievement',
  BLOG_REQUEST_SUCCESS: 'post',
};

/**
 * A missing id gives an empty item instead of none, so the number of items still matches the list.
 */
const toItem = (id: Id | null | undefined): ListedItem => (id ? { item_id: String(id) } : {});
/**
 * Records name their id in two ways. The || also passes over an id of 0: { id: 0, product_id: 7 }
 * gives item_id '7'.
 */
export const flatMapToItem = (record: { id?: Id | null; product_id?: Id | null } | null): ListedItem =>
  toItem(record?.id || record?.product_id);

/**
 * Answers aren't checked elsewhere, so anything but an array counts as an empty list.
 */
const each = <T>(list: unknown, make: (entry: T) => ListedItem) =>
  Array.isArray(list) ? (list as T[]).map(make) : [];

/**
 * Three actions keep their entries in places of their own, and two of those hold whole records
 * instead of ids. The rest are read from response.result, where a missing response ends as an
 * empty list.
 */
function itemsOf(action: AnyAction): readonly ListedItem[] {
  if (isAction(action, 'IN_APP_PURCHASES_SCREEN_PRODUCT_LOADED')) return each(action.products, flatMapToItem);
  if (isAction(action, 'USER_PROFILE_TAB_LOADING_SUCCESS')) return each(action.data, flatMapToItem);
  if (isAction(action, 'FORUMS_LOADING_SUCCESS')) return each(action.ids, toItem);
  return each((action.response as { result?: unknown } | null | undefined)?.result, toItem);
}

const logViewItemList = watch(Object.keys(ActionTypeListItemIds), action => {
  const type = ActionTypeListItemIds[action.type as keyof ActionTypeTable];
  const items = itemsOf(action);
  // An empty list sends no event.
  if (type && items.length > 0) _logViewItemList({ ...listOf(type), items });
});

const watchTerms = (types: readonly string[], log: (term: string) => void) =>
  watch(types, ({ searchTerm }) => {
    // Skips searches without a term, and terms that aren't text.
    if (typeof searchTerm === 'string' && searchTerm) log(searchTerm);
  });

/**
 * A login request logs a login, and both signup types log a signup, each with the site's login
 * method.
 */
const logLogin = watch(
  ['LOGIN_REQUEST', 'SIGNUP_VERIFICATION_REQUESTED', 'SIGNUP_REQUESTED'],
  (action, state) => (isAction(action, 'LOGIN_REQUEST') ? _logLogin : _logSignUp)(getLoginMethod(state)),
);

const setUserId = watch(['LOGIN_SUCCESS', 'LOGOUT_SUCCESS'], action => {
  // The only other watched type is the logout, which clears the id.
  if (!isAction(action, 'LOGIN_SUCCESS')) return _setUserId(null);
  const answer = action.response;
  const id = answer?.data ? toTokenRecord(answer.data).user_id : undefined;
  // A login answer without data or user id leaves the id set earlier as it is.
  if (id) _setUserId(String(id));
});

/**
 * Typed as unknown so that has accepts whatever store type a listing gives, even undefined.
 */
const subscriptionTypes = new Set<unknown>(['auto_renewable', 'non_renewable']);
const isSubscription = (product: ProductRecord) =>
  subscriptionTypes.has(listingOf(product).store_product_type);

/**
 * Only products with access count, parted into subscriptions and the rest. Open products 5
 * (auto_renewable), 8 (consumable) and 9 (non_renewable) give activeSubscriptions '5,9' and
 * purchasedIAPs '8'. A group without products leaves its key out altogether.
 */
function purchasesOf(products: readonly ProductRecord[]) {
  const open = products.filter(({ has_access: hasAccess }) => hasAccess === true);
  const idsOf = (list: readonly ProductRecord[]) => list.map(({ product_id: id }) => id).join(',');
  const activeSubscriptions = idsOf(open.filter(isSubscription));
  const purchasedIAPs = idsOf(open.filter(product => !isSubscription(product)));
  return { ...(activeSubscriptions && { activeSubscriptions }), ...(purchasedIAPs && { purchasedIAPs }) };
}

/** Android answers in words, iOS in numbers. */
const isGranted = (permission: unknown) => permission === 'granted' || permission === 1;

/**
 * The first match wins. An action that lacks the data it needs, such as FIREBASE_INITIALIZED
 * without a permission, falls through to an empty object.
 */
function propertiesOf(action: AnyAction): Readonly<Record<string, string>> {
  // At signup the date is the phone's current day; a later GET_USER_SUCCESS sends the site's
  // registered_date under the same name.
  if (isAction(action, 'SIGNUP_SUCCESS')) return { registrationDate: new Date().toDateString() };
  if (isAction(action, 'GET_USER_SUCCESS') && action.user)
    return { registrationDate: action.user.registered_date ?? '' };
  if (isAction(action, 'FIREBASE_INITIALIZED') && action.permission !== undefined)
    return { enabledPushNotifications: String(isGranted(action.permission)) };
  if (isAction(action, 'IN_APP_PURCHASES_SCREEN_PRODUCT_LOADED') && Array.isArray(action.products))
    return purchasesOf(action.products);
  return {};
}

const setUserProperties = watch(
  ['SIGNUP_SUCCESS', 'GET_USER_SUCCESS', 'FIREBASE_INITIALIZED', 'IN_APP_PURCHASES_SCREEN_PRODUCT_LOADED'],
  (action, { auth }) => {
    // Properties describe a member, so nothing is sent while nobody is logged in, even if products
    // load for a visitor.
    if (auth.isLoggedIn) _setUserProperties(propertiesOf(action));
  },
);

/**
 * The two search epics differ only in their action types and log function, and share the check for
 * a usable term.
 */
export const firebaseAnalyticsEpics = {
  logViewItemList,
  logSearch: watchTerms(searchRequests, _logSearch),
  logViewSearchResults: watchTerms(searchSuccesses, _logViewSearchResults),
  logLogin,
  setUserId,
  setUserProperties,
};
