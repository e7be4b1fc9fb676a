import { normalize, type NormalizedSchema } from 'normalizr';

import type { Id } from '@/common/records';
import type {
  ActivityCommentsRecord,
  ActivityDeletedRecord,
  ActivityRecord,
  ActivityTopicRecord,
  ReactionAnswerRecord,
} from '@/records/activity';
import type { Audience, DetailsRecord, LinkPreviewFields } from '@/records/common';
import { make, type PayloadsOf } from '@/store/creators';
import { comments } from '@/store/schemas';

import type * as creators from './actions';
import { normalizeActivities } from './normalized';
import type { CloseCommentAction, MuteAction, PinAction } from './vocabulary';

type Fields = Readonly<Record<string, unknown>>;
/** The item that a request is about: its record, its view model, or just its id. */
export interface ActivityReference {
  readonly id: Id;
  readonly parentId?: Id;
  readonly isEditComment?: boolean; // a comment that is being edited
  readonly scheduleDate?: string; // of a waiting post, as it stood before: long date and time of the app's language
}

type ById = Record<string, ActivityRecord>;
export type NormalizedComments = NormalizedSchema<
  { comments?: ById },
  Omit<ActivityCommentsRecord, 'comments'> & { comments?: number[] }
>;

/** "favorite" is a like; a reaction is one of the site's emotions. */
export type FavoriteAction = 'favorite' | 'unfavorite' | 'reaction' | 'unreaction';

/** What the composer gives for a new post. */
export interface NewActivityParams extends LinkPreviewFields {
  content?: string;
  medias?: readonly object[];
  videos?: readonly object[];
  files?: readonly object[];
  mediaType?: string;
  gif?: { url?: string; mp4?: string } | null;
  primary_item_id?: Id;
  component?: 'groups';
  privacy?: Audience;
  date?: string; // when a scheduled post appears: long date and time of the app's language, phone's zone
  fx_poll_id?: Id | null;
  fx_topic_id?: Id;
  post_title?: string;
  fx_activity_post_feature_image_id?: Id;
}

/** The changed fields of an edited post or comment. */
export interface ActivityUpdates extends Omit<NewActivityParams, 'gif' | 'mediaType'> {
  media_gif?: { url?: string; mp4?: string };
}

declare module '@/store/actions' {
  interface ActionPayloads extends PayloadsOf<typeof creators> {}
}

// Lists, filters and details of the feed

export const activitiesRequested = (
  filter: string,
  subfilters?: Fields,
  refresh?: boolean,
  searchTerm?: string,
) => make('ACTIVITIES_FETCH_REQUESTED', { filter, subfilters, refresh, searchTerm });

export const activitiesLoading = (filter: string, refresh?: boolean) =>
  make('ACTIVITIES_FETCH_LOADING', { filter, refresh });

export const activitiesSuccess = (
  records: readonly ActivityRecord[],
  filter: string,
  page: number,
  isLastPage: boolean,
  refresh?: boolean,
  count?: number,
  searchTerm?: string,
  pinnedPost?: ActivityRecord,
) =>
  make('ACTIVITIES_FETCH_SUCCESS', {
    response: normalizeActivities(records),
    filter,
    page,
    isLastPage,
    refresh,
    count,
    searchTerm,
    pinnedPost,
  });

export const activitiesFail = (error: string, filter: string) =>
  make('ACTIVITIES_FETCH_FAIL', { error, filter });

export const changeFilter = (filter: string) => make('CHANGE_ACTIVITIES_FILTER', { filter });

export const changeSubFilter = (subfilter: unknown) => make('CHANGE_ACTIVITIES_SUBFILTER', { subfilter });

export const profileActivitiesBlur = () => make('PROFILE_ACTIVITIES_BLUR', {});

export const groupActivitiesBlur = () => make('GROUP_ACTIVITIES_BLUR', {});

export const activitiesDetailsRequest = () => make('ACTIVITIES_DETAILS_REQUEST', {});

export const activitiesDetailsSuccess = (response: DetailsRecord) =>
  make('ACTIVITIES_DETAILS_SUCCESS', { response });

export const activitiesDetailsFail = (errorMessage: string) =>
  make('ACTIVITIES_DETAILS_FAIL', { errorMessage });

// Topics: one list for the composer, one for the feed's filter

export const activityTopicsRequest = (refresh?: boolean) => make('ACTIVITY_TOPICS_REQUEST', { refresh });

export const activityTopicsRequestLoading = (refresh?: boolean) =>
  make('ACTIVITY_TOPICS_REQUEST_LOADING', { refresh });

export const activityTopicsRequestSuccess = (
  data: readonly ActivityTopicRecord[],
  page: number,
  isLastPage: boolean,
  refresh?: boolean,
  count?: number,
) => make('ACTIVITY_TOPICS_REQUEST_SUCCESS', { data, page, isLastPage, refresh, count });

export const activityTopicsRequestFailure = (refresh: boolean | undefined, error: string) =>
  make('ACTIVITY_TOPICS_REQUEST_FAILURE', { refresh, error });

export const activityAllTopicsRequest = (refresh?: boolean) =>
  make('ACTIVITY_ALL_TOPICS_REQUEST', { refresh });

export const activityAllTopicsRequestLoading = (refresh?: boolean) =>
  make('ACTIVITY_ALL_TOPICS_REQUEST_LOADING', { refresh });

export const activityAllTopicsRequestSuccess = (
  data: readonly ActivityTopicRecord[],
  page: number,
  isLastPage: boolean,
  refresh?: boolean,
  count?: number,
) => make('ACTIVITY_ALL_TOPICS_REQUEST_SUCCESS', { data, page, isLastPage, refresh, count });

export const activityAllTopicsRequestFailure = (refresh: boolean | undefined, error: string) =>
  make('ACTIVITY_ALL_TOPICS_REQUEST_FAILURE', { refresh, error });

// One post and its comments

/** `isReadOn`: the member is within its thread, which comes as a whole then. */
export const activityFetchRequest = (activity: ActivityReference, isReadOn = false) =>
  make('ACTIVITY_FETCH_REQUEST', { activity, isReadOn });

export const activityFetchLoading = (activity: ActivityReference) =>
  make('ACTIVITY_FETCH_LOADING', { activity });

export const activityFetchRequestSuccess = (record: ActivityRecord) =>
  make('ACTIVITY_FETCH_SUCCESS', { response: normalizeActivities([record]) });

/** `isGone`: deleted, or no longer for this member. */
export const activityFetchFailure = (error: string, activity: ActivityReference, isGone = false) =>
  make('ACTIVITY_FETCH_FAILURE', { error, activity, isGone });

/** Date and id are those of the last comment that is there; without them the first page comes. */
export const activityCommentRequest = (
  activity: ActivityReference,
  last_comment_timestamp?: string,
  last_comment_id?: Id,
) =>
  make('ACTIVITY_COMMENT_REQUEST', {
    activity,
    last_comment_timestamp,
    last_comment_id,
  });

export const activityCommentLoading = (activity: ActivityReference) =>
  make('ACTIVITY_COMMENT_LOADING', { activity });

export const activityCommentRequestSuccess = (activity: ActivityReference, body: ActivityCommentsRecord) =>
  make('ACTIVITY_COMMENT_SUCCESS', {
    activity,
    response: normalize(body, comments) as NormalizedComments,
  });

export const activityCommentFetchFailure = (error: string, activity: ActivityReference) =>
  make('ACTIVITY_COMMENT_FAILURE', { error, activity });

export const activityResetComment = (activity: ActivityReference) =>
  make('ACTIVITY_COMMENT_RESET', { activity });

// Writing, editing, replying, deleting

export const newActivityRequest = (params: NewActivityParams) => make('ACTIVITY_NEW_REQUESTED', { params });

export const newActivityLoading = () => make('ACTIVITY_NEW_LOADING', {});

export const newActivitySuccess = (record: ActivityRecord) =>
  make('ACTIVITY_NEW_SUCCESS', { response: normalizeActivities([record]), data: record });

export const newActivityFail = (error: string) => make('ACTIVITY_NEW_FAIL', { error });

export const activityUpdateRequest = (activity: ActivityReference, updates: ActivityUpdates) =>
  make('ACTIVITY_UPDATE_REQUEST', { activity, updates });

export const activityUpdateLoading = (activity: ActivityReference, updates: ActivityUpdates) =>
  make('ACTIVITY_UPDATE_LOADING', { activity, updates });

export const activityUpdateRequestSuccess = (activity: ActivityRecord) =>
  make('ACTIVITY_UPDATE_SUCCESS', { activity, data: activity });

export const activityUpdateFailure = (error: string, activity: ActivityReference) =>
  make('ACTIVITY_UPDATE_FAILURE', { error, activity });

export const activityReplyRequest = (
  id: Id,
  parentId: Id,
  content: string,
  medias?: readonly object[],
  videos?: readonly object[],
  files?: readonly object[],
  gif?: { url?: string; mp4?: string } | null,
  preview?: LinkPreviewFields | null,
  blogId?: Id,
) =>
  make('ACTIVITY_REPLY_REQUESTED', {
    id,
    parentId,
    content,
    medias,
    videos,
    files,
    gif,
    preview,
    blogId,
  });

export const activityReplyLoading = (id: Id) => make('ACTIVITY_REPLY_LOADING', { id });

export const activityReplySuccess = (
  id: Id,
  reply: ActivityRecord | undefined,
  thread: readonly ActivityRecord[],
  activityMap: Readonly<Record<string, ActivityRecord>>,
  blogId?: Id,
) => make('ACTIVITY_REPLY_SUCCESS', { id, reply, comments: thread, activityMap, blogId });

export const activityReplyFail = (id: Id, error: string) => make('ACTIVITY_REPLY_FAIL', { id, error });

export const deleteActivityRequest = (id: Id, parentId?: Id, blogId?: Id) =>
  make('ACTIVITY_DELETE_REQUESTED', { id, parentId, blogId });

export const deleteActivityLoading = (id: Id) => make('ACTIVITY_DELETE_LOADING', { id });

export const deleteActivitySuccess = (
  id: Id,
  parentId: Id | undefined,
  response: ActivityDeletedRecord,
  blogId?: Id,
) => make('ACTIVITY_DELETE_SUCCESS', { id, parentId, response, blogId });

export const deleteActivityFail = (id: Id, error: string) => make('ACTIVITY_DELETE_FAIL', { id, error });

/** `keepsUploads`: what was attached waits for the member's return. */
export const activityPostExit = (keepsUploads = false) => make('ACTIVITY_POST_EXIT', { keepsUploads });

export const mediaReset = () => make('MEDIA_RESET', {});

export const videoReset = () => make('VIDEO_RESET', {});

export const fileReset = () => make('FILE_RESET', {});

// Likes, reactions, pins, notifications, closed comments

export const activityFavoriteRequest = (
  id: Id,
  action: FavoriteAction,
  isReaction?: boolean,
  reaction?: Id,
  reaction_component?: string,
) => make('ACTIVITY_FAVORITE_REQUESTED', { id, action, isReaction, reaction, reaction_component });

export const activityFavoriteLoading = (
  id: Id,
  action: FavoriteAction,
  reaction?: Id,
  reaction_component?: string,
) => make('ACTIVITY_FAVORITE_LOADING', { id, action, reaction, reaction_component });

export const activityFavoriteSuccess = (
  id: Id,
  response: ReactionAnswerRecord,
  action: FavoriteAction,
  reaction?: Id,
  reaction_component?: string,
) => make('ACTIVITY_FAVORITE_SUCCESS', { id, response, action, reaction, reaction_component });

export const activityFavoriteFail = (
  id: Id,
  error: string,
  action: FavoriteAction,
  reaction?: Id,
  reaction_component?: string,
) => make('ACTIVITY_FAVORITE_FAIL', { id, error, action, reaction, reaction_component });

export const activityReactionRequest = (id: Id, reaction: Id, action: FavoriteAction) =>
  make('ACTIVITY_REACTION_REQUESTED', { id, reaction, action });

export const activityPinRequest = (id: Id, action: PinAction, filter: string) =>
  make('ACTIVITY_PIN_REQUESTED', { id, action, filter });

export const activityPinLoading = (id: Id, action: PinAction) => make('ACTIVITY_PIN_LOADING', { id, action });

export const activityPinSuccess = (
  id: Id,
  data: string,
  action: PinAction,
  filter: string,
  groupId?: Id,
  pinnedPost?: ActivityRecord,
) => make('ACTIVITY_PIN_SUCCESS', { id, data, action, filter, groupId, pinnedPost });

export const activityPinFail = (id: Id, error: string, action: PinAction) =>
  make('ACTIVITY_PIN_FAIL', { id, error, action });

export const activityNotificationStatusRequest = (id: Id, action: MuteAction) =>
  make('ACTIVITY_NOTIFICATION_STATUS_REQUESTED', { id, action });

export const activityNotificationStatusLoading = (id: Id, action: MuteAction) =>
  make('ACTIVITY_NOTIFICATION_STATUS_LOADING', { id, action });

export const activityNotificationStatusSuccess = (id: Id, data: string, action: MuteAction) =>
  make('ACTIVITY_NOTIFICATION_STATUS_SUCCESS', { id, data, action });

export const activityNotificationStatusFail = (id: Id, error: string, action: MuteAction) =>
  make('ACTIVITY_NOTIFICATION_STATUS_FAIL', { id, error, action });

export const activityCloseCommentRequest = (id: Id, action: CloseCommentAction) =>
  make('ACTIVITY_COMMENT_CLOSE_REQUESTED', { id, action });

export const activityCloseCommentLoading = (id: Id, action: CloseCommentAction) =>
  make('ACTIVITY_COMMENT_CLOSE_LOADING', { id, action });

export const activityCloseCommentSuccess = (id: Id, data: string, action: CloseCommentAction) =>
  make('ACTIVITY_COMMENT_CLOSE_SUCCESS', { id, data, action });

export const activityCloseCommentFail = (id: Id, error: string, action: CloseCommentAction) =>
  make('ACTIVITY_COMMENT_CLOSE_FAIL', { id, error, action });

// Downloads of what a post holds; the phone does them, so no side effect answers the request

export const activityMediaDownloadRequest = (activityId: Id, mediaId: Id) =>
  make('ACTIVITY_MEDIA_DOWNLOAD_REQUESTED', { activityId, mediaId });

/** Progress in percent. */
export const activityMediaDownloadLoading = (activityId: Id, mediaId: Id, progress: number) =>
  make('ACTIVITY_MEDIA_DOWNLOAD_LOADING', { activityId, mediaId, progress });

export const activityMediaDownloadSuccess = (activityId: Id, mediaId: Id) =>
  make('ACTIVITY_MEDIA_DOWNLOAD_SUCCESS', { activityId, mediaId });

export const activityMediaDownloadFailure = (activityId: Id, mediaId: Id, error?: unknown) =>
  make('ACTIVITY_MEDIA_DOWNLOAD_FAIL', { activityId, mediaId, error });
