import { parseHtml } from '@/content/html/parseHtml';
import { usualSanitiser } from '@/content/html/sanitiser';
import { writeHtml } from '@/content/html/writeHtml';

/** The editor writes spacings between letters that phones draw far too wide. */
export const withoutLetterSpacing = (html = ''): string =>
  html.replace(/letter-spacing:[^":<>\n]*rem;?/g, '');

const kept = ['class', 'style', 'href'];
const paragraphSanitiser = { ...usualSanitiser, keepsAttribute: (name: string) => kept.includes(name) };

/** A piece of a paragraph. One that only closes its paragraph gets the beginning back. */
export function paragraphHtml(data: string | undefined): string {
  const html = withoutLetterSpacing(data || ' ');
  const isCutOff = html.endsWith('</p>') && !/<p.*>/s.test(html);
  return writeHtml(parseHtml(isCutOff ? `<p>${html}` : html, paragraphSanitiser).children);
}
