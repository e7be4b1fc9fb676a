/*
 * Checks how site HTML is cleaned, stripped of spacing rules and shortened, with plain strings in
 * and out. The rows pair markup that must change with similar text that must stay, such as a
 * margin in a style attribute and one in a sentence.
 */
import { filterContentCss, fullContent, prepareHtml, truncateHtml } from './html';

// With a limit of 9, "Hello wo" fills 8 places and "…" the ninth; then b and p are closed,
// innermost first. The row with limit 7 has exactly 7 characters, as "&amp;" counts once and tags
// not at all, so it returns uncut.
test.each<[what: string, result: string, expected: string]>([
  ['no text', prepareHtml({}), ''],
  [
    'scripts and curly quotes',
    fullContent(' <p>“It’s”</p><SCRIPT>a</script><i>b</i><script src="c"></script> '),
    `<p>"It's"</p><i>b</i>`,
  ],
  ['script without end', fullContent('a<script>b'), 'a<script>b'],
  [
    'one declaration at a time',
    filterContentCss('<p style="margin: 0 0 10px; color: red;">One; two</p>'),
    '<p style="margin: 0; color: red;">One; two</p>',
  ],
  ['words of people', filterContentCss('<p>Our margin: 12%; fine</p>'), '<p>Our margin: 12%; fine</p>'],
  ['words without a tag', filterContentCss('More padding: 20 mm, and free'), 'More padding: 20 mm, and free'],
  [
    'plain style sheet',
    filterContentCss('.a{padding: 1px 2px}.b{display:block}.c{display: inline-block;display:null}'),
    '.a{padding: 0}.b{display: flex}.c{display: inline-block;display: none}',
  ],
  ['short enough', truncateHtml('<p>Hi &amp; <br>by</p>', 7), '<p>Hi &amp; <br>by</p>'],
  [
    'cut inside two tags',
    truncateHtml('<p class="a">Hello <b>world</b>!</p><p>x</p>', 9),
    '<p class="a">Hello <b>wo…</b></p>',
  ],
  ['references and emoji are one', truncateHtml('&amp;👍🏽👨‍👩‍👧🇩🇪é!!', 6), '&amp;👍🏽👨‍👩‍👧🇩🇪é…'],
  ['nothing', truncateHtml(null, 5), ''],
])('%s', (_what, result, expected) => expect(result).toBe(expected));
