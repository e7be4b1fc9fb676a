import { stripPTagFromBlockQuote } from '@/common/text';

/** A quotation loads as one block when no paragraph stands around its text. */
export const filterInitialHtmlForRichText = (html = ''): string => stripPTagFromBlockQuote(html);

/** True when there IS text: callers rely on it in spite of the name. */
export const isEmptyHtml = (html = ''): boolean => html.replace(/<\/?[^>]+(>|$)/g, '') !== '';
