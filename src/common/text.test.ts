/*
 * Puts the text helpers through decoding, stripping of tags, shortening and validation. One table
 * compares plain results. Named references are held against the page's own HTML parser, and the
 * patterns for addresses and numbers against lists of good and bad texts.
 */
import {
  decodeHtmlEntities,
  emailRegex,
  fixNBSP,
  htmlEntities,
  indefiniteArticle,
  limitCharacterUpto,
  numberRegex,
  shortContent,
  stripHTMLTags,
  stripPTagFromBlockQuote,
  titleTrim,
  urlRegex,
  validateEmail,
} from './text';

/**
 * Cut at 30, this ends right before "early". Up to 15 more characters may complete a word, so the
 * preview ends behind it. The row of 500 "x" gets 60 + 30 = 90 for the same reason, while a line
 * break within the limit turns the completion off.
 */
const long = 'A walk along the river in the early morning light of a clear October day, without end.';

// Decoding must happen in a single pass: a second one would turn the "&lt;" that comes out of
// "&amp;lt;" into a "<". In the row with half an emoji, the emoji takes two of the four places, so
// a cut at 3 goes through it and its first half is dropped too.
test.each<[what: string, result: unknown, expected: unknown]>([
  ['references of all kinds', decodeHtmlEntities('&lt;&#038;&#x41;&eacute;&rarr;&hellip;&apos;'), "<&Aé→…'"],
  ['piled accents', decodeHtmlEntities(`e${'&#769;'.repeat(99)}`), `e${'\u0301'.repeat(30)}`],
  ['once only', decodeHtmlEntities('&amp;lt;'), '&lt;'],
  ['numbers that Windows meant', decodeHtmlEntities('Ann&#146;s &#128;5'), 'Ann’s €5'],
  [
    'unknown and impossible ones',
    decodeHtmlEntities('&nope; ?a=1&copy=2 &#99999999;'),
    '&nope; ?a=1&copy=2 \ufffd',
  ],
  ['nothing to decode', decodeHtmlEntities(undefined), ''],
  [
    'encoding',
    htmlEntities.encode(`<a href="x">Tom & 'Jo'`),
    '&lt;a href=&quot;x&quot;&gt;Tom &amp; &#39;Jo&#39;',
  ],
  ['title', titleTrim('\u00a0 Tom &amp; Jo '), 'Tom & Jo'],
  ['title that is a number', titleTrim(7), '7'],
  ['title that is a record', titleTrim({}), ''],
  ['powers without their HTML', stripHTMLTags('<p>10<sup>-2</sup> m, 1<sup>st</sup></p>'), '10⁻² m, 1st'],
  [
    'lines without their HTML',
    stripHTMLTags('<div><p>Hello <b>B</b>en.</p><p>How<br>are</p> <ul><li>you?</li></ul></div>'),
    'Hello Ben. How are you?',
  ],
  [
    'emojis that are pictures',
    stripHTMLTags('No <img src="x.png" alt="😀" class="wp-smiley" />, <img alt="plan" src="p.png">yes'),
    'No 😀, yes',
  ],
  ['signs that are no tags', stripHTMLTags('Boats <8 m and >20 m <b>only</b>'), 'Boats <8 m and >20 m only'],
  ['preview of paragraphs', shortContent('<p>Tom</p><p>&amp; Jo</p>'), 'Tom & Jo'],
  ['preview of no text', shortContent(7), ''],
  ['preview without limit', shortContent('<p>Tom &amp; <b>Jo</b></p> '), 'Tom & Jo'],
  ['preview that completes a word', shortContent(long, 30), 'A walk along the river in the early...'],
  ['preview with a word beyond the limit', shortContent('x'.repeat(500), 60), `${'x'.repeat(90)}...`],
  ['preview of more lines', shortContent(`Two\nlines ${long}`, 13), 'Two\nlines A w...'],
  ['cut without a mark', limitCharacterUpto('abcdef', 3), 'abc'],
  ['cut with a mark', limitCharacterUpto('abcdef', 3, true), 'abc...'],
  ['nothing cut', limitCharacterUpto('a'.repeat(25), 25, true), 'a'.repeat(25)],
  ['no half emoji', limitCharacterUpto('ab😀', 3, true), 'ab...'],
  ['tags with ">" in quotes', stripHTMLTags('<a title="x > y" href=z>Go</a> on'), 'Go on'],
  [
    'paragraph in a quote',
    stripPTagFromBlockQuote('<blockquote class="q"> <p dir="ltr">Hi</p>\n</blockquote>'),
    '<blockquote dir="ltr">Hi</blockquote>',
  ],
  ['blank behind a link', fixNBSP('see https://a.org&nbsp;'), 'see https://a.org '],
  ['blank behind a word', fixNBSP('see&nbsp;'), 'see&nbsp;'],
  [
    'article',
    'member organizer user hour university unclehood'.split(' ').map(indefiniteArticle).join(' '),
    'a an a an a an',
  ],
])('%s', (_what, result, expected) => expect(result).toEqual(expected));

test('every named reference means what browsers mean by it', () => {
  const names =
    'nbsp yuml ETH quot OElig thinsp sigmaf thetasym weierp lArr there4 sdot lang loz diams'.split(' ');
  const page = document.createElement('p');
  for (const reference of names.map(name => `&${name};`)) {
    // The parser behind `innerHTML` decodes the reference, so the expected signs need not be
    // listed here.
    page.innerHTML = reference;
    expect(decodeHtmlEntities(reference)).toBe(page.textContent);
  }
});

test('a "<" in front of a long address costs no time', () => {
  // The "<" stands before a blank, so no tag can begin there, and the 200 parameters must come
  // back untouched. No time is measured: a pattern that tries too many ways would show as a test
  // that hardly ends.
  const address = `< 3 https://a.org/?${Array.from({ length: 200 }, (_, at) => `a${at}=b`).join('&')}`;
  expect(stripHTMLTags(address)).toBe(address);
});

// A lone last letter is no ending for an email address, a web address needs a dot in its host, and
// a number may have one comma or point with digits on both sides.
test.each<[RegExp, good: string[], bad: string[]]>([
  [
    emailRegex,
    ['ANN@Example.org', 'a.b+c@d-e.co.uk', '"a b"@x.org', 'a@[10.0.0.1]'],
    ['a@b.c', 'a..b@c.org', 'a b@c.org', 'a@b', ''],
  ],
  [
    urlRegex,
    ['a.org', 'https://a.org:8080/x?y=z#q', 'HTTP://A.ORG'],
    ['localhost', 'a.org/x y', 'ftp://a.org', ''],
  ],
  [numberRegex, ['12', '-3', '4,5', '0.25'], ['1.2.3', '1e3', '.5', '']],
])('%s', (pattern, good, bad) => {
  // With the g flag a pattern would go on from its last match and miss the next text; the
  // repetition brings that out even for a list of one. Each text is compared along with its
  // result, so a failure names it.
  for (const text of [...good, ...good]) expect([text, pattern.test(text)]).toEqual([text, true]);
  for (const text of bad) expect([text, pattern.test(text)]).toEqual([text, false]);
  // Null becomes the text "null", which has no "@".
  expect(validateEmail(null)).toBe(false);
});
