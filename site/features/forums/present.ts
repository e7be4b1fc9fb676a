import type { ForumRecord, TopicRecord } from '@/api/records/forums';

import type { Ask } from '../../core/types';
import { isStaff, may } from '../members/rules';
import type { DiscussionRow, ForumRow } from './rows';

declare module '../../core/types' {
  interface Presenters {
    forum(row: ForumRow, ask: Ask): ForumRecord;
    topic(row: DiscussionRow, ask: Ask): TopicRecord;
  }
}

export function forum(row: ForumRow, ask: Ask): ForumRecord {
  const { site, me } = ask;
  const topics = site.db.discussions.by('forum', row.id);
  const group = site.db.groups.get(row.group);
  return {
    id: row.id,
    title: { rendered: row.title, raw: row.title },
    content: { rendered: `<p>${row.text}</p>` },
    short_content: row.text,
    date_gmt: row.date,
    modified_gmt: row.date,
    is_closed: row.isClosed,
    total_topic_count: topics.length,
    total_reply_count: topics.reduce((sum, { replies }) => sum + replies, 0),
    group: group
      ? { id: group.id, name: group.name, avatar_urls: site.show.group(group, ask).avatar_urls }
      : null,
    action_states: { subscribed: false, favorited: false },
    user_permission: {
      create_topic: may(me, 'discuss') && !row.isClosed,
      show_topics: true,
      show_subforum: true,
    },
  };
}

export function topic(row: DiscussionRow, ask: Ask): TopicRecord {
  const { site, me } = ask;
  const author = site.db.members.get(row.author);
  const home = site.db.forums.get(row.forum);
  const mayReply = may(me, 'discuss') && !row.isClosed;
  return {
    id: row.id,
    forum_id: row.forum,
    title: { rendered: row.title, raw: row.title },
    content: { rendered: `<p>${row.text}</p>`, raw: row.text },
    short_content: row.text,
    date_gmt: row.date,
    modified_gmt: row.date,
    last_active_time: row.date,
    is_closed: row.isClosed,
    total_reply_count: row.replies,
    reply_count: row.replies,
    voice_count: Math.min(row.replies, 9) + 1,
    action_states: { subscribed: false, favorited: false, open: !row.isClosed },
    current_user_permissions: {
      show_replies: true,
      reply: mayReply,
      edit: me?.id === row.author,
      moderate: isStaff(me),
    },
    ...(ask.embed && {
      _embedded: {
        user: author ? [site.show.member(author, ask)] : [],
        forum: home ? [site.show.forum(home, ask)] : [],
      },
    }),
  };
}
