/*
 * Gathers the records of members from the many actions that carry them into one map, so that
 * features can look up a member by id. The table of changes names a function for each action type,
 * and the function either stores whole records or alters one that is already there. Stored records
 * go through storeRecords, altered ones through change. When nothing differs the state stays the
 * same object, and readers see no change.
 */
import { Map } from 'immutable';

import { type Id, isSameId } from '@/common/records';
import type { WidgetLoaded } from '@/kits/blocks/data/pageActions';
import type { MemberRecord } from '@/records/members';
import type { AnyAction } from '@/store/actions';
import { changedBy, type Changes } from '@/store/changes';
import {
  storeRecords,
  updateUserAvatars,
  updateUserCover,
  withResetStateWithSettings,
} from '@/store/reducerHelpers';
import type { RootState } from '@/store/state';

import { updateMemberFromAction } from './updateMember';

type Member = Partial<MemberRecord>;
export type UsersById = Map<string, MemberRecord>;

/** The latest copy of every member whom any feature has met, by the id as text. */
interface UsersCacheState {
  byId: UsersById;
}

declare module '@/store/actions' {
  interface ActionPayloads {
    USERS_LOADED: Normalized;
    SETTINGS_PUSH_SUCCESS: { user?: Member }; // for customers' code
  }
}

declare module '@/store/state' {
  interface RootState {
    usersCache: UsersCacheState;
  }
}

/**
 * Has to return the same map when the action brings nothing, as reduce compares the two.
 */
type Change<A> = (byId: UsersById, action: A) => UsersById;

interface WithUsers {
  _embedded?: { user?: readonly (Member & { code?: string })[] };
}

/** What the site sends in place of a deleted member has a code and no id. */
const put = (byId: UsersById, members: readonly (Member & { code?: string })[]): UsersById =>
  storeRecords(
    byId,
    Object.fromEntries(
      members.flatMap(member => (member.id && !member.code ? [[member.id, member as MemberRecord]] : [])),
    ),
  );

/**
 * Alters a member who is already known and adds nobody: following someone not in the map leaves it
 * as it is, since a relation alone would make a record with hardly any fields. The key is text, so
 * 5 and "5" find the same member.
 */
const change = (byId: UsersById, id: Id | undefined, changed: (member: MemberRecord) => MemberRecord) => {
  const member = byId.get(String(id));
  return member ? byId.set(String(id), changed(member)) : byId;
};

interface Normalized {
  response: {
    entities: {
      users?: Readonly<Record<string, MemberRecord>>;
      members?: Readonly<Record<string, MemberRecord>>;
      activities?: Readonly<Record<string, WithUsers>>;
    };
  };
}
const putUsers: Change<Normalized> = (byId, { response }) => storeRecords(byId, response.entities.users);
const putMembers: Change<Normalized> = (byId, { response }) => storeRecords(byId, response.entities.members);
/**
 * The authors come embedded in each activity; an activity without any adds nothing.
 */
const putAuthors: Change<Normalized> = (byId, { response }) =>
  put(
    byId,
    Object.values(response.entities.activities ?? {}).flatMap(({ _embedded }) => _embedded?.user ?? []),
  );

/**
 * The response of a block is shaped by its type. A type that isn't listed here leaves the map
 * alone.
 */
const blocks: Readonly<Record<string, Change<Normalized>>> = {
  'fxapp/activity': putAuthors,
  'fxapp/members': putUsers,
};
const putOfBlock: Change<WidgetLoaded> = (byId, { block, response }) =>
  blocks[block.type]?.(byId, { response: response as Normalized['response'] }) ?? byId;

const putListed: Change<{ members?: readonly Member[] }> = (byId, { members }) => put(byId, members ?? []);

/**
 * A record from a site that is about to be left would end up among the members of the next one.
 */
const putSignedIn: Change<{ user?: Member; siteIsGoingToChange?: boolean }> = (
  byId,
  { user, siteIsGoingToChange },
) => (user && !siteIsGoingToChange ? put(byId, [user]) : byId);

/** A record with nothing but an id would hide what is known. */
const putOpened: Change<{ user?: Member }> = (byId, { user }) =>
  user && Object.keys(user).length > 1 ? put(byId, [user]) : byId;

/**
 * The actions name the other member in different fields; friendId goes first where both are given.
 * What changes in the record is up to updateMemberFromAction.
 */
const relate: Change<AnyAction & { friendId?: Id; userId?: Id }> = (byId, action) =>
  change(byId, action.friendId ?? action.userId, member => updateMemberFromAction(member, action));

/** Not every site answers the removal with the member. */
const putRemoved: Change<{ action: string; member?: Member; memberId: Id }> = (
  byId,
  { action, member, memberId },
) => (action === 'remove' && member && isSameId(member.id, memberId) ? put(byId, [member]) : byId);

/**
 * Takes the first embedded member and passes over any others.
 */
const putJudged: Change<{ response?: WithUsers }> = (byId, { response }) =>
  put(byId, response?._embedded?.user?.slice(0, 1) ?? []);

interface Pictured {
  userId?: Id;
  action?: string;
  media?: MemberRecord['avatar_urls'] & { image?: string };
}
/**
 * Makes two changes out of one: picture(false) for an upload and picture(true) for a removal,
 * which marks the avatar as a default one. The action's own field tells a cover from an avatar.
 */
const picture =
  (isDefault: boolean): Change<Pictured> =>
  (byId, { userId, action, media }) =>
    change(byId, userId, member =>
      action === 'cover'
        ? updateUserCover(member, media?.image, isDefault)
        : updateUserAvatars(member, isDefault ? { ...media, is_default: true } : { ...media }),
    );

/**
 * A new action that brings members needs a line here to reach the map; types that aren't listed
 * pass by.
 */
const changes: Changes<UsersById> = {
  USERS_LOADED: putUsers,
  MEMBERS_FETCH_SUCCESS: putMembers,
  FRIENDS_FETCH_SUCCESS: putMembers,
  ACTIVITIES_FETCH_SUCCESS: putAuthors,
  BLOCK_CONTENT_DATA_SUCCESS: putOfBlock,
  GROUP_BLOCK_CONTENT_DATA_SUCCESS: putOfBlock,
  FRIEND_REQUESTS_FETCH_SUCCESS: putListed,
  GROUP_REQUESTS_FETCH_SUCCESS: putListed,
  GROUP_INVITES_FETCH_SUCCESS: putListed,
  NAVIGATE_TO_PROFILE: putOpened,
  LOGIN_SUCCESS: putSignedIn,
  SOCIALLOGIN_SUCCESS: putSignedIn,
  GET_USER_SUCCESS: putSignedIn,
  GET_ANY_USER_SUCCESS: putSignedIn,
  SETTINGS_PUSH_SUCCESS: putSignedIn,
  MEMBER_FOLLOW_SUCCESS: relate,
  FRIEND_REMOVE_SUCCESS: relate,
  FRIEND_REQUEST_MODIFY_SUCCESS: relate,
  FRIEND_REQUEST_CREATE_SUCCESS: relate,
  PROMOTING_SUCCESS: putRemoved,
  BLOCK_USER_SUCCESS: putJudged,
  REPORT_USER_SUCCESS: putJudged,
  PROFILE_IMAGE_UPLOAD_SUCCESS: picture(false),
  DELETE_PROFILE_PHOTO_SUCCESS: picture(true),
};

const initialCache: UsersCacheState = { byId: Map() };

function reduce(state = initialCache, action: AnyAction): UsersCacheState {
  const byId = changedBy(changes, state.byId, action);
  // A new state for an unchanged map would make every reader of it look again.
  return byId === state.byId ? state : { byId };
}

export const usersCache = withResetStateWithSettings(reduce);

/**
 * One shared empty map, so that repeated reads without a cache give the same object.
 */
const nobody: UsersById = Map();
export const getUsersMap = (state: Partial<Pick<RootState, 'usersCache'>>): UsersById =>
  state.usersCache?.byId ?? nobody;
