/*
 * Runs all the asynchronous work behind bookmarks: keeping them on the phone, telling the site and
 * loading the saved list. A press is first written to the local map; the success action of that
 * write then triggers the request to the site. An entry stays unsynced until the site has
 * answered, so whatever fails is picked up by the delayed upload after a sign-in or start, or by
 * the upload that precedes the first page of the list. The set of toggles on their way keeps that
 * last upload from sending the same item twice.
 */
import {
  concat,
  concatMap,
  defer,
  EMPTY,
  filter,
  finalize,
  forkJoin,
  from,
  groupBy,
  map,
  mergeMap,
  Observable,
  of,
  switchMap,
  takeUntil,
  tap,
  timer,
} from 'rxjs';

import { isAskedPatiently, patiently } from '@/api/patience';
import type { Id } from '@/common/records';
import * as actionsOf from '@/kits/blog/bookmarkActions';
import { getBookmarkPostsSearchBackup, isLocalSearchEnabled } from '@/kits/blog/bookmarksSlice';
import type { BookmarkAnswerRecord } from '@/records/blog';
import { type ActionOf, type AnyAction, isAction } from '@/store/actions';
import { asObservable } from '@/store/createEpic';
import type { Dependencies, Epic, StoreAccess } from '@/store/epic';
import { listRequestFilter } from '@/store/epicHelpers';
import { listPageOf } from '@/store/listActions';
import { getNextPage } from '@/store/listState';
import { orFailure } from '@/store/orFailure';
import { actingMember } from '@/store/ownId';
import { newestOf, on } from '@/store/requests';
import { isBlogPostsBookmarkEnabled } from '@/store/site/settings';
import type { RootState } from '@/store/state';

import { getBlogParamFactory, isFound, PERPAGE, withSearchContent } from '../posts/postQuery';
import {
  changeLocalBookmarks,
  changeOwnBookmarks,
  confirmed,
  type LocalBookmark,
  type LocalBookmarks,
  readOwnBookmarks,
} from './localBookmarks';

/** Kept on the phone first; telling the site is another matter. */
const changeHere = (
  member: Id | undefined,
  itemsType: string,
  id: Id,
  status: boolean,
  isOfSearch: boolean,
  change: (bookmarks: LocalBookmarks) => LocalBookmarks,
) => {
  // The status picks the pair of actions: true for a new bookmark, false for a removed one.
  const { newBookmarkFailure, newBookmarkSuccess, deleteBookmarkFailure, deleteBookmarkSuccess } = actionsOf;
  const success = status ? newBookmarkSuccess : deleteBookmarkSuccess;
  const failure = status ? newBookmarkFailure : deleteBookmarkFailure;
  // Deferred so that the write starts on subscription. Inside concat that is after the loading
  // action has been emitted; without it the write would begin while the stream is still being
  // built.
  return defer(() => changeOwnBookmarks(member, change)).pipe(
    map((): AnyAction => success(itemsType, id, status, isOfSearch)),
    orFailure(message => failure(id, itemsType, message, isOfSearch)),
  );
};

export const newBookmark: Epic = (actions, store) =>
  actions.pipe(
    filter(on('BOOKMARK_NEW_REQUESTED')),
    mergeMap(({ itemsType: type, item_id }) => {
      // Read at the moment of the press, so the entry belongs to whoever pressed even if another
      // member has signed in by the time the write gets its turn.
      const member = actingMember(store.getState());
      return concat(
        of(actionsOf.newBookmarkLoading(item_id)),
        changeHere(member, type, item_id, true, isLocalSearchEnabled(store.getState(), type), bookmarks => ({
          ...bookmarks,
          [item_id]: { type, item_id, synced: false, member },
        })),
      );
    }),
  );

export const deleteBookmark: Epic = (actions, store) =>
  actions.pipe(
    filter(on('BOOKMARK_DELETE_REQUESTED')),
    mergeMap(({ itemsType: type, item_id }) => {
      const { isLoggedIn } = store.getState().auth;
      const member = actingMember(store.getState());
      return concat(
        of(actionsOf.deleteBookmarkLoading(item_id)),
        changeHere(member, type, item_id, false, isLocalSearchEnabled(store.getState(), type), bookmarks => {
          // Takes the item out of the map under its id; the former entry may be undefined, and
          // spreading that adds nothing.
          const { [item_id]: former, ...others } = bookmarks;
          // For a signed-in member the entry stays as an unsynced removal, because the site still
          // has to hear of it. A guest's entry simply goes, as the site never knew it.
          return isLoggedIn
            ? {
                ...others,
                [item_id]: { ...former, type, item_id, is_deleted: true as const, synced: false, member },
              }
            : others;
        }),
      );
    }),
  );

/**
 * The set holds the action objects themselves, so two quick presses on one item are two entries,
 * and the end of the first doesn't clear the second.
 */
type Toggled = ActionOf<'BOOKMARK_NEW_SUCCESS' | 'BOOKMARK_DELETE_SUCCESS'> & AnyAction;

/** What the site is being told, or will be next. */
const onTheirWay = new Set<Toggled>();

/** What the site doesn't hear now goes up with the next upload. Side by side, the second press could arrive first. */
export const bookmarkUpdateSync: Epic = (actions, store, { getApi }) =>
  actions.pipe(
    filter(
      (action): action is Toggled =>
        isAction(action, 'BOOKMARK_NEW_SUCCESS', 'BOOKMARK_DELETE_SUCCESS') &&
        store.getState().auth.isLoggedIn,
    ),
    tap(toggled => onTheirWay.add(toggled)),
    map(toggled => ({ toggled, ...toggled, member: actingMember(store.getState()) })),
    groupBy(({ item_id }) => String(item_id)),
    mergeMap(ofItem =>
      ofItem.pipe(
        concatMap(({ toggled, itemsType: type, item_id, status, member }) => {
          // Has to run on each way out, which is why finalize calls it. An entry left behind would
          // keep its item out of the uploads made before listing.
          const end = () => onTheirWay.delete(toggled);
          // Items queue per id, so the member may have changed since the press; the request would
          // then go out under the wrong sign-in.
          if (actingMember(store.getState()) !== member) return EMPTY.pipe(finalize(end)); // it waits for that member's return
          const api = getApi(store.getState().config);
          const request = status
            ? api.addNewBookmark({ item_id, type })
            : api.deleteBookmarks({ item_ids: [item_id], type });
          // Has the shape that the entry had when it was sent. If an addition is sent and the
          // member removes the item before the answer, is_deleted is true in the map but absent
          // here, so the entry stays unsynced.
          const sent = status ? { item_id } : { item_id, is_deleted: true as const };
          // The answer counts only after the local map has been marked. When the request fails,
          // nothing is marked and the entry waits for a later upload.
          return asObservable<unknown>(request).pipe(
            mergeMap(answer =>
              changeOwnBookmarks(member, confirmed([sent])).then(() => actionsOf.silentAction(answer)),
            ),
            orFailure(actionsOf.silentAction),
            finalize(end),
          );
        }),
      ),
    ),
  );

const uploadDelay = 5000; // ms after a sign-in or start
const chunkSize = 99; // all that the site takes at once

/**
 * Entries that the site hasn't confirmed, removals included.
 */
const waitingOf = (bookmarks: LocalBookmarks) => Object.values(bookmarks).filter(({ synced }) => !synced);

/** Whoever changed their mind meanwhile has told the site already. */
const unchanged = (collected: readonly LocalBookmark[], now: LocalBookmarks) =>
  collected.filter(before => {
    // An entry that has gone meanwhile yields undefined for both, which fails the test on synced
    // and drops the item.
    const { synced, is_deleted } = now[before.item_id] ?? {};
    return synced === false && is_deleted === before.is_deleted;
  });

/**
 * With 200 items there are three chunks, of 99, 99 and 2; an empty list gives no chunk at all.
 */
const chunksOf = <T>(items: readonly T[]): T[][] =>
  Array.from({ length: Math.ceil(items.length / chunkSize) }, (_, index) =>
    items.slice(index * chunkSize, (index + 1) * chunkSize),
  );

/**
 * Sorts the answers for the store: one with an id counts as added, one flagged as deleted gives
 * the removed post in previous. An answer with neither is left out.
 */
function readBatch(answers: readonly BookmarkAnswerRecord[]) {
  const added = answers.flatMap(answer => ('id' in answer && answer.id ? [answer] : []));
  const removed = answers.flatMap(answer => ('deleted' in answer && answer.deleted ? [answer.previous] : []));
  return actionsOf.batchUpdateBookmarksSuccess(added, removed);
}

/**
 * Sends one chunk and marks its entries as synced before the success action is emitted. Both the
 * delayed upload and the list loader use it.
 */
const createUpload =
  (store: StoreAccess, { getApi }: Dependencies) =>
  (bookmarks: LocalBookmark[]): Observable<AnyAction> => {
    // Fixed before the request, so the confirmation goes to the member it was sent for.
    const member = actingMember(store.getState());
    // The owner is a note for this phone only and is stripped from what the site gets.
    const body = { bookmarks: bookmarks.map(({ member: _member, ...bookmark }) => bookmark) };
    return asObservable(getApi(store.getState().config).batchUpdateBookmarks(body)).pipe(
      mergeMap(answers => changeOwnBookmarks(member, confirmed(bookmarks)).then(() => readBatch(answers))),
      orFailure(actionsOf.batchUpdateBookmarksFailure),
    );
  };

/**
 * Reads the map twice, at the trigger and again after the delay, and sends only what was waiting
 * both times in the same state.
 */
export const batchUpdateBookmarks: Epic = (actions, store, dependencies) => {
  const upload = createUpload(store, dependencies);
  const isWanted = () => store.getState().auth.isLoggedIn && isBlogPostsBookmarkEnabled(store.getState());
  const triggers: readonly string[] = ['LOGIN_SUCCESS', 'SIGNUP_SUCCESS', 'APP_INITIALISATION_FINISHED'];
  return actions.pipe(
    filter(({ type }) => triggers.includes(type) && Boolean(isWanted())),
    mergeMap(() => readOwnBookmarks(store.getState())),
    mergeMap(before =>
      timer(uploadDelay).pipe(
        mergeMap(() => readOwnBookmarks(store.getState())),
        mergeMap(now => {
          // Asked again because the member may have signed out during the delay.
          const chunks = isWanted() ? chunksOf(unchanged(waitingOf(before), now)) : [];
          return chunks.length > 0 ? from(chunks).pipe(mergeMap(upload)) : of(actionsOf.silentAction());
        }),
      ),
    ),
  );
};

/** Of a member who has left only that stays which the site hasn't heard of, for their return. */
export const clearBookmarks: Epic = (actions, store) =>
  actions.pipe(
    filter(
      action => isAction(action, 'LOGOUT_SUCCESS') && Boolean(isBlogPostsBookmarkEnabled(store.getState())),
    ),
    mergeMap(() =>
      changeLocalBookmarks(bookmarks =>
        Object.fromEntries(
          Object.entries(bookmarks).filter(([, { synced, is_deleted }]) => !synced && !is_deleted),
        ),
      ).then(
        () => actionsOf.silentAction(),
        () => actionsOf.silentAction(),
      ),
    ),
  );

/**
 * Works out which page to ask for and, for the first page of a search, which posts of the backup
 * match already. An undefined known means no local search; an empty array means one that found
 * nothing.
 */
function savedQuestion(action: ActionOf<'BOOKMARKED_ITEMS_REQUESTED'>, state: RootState) {
  const { filter: list, refresh, searchTerm, localSearchEnabled } = action;
  const page = refresh ? 1 : getNextPage(state, 'bookmarks')(list);
  const isSearch = page === 1 && Boolean(searchTerm || localSearchEnabled);
  const known = getBookmarkPostsSearchBackup(state, list).filter(isFound({ searchTerm }));
  return { page, known: isSearch ? known.map(({ id }) => id) : undefined };
}

/** Before it lists them, the site hears of what it has missed, such as what was marked without a connection. */
const missedBy = (bookmarks: LocalBookmarks) => {
  // Ids are compared as strings, since they may be numbers in one place and text in another.
  const busy = new Set([...onTheirWay].map(({ item_id }) => String(item_id)));
  return waitingOf(bookmarks).filter(({ item_id }) => !busy.has(String(item_id)));
};

export const loadBookmarkedItems: Epic = (actions, store, dependencies) => {
  const { getApi } = dependencies;
  const upload = createUpload(store, dependencies);
  // Builds the stream for one request: the loading actions first, then any overdue upload, then
  // the page itself.
  const load = (action: ActionOf<'BOOKMARKED_ITEMS_REQUESTED'>, bookmarks: LocalBookmarks) => {
    const { filter: list, refresh, searchTerm } = action;
    const state = store.getState();
    const { page, known } = savedQuestion(action, state);
    // Only a guest's query uses these ids, so entries marked as removed are left out.
    const include = Object.values(bookmarks).flatMap(({ item_id, is_deleted }) =>
      is_deleted ? [] : [item_id],
    );
    // A guest without bookmarks has no ids to ask for, so an empty last page is reported without a
    // request.
    if (!state.auth.isLoggedIn && include.length === 0) {
      const nothing = { records: [], page, isLastPage: true, count: 0 };
      return of<AnyAction>(actionsOf.fetchBookmarkedItemSuccess(action, nothing, false));
    }
    // The site doesn't know a guest's bookmarks, so their ids go along as include.
    const query = () =>
      getBlogParamFactory({
        per_page: PERPAGE,
        page,
        orderby: 'date',
        order: 'desc',
        ...(searchTerm && { search: searchTerm }),
        app_bookmark: true,
        ...(!state.auth.isLoggedIn && { include }),
      });
    // Local matches are shown at once while the site is asked for the rest; the query then
    // excludes them so that they don't come twice.
    const begin: AnyAction[] = known
      ? [
          actionsOf.bookmarkLocalSearch(known, list),
          actionsOf.fetchBookmarkedItemsLoading(refresh, list, true),
        ]
      : [actionsOf.fetchBookmarkedItemsLoading(refresh, list)];
    // Later pages skip the upload, as the first one has made up for what was missed.
    const missed = state.auth.isLoggedIn && page === 1 ? chunksOf(missedBy(bookmarks)) : [];
    // Only the completion of the uploads matters here; forkJoin waits for all chunks and the
    // actions they yield are not passed on.
    const told: Observable<unknown> = missed.length > 0 ? forkJoin(missed.map(upload)) : of(undefined);
    const answer = told.pipe(
      switchMap(() =>
        asObservable(
          getApi(state.config).getBlogsFull(known?.length ? { ...query(), exclude: known } : query()),
        ),
      ),
      map(({ data, headers }): AnyAction => {
        const posts = data.map(post =>
          withSearchContent({ ...post, app_bookmark: { ...post.app_bookmark, is_bookmarked: true } }),
        );
        // Worked out from the full answer, before removed posts are dropped, so the page facts
        // don't depend on the filter below.
        const answered = listPageOf({ data: posts, headers }, page, PERPAGE);
        const isRemoved = ({ id }: { id: number }) => {
          const { is_deleted, synced } = bookmarks[id] ?? {};
          return is_deleted === true && !synced;
        };
        const records = answered.records.filter(post => !isRemoved(post)); // the site may not know it yet
        return actionsOf.fetchBookmarkedItemSuccess(action, { ...answered, records }, Boolean(known?.length));
      }),
      orFailure(message => actionsOf.fetchBookmarkedItemsFailure(message, list)),
    );
    return concat(from(begin), answer);
  };
  return actions.pipe(
    filter(
      on('BOOKMARKED_ITEMS_REQUESTED', action =>
        listRequestFilter(() => store.getState(), 'bookmarks', action),
      ),
    ),
    newestOf(
      ({ filter: list }) => list,
      action => {
        // Asked when the request arrives, because reading the storage is asynchronous; the result
        // is carried into the later callback, where it decides how the page is subscribed to.
        const isPatient = isAskedPatiently();
        // A sign-out ends the load, even during the storage read, so a member's list can't arrive
        // after they have left.
        return from(readOwnBookmarks(store.getState())).pipe(
          switchMap(bookmarks => {
            const page = load(action, bookmarks);
            return isPatient ? new Observable<AnyAction>(out => patiently(() => page.subscribe(out))) : page;
          }),
          takeUntil(actions.pipe(filter(on('LOGOUT_SUCCESS')))),
        );
      },
    ),
  );
};
