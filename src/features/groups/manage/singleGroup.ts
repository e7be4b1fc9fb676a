/*
 * Keeps the state of managing one group and hands out its details form. The reducer first sorts an
 * action through kindOf into requested, loading, success or failure, where one state change serves
 * many action types; actions with an id or fields to store are handled after the switch. A request
 * clears the last outcome, loading raises updating, and success or failure lowers it, so the same
 * flags serve whichever change is under way.
 */
import { createSelector } from 'reselect';

import { type Id, isSameId } from '@/common/records';
import type { FormFieldRecord } from '@/records/common';
import { type AnyAction, isAction } from '@/store/actions';
import type { RootState } from '@/store/state';

/** The one change to a group that is under way, the group just created, and the details of one group as a form. */
interface SingleGroupState {
  details: { groupId: Id; fields: readonly FormFieldRecord[] };
  loading: Id | null; // whose details are on their way
  updating: boolean;
  /**
   * Set by a successful change and cleared by the next request; creating a group fills created
   * instead.
   */
  updated: boolean;
  created: Id | null;
  updatingErrorCode: string | null;
}

declare module '@/store/state' {
  interface RootState {
    singleGroup: SingleGroupState;
  }
}

export const GROUP_DETAIL_FIELDS = {
  name: 'group-name',
  description: 'group-desc',
  notifyMembers: 'group-notify-members',
} as const;

/**
 * The id -1 with no fields stands for no form loaded.
 */
const noDetails: SingleGroupState['details'] = { groupId: -1, fields: [] };
const initial: SingleGroupState = {
  details: noDetails,
  loading: null,
  updating: false,
  updated: false,
  created: null,
  updatingErrorCode: null,
};

/**
 * A type listed here is settled in the switch and never reaches the checks below it. That is why
 * GROUP_UPDATE_REQUESTED and GROUP_UPDATE_SUCCESS are not listed: they also have to set created.
 */
const kinds = {
  requested: [
    'GROUP_IMAGE_UPLOAD_REQUESTED',
    'GROUP_COVER_UPLOAD_REQUESTED',
    'PROMOTING_REQUESTED',
    'GROUP_DELETE_REQUESTED',
    'DELETE_COVER_REQUESTED',
    'DELETE_PHOTO_REQUESTED',
  ],
  loading: [
    'GROUP_IMAGE_UPLOADING',
    'GROUP_COVER_UPLOADING',
    'GROUP_UPDATING',
    'PROMOTING_LOADING',
    'GROUP_DELETE_LOADING',
    'DELETE_COVER_LOADING',
    'DELETE_PHOTO_LOADING',
    'GROUP_SINGLE_EDIT_DETAILS_LOADING',
  ],
  success: [
    'GROUP_IMAGE_UPLOAD_SUCCESS',
    'GROUP_COVER_UPLOAD_SUCCESS',
    'PROMOTING_SUCCESS',
    'GROUP_DELETE_SUCCESS',
    'DELETE_COVER_SUCCESS',
    'DELETE_PHOTO_SUCCESS',
  ],
  failure: [
    'GROUP_IMAGE_UPLOAD_FAILURE',
    'GROUP_COVER_UPLOAD_FAILURE',
    'GROUP_UPDATE_FAILURE',
    'PROMOTING_FAILURE',
    'GROUP_DELETE_FAILURE',
    'DELETE_COVER_FAILURE',
    'DELETE_PHOTO_FAILURE',
    'GROUP_SINGLE_EDIT_DETAILS_FAIL',
  ],
} satisfies Record<string, readonly string[]>;

/**
 * Turns the table around for lookup by type, so 'GROUP_UPDATING' gives 'loading'. If a type stood
 * in two lists, the later one would win.
 */
const kindOf: Readonly<Record<string, keyof typeof kinds>> = Object.fromEntries(
  Object.entries(kinds).flatMap(([kind, types]) => types.map(type => [type, kind as keyof typeof kinds])),
);

export function singleGroup(state = initial, action: AnyAction): SingleGroupState {
  switch (kindOf[action.type]) {
    case 'requested':
      return { ...state, updatingErrorCode: null, updated: false };
    case 'loading':
      return { ...state, updating: true };
    case 'success':
      return { ...state, updating: false, updated: true };
    case 'failure':
      // An empty code becomes 'default' as well as a missing one, so a failure always leaves a
      // code that isn't empty.
      return { ...state, updating: false, updatingErrorCode: (action.errorCode as string) || 'default' };
    default:
  }
  if (isAction(action, 'GROUP_UPDATE_REQUESTED'))
    return { ...state, updatingErrorCode: null, updated: false, created: action.created ?? null };
  if (isAction(action, 'GROUP_UPDATE_SUCCESS'))
    return action.tab === 'create'
      ? { ...state, updating: false, created: action.id }
      : { ...state, updating: false, updated: true };
  // The action's data replaces the fields only; the id of the group they belong to stays as it was
  // loaded.
  if (isAction(action, 'GROUP_SINGLE_EDIT_DETAILS_SUCCESS'))
    return { ...state, updating: false, updated: true, details: { ...state.details, fields: action.data } };
  if (isAction(action, 'RESET_CREATED_GROUP')) return { ...state, created: null };
  if (isAction(action, 'GROUP_SINGLE_DETAILS_LOADING')) return { ...state, loading: action.groupId };
  if (isAction(action, 'GROUP_SINGLE_DETAILS_SUCCESS'))
    return { ...state, loading: null, details: { groupId: action.groupId, fields: action.response } };
  // A failed load also drops the form that was there before, so old fields aren't taken for the
  // ones asked for.
  return isAction(action, 'GROUP_SINGLE_DETAILS_FAILURE')
    ? { ...state, loading: null, details: noDetails }
    : state;
}

/** The fields of the form, or null as long as another group's are there. */
export const getSingleGroupDetails = createSelector(
  [(groupId: Id | undefined) => groupId, (_groupId, state: RootState) => state.singleGroup.details],
  (groupId, { groupId: known, fields }) => {
    if (!isSameId(known, groupId)) return null;
    // A field that the form lacks comes out as undefined, whereas null for the whole result means
    // that this group's form isn't there.
    const field = (wanted: string) => fields.find(({ name }) => name === wanted);
    return {
      name: field(GROUP_DETAIL_FIELDS.name),
      desc: field(GROUP_DETAIL_FIELDS.description),
      notifyMembers: field(GROUP_DETAIL_FIELDS.notifyMembers),
    };
  },
);
