/*
 * Turns the topic request actions into calls to the site and their answers into success or failure
 * actions. Each epic follows the same path: a loading action, the request, then one of the two
 * outcomes. Fetching, creating and updating share one query for a group's topics, the latter two
 * to compare with what the site holds now. Updates are superseded per topic and reorderings per
 * group, so changes to different topics don't displace each other.
 */
import { orGone } from '@/api/orGone';
import { errorToAction } from '@/common/errors';
import { getCountFromHeaders, type Id, withNewest } from '@/common/records';
import { lettersOf } from '@/common/sameLetters';
import { titleTrim } from '@/common/text';
import { createEpic } from '@/store/createEpic';
import { on, unheardOnceNewerOf } from '@/store/requests';
import { changeOnce } from '@/store/sendOnce';

import {
  createTopicFailure,
  createTopicLoading,
  createTopicSuccess,
  deleteTopicFailure,
  deleteTopicLoading,
  deleteTopicSuccess,
  fetchTopicsFailure,
  fetchTopicsLoading,
  fetchTopicsSuccess,
  reorderTopicsFailure,
  reorderTopicsLoading,
  reorderTopicsSuccess,
  updateTopicFailure,
  updateTopicLoading,
  updateTopicSuccess,
} from './groupTopicActions';

const perPage = 20; // as many as a group may have

/**
 * Sorted by place in ascending order, so the list arrives as the organiser arranged it.
 */
const topicsOf = (groupId: Id) => ({
  per_page: perPage,
  page: 1,
  orderby: 'menu_order',
  order: 'ASC',
  item_id: groupId,
  item_type: 'groups',
});

/**
 * A request without a group's id is ignored, as the query would have no group to ask for.
 */
export const fetchGroupTopics = createEpic({
  trigger: on('GROUP_FETCH_TOPICS_REQUEST', ({ groupId }) => Boolean(groupId)),
  loadingActionBuilder: ({ groupId }) => fetchTopicsLoading(groupId),
  requestPromiseBuilder: ({ groupId }, _state, api) => api.fetchActivityTopics(topicsOf(groupId)),
  // A page shorter than 20 is taken as the last: 19 topics give true, a full 20 give false.
  successActionBuilder: ({ groupId, refresh }, { data, headers }) =>
    fetchTopicsSuccess(groupId, data, 1, data.length < perPage, refresh, getCountFromHeaders(headers)),
  errorActionBuilder: (error, _state, { groupId }) =>
    errorToAction(error, message => fetchTopicsFailure(groupId, message)),
  newestOf: ({ groupId }) => groupId,
});

export const createGroupTopic = createEpic({
  trigger: on('GROUP_CREATE_TOPIC_REQUEST'),
  loadingActionBuilder: ({ groupId }) => createTopicLoading(groupId),
  // `send` creates the topic, and `look` searches the group for one that already has the wanted
  // title. The group and the title together identify the change.
  requestPromiseBuilder: ({ groupId, topicData }, state, api) =>
    changeOnce({
      state,
      kind: 'topic',
      place: groupId,
      wanted: topicData.title,
      // Unwrapped here so that `send` and `look` both yield a bare topic, which the success action
      // takes as it is.
      send: () => api.createGroupTopic(topicData).then(({ data }) => data),
      // Names are compared through `lettersOf` on both sides, because the stored name needn't be
      // spelled exactly like the title sent. Without a match the result is undefined.
      look: () =>
        api
          .fetchActivityTopics(topicsOf(groupId))
          .then(({ data }) => data.find(({ name }) => lettersOf(name) === lettersOf(topicData.title))),
    }),
  successActionBuilder: ({ groupId }, topic) => createTopicSuccess(groupId, topic),
  errorActionBuilder: (error, _state, { groupId }) =>
    errorToAction(error, message => createTopicFailure(groupId, message)),
});

export const updateGroupTopic = createEpic({
  trigger: on('GROUP_UPDATE_TOPIC_REQUEST'),
  loadingActionBuilder: ({ groupId, topicId }) => updateTopicLoading(groupId, topicId),
  requestPromiseBuilder({ groupId, topicId, topicData, untouched = [] }, _state, api) {
    // With nothing left untouched the form is complete, which saves fetching the topics first.
    if (untouched.length === 0) return api.updateGroupTopic(topicId, topicData);
    return api.fetchActivityTopics(topicsOf(groupId)).then(({ data }) => {
      // Undefined if the topic isn't in the list; the empty object below then offers no newer
      // values.
      const now = data.find(({ topic_id: id }) => id === topicId);
      // The record's `name` becomes the form's `title`, since `untouched` lists the form's keys.
      // If just the title was edited, `permission_type` is listed and taken from this fresh copy.
      const newest = now && { title: titleTrim(now.name), permission_type: now.permission_type };
      return api.updateGroupTopic(topicId, withNewest(topicData, newest ?? {}, untouched));
    });
  },
  successActionBuilder: ({ groupId, topicId }, { data }) => updateTopicSuccess(groupId, topicId, data),
  errorActionBuilder: (error, _state, { groupId, topicId }) =>
    errorToAction(error, message => updateTopicFailure(groupId, topicId, message)),
  afterModifications: unheardOnceNewerOf('GROUP_UPDATE_TOPIC_REQUEST', ({ topicId }) => topicId),
});

export const deleteGroupTopic = createEpic({
  trigger: on('GROUP_DELETE_TOPIC_REQUEST'),
  loadingActionBuilder: ({ groupId, topicId }) => deleteTopicLoading(groupId, topicId),
  // The success action needs only the ids from the request, so an empty object will do as the
  // answer for a topic that is already gone.
  requestPromiseBuilder: ({ groupId, topicId, newTopicId }, _state, api) =>
    orGone<unknown>(
      api.deleteGroupTopic(topicId, {
        item_id: groupId,
        item_type: 'groups',
        id: topicId,
        ...(newTopicId && { new_topic_id: newTopicId, migrate_type: 'migrate' as const }),
      }),
      {},
    ),
  successActionBuilder: ({ groupId, topicId }) => deleteTopicSuccess(groupId, topicId),
  errorActionBuilder: (error, _state, { groupId, topicId }) =>
    errorToAction(error, message => deleteTopicFailure(groupId, topicId, message)),
});

export const reorderGroupTopics = createEpic({
  trigger: on('GROUP_REORDER_TOPICS_REQUEST'),
  loadingActionBuilder: ({ groupId }) => reorderTopicsLoading(groupId),
  requestPromiseBuilder: ({ groupId, topics }, _state, api) =>
    api.reorderGroupTopics({ item_id: groupId, item_type: 'groups', topics }),
  // The order stored is the one that the site confirms, rather than the one asked for.
  successActionBuilder: ({ groupId }, { data }) => reorderTopicsSuccess(groupId, data),
  errorActionBuilder: (error, _state, { groupId }) =>
    errorToAction(error, message => reorderTopicsFailure(groupId, message)),
  afterModifications: unheardOnceNewerOf('GROUP_REORDER_TOPICS_REQUEST', ({ groupId }) => groupId),
});
