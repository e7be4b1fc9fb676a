/*
 * Checks both directions of the conversion between the editor's HTML and the stored text.
 */
import { formatTextForDisplay, formatTextToPost } from './postText';

// The photo's case returns before empty paragraphs get their blank, so its result has none.
test.each([
  [
    'a line end stands where a site may take the paragraphs away',
    '<p>one</p><p>two</p>',
    '<p>one</p>\n<p>two</p>',
  ],
  [
    'empty lines stay, but for those at the end',
    '<p>one</p><p><br></p><p>two</p><p></p>',
    '<p>one</p>\n<p>&nbsp;</p>\n<p>two</p>',
  ],
  ['a photo alone gets no words', '<div><br></div>', '<p></p>'],
])('%s', (_what, written, sent) => expect(formatTextToPost(written)).toBe(sent));

// Line ends go after block tags, while the one inside the code stays.
test.each([
  ['paragraphs', '<p>one</p>\n<p>&nbsp;</p>\n<p>two</p>', '<div>one</div><div><br></div><div>two</div>'],
  ['lines alone', 'one\n&nbsp;\n<b>two</b>', '<div>one</div><div><br></div><div><b>two</b></div>'],
  ['code', '<p>See:</p>\n<pre>a\nb</pre>', '<div>See:</div><pre>a\nb</pre>'],
])('an editor gets the lines back from %s', (_what, stored, shown) =>
  expect(formatTextForDisplay(stored)).toBe(shown),
);
