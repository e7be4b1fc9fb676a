/*
 * Reads addresses and embed codes into records of provider, id and address, then tries the helpers
 * for query parameters and links. Services are matched before file endings, so a row's result also
 * depends on that order.
 */
import { getLinkFromUrl, getVideoInfo, updateOrAddParam, type VideoInfo } from './videos';

/**
 * Recognized by its host alone, so no id is expected, neither bare nor embedded.
 */
const bunny = 'https://iframe.mediadelivery.net/embed/1/2-3';

// The YouTube pattern is tied to the start of the address, so "a.org/youtube.com/film.mp4" falls
// through to the file check. In "film.MP4?x=1.avi#t" the whole text ends in "avi"; the part before
// the "?" makes it a video.
test.each<[what: string, text: string | undefined, expected: VideoInfo]>([
  [
    'watch page',
    'https://www.youtube.com/watch?list=PL1&v=dQw4w9WgXcQ',
    { provider: 'youtube', id: 'dQw4w9WgXcQ' },
  ],
  [
    'address as sites escape it',
    'https://www.youtube.com/watch?app=desktop&#038;v=dQw4w9WgXcQ',
    { provider: 'youtube', id: 'dQw4w9WgXcQ' },
  ],
  ['short link', 'https://youtu.be/dQw4w9WgXcQ?t=3', { provider: 'youtube', id: 'dQw4w9WgXcQ' }],
  [
    'address as people type it',
    ' youtu.be/dQw4w9WgXcQ',
    { provider: 'youtube', id: 'dQw4w9WgXcQ', url: 'youtu.be/dQw4w9WgXcQ' },
  ],
  [
    'file with blanks around, which phones would look for in vain',
    ' https://a.org/film.mp4\n',
    { provider: 'customVideoType', url: 'https://a.org/film.mp4' },
  ],
  ['playlist', 'https://www.youtube.com/playlist?list=PL1', { provider: 'youtube' }],
  ['Vimeo page', 'https://vimeo.com/channels/staff/76979871', { provider: 'vimeo', id: '76979871' }],
  [
    'embed code',
    '<iframe width="1" src="https://player.vimeo.com/video/76979871"></iframe>',
    { provider: 'vimeo', id: '76979871', url: 'https://player.vimeo.com/video/76979871' },
  ],
  ['Wistia', 'https://a.wistia.com/medias/e4a27b971d', { provider: 'wistia', id: 'e4a27b971d' }],
  ['Bunny', bunny, { provider: 'bunneyNet' }],
  ['Bunny embedded', `<iframe src="${bunny}"></iframe>`, { provider: 'bunneyNet', url: bunny }],
  ['file', 'https://a.org/film.MP4?x=1.avi#t', { provider: 'customVideoType' }],
  ['file named in the query', 'https://a.org/get?file=film.mp4', { provider: 'customVideoType' }],
  ['file of another kind', 'https://a.org/film.avi', {}],
  ['service in a path', 'https://a.org/youtube.com/film.mp4', { provider: 'customVideoType' }],
  ['embed code without address', '<iframe></iframe>', {}],
  ['nothing', undefined, {}],
])('%s', (_what, text, expected) => {
  const info = getVideoInfo(text);
  // The text itself is the expected `url` unless the row gives another, as it does for trimmed and
  // embedded addresses.
  expect(info).toEqual({ url: text, ...expected });
  // Same object, not just same content: the second call takes it from the map, or gives the shared
  // empty record when there is no text.
  expect(getVideoInfo(text)).toBe(info);
});

// A known parameter keeps its place, so `autoplay` stays before `loop`. Links run to the next
// blank, which leaves the comma on the first; "b.org" has no scheme and is passed over.
test.each<[what: string, result: unknown, expected: unknown]>([
  [
    'known parameter',
    updateOrAddParam('https://a.org/x?autoplay=false&loop=1', 'autoplay', 'true'),
    'https://a.org/x?autoplay=true&loop=1',
  ],
  ['new parameter', updateOrAddParam('https://a.org/x', 'autoplay', 'true'), 'https://a.org/x?autoplay=true'],
  [
    'links of a text',
    getLinkFromUrl('See HTTPS://a.org/x, b.org or http://c.org'),
    ['HTTPS://a.org/x,', 'http://c.org'],
  ],
  ['no links', getLinkFromUrl('//player.vimeo.com/1'), null],
])('%s', (_what, result, expected) => expect(result).toEqual(expected));
