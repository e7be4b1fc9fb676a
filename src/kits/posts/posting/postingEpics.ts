import { concat, mergeMap, of } from 'rxjs';

import { errorToAction } from '@/common/errors';
import { getExternalCodeSetup } from '@/hooks/registry';
import { isAction } from '@/store/actions';
import { createEpic } from '@/store/createEpic';
import type { Epic } from '@/store/epic';
import { on, unheardOnceNewer, unheardOnceNewerOf } from '@/store/requests';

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
import { checkReply, commentMap, paramsMapper, updateBody } from './body';

export const newActivity: Epic = (actions, store, dependencies) =>
  createEpic({
    trigger: on('ACTIVITY_NEW_REQUESTED'),
    loadingActionBuilder: newActivityLoading,
    requestPromiseBuilder({ params }, { config }, api) {
      const { createActivityParamsFilter } = getExternalCodeSetup().addActivityScreenApi;
      return api.newActivity(createActivityParamsFilter(paramsMapper(params, config.language)));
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
  requestPromiseBuilder({ id, parentId, content, medias, videos, files, gif, preview }, { config }, api) {
    const reply = { parent_id: id, content, medias, videos, files, gif, ...preview };
    return api.replyToActivity(parentId, paramsMapper(reply, config.language)).then(checkReply);
  },
  successActionBuilder: ({ id, blogId }, comments) =>
    activityReplySuccess(id, comments.at(-1), comments, commentMap(comments), blogId),
  errorActionBuilder: (error, _state, { id }) =>
    errorToAction(error, message => activityReplyFail(id, message)),
});

export const updateActivity = createEpic({
  trigger: on('ACTIVITY_UPDATE_REQUEST'),
  loadingActionBuilder: ({ activity, updates }) => activityUpdateLoading(activity, updates),
  requestPromiseBuilder({ activity, updates }, { config }, api) {
    const { updateActivityParamsFilter } = getExternalCodeSetup().addActivityScreenApi;
    const body = updateActivityParamsFilter(updateBody(updates, config.language));
    return activity.isEditComment
      ? api.updateActivityComment(activity.parentId ?? 0, activity.id, body)
      : api.updateActivity(activity.id, body);
  },
  successActionBuilder: (_action, record) => activityUpdateRequestSuccess(record),
  errorActionBuilder: (error, _state, { activity }) =>
    errorToAction(error, message => activityUpdateFailure(message, activity)),
  afterModifications: unheardOnceNewerOf('ACTIVITY_UPDATE_REQUEST', ({ activity }) => activity.id),
});
