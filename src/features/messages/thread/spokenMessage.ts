import type { ViewProps } from 'react-native';

import { decodeHtmlEntities, stripHTMLTags } from '@/common/text';
import { t } from '@/config/languages/i18n';

import type { MessageViewModel } from '../data/messageViewModel';

export const previewLength = 200; // characters; a longer message has a button to read on

const plain = (html = '') =>
  decodeHtmlEntities(stripHTMLTags(html.replace(/<br\b[^>]*>|<\/p>/g, ' ')))
    .replace(/\s+/g, ' ')
    .trim();

/** What a screen reader tells when the message comes. */
export const spokenNews = ({ name, message }: MessageViewModel): string =>
  `${name}: ${plain(message) || t('messages:sentMessage')}`;

const isInteractive = /<(?:a|iframe|img|video|audio)\b/i;

/** A message of words alone is one stop; what can be pressed in another one has to be reached. */
export function spokenItem(message: MessageViewModel): ViewProps {
  const { message: html = '', name, displayDate, canNavigate, onAvatarClick } = message;
  const text = plain(html);
  const attached = [message.media, message.videos, message.documents].some(list => list && list.length > 0);
  const isWhole = text !== '' && text.length <= previewLength && !isInteractive.test(html);
  if (!isWhole || attached || message.gif || message.groupText) return {};
  return {
    accessible: true,
    role: 'article',
    accessibilityLabel: [name, displayDate, text].filter(Boolean).join('. '),
    accessibilityActions: canNavigate ? [{ name: 'author', label: t('activities:viewAuthor') }] : [],
    onAccessibilityAction: onAvatarClick,
  };
}
