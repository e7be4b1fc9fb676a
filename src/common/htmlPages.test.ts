/*
 * Builds pages as text and reads them back through the DOM, so most checks concern what a browser
 * engine makes of them rather than the exact string. The last test runs the generated script
 * against the test's own document, so a DOM environment is required.
 */
import { buildHtml, getDefaultHtmlMetaTags, getFontCss, injectCss, wrapHtml, wrapHtmlWeb } from './htmlPages';

const parse = (html: string) => new DOMParser().parseFromString(html, 'text/html');
const viewport = (html: string) => parse(html).querySelector('meta[name=viewport]')?.getAttribute('content');

test('a page holds its parts in order', () => {
  // wrapHtml takes the page settings first and returns a function for the body, hence the two
  // calls.
  const { head, body, title } = parse(
    wrapHtml('p { color: red }', true, '<base href="https://a.org">')('<p>Hi</p>'),
  );
  expect([...head.children].map(({ tagName }) => tagName)).toEqual([
    'TITLE',
    'META',
    'META',
    'BASE',
    'STYLE',
  ]);
  // The given CSS must come before the built-in rules, which therefore win at equal specificity.
  // The s flag lets the dots cross line breaks.
  expect(head.querySelector('style')?.textContent).toMatch(
    /^p { color: red }.*\.content.*video.*:last-child/s,
  );
  expect([title, body.innerHTML]).toEqual(['WebView', '<div class="content"><p>Hi</p></div>']);
});

// getFontCss keeps only its last result, so the second font row also shows that new data replaces
// it.
test.each<[what: string, result: unknown, expected: unknown]>([
  ['capped zoom', viewport(wrapHtml()('')), 'width=device-width, initial-scale=1 maximum-scale=1.0'],
  ['free zoom', viewport(wrapHtml('', false)('')), 'width=device-width, initial-scale=1 '],
  ['usual head', parse(buildHtml('<i>x</i>')).head.innerHTML, getDefaultHtmlMetaTags().join('')],
  ['own head', parse(buildHtml('', ['a{}', 'b{}'], ['<title>T</title>'])).head.textContent, 'a{}b{}T'],
  ['fragment', parse(wrapHtmlWeb('p{}', 'x')).querySelector('.content')?.innerHTML, 'x'],
  ['font', /base64,AAAA"\) format\("opentype"\)/.test(getFontCss('AAAA', 'otf', 'opentype')), true],
  ['next font', /data:font\/ttf;charset=utf-8;base64,BBBB/.test(getFontCss('BBBB')), true],
])('%s', (_what, result, expected) => expect(result).toEqual(expected));

test('style sheets reach a loaded page as they are', () => {
  // Holds what could end or change a script literal: a backslash, both quotes, a backtick, "${", a
  // line break and a closing script tag.
  const css = `a::after { content: "\\201C </script> '\`\${x}" }\n`;
  // oxlint-disable-next-line typescript/no-implied-eval -- a web view runs the script the same way
  new Function(injectCss(css, 'b{}'))();
  // Each sheet gets a line break in front, and both share one style element, added last in the
  // head.
  expect(document.head.lastElementChild?.textContent).toBe(`\n${css}\nb{}`);
});
