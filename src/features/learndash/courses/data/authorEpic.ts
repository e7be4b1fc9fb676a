/*
 * Fetches the authors of courses that other actions bring into the app. For each action
 * `loadUsersToCache` collects the author ids, drops those already in the store or on their way,
 * and asks for the rest in one request. The answer goes out as `USERS_LOADED` or
 * `USERS_LOADING_FAILURE`.
 */
import { normalize } from 'normalizr';
import { EMPTY, finalize, map, mergeMap, of } from 'rxjs';

import { removeDuplicates } from '@/common/records';
import { getUsersMap } from '@/kits/people/users/usersCache';
import type { MemberRecord } from '@/records/members';
import { type AnyAction, isAction, makeAction } from '@/store/actions';
import { asObservable } from '@/store/createEpic';
import type { Epic } from '@/store/epic';
import { orFailure } from '@/store/orFailure';
import { users } from '@/store/schemas';
import { isPlatformDisabled } from '@/store/site/settingsChange';

import type { CourseReference } from './courseActions';

interface Answer {
  entities?: { courses?: Readonly<Record<string, { author?: number }>> };
}

const authorsOf = ({ entities }: Answer) =>
  Object.values(entities?.courses ?? {}).map(({ author }) => author);

/** Who has written the courses that an action brings. */
function authorsIn(action: AnyAction): (number | undefined)[] {
  // A course known by its id alone has no author; the undefined is dropped later by `isMissing`.
  if (isAction(action, 'SINGLE_COURSE_LOAD_REQUEST', 'SINGLE_COURSE_LOAD_SUCCESS'))
    return [(action.course as CourseReference).author];
  if (isAction(action, 'COURSES_REQUEST_SUCCESS')) return authorsOf(action.response);
  // These actions bring blocks of other types too, whose entities are of no use here.
  if (
    isAction(action, 'BLOCK_CONTENT_DATA_SUCCESS', 'GROUP_BLOCK_CONTENT_DATA_SUCCESS') &&
    action.block.type === 'fxapp/courses'
  )
    return authorsOf(action.response as Answer);
  return [];
}

const normalizeUsers = (records: readonly MemberRecord[]) =>
  normalize<MemberRecord, { users?: Record<string, MemberRecord> }, number[]>(records, users);

/**
 * WordPress lists hold 10 entries a page by default, which would cut a larger batch short.
 */
const mostMembers = 100;

/** Rows and headers of courses name their authors, of whom the site sends the ids alone. */
export const loadUsersToCache: Epic = (actions, store, { getApi }) => {
  // Ids on their way, shared by all actions: two pages that bring author 4 in quick succession
  // cause one request.
  const asked = new Set<number>();
  return actions.pipe(
    mergeMap(action => {
      // Read for each action, as the cache grows in between. Its keys are strings while `asked`
      // holds numbers, hence the two conversions.
      const known = getUsersMap(store.getState());
      const isMissing = (id: number | undefined): id is number =>
        Boolean(id) && !known.has(String(id)) && !asked.has(Number(id));
      // With 7 already known, the authors 4, 4 and 7 leave just 4.
      const ids = removeDuplicates(authorsIn(action).filter(isMissing));
      return ids.length > 0 ? of(ids) : EMPTY;
    }),
    mergeMap(ids => {
      // Marked before the request starts and released by `finalize` on success and failure alike,
      // so a failed id is asked for again when another action brings it.
      for (const id of ids) asked.add(id);
      const { config, settings } = store.getState();
      const query = { include: ids, per_page: mostMembers };
      // WordPress itself knows who has written something, too.
      const request = isPlatformDisabled(settings.settings)
        ? getApi(config).getUsers(query)
        : getApi(config).fetchMembers(query);
      return asObservable(request).pipe(
        map(records => makeAction('USERS_LOADED', { response: normalizeUsers(records) })),
        orFailure(error => makeAction('USERS_LOADING_FAILURE', { error, usersIds: ids })),
        finalize(() => ids.forEach(id => asked.delete(id))),
      );
    }),
  );
};
