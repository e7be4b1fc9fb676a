import { decodeHtmlEntities, stripHTMLTags } from '@/common/text';
import { t } from '@/config/languages/i18n';
import { dialogs } from '@/platform/dialogs';
import { sharing } from '@/platform/sharing';

/** HTML as it reads, a line for each paragraph. */
export const wordsIn = (html: string): string =>
  decodeHtmlEntities(stripHTMLTags(html.replace(/<\/(?:p|div|li)>|<br[^>]*>/g, '\n'))).trim();

/** What the member has written for something that has gone meanwhile: the words can be copied to another place. */
export function offerWords(html = ''): void {
  const words = wordsIn(html);
  if (words === '') return;
  dialogs.alert(t('activities:unsentText'), words, [
    { text: t('common:close'), style: 'cancel' },
    { text: t('activities:copyText'), onPress: () => sharing.copy(words) },
  ]);
}
