/*
 * Builds the option rows for a topic and for a reply from the permissions and states in the
 * record. Each candidate row is guarded by its permission, and guards that fail leave falsy
 * entries that are filtered out before the list is returned. State changes go to onTopic or
 * onReply with the name of an operation, reports go to the report screen, and editing, merging,
 * moving and splitting are left to callbacks from the caller.
 */
import { navigateToReport } from '@/kits/people/navigateToReport';
import type { ReplyRecord, TopicRecord } from '@/records/forums';
import type { ActionButtonSpec } from '@/ui/actions/actionButtonSpec';
import { glyph } from '@/ui/icons/glyph';
import type { GlyphName } from '@/ui/icons/glyphs/names';

import { onReply, onTopic, type ReplyOperation, type TopicOperation } from './operations';

/**
 * The empty kinds are what a guard such as may.edit && row yields when the permission is false or
 * absent.
 */
type Row<R> = ActionButtonSpec<R> | false | null | undefined;
/**
 * The cast is needed because filtering with Boolean does not narrow the type by itself. Order is
 * kept, so rows appear as they are written.
 */
const offered = <R>(rows: readonly Row<R>[]) => rows.filter(row => Boolean(row)) as ActionButtonSpec<R>[];

const topicRow = (
  iconName: GlyphName,
  label: string,
  operation: TopicOperation,
): ActionButtonSpec<TopicRecord> => ({
  icon: glyph(iconName),
  label,
  isNavigation: true, // the sheet gives way to what changes on the screen
  // Acts on the record handed in at the press, not on one captured when the menu was built.
  doFunction: topic => onTopic(operation, topic),
});

/** What the site lets the member do with a discussion. */
export function topicMenu(
  topic: TopicRecord,
  edit: () => void,
  merge: () => void,
): ActionButtonSpec<TopicRecord>[] {
  // Without permissions no guarded row appears. Without states all count as false, so a moderator
  // would be offered open, stick and spam.
  const { current_user_permissions: may = {}, action_states: is = {} } = topic;
  const report: ActionButtonSpec<TopicRecord> = {
    icon: glyph('flag'),
    label: topic.report_button_text || 'profile:filterReport',
    isNavigation: true,
    doFunction: ({ id }) => navigateToReport('forum_topic')(id, topic),
  };
  return offered([
    may.edit && { icon: glyph('edit'), label: 'topic:edit', isNavigation: true, doFunction: edit },
    may.moderate &&
      (is.open ? topicRow('sign-out', 'topic:close', 'close') : topicRow('sign-out', 'topic:open', 'open')),
    may.moderate &&
      (is.sticky
        ? topicRow('thumbtack', 'topic:unstick', 'unstick')
        : topicRow('thumbtack', 'topic:stick', 'stick')),
    may.moderate && { icon: glyph('copy'), label: 'topic:merge', isNavigation: true, doFunction: merge },
    may.moderate &&
      (is.spam
        ? topicRow('exclamation-triangle', 'topic:unspam', 'unspamTopic')
        : topicRow('exclamation-triangle', 'topic:spam', 'spamTopic')),
    topic.can_report && report,
    may.trash && { ...topicRow('trash', 'topic:trash', 'trashTopic'), danger: true },
  ]);
}

/**
 * The counterpart of topicRow for replies; the separate operation type keeps topic operations out
 * of reply menus.
 */
const replyRow = (
  iconName: GlyphName,
  label: string,
  operation: ReplyOperation,
): ActionButtonSpec<ReplyRecord> => ({
  icon: glyph(iconName),
  label,
  isNavigation: true,
  doFunction: reply => onReply(operation, reply),
});

/** What the site lets the member do with a reply. */
export function replyMenu(
  reply: ReplyRecord,
  { edit, move, split }: Readonly<Record<'edit' | 'move' | 'split', () => void>>,
): ActionButtonSpec<ReplyRecord>[] {
  // Spam and trash shut each other out: a trashed reply gets no spam row, and a spam reply no
  // trash row. For a reply with trash true and spam false, the last row reads topic:restore, is
  // not marked as dangerous and still runs trashReply.
  const { current_user_permissions: may = {}, action_states: is = {} } = reply;
  return offered([
    may.edit && { icon: glyph('edit'), label: 'topic:edit', isNavigation: true, doFunction: edit },
    may.move && { icon: glyph('arrows'), label: 'topic:move', isNavigation: true, doFunction: move },
    may.split && { icon: glyph('split'), label: 'topic:split', isNavigation: true, doFunction: split },
    may.spam &&
      !is.trash &&
      (is.spam
        ? replyRow('exclamation-triangle', 'topic:unspam', 'unspamReply')
        : replyRow('exclamation-triangle', 'topic:spam', 'spamReply')),
    reply.can_report &&
      !reply.reported && {
        icon: glyph('flag'),
        label: reply.report_button_text || 'profile:filterReport',
        isNavigation: true,
        doFunction: ({ id }) => navigateToReport('forum_reply')(id, reply),
      },
    may.trash &&
      !is.spam && {
        ...replyRow('trash', is.trash ? 'topic:restore' : 'topic:trash', 'trashReply'),
        danger: !is.trash,
      },
  ]);
}
