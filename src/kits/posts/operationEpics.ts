import { mergeMap, of } from 'rxjs';

import { type Cancelable, toCancelable } from '@/api/cancelable';
import type { ApiResponse } from '@/api/request';
import { errorToAction, isGoneError } from '@/common/errors';
import type { ActivityCommentsRecord, ActivityRecord, ReactionAnswerRecord } from '@/records/activity';
import { type ActionOf, isAction } from '@/store/actions';
import { createEpic } from '@/store/createEpic';
import { Settings } from '@/store/platformSettingNames';
import { getPlatformSettings } from '@/store/platformSettings';
import { on, unheardOnceNewerOf } from '@/store/requests';
import { changeOnce } from '@/store/sendOnce';

import {
  activityCloseCommentFail,
  activityCloseCommentLoading,
  activityCloseCommentSuccess,
  activityCommentFetchFailure,
  activityCommentLoading,
  activityCommentRequest,
  activityCommentRequestSuccess,
  activityFavoriteFail,
  activityFavoriteLoading,
  activityFavoriteSuccess,
  activityFetchFailure,
  activityFetchLoading,
  activityFetchRequestSuccess,
  activityNotificationStatusFail,
  activityNotificationStatusLoading,
  activityNotificationStatusSuccess,
  activityPinFail,
  activityPinLoading,
  activityPinSuccess,
  deleteActivityFail,
  deleteActivityLoading,
  deleteActivitySuccess,
} from './actions';
import { thenAskForPost } from './thenAskForPost';

/** The first comments of a post that is on its way, by what asked for it: they are asked for at the same time. */
const firstComments = new WeakMap<object, Cancelable<ApiResponse<ActivityCommentsRecord>>>();

/** The comments come by a request of their own, also when the post itself can't be had. */
export const fetchActivity = createEpic({
  trigger: on('ACTIVITY_FETCH_REQUEST'),
  loadingActionBuilder: ({ activity }) => activityFetchLoading(activity),
  requestPromiseBuilder({ activity, isReadOn }, _state, api) {
    const query = { _embed: true, context: 'edit' };
    if (isReadOn) return api.fetchActivityFull(activity.id, { ...query, display_comments: 'threaded' });
    const post = api.fetchActivityFull(activity.id, query);
    const comments = api.fetchActivityComments(activity.id);
    comments.promise.catch(() => undefined); // told once they are wanted
    firstComments.set(activity, comments);
    const cancel = () => {
      post.cancel();
      comments.cancel();
    };
    return toCancelable(cancel, post.promise);
  },
  successActionBuilder: (_action, { data }) => activityFetchRequestSuccess(data),
  errorActionBuilder: (error, _state, { activity }) =>
    errorToAction(error, message => activityFetchFailure(message, activity, isGoneError(error))),
  newestOf: () => 'post',
  afterModifications: (output, _actions, _store, { activity, isReadOn }) =>
    output.pipe(
      mergeMap(emitted => {
        const isWhole =
          isReadOn &&
          isAction(emitted, 'ACTIVITY_FETCH_SUCCESS') &&
          emitted.response.entities.activities?.[String(activity.id)]?.comments !== undefined;
        return !isWhole && isAction(emitted, 'ACTIVITY_FETCH_SUCCESS', 'ACTIVITY_FETCH_FAILURE')
          ? of(emitted, activityCommentRequest(activity))
          : of(emitted);
      }),
    ),
});

export const fetchActivityComments = createEpic({
  trigger: on('ACTIVITY_COMMENT_REQUEST'),
  loadingActionBuilder: ({ activity }) => activityCommentLoading(activity),
  requestPromiseBuilder({ activity, last_comment_timestamp: last, last_comment_id }, _state, api) {
    const underWay = last ? undefined : firstComments.get(activity);
    if (underWay) firstComments.delete(activity);
    return underWay ?? api.fetchActivityComments(activity.id, last, last_comment_id);
  },
  successActionBuilder: ({ activity }, { data }) => activityCommentRequestSuccess(activity, data),
  errorActionBuilder: (error, _state, { activity }) =>
    errorToAction(error, message => activityCommentFetchFailure(message, activity)),
});

/** By post: one that has been liked and unliked in a row must not be turned over for the first wish. */
const newestWishes = new Map<string, object>();

export const favoriteActivity = createEpic({
  trigger: on('ACTIVITY_FAVORITE_REQUESTED'),
  loadingActionBuilder: ({ id, action, reaction, reaction_component }) =>
    activityFavoriteLoading(id, action, reaction, reaction_component),
  requestPromiseBuilder(wish: ActionOf<'ACTIVITY_FAVORITE_REQUESTED'>, state, api) {
    const { id, action, isReaction, reaction, reaction_component } = wish;
    newestWishes.set(String(id), wish);
    if (isReaction && action === 'reaction')
      return api.favoriteActivity(id, { reaction_id: reaction, item_type: reaction_component, item_id: id });
    const isWanted = action === 'favorite';
    const isTold = getPlatformSettings(state)[Settings.REACTIONS_MODE] === 'emotions'; // of plain likes only the number
    const isAsWanted = ({ favorited, reacted_id: own }: Partial<ActivityRecord>) =>
      Boolean(favorited || own) === isWanted;
    const turn = () => api.favoriteActivity(id, {});
    const ask = () => api.fetchActivityFull(id).then(({ data }) => data);
    return changeOnce<ReactionAnswerRecord>({
      state,
      kind: 'like',
      place: id,
      wanted: action,
      // The site only turns a like over: where the member's other device was quicker, the wrong way round. Others change
      // the number meanwhile: it says nothing of the member's own like, only whether the post comes from a cache.
      send: () =>
        turn().then(answer => {
          const isSame = (post: ActivityRecord) =>
            isTold || Number(post.favorite_count) === Number(answer.favorite_count);
          if (isTold && isAsWanted(answer)) return answer;
          return ask().then(
            post => {
              if (isAsWanted(post)) return post;
              return isSame(post) && newestWishes.get(String(id)) === wish ? turn() : answer;
            },
            () => answer,
          );
        }),
      look: () => ask().then(post => (isAsWanted(post) ? post : undefined)),
    });
  },
  successActionBuilder: ({ id, action, reaction, reaction_component }, response) =>
    activityFavoriteSuccess(id, response, action, reaction, reaction_component),
  errorActionBuilder: (error, _state, { id, action, reaction, reaction_component }) =>
    thenAskForPost(
      error,
      id,
      errorToAction(error, message =>
        activityFavoriteFail(id, message, action, reaction, reaction_component),
      ),
    ),
  afterModifications: unheardOnceNewerOf('ACTIVITY_FAVORITE_REQUESTED', ({ id }) => id),
});

export const pinActivity = createEpic({
  trigger: on('ACTIVITY_PIN_REQUESTED'),
  loadingActionBuilder: ({ id, action }) => activityPinLoading(id, action),
  requestPromiseBuilder: ({ id, action }, _state, api) => api.pinActivity(id, action),
  successActionBuilder({ id, action, filter: name }, { feedback, activity }) {
    const data = activity?.activity_data;
    const groupId = data && !Array.isArray(data) ? data.group_id : undefined;
    return activityPinSuccess(id, feedback, action, name, groupId, activity);
  },
  errorActionBuilder: (error, _state, { id, action }) =>
    thenAskForPost(
      error,
      id,
      errorToAction(error, message => activityPinFail(id, message, action)),
    ),
  afterModifications: unheardOnceNewerOf('ACTIVITY_PIN_REQUESTED', ({ id }) => id),
});

export const commentStatusActivity = createEpic({
  trigger: on('ACTIVITY_COMMENT_CLOSE_REQUESTED'),
  loadingActionBuilder: ({ id, action }) => activityCloseCommentLoading(id, action),
  requestPromiseBuilder: ({ id, action }, _state, api) => api.commentStatusActivity(id, action),
  successActionBuilder: ({ id, action }, { feedback }) => activityCloseCommentSuccess(id, feedback, action),
  errorActionBuilder: (error, _state, { id, action }) =>
    thenAskForPost(
      error,
      id,
      errorToAction(error, message => activityCloseCommentFail(id, message, action)),
    ),
  afterModifications: unheardOnceNewerOf('ACTIVITY_COMMENT_CLOSE_REQUESTED', ({ id }) => id),
});

export const notificationStatusActivity = createEpic({
  trigger: on('ACTIVITY_NOTIFICATION_STATUS_REQUESTED'),
  loadingActionBuilder: ({ id, action }) => activityNotificationStatusLoading(id, action),
  requestPromiseBuilder: ({ id, action }, _state, api) => api.notificationStatusActivity(id, action),
  successActionBuilder: ({ id, action }, { feedback }) =>
    activityNotificationStatusSuccess(id, feedback, action),
  errorActionBuilder: (error, _state, { id, action }) =>
    thenAskForPost(
      error,
      id,
      errorToAction(error, message => activityNotificationStatusFail(id, message, action)),
    ),
  afterModifications: unheardOnceNewerOf('ACTIVITY_NOTIFICATION_STATUS_REQUESTED', ({ id }) => id),
});

export const deleteActivity = createEpic({
  trigger: on('ACTIVITY_DELETE_REQUESTED'),
  loadingActionBuilder: ({ id }) => deleteActivityLoading(id),
  requestPromiseBuilder: ({ id }, _state, api) => api.deleteActivity(id),
  successActionBuilder: ({ id, parentId, blogId }, response) =>
    deleteActivitySuccess(id, parentId, response, blogId),
  errorActionBuilder: (error, _state, { id }) =>
    thenAskForPost(
      error,
      id,
      errorToAction(error, message => deleteActivityFail(id, message)),
    ),
});
