/*
 * Turns a post into the props that let a screen reader read it in one go and act on it. The label
 * is joined from the parts that aren't empty, and each action keeps its name, label and function
 * together until the props are built. Settings are read from the store once per call, so a later
 * change shows only after the next call.
 */
import type { AccessibilityProps } from 'react-native';

import { decodeHtmlEntities, stripHTMLTags } from '@/common/text';
import { t } from '@/config/languages/i18n';
import type { StoreAccess } from '@/store/epic';
import { getPlatformSettings } from '@/store/platformSettings';
import { stripActivityTags } from '@/ui/itemActions/stripActivityTags';

import { reactionTo } from '../../reactions/useReaction';
import type { ActivityViewModel } from '../../viewModel';
import type { ItemHandlers } from './useItemHandlers';

/**
 * The link with the time goes first, while its class can still be found; if it is never closed,
 * the rest of the text goes with it. Entities are decoded after the tags are stripped, so an
 * escaped "<" isn't taken for a tag. "Tom &amp; Ann", followed by spaces and such a link, becomes
 * "Tom & Ann".
 */
const plain = (html: string) =>
  decodeHtmlEntities(stripHTMLTags(html.replace(/<a[^<>]*activity-time-since[\s\S]*?(?:<\/a>|$)/g, '')))
    .replace(/\s+/g, ' ')
    .trim();

/** What there is to hear of a post in one go. */
export const spokenText = (item: ActivityViewModel): string =>
  [
    plain(stripActivityTags(item.action)),
    item.isSchedulePost ? item.scheduleDate : item.dateRecorded,
    plain(item.postTitle),
    plain(item.contentStripped),
    item.reactedNames,
    item.commentCount > 0 ? t('activities:comments', { count: item.commentCount }) : '',
  ]
    .filter(Boolean)
    .join('. ');

/** In a list a post is one stop for a screen reader, which offers what its buttons do. */
export function spokenItem(
  item: ActivityViewModel,
  store: StoreAccess,
  { onComment }: ItemHandlers,
  openOptions: () => void,
): AccessibilityProps {
  const reaction = reactionTo(item, getPlatformSettings(store.getState()));
  // Activating the post calls onComment without an argument, so it opens without the keyboard. A
  // scheduled post offers no reaction.
  const actions = [
    { name: 'activate', run: () => onComment() },
    ...(reaction.isOffered && !item.isSchedulePost
      ? [
          {
            name: 'like',
            label: t(reaction.isGiven ? 'activities:unlike' : 'activities:like'),
            run: () => store.dispatch(reaction.toggled()),
          },
        ]
      : []),
    { name: 'author', label: t('activities:viewAuthor'), run: item.authorClick },
    { name: 'options', label: t('common:options'), run: openOptions },
  ];
  return {
    accessible: true,
    role: 'article',
    accessibilityLabel: spokenText(item),
    accessibilityActions: actions.map(({ name, ...rest }) => ({
      name,
      label: 'label' in rest ? rest.label : undefined,
    })),
    // The reader sends back only the name of an action, so names must be unique in the list; an
    // unknown one does nothing.
    onAccessibilityAction: ({ nativeEvent }) => {
      actions.find(({ name }) => name === nativeEvent.actionName)?.run();
    },
  };
}
