/*
 * Runs small pieces of HTML through the same steps as a post, parse and then visit, and checks the
 * style that temperActivity leaves on one element. Each row names the element to look at and the
 * exact style expected, where undefined means that none was set.
 */
import type { HtmlElement, HtmlNode } from '@/content/html/dom';
import { parseHtml } from '@/content/html/parseHtml';
import { openSanitiser } from '@/content/html/sanitiser';
import { visit } from '@/content/html/visit';

import { temperActivity } from './tempering';

/**
 * Only a few fields of the theme, hence the cast. The two font sizes differ so that a row shows
 * which was used: 15 for the title of a discussion, 13 for its text.
 */
const look = {
  width: 320,
  colors: { textColor: '#123456' },
  global: { regularText: { fontSize: 15 }, itemMeta: { fontSize: 13 } },
} as unknown as Parameters<typeof temperActivity>[1];

/**
 * Goes depth first and tests a node before its children, so it returns the first match in document
 * order. Text nodes are skipped, as they have neither name nor children.
 */
const find = (nodes: readonly HtmlNode[], name: string): HtmlElement | undefined => {
  for (const node of nodes) {
    if (node.type === 'text') continue;
    const found = node.name === name ? node : find(node.children, name);
    if (found) return found;
  }
  return undefined;
};

/**
 * The rows for articles show how narrow the match is: a paragraph with a class loses the margin, a
 * hidden one keeps just its own style, and a second class on the wrapper leaves the paragraph
 * untouched.
 */
const meta = 'color: #123456; font-size: 13px;';
test.each([
  ['frame', 'iframe', '<iframe src="a" style="position: absolute; top: 0"></iframe>', 'top: 0'],
  ['hidden', 'p', '<div class="fx-content-wrp"><p style="display: none">x</p></div>', 'display: none'],
  [
    'preview picture',
    'img',
    '<div class="activity-link-preview-image"><a href="a"><img src="b" style="width: 9px"></a></div>',
    'border-radius:0; margin-top:0; margin-bottom:0;',
  ],
  [
    'title of a discussion',
    'a',
    '<p class="activity-discussion-title-wrap"><a href="a">x</a></p>',
    'color: #123456; font-weight: bold; font-size: 15px;',
  ],
  ['text of a discussion', 'p', '<div class="fx-content-inr-wrap"><p>x</p></div>', meta],
  ['text of an article', 'p', '<div class="fx-content-wrp"><p>x</p></div>', `${meta} margin-top: 16px;`],
  ['its paragraph with a class', 'p', '<div class="fx-content-wrp"><p class="a">x</p></div>', meta],
  ['another class beside it', 'p', '<div class="fx-content-wrp wide"><p>x</p></div>', undefined],
])('%s', (_what, name, html, style) => {
  // Parsed anew for each row because the visitor changes the elements in place; the search has to
  // come after the visit.
  const document = parseHtml(html, openSanitiser);
  visit(document, { visitors: { onElement: element => temperActivity(element, look) } });
  const element = find(document.children, name);
  expect(element?.attribs.style).toBe(style);
  // The height follows from the width in look, 320 × 9 / 16 = 180. Both are strings, as attributes
  // are.
  if (name === 'iframe') expect(element?.attribs).toMatchObject({ width: '320', height: '180' });
});
