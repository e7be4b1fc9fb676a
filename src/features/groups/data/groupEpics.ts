/*
 * Turns actions about groups into requests to the site's API and the answers into further actions.
 * The joining, settings and types epics are described by builders that createEpic puts together,
 * while the others spell out their streams because they react to several action types or emit more
 * than one result. Opening a group can ask for its record, which the single-group epic then
 * fetches, and that may in turn ask for the group's forum. State is read from the store at the
 * moment it is needed, so checks against the caches see what earlier answers have put there.
 */
import { catchError, concat, filter, map, mergeMap, of, switchMap } from 'rxjs';

import { errorToAction, isOutOfSight } from '@/common/errors';
import type { Id } from '@/common/records';
import {
  groupJoinFail,
  groupJoinSuccess,
  groupsDetailsFail,
  groupsDetailsSuccess,
  groupSettingsRequestFailure,
  groupSettingsRequestLoading,
  groupSettingsRequestSuccess,
  groupSingleDetailsFailure,
  groupSingleDetailsLoading,
  groupSingleDetailsSuccess,
  groupsJoinLoading,
  groupTypesRequestFailure,
  groupTypesRequestLoading,
  groupTypesRequestSuccess,
  navigateToGroupDone,
  socialGroupLoading,
  socialGroupRequested,
  socialGroupRequestFailure,
  socialGroupRequestSuccess,
  socialGroupTabRequestFailure,
  socialGroupTabRequestLoading,
  socialGroupTabRequestSuccess,
} from '@/kits/groups/groupActions';
import { getGroupsMap } from '@/kits/groups/groupsCache';
import { toGroup } from '@/navigation/links/shortcuts';
import type { FormFieldRecord } from '@/records/common';
import type { GroupRecord } from '@/records/groups';
import { type ActionOf, type ActionPayloads, type AnyAction, isAction } from '@/store/actions';
import { asObservable, createEpic } from '@/store/createEpic';
import type { Epic } from '@/store/epic';
import { orFailure } from '@/store/orFailure';
import { newestOf, on } from '@/store/requests';
import type { RootState } from '@/store/state';

import { changeMembership } from './changeMembership';

/**
 * Serves joining and leaving alike: the action's own `action` field, such as 'join_group' or
 * 'leave_group', says which, and is handed on so that reducers can tell the two apart.
 */
export const joinSocialGroup = createEpic({
  trigger: on('SOCIAL_GROUP_JOIN_REQUEST'),
  loadingActionBuilder: groupsJoinLoading,
  requestPromiseBuilder: ({ id, action }, state, api) => changeMembership(api, state, id, action),
  // The forum is dug out of the embedded group, and an answer without one yields undefined instead
  // of throwing.
  successActionBuilder: ({ id, action }, response) =>
    groupJoinSuccess(id, response._embedded?.group?.[0]?.forum, action, response),
  errorActionBuilder: error => errorToAction(error, groupJoinFail),
});

/**
 * Some actions name the group `groupId`, others `id`; the first wins unless it is null or
 * undefined. The cast checks nothing, so an action with neither field gives undefined as its key.
 */
const idOf = ({ groupId, id }: AnyAction) => (groupId ?? id) as Id;
/**
 * The cache is keyed by strings, so the number 12 has to be looked up as '12'.
 */
const isKnown = (state: RootState, id: unknown) => getGroupsMap(state).has(String(id));

/** Whether the record of a group has to be asked for: wanted, changed, or met as the group of a conversation. */
function isGroupWanted(action: AnyAction, state: RootState): boolean {
  // Saving an existing group fetches its record again. A group just created is left out here,
  // though its tabs are still asked for by socialGroupTabRequest.
  if (isAction(action, 'GROUP_UPDATE_SUCCESS')) return action.tab !== 'create';
  // Settles every remaining type but the conversation: an explicit request passes even if the
  // group is cached, which is how a record gets refreshed.
  if (!isAction(action, 'MESSAGE_SET_THREAD')) return isAction(action, 'SOCIAL_GROUP_REQUEST');
  // A conversation without a group may carry 0 or no number at all, and neither leads to a
  // request. A cached group isn't fetched again just because its conversation was opened.
  return typeof action.groupId === 'number' && action.groupId > 0 && !isKnown(state, action.groupId);
}

/**
 * The slice of forums is optional in this type. Where it is absent the result is undefined, which
 * counts as not known, so the forum is asked for.
 */
const isForumKnown = (state: RootState, id: number) =>
  (state as { forumsCache?: { byId?: { has(key: string): boolean } } }).forumsCache?.byId?.has(String(id));

export const loadSingleSocialGroup: Epic = (actions, store, { getApi }) =>
  actions.pipe(
    filter(action => isGroupWanted(action, store.getState())),
    newestOf(idOf, action => {
      // Read for each action, not once at the start, so that a later request carries the token of
      // that moment.
      const { config, auth } = store.getState();
      const request = getApi(config).fetchGroup(
        auth.token,
        { _embed: true },
        idOf(action),
        config.app_id ?? '',
        config.app_version ?? '',
      );
      // concat keeps the order: the loading action goes out before any outcome of the request can.
      return concat(
        of<AnyAction>(socialGroupLoading()),
        asObservable(request).pipe(
          mergeMap((group): AnyAction[] => {
            const { forum } = group;
            // A group without a forum has null, 0 or nothing here, and none of them leads to a
            // request; the `?? 0` merely satisfies the type. With forum 12 not yet cached, the
            // group's success goes out first and then SINGLE_FORUM_REQUEST with forumId 12.
            const isForumWanted = Boolean(forum) && !isForumKnown(store.getState(), forum ?? 0);
            return [
              socialGroupRequestSuccess(group),
              ...(isForumWanted ? [{ type: 'SINGLE_FORUM_REQUEST', forumId: forum }] : []),
            ];
          }),
          catchError((error: unknown) => {
            // The error is caught inside the inner stream; if it reached the outer one, the epic
            // would end and later requests would go unheard. One verdict on whether the group is
            // gone serves both the caller's callback and the failure action.
            const isGone = isOutOfSight(error);
            if (isAction(action, 'SOCIAL_GROUP_REQUEST')) action.onFailure?.(isGone);
            return of(
              errorToAction(error, message => socialGroupRequestFailure(message, idOf(action), isGone)),
            );
          }),
        ),
      );
    }),
  );

/**
 * Details concern the whole directory, so no key is needed: with switchMap a newer request simply
 * replaces the one under way.
 */
export const groupsDetails: Epic = (actions, store, { getApi }) =>
  actions.pipe(
    filter(on('GROUPS_DETAILS_REQUEST')),
    switchMap(() =>
      asObservable(getApi(store.getState().config).groupsDetails()).pipe(
        map(groupsDetailsSuccess),
        orFailure(groupsDetailsFail),
      ),
    ),
  );

/** Opens a group. One that is known by its id alone is loaded behind its screen. */
export const navigateToGroup: Epic = (actions, store, { navigationService }) =>
  actions.pipe(
    filter(on('NAVIGATE_TO_GROUP')),
    mergeMap(({ group }): AnyAction[] => {
      // The screen opens first, before any action is emitted, so nobody waits for the record.
      toGroup(navigationService, group as GroupRecord);
      const { id } = group;
      // A lone `id` means that the caller had no record. So { id: 12 } is asked for unless 12 is
      // cached, while { id: 12, name: 'Choir' } is taken as it is. The done action follows in
      // either case.
      const isUnknown = Object.keys(group).length === 1 && id && !isKnown(store.getState(), id);
      return [...(isUnknown ? [socialGroupRequested(id)] : []), navigateToGroupDone()];
    }),
  );

/**
 * Every type listed here must carry `groupId` or `id`, since idOf derives from it the group whose
 * tabs are fetched. Unlike isGroupWanted, this makes no exception for a group just created.
 */
const changesOfTabs: readonly string[] = [
  'SOCIAL_GROUP_TAB_REQUEST',
  'GROUP_UPDATE_SUCCESS',
  'SOCIAL_GROUP_JOIN_SUCCESS',
  'GROUP_REQUEST_CREATE_SUCCESS',
];

/** What a group offers depends on its settings and on who looks at it. */
export const socialGroupTabRequest: Epic = (actions, store, { getApi }) =>
  actions.pipe(
    filter(({ type }) => changesOfTabs.includes(type)),
    map(idOf),
    newestOf(String, groupId =>
      concat(
        of(socialGroupTabRequestLoading(true, groupId)),
        asObservable(getApi(store.getState().config).socialGroupTabRequest(groupId)).pipe(
          map(({ tabs }) => socialGroupTabRequestSuccess(tabs, groupId)),
          orFailure(message => socialGroupTabRequestFailure(message, groupId)),
        ),
      ),
    ),
  );

type FormRequest = 'GROUP_SETTINGS_REQUEST' | 'GROUP_SINGLE_DETAILS_REQUEST';

/** A page of a group's settings, as a form. */
const createFormEpic = (
  type: FormRequest,
  page: string,
  loading: (groupId: Id) => AnyAction,
  success: (fields: readonly FormFieldRecord[], groupId: Id) => AnyAction,
  failure: (message: string, groupId: Id) => AnyAction,
): Epic =>
  createEpic<ActionOf<FormRequest & keyof ActionPayloads>, FormFieldRecord[]>({
    // The epic made for one page ignores requests for the other, though both share the action type
    // parameter.
    trigger: (action: AnyAction) => isAction(action, type),
    loadingActionBuilder: ({ groupId }) => loading(groupId),
    requestPromiseBuilder: ({ groupId }, _state, api) => api.groupsSettings(groupId, page),
    successActionBuilder: ({ groupId }, fields) => success(fields, groupId),
    // The third argument is the action that began the request; without it the failure couldn't say
    // whose form is missing.
    errorActionBuilder: (error, _state, { groupId }) =>
      errorToAction(error, message => failure(message, groupId)),
    // Keyed by group, so that the forms of two groups aren't taken for the same request.
    newestOf: ({ groupId }) => groupId,
  });

export const loadGroupSettings = createFormEpic(
  'GROUP_SETTINGS_REQUEST',
  'group-settings',
  groupSettingsRequestLoading,
  groupSettingsRequestSuccess,
  groupSettingsRequestFailure,
);

export const loadGroupSingleDetails = createFormEpic(
  'GROUP_SINGLE_DETAILS_REQUEST',
  'edit-details',
  groupSingleDetailsLoading,
  groupSingleDetailsSuccess,
  groupSingleDetailsFailure,
);

export const loadGroupTypes = createEpic({
  trigger: on('GROUP_TYPES_REQUEST'),
  loadingActionBuilder: groupTypesRequestLoading,
  requestPromiseBuilder: (_action, _state, api) => api.getGroupTypes(),
  successActionBuilder: (_action, types) => groupTypesRequestSuccess(types),
  errorActionBuilder: error => errorToAction(error, groupTypesRequestFailure),
});
