import type { ActivityRecord, ActivityTopicRecord, ReactionAnswerRecord } from '@/records/activity';
import type { FeaturedImageRecord } from '@/records/media';

import { inBothTimes } from '../../core/clock';
import type { Ask, Site } from '../../core/types';
import { attachmentIdOf } from '../../core/uploads';
import { unslashed } from '../../core/wording';
import { pictureOf, postLink } from '../blog/present';
import { discussionLink } from '../forums/feature';
import { groupLink } from '../groups/present';
import { mayInGroup } from '../groups/rules';
import { avatarOf, profileLink } from '../members/present';
import { may } from '../members/rules';
import { reportFlags } from '../moderation/rules';
import { previewHtml, rendered, stripped } from './html';
import type { ActivityRow, ActivityTopicRow } from './rows';
import { isDiscussion, isWaiting, mayComment, mayDelete, mayEdit, mayManage, sightOf } from './rules';

/**
 * Merges these two into the shared Presenters interface, which lets other features call
 * site.show.activity with its types checked.
 */
declare module '../../core/types' {
  interface Presenters {
    activity(row: ActivityRow, ask: Ask): ActivityRecord;
    activityTopic(row: ActivityTopicRow, ask: Ask): ActivityTopicRecord;
  }
}

/**
 * A comment has no page of its own: comment 12 on post 5 leads to /activity/5/ with the anchor
 * acomment-12.
 */
export const activityLink = (site: Site, { id, root }: ActivityRow): string =>
  root ? `${site.url}/activity/${root}/#acomment-${id}` : `${site.url}/activity/${id}/`;

/** How many comments lie below, at any depth, as far as the asking member sees them. */
function below(ask: Ask, id: number, isSeen = sightOf(ask)): number {
  // A hidden comment takes everything below it out of the count. Two visible comments, one of them
  // with a visible reply, give (1 + 1) + (1 + 0) = 3. The same isSeen is handed down, so sight
  // isn't looked up again at each level.
  return ask.site.db.activity
    .by('parent', id)
    .reduce((count, row) => (isSeen(row) ? count + 1 + below(ask, row.id, isSeen) : count), 0);
}

/**
 * A missing step anywhere along this optional path means plain likes.
 */
const isEmotional = ({ settings }: Site) =>
  settings._embedded?.fx_settings?.[0].platform?.fx_reaction_mode === 'emotions';

/**
 * The names 'You' and 'Ben' with 3 others give 'You, Ben and 3 others'; with none they give 'You
 * and Ben'. No names and no others give an empty text.
 */
const count = (names: string[], others: number) => {
  if (others > 0) return `${names.join(', ')} and ${others} ${others === 1 ? 'other' : 'others'}`;
  return names.length > 1 ? `${names.slice(0, -1).join(', ')} and ${names.at(-1)}` : (names[0] ?? '');
};

export function reactionsTo({ reactions }: ActivityRow, { site, me }: Ask): ReactionAnswerRecord {
  // For a guest the id is undefined, which equals no member, so own stays undefined.
  const own = reactions.find(({ member }) => member === me?.id);
  const counts = new Map<number, number>();
  for (const { reaction } of reactions) counts.set(reaction, (counts.get(reaction) ?? 0) + 1);
  const others = reactions
    .filter(each => each !== own)
    .map(({ member }) => site.db.members.get(member)?.name ?? 'A member');
  // At most two names are shown. If the member is one of 5 who reacted, that is 'You' and one
  // more, and the remaining 5 - 2 = 3 are only counted.
  const named = [...(own ? ['You'] : []), ...others.slice(0, own ? 1 : 2)];
  // Without emotions the counts are an empty list and the id is null, even if the member has
  // reacted; the total and the names are still filled.
  return {
    favorite_count: String(reactions.length),
    reacted_names: count(named, reactions.length - named.length),
    reacted_counts: isEmotional(site) ? Array.from(counts, ([id, times]) => ({ id, count: times })) : [],
    reacted_id: own && isEmotional(site) ? own.reaction : null,
  };
}

/**
 * Without a link the name stands alone, as for authors who are gone. The group is named for posts
 * only, since a comment appears under a post that already names it.
 */
function headline({ site }: Ask, row: ActivityRow, name: string, link: string): string {
  const who = link ? `<a href="${link}">${name}</a>` : name;
  const group = row.group ? site.db.groups.get(row.group) : undefined;
  const where = group ? ` in the group <a href="${groupLink(site, group)}">${group.name}</a>` : '';
  const what = row.action ?? (row.root ? 'posted a comment' : 'posted an update');
  const time = `<a href="${activityLink(site, row)}" class="view activity-time-since"><span class="time-since">${row.date}</span></a>`;
  return `<p>${who} ${what}${row.root ? '' : where} ${time}</p>`;
}

function attachments(row: ActivityRow, ask: Ask): Partial<ActivityRecord> {
  const { site } = ask;
  // This copy asks for media and documents without their embedded records. It is a new object, so
  // anything kept by request, such as the sight in rules.ts, isn't found under it.
  const plain = { ...ask, embed: false };
  const shown = (ids: readonly number[] = []) =>
    ids.flatMap(id => {
      // An id whose media row is gone is left out, so the list can be shorter than the one in the
      // row.
      const media = site.db.media.get(id);
      return media ? [site.show.media(media, plain)] : [];
    });
  return {
    bp_media_ids: shown(row.media),
    bp_videos: shown(row.videos),
    bp_documents: (row.documents ?? []).flatMap(id => {
      const document = site.db.documents.get(id);
      return document ? [site.show.document(document, plain)] : [];
    }),
    media_gif: row.gif ? { preview_url: row.gif.url, video_url: row.gif.mp4 } : [],
  };
}

function featuredImage(row: ActivityRow, ask: Ask): FeaturedImageRecord | never[] {
  if (!row.featured) return [];
  const url = `${ask.site.url}${row.featured}`;
  // Whoever may edit the post may change its picture; there is no separate right for it.
  const mayChange = mayEdit(ask.site, ask.me, row);
  return {
    id: attachmentIdOf(row),
    url,
    thumb: url,
    medium: url,
    position: 'center',
    can_edit_feature_image: mayChange,
    can_delete_feature_image: mayChange,
  };
}

export function activityTopic(row: ActivityTopicRow, { site, me }: Ask): ActivityTopicRecord {
  const group = row.group ? site.db.groups.get(row.group) : undefined;
  // In a group the topic's own posting level decides by the member's role there. For a topic of
  // the whole site, 'members' admits everyone and any other level only an admin. Either way
  // can_post also needs the general right to post.
  const mayPost = group
    ? mayInGroup(group, me, row.posting)
    : row.posting === 'members' || me?.role === 'admin';
  return {
    topic_id: row.id,
    name: row.name,
    slug: row.slug,
    is_global_activity: row.group === 0,
    can_post: may(me, 'post') && mayPost,
    is_delete: group ? mayInGroup(group, me, 'admins') : me?.role === 'admin',
    permission_type: row.posting,
    menu_order: String(row.order),
    item_id: String(row.group),
  };
}

/** The discussion or blog post that an entry of the site itself tells of. */
function told(row: ActivityRow, ask: Ask): Partial<ActivityRecord> {
  const { site } = ask;
  // Whatever comes back here replaces fields of the finished record. An empty object, as when the
  // blog post or discussion is gone, leaves the entry with its own link and content.
  if (row.component === 'blogs') {
    const post = site.db.posts.get(row.item);
    return post ? { link: postLink(site, post), feature_media: pictureOf(site, post) } : {};
  }
  if (!isDiscussion(row)) return {};
  const discussion = site.db.discussions.get(row.item);
  if (!discussion) return {};
  const link = discussionLink(site.url, discussion.id);
  const title = `<p class="activity-discussion-title-wrap"><a href="${link}">${discussion.title}</a></p>`;
  const text = `<div class="fx-content-inr-wrap">${rendered(site, row.text)}</div>`;
  return { link, content: { rendered: title + text, raw: row.text } };
}

function embedded(row: ActivityRow, ask: Ask): ActivityRecord['_embedded'] {
  const { site } = ask;
  const author = site.db.members.get(row.author);
  const discussion = isDiscussion(row) ? site.db.discussions.get(row.item) : undefined;
  // A suspended or deleted author gives an empty list, so the profile isn't sent along with the
  // post.
  return {
    user: author && !author.isSuspended ? [site.show.member(author, ask)] : [],
    ...(discussion && { topic: [site.show.topic(discussion, { ...ask, embed: false })] }),
  };
}

export function activity(row: ActivityRow, ask: Ask): ActivityRecord {
  const { site, me } = ask;
  const author = site.db.members.get(row.author);
  // Gone covers both deleted and suspended authors: they lose their link and their own picture,
  // while user_id still carries the id from the row.
  const isGone = !author || author.isSuspended === true;
  const name = !author ? 'Deleted member' : author.isSuspended ? 'Suspended member' : author.name;
  const isComment = row.root !== 0;
  // Slashes are taken out for display only; the raw content below keeps the text as it is stored.
  const html = rendered(site, unslashed(row.text));
  const group = row.group ? site.db.groups.get(row.group) : undefined;
  const poll = row.poll ? site.db.polls.get(row.poll) : undefined;
  const topic = row.topic ? site.db.activityTopics.get(row.topic) : undefined;
  // False for every comment, so pinning and closing are offered on posts alone.
  const isManager = !isComment && mayManage(site, me, row);
  const isOwn = me?.id === row.author;
  const canComment = mayComment(site, me, row);
  const { full, thumb } = avatarOf(site, isGone ? undefined : author);
  // The order of the spreads matters. told comes after the fields above and overrides link and
  // content, while content_stripped still comes from the row's own text. Moving it up would bring
  // back the link to the activity page.
  return {
    id: row.id,
    user_id: row.author,
    name,
    user_avatar: { full, thumb },
    component: row.component,
    type: row.type,
    title: headline(ask, row, name, author && !isGone ? profileLink(site, author) : ''),
    ...(row.title && { post_title: row.title }),
    content: { rendered: html, raw: row.text },
    content_stripped: stripped(html),
    preview_data: row.preview ? previewHtml(row.preview) : '',
    link_embed_url: row.preview?.isEmbed ? row.preview.url : '',
    link: activityLink(site, row),
    primary_item_id: row.root || row.group,
    secondary_item_id: row.parent || (row.item ?? 0),
    ...inBothTimes('date', row.date),
    activity_status: isWaiting(site, row) ? 'scheduled' : 'published',
    privacy: row.privacy,
    favorited: row.reactions.some(({ member }) => member === me?.id),
    ...reactionsTo(row, ask),
    comment_count: below(ask, row.id),
    // A comment's replies come with a request of their own; a count here would say that they are all loaded.
    ...(!isComment && {
      level_comment_count: site.db.activity.by('parent', row.id).filter(sightOf(ask)).length,
    }),
    can_comment: canComment,
    can_delete: mayDelete(site, me, row),
    can_favorite: me !== undefined,
    can_edit: mayEdit(site, me, row),
    can_pin: isManager && !isWaiting(site, row),
    can_close_comment: isManager && !isDiscussion(row) && !isWaiting(site, row),
    can_toggle_notification: isOwn && !isComment && !isWaiting(site, row),
    is_edited: row.isEdited === true,
    is_pinned: row.isPinned === true,
    is_comment_closed: row.isClosed === true,
    comment_closed_notice: row.isClosed ? 'Comments are turned off for this post.' : '',
    is_receive_notification: !me || !row.mutedBy?.includes(me.id),
    comment_upload_media: canComment && may(me, 'photos'),
    comment_upload_video: canComment && may(me, 'videos'),
    comment_upload_document: canComment && may(me, 'documents'),
    comment_upload_gif: canComment,
    comment_upload_emoji: canComment,
    fx_poll: poll ? [site.show.poll(poll, ask)] : [],
    fx_topic: topic ? site.show.activityTopic(topic, ask) : [],
    activity_data: {
      can_edit_privacy: isOwn && !group && !isComment,
      group_id: row.group,
      group_name: group?.name ?? '',
      fx_activity_post_feature_image: featuredImage(row, ask),
    },
    ...attachments(row, ask),
    ...told(row, ask),
    ...reportFlags(ask, isComment ? 'activity_comment' : 'activity', row.id, row.author),
    ...(ask.embed && { _embedded: embedded(row, ask) }),
  };
}
