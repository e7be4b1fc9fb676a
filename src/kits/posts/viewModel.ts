/*
 * Turns the records of posts and comments into flat objects with a value for most gaps, so screens
 * needn't check what the server left out. activityToViewModel takes what the screen knows and
 * returns a converter, which works through the comments first, compares what could have changed
 * outside the record, and builds a new view model only if something did. fieldsOf does the
 * mapping, and a filter from customers' code has the last word on the result. The converter's
 * memory is the only state, which is why one converter should live as long as its context.
 */
import type { Map } from 'immutable';

import { durationToDaysHours, formatDate } from '@/common/dates';
import { fromPhp, listOf, parseIntSafe } from '@/common/records';
import type { KeyIn, Translate } from '@/common/text';
import { getExternalCodeSetup } from '@/hooks/registry';
import type { ProfileOpener } from '@/navigation/profileAction';
import type { ActivityData, ActivityTopicRecord } from '@/records/activity';
import type { FeaturedImageRecord, GifAttachment } from '@/records/media';
import type { MemberRecord } from '@/records/members';
import { getGamipressBadgeData } from '@/store/viewModels/gamipress';

import type { activityReplyRequest, activityUpdateRequest } from './actions';
import { authorOf } from './author';
import { editOf, replyTo } from './composerActions';
import type { ActivityWithComments } from './records';
import { ActivityStatus, ActivityTypes, BuddyPressScopes } from './vocabulary';

/** What a screen knows beside the posts. */
export interface ActivityViewContext {
  config: { language?: string | null };
  t: Translate;
  /**
   * The results aren't used, so a dispatching wrapper or a bare mock fits equally.
   */
  actions: {
    activityReplyRequest(...args: Parameters<typeof activityReplyRequest>): unknown;
    activityUpdateRequest(...args: Parameters<typeof activityUpdateRequest>): unknown;
  };
  /**
   * While this is missing no post counts as the reader's own.
   */
  currentUser?: Partial<MemberRecord> | null;
  /**
   * Keyed by the id as text; looking up a number would find nobody.
   */
  users?: Map<string, Partial<MemberRecord>>;
  shouldRetrieveGamipressBadges?: {
    showPoints?: boolean;
    showRanks?: boolean;
    showAchievements?: boolean;
  };
  toUserBasedOnSettings: ProfileOpener;
  isProfileList?: boolean; // for customers' code
}

/**
 * Stands in when a post has no featured image, so readers find a position and empty addresses
 * instead of undefined.
 */
const noFeaturedImage: FeaturedImageRecord = {
  id: 0,
  url: '',
  thumb: '',
  medium: '',
  position: 'center',
  can_edit_feature_image: false,
  can_delete_feature_image: false,
};

/**
 * Only renames. What the server didn't send stays undefined, a difference that mayEditPrivacy
 * relies on.
 */
function activityDataOf(data: Partial<ActivityData>) {
  return {
    canEditPrivacy: data.can_edit_privacy,
    albumId: data.album_id,
    groupId: data.group_id,
    groupName: data.group_name,
    folderId: data.folder_id,
    profileMedia: data.profile_media,
    groupMedia: data.group_media,
    profileDocument: data.profile_document,
    groupDocument: data.group_document,
  };
}

/** The picture of a blog post, as an entry of the media grid. */
const featureMediaOf = (url: string, date: string) => ({
  attachment_data: url,
  large: url,
  full: url,
  thumb: url,
  date_created: date,
});

/**
 * Runs only when convert finds no view model to reuse. The relative date is passed in because
 * convert has already worked it out for its comparison.
 */
function fieldsOf(record: Partial<ActivityWithComments>, context: ActivityViewContext, dateRecorded: string) {
  const { config, currentUser, shouldRetrieveGamipressBadges, toUserBasedOnSettings, users } = context;
  const { date, user_id: userId } = record;
  // PHP writes an empty record as an empty list; fromPhp makes it an object, so the fields below
  // can be read without checks.
  const data = fromPhp(record.activity_data);
  const topic = listOf(record._embedded?.topic)[0];
  const image = fromPhp(data.fx_activity_post_feature_image);

  // 0 means no poll, also when the server sends an empty text in place of the list. editOf gets
  // the same number and compares it with the poll of an edit.
  const pollId = listOf(record.fx_poll)[0]?.id ?? 0;
  // Most fallbacks use ??, so a 0, false or empty text from the server is kept. A post is muted
  // only on an explicit false; an older record without the field isn't. isMine asks for a defined
  // author first, as otherwise a post without one would belong to a reader without an id.
  return {
    id: record.id as number, // a comment whose record isn't there has none
    action: record.title ?? '',
    component: record.component ?? '',
    user: authorOf(record),
    content: record.content?.rendered ?? '',
    raw: record.content?.raw ?? record.content?.rendered ?? '',
    contentStripped: record.content_stripped ?? '',
    preview: record.preview_data ?? '',
    linkEmbedUrl: record.link_embed_url ?? '',
    parentId: record.primary_item_id ?? 0,
    firstParentId: record.secondary_item_id ?? 0,
    type: record.type,
    link: record.link,
    privacy: record.privacy,
    avatarUrl: record.user_avatar?.thumb ?? '',
    name: record.name ?? '',

    can_report: record.can_report ?? false,
    reported: record.reported ?? false,
    report_button_text: record.report_button_text ?? '',
    report_type: record.report_type ?? '',
    can_comment: record.can_comment ?? '',
    can_delete: record.can_delete ?? '',
    can_favorite: record.can_favorite ?? '',
    can_edit: record.can_edit ?? false,
    is_edited: record.is_edited ?? false,
    can_pin: record.can_pin ?? false,
    is_pinned: record.is_pinned ?? false,
    is_comment_closed: record.is_comment_closed ?? false,
    can_close_comment: record.can_close_comment ?? false,
    comment_closed_notice: record.comment_closed_notice ?? '',
    can_mute: record.can_toggle_notification ?? false,
    is_muted: record.is_receive_notification === false,
    isMine: userId !== undefined && userId === currentUser?.id,

    reactionId: record.reacted_id || 0,
    reactedNames: record.reacted_names || '',
    reactedCounts: listOf(record.reacted_counts),
    isFavorite: record.favorited ?? '',
    favoriteCount: parseIntSafe(record.favorite_count),
    commentCount: parseIntSafe(record.comment_count),
    levelCommentCount: parseIntSafe(record.level_comment_count),
    commentsLoading: record.commentsLoading ?? false,

    isSchedulePost: record.activity_status === ActivityStatus.scheduled,
    isBlogPost: record.component === 'blogs',
    isGroupPost: record.component === BuddyPressScopes.groups,
    canQuickReply: record.type === ActivityTypes.bbpTopicCreate,
    isDiscussionActivity:
      record.type === ActivityTypes.bbpTopicCreate || record.type === ActivityTypes.bbpReplyCreate,

    pollId,
    featureMedia: record.feature_media,
    feature_media: record.feature_media ? featureMediaOf(record.feature_media, date ?? '') : null,
    media: listOf(record.bp_media_ids),
    videos: listOf(record.bp_videos),
    documents: listOf(record.bp_documents),
    platformMedia: listOf(record.platform_media),
    gif: fromPhp<GifAttachment>(record.media_gif),
    fx_topic: fromPhp<ActivityTopicRecord>(record.fx_topic),
    topicObject: topic?.id ? topic : null,
    activityData: record.activity_data ? activityDataOf(data) : null,
    featuredImage: image.id === undefined ? noFeaturedImage : (image as FeaturedImageRecord),
    postTitle: record.post_title ?? '',
    commentAttachmentPermissions: {
      uploadMedia: record.comment_upload_media,
      uploadVideo: record.comment_upload_video,
      uploadDoc: record.comment_upload_document,
      uploadGif: record.comment_upload_gif,
      uploadEmoji: record.comment_upload_emoji,
    },
    gamipressBadges: getGamipressBadgeData(shouldRetrieveGamipressBadges, users?.get(String(userId))),

    date: date ?? '',
    dateRecorded,
    scheduleDate: date ? formatDate(config.language, false, 'LLL', false, false, true)(date) : '',
    /** Goes on by the minute, which nobody needs before it is read. */
    get dateRecordedLong() {
      // Worked out at each read, so it is current even on a reused view model.
      return date ? durationToDaysHours(Date.now() - new Date(date).getTime()) : '';
    },

    authorClick() {
      // A post without an author's id opens no profile.
      if (userId) toUserBasedOnSettings(undefined, { id: userId });
    },
    actions: {
      reply: replyTo(context.actions.activityReplyRequest),
      edit: editOf(context.actions.activityUpdateRequest, pollId),
    },
  };
}

/**
 * Derived from the mapping, so a field added to fieldsOf is part of the view model's type at once.
 */
type Fields = ReturnType<typeof fieldsOf>;

/** A post or comment, ready to be drawn. */
export interface ActivityViewModel extends Fields {
  /**
   * The comments, converted the same way down to the deepest reply; empty when there are none.
   */
  children: readonly ActivityViewModel[];
}

/**
 * What convert remembers of a record: the values that were compared and the view model made with
 * them.
 */
interface Latest {
  shown: readonly unknown[];
  model: ActivityViewModel;
}

/**
 * The lengths are compared first, since otherwise a list would equal a longer one that begins with
 * it, as when a comment is added. Entries are compared by identity.
 */
const isSame = (one: readonly unknown[], other: readonly unknown[]) =>
  one.length === other.length && one.every((each, at) => each === other[at]);

/**
 * The converter gives the very same view model as long as nothing it shows has changed: a row that asks again draws
 * nothing. It remembers by record, so a screen makes it once and keeps it.
 */
export function activityToViewModel(context: ActivityViewContext) {
  // Keyed by the record object, so an entry can go when its record does. It also means that
  // records must be replaced, not changed in place: a changed field in the same object wouldn't be
  // noticed.
  const latest = new WeakMap<object, Latest>();
  // Bound to the language of the context; another language needs a new converter.
  const toRelative = formatDate(context.config.language);
  // Read once here, so a filter registered later reaches only converters made after it.
  const { activityToViewModelFilter } = getExternalCodeSetup().activitiesScreenApi;

  return function convert(activity: ActivityWithComments | null | undefined): ActivityViewModel {
    // null or a bare id is treated as an empty record, which gives a view model of fallbacks
    // instead of an error.
    const record: Partial<ActivityWithComments> =
      activity !== null && typeof activity === 'object' ? activity : {};
    // Comments go first because their view models take part in the comparison: a changed comment
    // gives a new child, and that makes the post above it new as well.
    const children: readonly ActivityViewModel[] = listOf(record.comments).map(convert);
    const dateRecorded = record.date ? toRelative(record.date) : '';
    // What can change while the record stays the same: the age ('3 hours ago' becomes '4 hours
    // ago'), the author's member record, from which the badges come, and the comments.
    const shown = [dateRecorded, context.users?.get(String(record.user_id)), ...children];
    const last = latest.get(record);
    if (last && isSame(last.shown, shown)) return last.model;

    const fields = fieldsOf(record, context, dateRecorded);
    // Copies the property descriptors, so dateRecordedLong stays a getter. Spreading the fields
    // would read it once and freeze its text.
    const whole = Object.defineProperties({ children }, Object.getOwnPropertyDescriptors(fields));
    // Runs once for each new view model, not at each call, and what it returns is what gets
    // remembered and drawn.
    const model = activityToViewModelFilter(whole as ActivityViewModel, record, context);
    latest.set(record, { shown, model });
    return model;
  };
}

/**
 * Types that aren't listed, plain blog posts among them, get the label 'viewPost'.
 */
const viewLabels: Readonly<Record<string, KeyIn<'activities'>>> = {
  new_blog_courses: 'viewCourse',
  'new_blog_sfwd-courses': 'viewCourse',
  new_blog_tutor_quiz: 'viewQuiz',
  'new_blog_sfwd-quiz': 'viewQuiz',
  'new_blog_sfwd-topic': 'viewTopic',
  new_blog_lesson: 'viewLesson',
  'new_blog_sfwd-lessons': 'viewLesson',
  new_blog_groups: 'viewGroup',
  'new_blog_ld-exam': 'viewChallengeExam',
  'new_blog_sfwd-certificates': 'viewCertificate',
  new_blog_tutor_assignments: 'viewAssignment',
};

/** Label of the button that opens what a post announces. */
export const getButtonLabel = (type: string | undefined, t: Translate): string =>
  t(`activities:${viewLabels[type ?? ''] ?? 'viewPost'}`);

/** The most given reactions, the highest count first. */
export const getLimitedReactedCounts = <R extends { count: number }>(
  counts: readonly R[] | null | undefined,
  limit: number,
): R[] => [...(counts ?? [])].sort((one, other) => other.count - one.count).slice(0, limit);

/** Who may edit somebody else's post may not always say who sees it. Old sites don't tell. */
export const mayEditPrivacy = ({ activityData }: Pick<ActivityViewModel, 'activityData'>): boolean =>
  activityData?.canEditPrivacy !== false;
