import type { Id } from '@/common/records';
import type { LinkPreviewFields } from '@/records/common';
import type { ForumRecord, ReplyRecord, TopicRecord } from '@/records/forums';

import { type Query, type QueryWith, type Token, community } from '../endpoint';
import { formText } from '../formText';
import { clearEmptyObjects } from '../headers';

/** What the composer attaches, in its own words. */
interface Attachments extends LinkPreviewFields {
  gifUrl?: string;
  gifMp4?: string;
  fenwixMediaIds?: AttachedIds;
  fenwixVideoIds?: AttachedIds;
  fenwixDocIds?: AttachedIds;
}

type AttachedIds = string | readonly Id[] | null; // a text joins them by commas

interface WrittenTopic extends Attachments {
  title?: string;
  content?: string;
  forumId?: Id;
  topicStatus?: string;
  topicType?: string;
  subscribe?: boolean;
  topic_tags?: string;
}

interface WrittenReply extends Attachments {
  content?: string;
  subscribe?: boolean;
  topicId?: Id;
  replyTo?: Id;
  tags?: string;
}

interface Moderation {
  id: Id;
  action: string;
  value: boolean;
}

interface KeptWithTopic {
  favoritesValue?: unknown;
  subscribersValue?: unknown;
  tagsValue?: unknown;
}

interface TopicMerge extends KeptWithTopic {
  topicId: Id; // the one that goes
  destinationTopicId: Id;
}

interface TopicSplit extends KeptWithTopic {
  topicId: Id;
  sourceReplyId: Id;
  splitOption: string;
  destinationTopicId?: Id; // 0: a new one
  destinationTopicTitle?: string;
}

interface ReplyMove {
  sourceReplyId: Id;
  destinationTopicId?: Id;
  destinationTopicTitle?: string;
}

/** A change leaves alone what it doesn't name. */
const idsOf = (ids: AttachedIds | undefined, isChange: boolean) =>
  isChange && ids === undefined ? undefined : ids || [];

const attachments = (from: Attachments, isChange: boolean) => ({
  bbp_media_gif: { url: from.gifUrl, mp4: from.gifMp4 },
  bbp_media: idsOf(from.fenwixMediaIds, isChange),
  bbp_videos: idsOf(from.fenwixVideoIds, isChange),
  bbp_documents: idsOf(from.fenwixDocIds, isChange),
  link_url: from.link_url,
  link_title: from.link_title,
  link_description: from.link_description,
  link_image: from.link_image,
  link_embed: from.link_embed,
});

const topicBody = (topic: WrittenTopic, isChange = false) =>
  clearEmptyObjects({
    title: topic.title,
    content: topic.content,
    parent: topic.forumId,
    status: topic.topicStatus,
    type: topic.topicType,
    subscribe: topic.subscribe,
    topic_tags: topic.topic_tags,
    ...attachments(topic, isChange),
  });

const replyBody = (reply: WrittenReply, isChange = false) =>
  clearEmptyObjects({
    content: reply.content,
    subscribe: reply.subscribe,
    topic_id: reply.topicId,
    reply_to: reply.replyTo,
    tags: reply.tags,
    ...attachments(reply, isChange),
  });

const act = ({ id, ...body }: Moderation) => ({ ids: [id], data: body });

/** Forums, discussions ("topics" to the site), replies, and what moderators do with them. */
export const forums = {
  fetchForumsFull: community.get<[query: Query]>('forums').listFull<ForumRecord>(),
  fetchForums: community.get<[query: Query]>('forums').list<ForumRecord>(),
  fetchForum: community
    .get('forums/:')
    .with(
      (
        accessToken: Token,
        { forumId, ...query }: QueryWith<'forumId'>,
        appId: string,
        appVersion: string,
      ) => ({
        ids: [forumId],
        data: query,
        as: { accessToken, appId, appVersion },
      }),
    )
    .record<ForumRecord>(),
  subscribeForum: community
    .post('forums/subscribe/:')
    .with((accessToken: Token, forumId: Id, appId: string, appVersion: string) => ({
      ids: [forumId],
      as: { accessToken, appId, appVersion },
    }))
    .part<{ data: ForumRecord }, 'data'>('data'),

  fetchTopicsFull: community.get<[query: Query]>('topics').listFull<TopicRecord>(),
  fetchTopics: community.get<[query: Query]>('topics').list<TopicRecord>(),
  fetchTopic: community
    .get('topics/:')
    .with(
      (
        accessToken: Token,
        { topicId, ...query }: QueryWith<'topicId'>,
        appId: string,
        appVersion: string,
      ) => ({
        ids: [topicId],
        data: query,
        as: { accessToken, appId, appVersion },
      }),
    )
    .record<TopicRecord>(),
  getTopic: community
    .get('topics/:')
    .with((topicId: Id, appId: string, appVersion: string, accessToken: Token) => ({
      ids: [topicId],
      data: { _embed: true },
      as: { accessToken, appId, appVersion },
    }))
    .record<TopicRecord>(),
  newTopic: community
    .post('topics')
    .with((topic: WrittenTopic) => ({ data: topicBody(topic) }))
    .record<TopicRecord>(),
  updateTopic: community
    .patch('topics/:')
    .with((topic: WrittenTopic & { id: Id }) => ({ ids: [topic.id], data: topicBody(topic, true) }))
    .record<TopicRecord>(),
  topicAction: community.post('topics/action/:').with(act).record<TopicRecord>(),
  mergeTopic: community
    .post('topics/merge/:')
    .with((accessToken: Token, merge: TopicMerge, appId: string, appVersion: string) => ({
      ids: [merge.topicId],
      data: formText({
        destination_id: merge.destinationTopicId,
        favorites: merge.favoritesValue,
        subscribers: merge.subscribersValue,
        tags: merge.tagsValue,
      }),
      as: { accessToken, appId, appVersion },
    }))
    .record<{ id: number }>(),
  getRelatedTopics: community
    .get('topics/dropdown/:')
    .with((topicId: Id, accessToken: Token, appId: string, appVersion: string) => ({
      ids: [topicId],
      as: { accessToken, appId, appVersion },
    }))
    .list<TopicRecord>(),

  fetchRepliesFull: community.get<[query: Query]>('reply').listFull<ReplyRecord>(),
  fetchReplies: community.get<[query: Query]>('reply').list<ReplyRecord>(),
  newReply: community
    .post('reply')
    .with((reply: WrittenReply) => ({ data: replyBody(reply) }))
    .record<ReplyRecord>(),
  updateReply: community
    .patch('reply/:')
    .with((reply: WrittenReply & { edit_reply_id: Id }) => ({
      ids: [reply.edit_reply_id],
      data: replyBody(reply, true),
    }))
    .record<ReplyRecord>(),
  replyAction: community.post('reply/action/:').with(act).record<ReplyRecord>(),
  splitReply: community
    .post('topics/split/:')
    .with((accessToken: Token, split: TopicSplit, appId: string, appVersion: string) => ({
      ids: [split.topicId],
      data: formText({
        reply_id: split.sourceReplyId,
        favorites: split.favoritesValue,
        new_destination_title: split.destinationTopicTitle,
        split_option: split.splitOption,
        subscribers: split.subscribersValue,
        tags: split.tagsValue,
        destination_id: split.destinationTopicId,
      }),
      as: { accessToken, appId, appVersion },
    }))
    .record<{ id: number }>(),
  moveReply: community
    .post('reply/move/:')
    .with((accessToken: Token, move: ReplyMove, appId: string, appVersion: string) => ({
      ids: [move.sourceReplyId],
      data: formText({
        destination_topic_id: move.destinationTopicId,
        destination_topic_title: move.destinationTopicTitle,
        move_option: 'topic',
      }),
      as: { accessToken, appId, appVersion },
    }))
    .record<{ id: number }>(),
};
