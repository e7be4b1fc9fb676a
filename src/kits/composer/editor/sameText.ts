import { truncateHtml } from '@/common/html';
import { decodeHtmlEntities, stripHTMLTags } from '@/common/text';
import { holdsSame } from '@/store/sending/matching';

/** Sites write marks and entities in their own way: only the letters count. */
export const areSame = (one: string, other: string) => holdsSame(one, other) && holdsSame(other, one);

/** As much of a text as a question can show. */
export const beginningOf = (html: string) =>
  decodeHtmlEntities(stripHTMLTags(truncateHtml(html.replaceAll('</p>', '</p> '), 200))).trim();
