/*
 * A stored post must open as it was typed, and its correction go out with slashes just where the
 * replaced text had them and the new one contains a backslash.
 */
import { asTyped, slashedLike } from './storedText';

const { raw } = String;

test.each([
  ['quotes from the website', raw`It\'s a <a href="/">\"big\"</a> day`, `It's a <a href="/">"big"</a> day`],
  ['a backslash typed on the website', raw`Ben\'s C:\\maps`, raw`Ben's C:\maps`],
  ['backslashes typed in an app', raw`\\shed\maps`, raw`\\shed\maps`],
  ['one before a quote, typed in an app', raw`say("a \"b\"")`, raw`say("a \"b\"")`],
])('an edit begins with %s as it was typed', (_what, stored, typed) => expect(asTyped(stored)).toBe(typed));

test.each([
  [raw`Ben\'s C:\\maps`, raw`<a href="/">Ben's</a> D:\maps`, raw`<a href="/">Ben\'s</a> D:\\maps`],
  [raw`Ben\'s`, "Ben's boat", "Ben's boat"],
  [raw`C:\maps`, raw`D:\maps`, raw`D:\maps`],
  ['Maps', raw`D:\maps`, raw`D:\maps`],
])('%s corrected to %s goes out as %s', (stored, written, sent) => {
  expect(slashedLike(written, stored)).toBe(sent);
  // Read back, the sent text must give what was written, with or without added slashes.
  expect(asTyped(sent)).toBe(written);
});
