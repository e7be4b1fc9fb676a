import { stripPTagFromBlockQuote } from '@/common/text';

/** A quotation loads as one block when no paragraph stands around its text. */
export const filterInitialHtmlForRichText = (html = ''): string => stripPTagFromBlockQuote(html);

/** Whether anything is left once all tags are gone. */
export const holdsText = (html = ''): boolean => html.replace(/<\/?[^>]+(>|$)/g, '') !== '';

/** One text of two, with an empty line between them: sites don't put every text in paragraphs. */
export const putTogether = (one: string, other: string): string => `${one}<p><br></p>${other}`;
