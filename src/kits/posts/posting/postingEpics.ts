import { concat, mergeMap, of } from 'rxjs';

import { formatDate, utcTime } from '@/common/dates';
import { errorToAction, isOutOfSight } from '@/common/errors';
import { getExternalCodeSetup } from '@/hooks/registry';
import type { ActivityBody, ActivityRecord } from '@/records/activity';
import { isAction } from '@/store/actions';
import { createEpic } from '@/store/createEpic';
import type { Dependencies, Epic } from '@/store/epic';
import { getOwnId } from '@/store/ownId';
import { on, unheardOnceNewer, unheardOnceNewerOf } from '@/store/requests';
import { tellArrival } from '@/store/sending/arrivals';
import { naming } from '@/store/sending/filesInUse';
import { sendOnce } from '@/store/sendOnce';

import {
  activityReplyFail,
  activityReplyLoading,
  activityReplySuccess,
  activityUpdateFailure,
  activityUpdateLoading,
  activityUpdateRequestSuccess,
  newActivityFail,
  newActivityLoading,
  newActivitySuccess,
} from '../actions';
import { resolveLinksOf } from '../feed/feedEpics';
import { getActivitiesCache } from '../selectors';
import { thenAskForPost } from '../thenAskForPost';
import { ActivityStatus } from '../vocabulary';
import { checkReply, commentMap, paramsMapper, updateBody } from './body';
import { withFirstTry } from './firstTries';
import { noteSent } from './justSent';
import { madeOf, placeOf, wordsOf } from './madePosts';

const filesOf = (body: Partial<ActivityBody>) => [
  body.bp_media_ids,
  body.bp_videos,
  body.bp_documents,
  body.fx_activity_post_feature_image_id,
];

/** After a try that seemed to fail members may think again of who reads it, and when. */
const adaptPost =
  (api: ReturnType<Dependencies['getApi']>, body: Partial<ActivityBody>, waiting: object) =>
  (record: ActivityRecord) => {
    const { date, primary_item_id: group } = body;
    const privacy = group ? undefined : body.privacy; // groups decide for their posts
    const isForOthers = Boolean(privacy) && privacy !== record.privacy;
    const isMoved = date !== undefined && utcTime(date) !== utcTime(record.date);
    if (!isForOthers && !isMoved) return undefined;
    // A waiting post goes out at once without its date.
    const changes = { ...waiting, ...(privacy && { privacy }) };
    return api.updateActivity(record.id, changes).then(changed => ({ ...record, ...changed }));
  };

export const newActivity: Epic = (actions, store, dependencies) =>
  createEpic({
    trigger: on('ACTIVITY_NEW_REQUESTED'),
    loadingActionBuilder: newActivityLoading,
    requestPromiseBuilder({ params }, state, api) {
      const { language } = state.config;
      const { createActivityParamsFilter } = getExternalCodeSetup().addActivityScreenApi;
      const body = createActivityParamsFilter(paramsMapper(params, language));
      const { primary_item_id: group, activity_status } = body;
      const text = wordsOf(body.post_title, body.content);
      const place = placeOf(body);
      const known = getActivitiesCache(state);
      const look = () =>
        api
          .fetchActivities({
            context: 'edit',
            _embed: true,
            per_page: 10,
            user_id: getOwnId(state),
            ...(group && { component: 'groups', primary_id: group }),
            ...(activity_status && { activity_status }),
          })
          .then(records =>
            madeOf(records, placeOf).map(made => ({
              ...made,
              // Its date is the one at which it goes out: an earlier one is told by being known.
              isSeen:
                made.record.activity_status === ActivityStatus.scheduled && known.has(String(made.record.id)),
            })),
          );
      const request = sendOnce({
        state,
        kind: 'post',
        place,
        files: filesOf(body),
        gif: body.media_gif?.url,
        text,
        send: () => api.newActivity(body),
        look,
        adapt: adaptPost(api, body, updateBody({ date: params.date, component: params.component }, language)),
      }).then(noteSent);
      return withFirstTry({ state, place, text, look, known }, request);
    },
    successActionBuilder: (_action, record) => newActivitySuccess(record),
    errorActionBuilder: error => errorToAction(error, newActivityFail),
    afterModifications: (output, all) =>
      unheardOnceNewer('ACTIVITY_NEW_REQUESTED')(output, all).pipe(
        mergeMap(emitted =>
          isAction(emitted, 'ACTIVITY_NEW_SUCCESS')
            ? concat(of(emitted), resolveLinksOf([emitted.data], store.getState(), dependencies.getApi))
            : of(emitted),
        ),
      ),
  })(actions, store, dependencies);

/** Each runs to its end, also when the member has gone on to answer another post. */
export const replyToActivity = createEpic({
  trigger: on('ACTIVITY_REPLY_REQUESTED'),
  loadingActionBuilder: ({ id }) => activityReplyLoading(id),
  requestPromiseBuilder({ id, parentId, content, medias, videos, files, gif, preview }, state, api) {
    const reply = { parent_id: id, content, medias, videos, files, gif, ...preview };
    const body = paramsMapper(reply, state.config.language);
    const query = { context: 'edit', display_comments: 'threaded', _embed: true };
    return sendOnce({
      state,
      kind: 'reply',
      place: id,
      files: filesOf(body),
      gif: body.media_gif?.url,
      text: content,
      send: () => api.replyToActivity(parentId, body).then(checkReply),
      look: () =>
        api
          .fetchActivityFull(parentId, query)
          .then(({ data: { comments = [] } }) =>
            madeOf(Object.values(commentMap(comments)), ({ secondary_item_id: answered }) => answered).map(
              made => ({ ...made, record: comments }),
            ),
          ),
    });
  },
  successActionBuilder: ({ id, blogId }, comments) =>
    activityReplySuccess(id, comments.at(-1), comments, commentMap(comments), blogId),
  errorActionBuilder: (error, _state, { id, parentId }) =>
    thenAskForPost(
      error,
      parentId,
      errorToAction(error, message => activityReplyFail(id, message)),
      isOutOfSight, // comments may have been closed
    ),
});

export const updateActivity = createEpic({
  trigger: on('ACTIVITY_UPDATE_REQUEST'),
  loadingActionBuilder: ({ activity, updates }) => activityUpdateLoading(activity, updates),
  requestPromiseBuilder({ activity, updates }, { config }, api) {
    const { updateActivityParamsFilter } = getExternalCodeSetup().addActivityScreenApi;
    const send = (date = updates.date) => {
      const body = updateActivityParamsFilter(updateBody({ ...updates, date }, config.language));
      return naming(
        filesOf(body),
        activity.isEditComment
          ? api.updateActivityComment(activity.parentId ?? 0, activity.id, body)
          : api.updateActivity(activity.id, body),
      );
    };
    if (!updates.date || updates.date !== activity.scheduleDate) return send();
    // A waiting post goes out at once without its date, so that goes along with every change: as others have set it since.
    const write = formatDate(config.language, false, 'LLL', false, false, true);
    return api
      .fetchActivityFull(activity.id)
      .then(({ data }) => send(data.activity_status === ActivityStatus.scheduled ? write(data.date) : ''));
  },
  successActionBuilder({ updates }, record) {
    tellArrival(updates.content ?? record.content?.raw ?? '');
    return activityUpdateRequestSuccess(record);
  },
  errorActionBuilder: (error, _state, { activity }) =>
    thenAskForPost(
      error,
      activity.id,
      errorToAction(error, message => activityUpdateFailure(message, activity)),
    ),
  afterModifications: unheardOnceNewerOf('ACTIVITY_UPDATE_REQUEST', ({ activity }) => activity.id),
});
