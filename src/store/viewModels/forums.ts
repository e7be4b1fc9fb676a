/*
 * Turns forum, sub-forum, discussion and reply records into view models that carry both the data
 * to show and the functions to act on it. Handlers come in through an options or screen object,
 * and the model's functions call them with the original record or with ids. A discussion passes
 * through the registry's filter last, so that filter can replace what createTopic built. A reply
 * is converted in two steps: replyToViewModel makes the base, and discussionReplyToViewModel lays
 * the attachments and the discussion's own actions over it.
 */
import { fullContent } from '@/common/html';
import { fromPhp, type Id, parseIntSafe } from '@/common/records';
import { shortContent, titleTrim, type Translate } from '@/common/text';
import { getExternalCodeSetup } from '@/hooks/registry';
import type { NumberText } from '@/records/common';
import type { ForumRecord, ReplyRecord, SubForumRecord, TopicRecord } from '@/records/forums';

import { byRecord } from './byRecord';
import { getGamipressBadgeData } from './gamipress';
import { memberToViewModel, type OpenProfile } from './members';

type NavigateToForum = (id: Id) => unknown;

/**
 * Only `t` is required. A handler that is missing leaves its function in the model, where calling
 * it does nothing.
 */
export interface ForumOptions {
  t: Translate;
  largeAuthorAvatar?: boolean;
  forumActions?: {
    subscribeForum?(forum: Partial<ForumRecord>): unknown;
    unsubscribeForum?(forum: Partial<ForumRecord>): unknown;
    navigateToForum?: NavigateToForum;
  };
  toUserBasedOnSettings?: OpenProfile;
}

/**
 * '_' stands for a count the record lacks. A count of 0 stays 0, since `??` replaces null and
 * undefined alone.
 */
export const subForumToViewModel = (forum: Partial<SubForumRecord>, navigateToForum?: NavigateToForum) => ({
  title: forum.title ?? '',
  replyCount: forum.count?.reply ?? '_',
  topicCount: forum.count?.topic ?? '_',
  id: forum.id ?? '0',
  onClick: () => navigateToForum?.(forum.id ?? '0'),
});

export type SubForumViewModel = ReturnType<typeof subForumToViewModel>;

/**
 * Shared by the models of forums that come without `action_states`, so a change made through one
 * would show in the others.
 */
const noStates = { subscribed: false, favorited: false };

function createForum(forum: Partial<ForumRecord>, options: ForumOptions) {
  const { t, largeAuthorAvatar, forumActions, toUserBasedOnSettings } = options;
  const author = forum._embedded?.user?.[0];
  // PHP writes an empty record as an empty array, so `featured_media` may be [] where { full,
  // thumb } is expected. Both pictures then end up as ''.
  const cover = fromPhp(forum.featured_media);
  const permission = forum.user_permission;
  // A missing total counts as 0, '12' as 12. Text that is no number becomes NaN, so 'many' isn't
  // passed off as a forum without topics.
  const count = (total: NumberText = 0) => ({ count: parseIntSafe(total, NaN) });
  return {
    id: forum.id,
    title: titleTrim(forum.title?.rendered),
    shortContent: forum.short_content ?? '',
    can_report: forum.can_report ?? false,
    reported: forum.reported ?? false,
    report_button_text: forum.report_button_text ?? '',
    report_type: forum.report_type ?? '',
    is_closed: forum.is_closed,
    author: {
      name: titleTrim(author?.name),
      avatar: author?.avatar_urls?.[largeAuthorAvatar ? 'full' : 'thumb'] ?? '',
    },
    date: forum.date_gmt,
    modified: forum.modified_gmt,
    lastActive: forum.last_active_time,
    actionStates: forum.action_states ?? noStates,
    replyCount: t('forums:replies', count(forum.total_reply_count)),
    topicCount: t('forums:topics', count(forum.total_topic_count)),
    group: forum.group ?? null,
    content: fullContent(forum.content?.rendered ?? ''),
    coverImage: cover.full || '',
    coverImageThumbnail: cover.thumb || '',
    canCreateTopic: permission?.create_topic || false,
    canSeeTopics: permission?.show_topics || false,
    canSeeSubForums: permission?.show_subforum || false,
    subForums: (forum.sub_forums ?? []).map(each => subForumToViewModel(each, forumActions?.navigateToForum)),
    // Follows or leaves depending on the state in the record, not on the model's `actionStates`. A
    // record without states counts as not subscribed.
    subscribe: () =>
      forum.action_states?.subscribed
        ? forumActions?.unsubscribeForum?.(forum)
        : forumActions?.subscribeForum?.(forum),
    // Compares with undefined instead of testing for truth, so an id of 0 would still be opened.
    toSingle: () => forum.id !== undefined && forumActions?.navigateToForum?.(forum.id),
    // The undefined is the profile tab, which a forum doesn't choose. Without an embedded author
    // nothing is opened.
    navigateToProfile: () => author && toUserBasedOnSettings?.(undefined, author),
  };
}

export const forumToViewModel = byRecord(createForum);
export type ForumViewModel = ReturnType<typeof createForum>;

/**
 * The attachment fields that discussions and replies have in common, so that one helper and one
 * `showMedia` serve both.
 */
type Discussed = Pick<TopicRecord, 'bbp_media' | 'bbp_videos' | 'bbp_documents'>;

/** What the screen of a discussion lets its parts do, whether they are the app's or a customer's. */
interface DiscussionScreen {
  hasMedia: boolean; // the build shows photos and videos in forums
  showMedia(of: Discussed, index?: number): void;
}

/**
 * When the build shows no media, photos and videos become null, but documents are passed on
 * regardless of `hasMedia`.
 */
const attachmentsOf = (record: Discussed, { hasMedia, showMedia }: DiscussionScreen) => ({
  media: hasMedia ? record.bbp_media : null,
  videos: hasMedia ? record.bbp_videos : null,
  documents: record.bbp_documents,
  // The clicked item is ignored: the handler gets the whole record and the position, and can find
  // the item by itself.
  onMediaClick: (_item?: unknown, index?: number) => showMedia(record, index),
});

export interface TopicScreen extends DiscussionScreen {
  newReply(): void;
  favourite(topic: Partial<TopicRecord>): void;
}

/**
 * A missing `topicActions`, `toUserBasedOnSettings` or `screen` removes the functions that depend
 * on it from the model, so a view can test for them. A missing `navigateToForum` leaves its
 * function there, doing nothing.
 */
export interface TopicOptions {
  t: Translate;
  topicActions?: {
    subscribeTopic?(topic: Partial<TopicRecord>): unknown;
    unsubscribeTopic?(topic: Partial<TopicRecord>): unknown;
    navigateToTopic?(id: number): unknown;
  };
  toUserBasedOnSettings?: OpenProfile;
  navigateToForum?: NavigateToForum;
  /**
   * Which badges the place shows; the type is borrowed from getGamipressBadgeData so that the two
   * can't drift apart. Left out, it gives three empty lists.
   */
  shouldRetrieveGamipressBadges?: Parameters<typeof getGamipressBadgeData>[0];
  screen?: TopicScreen; // the discussion's own
}

/**
 * Like `noStates`, one object shared by several models, and therefore not to be changed in place.
 */
const noTopicStates = {
  subscribed: false,
  favorited: false,
  open: false,
  sticky: false,
  spam: false,
  trash: false,
};

/**
 * `hash` is the record as JSON, so two records with the same content in the same key order get the
 * same hash. The author's `profile_name` goes before `name`, and an empty one is skipped too,
 * because of `||`. The conditional spreads at the end add nothing when their option is undefined.
 */
function createTopic(topic: Partial<TopicRecord>, options: TopicOptions) {
  const { t, topicActions, toUserBasedOnSettings, navigateToForum, screen } = options;
  const author = topic._embedded?.user?.[0];
  const permissions = topic.current_user_permissions;
  return {
    id: topic.id,
    hash: JSON.stringify(topic),
    title: titleTrim(topic.title?.rendered),
    topicTags: topic.topic_tags ?? '',
    shortContent: shortContent(topic.short_content),
    author: {
      id: author?.id ?? '',
      name: titleTrim(author?.profile_name || author?.name),
      avatar: author?.avatar_urls?.thumb ?? '',
    },
    actionStates: topic.action_states ?? noTopicStates,
    replyCount: t('topics:replies', { count: parseIntSafe(topic.total_reply_count) }),
    voiceCount: t('topics:voices', { count: parseIntSafe(topic.voice_count) }),
    date: topic.date_gmt ?? '',
    is_closed: topic.is_closed,
    canSeeReplies: permissions?.show_replies || false,
    canReply: permissions?.reply || false,
    content: fullContent(topic.content?.rendered ?? ''),
    preview: fullContent(topic.preview_data ?? ''),
    linkEmbedUrl: topic.link_embed_url ?? '',
    mediaItems: topic.bbp_media || [],
    gif: topic.bbp_media_gif,
    lastActive: topic.last_active_time,
    gamipressBadges: getGamipressBadgeData(options.shouldRetrieveGamipressBadges, author),
    forumTitle: topic._embedded?.forum?.[0]?.title?.raw ?? '',
    // A `forum_id` that is missing or 0 means there is no forum to open, and the handler isn't
    // called.
    navigateToForum: () => topic.forum_id && navigateToForum?.(topic.forum_id),
    ...(topicActions && {
      // Decides by the record's state at the time of the call; each of the two handlers may be
      // missing on its own.
      subscribe: () =>
        topic.action_states?.subscribed
          ? topicActions.unsubscribeTopic?.(topic)
          : topicActions.subscribeTopic?.(topic),
      toSingle: () => topic.id !== undefined && topicActions.navigateToTopic?.(topic.id),
    }),
    ...(toUserBasedOnSettings && {
      navigateToProfile: () => author && toUserBasedOnSettings(undefined, author),
    }),
    ...(screen && {
      ...attachmentsOf(topic, screen),
      newReply: screen.newReply,
      // Wrapped because the handler needs to know the discussion, while `newReply` takes no
      // argument and is passed on as it is.
      favourite: () => screen.favourite(topic),
    }),
  };
}

/**
 * The functions that depend on options are optional in this type, so callers have to check before
 * they use them.
 */
export type TopicViewModel = ReturnType<typeof createTopic>;

/** A discussion. */
export const topicToViewModel = byRecord(
  (topic: Partial<TopicRecord>, options: TopicOptions): TopicViewModel =>
    getExternalCodeSetup().topicsApi.topicToViewModelFilter(createTopic(topic, options), topic),
);

export interface ReplyOptions {
  replyActions?: { navigateToTopic?(id: number, replyId: number): unknown };
  toUserBasedOnSettings?: OpenProfile;
}

/**
 * Serves on its own and as the base of discussionReplyToViewModel, which hands its screen over as
 * the options. An author who is gone is passed to memberToViewModel as undefined.
 */
export const replyToViewModel = byRecord((reply: Partial<ReplyRecord>, options?: ReplyOptions) => {
  const author = reply._embedded?.user?.[0];
  return {
    id: reply.id,
    title: titleTrim(reply.title?.rendered),
    author: memberToViewModel(author),
    shortContent: shortContent(reply.short_content),
    date: reply.date_gmt ?? '',
    // `parent` is the discussion. With parent 2 and id 8 the handler gets (2, 8); if either is
    // undefined, it isn't called.
    toSingle: () =>
      reply.parent !== undefined &&
      reply.id !== undefined &&
      options?.replyActions?.navigateToTopic?.(reply.parent, reply.id),
    navigateToProfile: () => author && options?.toUserBasedOnSettings?.(undefined, author),
    hash: JSON.stringify(reply),
    preview: reply.preview_data ?? '', // as it came: discussions alone have theirs cleaned
    media: reply.bbp_media,
    gif: reply.bbp_media_gif,
    videos: reply.bbp_videos,
  };
});

/**
 * Also passed to replyToViewModel, which takes `toUserBasedOnSettings` from it. As it declares no
 * `replyActions`, the `toSingle` of a reply shown here opens nothing.
 */
interface ReplyScreen extends DiscussionScreen {
  toUserBasedOnSettings?: OpenProfile;
  shouldRetrieveGamipressBadges?: Parameters<typeof getGamipressBadgeData>[0];
  isPending: boolean; // the one for whose sake the discussion was opened
  canReply: boolean;
  /**
   * Takes the reply that is being answered, unlike the `newReply` of TopicScreen, which has no
   * argument.
   */
  newReply(to: Partial<ReplyRecord>): void;
  openActionSheet: (() => void) | null; // null: there is nothing to do
  openClosedModel(): void;
}

/** A reply below its discussion. */
export const discussionReplyToViewModel = byRecord((reply: Partial<ReplyRecord>, screen: ReplyScreen) => ({
  ...replyToViewModel(reply, screen),
  ...attachmentsOf(reply, screen),
  depth: reply.depth ?? 1,
  isPending: screen.isPending,
  content: fullContent(reply.content?.rendered ?? ''),
  preview: fullContent(reply.preview_data ?? ''),
  status: reply.status,
  actionStates: reply.action_states ?? { spam: false, trash: false },
  canReply: screen.canReply,
  can_report: reply.can_report ?? false,
  reported: reply.reported ?? false,
  gamipressBadges: getGamipressBadgeData(screen.shouldRetrieveGamipressBadges, reply._embedded?.user[0]),
  newReply: () => screen.newReply(reply),
  openActionSheet: screen.openActionSheet,
  openClosedModel: screen.openClosedModel,
}));

/**
 * Holds the fields of replyToViewModel, but `preview` is written again after the spread, so here
 * it has gone through fullContent. Moving the spread below it would bring the raw text back.
 */
export type DiscussionReplyViewModel = ReturnType<typeof discussionReplyToViewModel>;
