/*
 * Describes the requests for the feed, polls and topics as rows that `Endpoint.call` carries out.
 * Rows with a tuple type take their arguments in order: first the ids for the colons, then the
 * query or body. Those with `with` rearrange them, as where `pinActivity` turns the action `unpin`
 * into `remove_pin: true`, or where `fetchOptionVotes` takes both ids out of the query and sends
 * the rest. `fetchActivityComments` sends the id of the last comment only together with its
 * timestamp, so an id alone has no effect.
 */
import type { Id } from '@/common/records';
import type {
  ActivityActionRecord,
  ActivityBody,
  ActivityCommentsRecord,
  ActivityDeletedRecord,
  ActivityRecord,
  ActivityTopicRecord,
  MentionRecord,
  PollOptionRecord,
  PollRecord,
  PollVoteRecord,
  ReactionAnswerRecord,
  UserReactionRecord,
} from '@/records/activity';
import type { DeletedRecord, DetailsRecord, LinkPreviewRecord } from '@/records/common';

import { type Query, type QueryWith, community } from '../endpoint';

/**
 * The field names are those of the request, since `createPoll` and `updatePoll` pass the object on
 * as it is. For an update the `pollId` stays in the body as well as filling the path.
 */
interface PollBody {
  question: string;
  options: readonly PollOptionBody[];
  settings_allow_multiple_options?: boolean;
  settings_allow_new_option?: boolean;
  settings_duration?: number;
  secondary_item_id?: Id; // the group
}

/**
 * Used in two places: as the elements of `options` in a whole poll, and alone as the body of
 * `addPollOption`. A change of its fields therefore reaches three requests.
 */
interface PollOptionBody {
  id?: number;
  option_title: string;
  option_order: number;
}

/**
 * One member both votes and takes the vote back. For poll 3 and option 8 it sends a POST to
 * `poll/3/options/8/vote`; with `isVoted` and vote 21 it sends a DELETE to
 * `poll/3/options/8/vote/21`. Neither has a body.
 */
interface PollVote {
  pollId: Id;
  optionId: Id;
  /**
   * Needed as soon as `isVoted` is true: null or undefined becomes an empty last piece of the
   * path. Without `isVoted` it isn't looked at.
   */
  voteId?: Id | null;
  /**
   * The state before the call, not the wanted one: true withdraws the vote, while false or
   * undefined casts it.
   */
  isVoted?: boolean;
}

/**
 * `updateGroupTopic` takes the same type as `createGroupTopic`, so a caller who only renames a
 * topic still has to give the item it belongs to.
 */
interface TopicBody {
  title: string;
  permission_type?: string;
  item_type: string;
  item_id: Id;
}

/**
 * Goes out as the body of a DELETE, next to the topic id in the path. `deleteGroupTopic` takes the
 * two separately and doesn't compare them, so callers pass the same id twice, as in
 * `deleteGroupTopic(4, { id: 4, … })`.
 */
interface TopicRemoval {
  id: Id;
  item_id: Id;
  item_type: string;
  new_topic_id?: Id; // where the posts go
  /**
   * The type doesn't tie this to `new_topic_id`: the compiler accepts one without the other.
   */
  migrate_type?: 'migrate';
}

/** The feed, its comments and reactions, polls, and the topics that posts are filed under. */
export const activity = {
  fetchActivitiesFull: community.get<[query: Query]>('activity').listFull<ActivityRecord>(),
  fetchActivities: community.get<[query: Query]>('activity').list<ActivityRecord>(),
  fetchActivityFull: community
    .get<[activityId: Id, query?: Query]>('activity/:')
    .recordFull<ActivityRecord>(),
  activitiesDetails: community.get('activity/details').record<DetailsRecord>(),
  newActivity: community.post<[activity: ActivityBody]>('activity?_embed=true').record<ActivityRecord>(),
  updateActivity: community
    .patch<[activityId: Id, changes: ActivityBody]>('activity/:')
    .record<ActivityRecord>(),
  deleteActivity: community
    .delete<[activityId: Id]>('activity/:')
    .record<ActivityDeletedRecord>('deleted', 'previous'),
  favoriteActivity: community
    .post<[activityId: Id, reaction?: { reaction_id?: Id; item_type?: string; item_id?: Id }]>(
      'activity/:/favorite',
    )
    .record<ReactionAnswerRecord>('favorite_count', 'reacted_counts'),
  pinActivity: community
    .post('activity/:/pin')
    .with((activityId: Id, action: 'pin' | 'unpin') => ({
      ids: [activityId],
      data: { remove_pin: action === 'unpin' },
    }))
    .record<ActivityActionRecord>('feedback', 'activity'),
  commentStatusActivity: community
    .post('activity/:/close-comments')
    .with((activityId: Id, action: 'close' | 'open') => ({
      ids: [activityId],
      data: action === 'open' ? { action, turn_on_comments: 1 } : { action },
    }))
    .record<ActivityActionRecord>('feedback', 'activity'),
  notificationStatusActivity: community
    .post('activity/:/notification')
    .with((activityId: Id, action: 'mute' | 'unmute') => ({ ids: [activityId], data: { action } }))
    .record<ActivityActionRecord>('feedback', 'activity'),
  replyToActivity: community
    .post<[activityId: Id, comment: ActivityBody]>('activity/:/comment')
    .record<ActivityCommentsRecord>('comments', 'created'),
  fetchActivityComments: community
    .get('activity/:/comment')
    .with((activityId: Id, lastCommentTimestamp?: Id | null, lastCommentId?: Id | null) => ({
      ids: [activityId],
      data: {
        apply_limit: 1,
        context: 'edit',
        ...(lastCommentTimestamp && {
          last_comment_timestamp: lastCommentTimestamp,
          last_comment_id: lastCommentId,
        }),
      },
    }))
    .anyFull<ActivityCommentsRecord>(),
  updateActivityComment: community
    .patch<[activityId: Id, commentId: Id, changes: ActivityBody]>('activity/:/comment/:')
    .record<ActivityRecord>(),
  fetchMentions: community.get<[query: { term: string; group_id?: Id }]>('mention').list<MentionRecord>(),
  fetchUserReactions: community.get<[query: Query]>('user-reactions?_embed=1').listFull<UserReactionRecord>(),
  getPreviewData: community
    .get(':/link-preview')
    .with((url: string, component: 'activity' | 'forums') => ({ ids: [component], data: { url } }))
    .record<LinkPreviewRecord>(),

  createPoll: community.post<[poll: PollBody]>('poll').record<PollRecord>(),
  updatePoll: community
    .post('poll/:')
    .with((poll: PollBody & { pollId: Id }) => ({ ids: [poll.pollId], data: poll }))
    .record<PollRecord>(),
  deletePoll: community
    .delete('poll/:')
    .with((poll: { pollId: Id }) => ({ ids: [poll.pollId] }))
    .done<unknown>(),
  updatePollOptionVote: community
    .post('poll/:/options/:/vote')
    .with(({ pollId, optionId, voteId, isVoted }: PollVote) =>
      isVoted
        ? { method: 'delete', path: 'poll/:/options/:/vote/:', ids: [pollId, optionId, voteId] }
        : { ids: [pollId, optionId] },
    )
    .done<PollVoteRecord[] | { deleted: boolean }>(),
  addPollOption: community
    .post('poll/:/options')
    .with(({ pollId, newOption }: { pollId: Id; newOption: PollOptionBody }) => ({
      ids: [pollId],
      data: newOption,
    }))
    .record<PollOptionRecord>(),
  deletePollOption: community
    .delete('poll/:/options/:')
    .with(({ pollId, optionId }: { pollId: Id; optionId: Id }) => ({ ids: [pollId, optionId] }))
    .record<DeletedRecord<PollOptionRecord>>('previous'),
  fetchOptionVotes: community
    .get('poll/:/options/:/vote?_embed=true')
    .with(({ pollId, optionId, ...query }: QueryWith<'pollId' | 'optionId'>) => ({
      ids: [pollId, optionId],
      data: query,
    }))
    .listFull<PollVoteRecord>(),

  fetchActivityTopics: community.get<[query: Query]>('fx-topics').listFull<ActivityTopicRecord>(),
  createGroupTopic: community
    .post<[topic: TopicBody]>('fx-topics')
    .recordFull<ActivityTopicRecord>('topic_id'),
  updateGroupTopic: community
    .patch<[topicId: Id, topic: TopicBody]>('fx-topics/:')
    .recordFull<ActivityTopicRecord>('topic_id'),
  deleteGroupTopic: community.delete<[topicId: Id, removal: TopicRemoval]>('fx-topics/:').doneFull<unknown>(),
  reorderGroupTopics: community
    .patch<[body: { item_id: Id; item_type: string; topics: readonly unknown[] }]>('fx-topics/order')
    .listFull<ActivityTopicRecord>(),
};
