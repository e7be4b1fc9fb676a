import { buildHtml } from '@/common/htmlPages';
import type { ThemeColors } from '@/config/theme/globalStyle';
import { generateAssetsFontCss } from '@/content/webViews/fontCss';

const pages = new Map<string, string>();
const manyPages = 50;

/** HTML of a block as a page of its own, in the app's colours and font. The same arguments give the same page. */
export function htmlStyleWrapper(
  html: string,
  { textColor, linkColor }: Pick<ThemeColors, 'textColor' | 'linkColor'>,
  fontFamily: string,
): string {
  const key = [textColor, linkColor, fontFamily, html].join();
  const known = pages.get(key);
  if (known !== undefined) return known;
  const page = buildHtml(html, [
    `body { color: ${textColor}; margin: 0; display: flow-root; }`,
    `a { color: ${linkColor}; }`,
    generateAssetsFontCss(fontFamily),
  ]);
  if (pages.size >= manyPages) pages.clear();
  pages.set(key, page);
  return page;
}
