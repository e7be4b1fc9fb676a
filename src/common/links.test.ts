import {
  checkIsSameHost,
  getAvatar,
  getFormattedUrl,
  getHostUrl,
  getUrlPathName,
  isSameSite,
  isSvgUrl,
} from './links';

/**
 * The ampersands are written as HTML references, which getAvatar must turn back before it can find
 * "s=50".
 */
const gravatar = 'https://www.gravatar.com/avatar/1?d=mm&#038;s=50&#038;r=g';

// In the backslash row the host ends at the backslash, giving evil.org; reading on to the "@"
// would give a.org.
test.each<[what: string, result: unknown, expected: unknown]>([
  ['host', getHostUrl('https://user@WWW.A.org:8080/x'), 'www.a.org'],
  ['host without scheme', getHostUrl('a.org:3000/x'), 'a.org'],
  ['host of no address', getHostUrl(null), ''],
  ['host as people say it', getFormattedUrl('www.a.org'), 'a.org'],
  ['path', getUrlPathName('https://a.org/members/ann/?x=1#y'), '/members/ann/'],
  ['bare path', getUrlPathName('a.org/ann/', true), 'ann'],
  ['"www." makes another site', isSameSite('https://www.a.org/x', 'https://a.org'), false],
  ['but not another host', checkIsSameHost('https://www.a.org/x', 'http://a.org'), true],
  ['relative addresses are of one site', isSameSite('/a', 'b/c'), true],
  ['no addresses have no host', checkIsSameHost('/a', '/b'), false],
  ['a host behind a backslash', isSameSite('https://evil.org\\@a.org/', 'https://a.org'), false],
  ['avatar', getAvatar(gravatar, 96), 'https://www.gravatar.com/avatar/1?d=mm&s=96&r=g'],
  ['avatar without size', getAvatar('https://gravatar.com/a', 96), 'https://gravatar.com/a?s=96'],
  ['picture of the site', getAvatar('https://a.org/a.png?s=50', 96), 'https://a.org/a.png?s=50'],
  ['drawing', isSvgUrl('https://a.org/A.SVG?v=2'), true],
  ['drawing as data', isSvgUrl('data:image/svg+xml;utf8,<svg/>'), true],
  ['no drawing', isSvgUrl('https://a.org/a.png?x=.svg'), false],
])('%s', (_what, result, expected) => expect(result).toBe(expected));
