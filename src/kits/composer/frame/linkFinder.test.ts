/*
 * Checks that the finder passes over mentions and the site's own members' pages, and returns
 * another address with its HTML entities decoded.
 */
import { findLink } from './linkFinder';

const site = 'https://harbour.org';
const mention = `<a class="bp-suggestions-mention" data-value="ben" href="${site}/people/ben/">@ben</a>`;

test.each([
  [`<p>Ask ${mention}</p>`, undefined],
  [`<p><a href="${site}/people/ben/">@Ben Okafor</a></p>`, undefined], // as sites keep it
  [`<p>${site}/members/ben/</p>`, undefined],
  [`<p>${mention} https://a.org/?b=1&amp;c=2</p>`, 'https://a.org/?b=1&c=2'],
])('the link to preview in %s is %s', (html, link) => expect(findLink(html, site)).toBe(link));
