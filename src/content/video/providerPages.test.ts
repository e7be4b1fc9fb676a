/*
 * Checks the HTML made for each service by looking for the pieces that carry an option or an
 * address, without running the players. The addresses go through `getVideoInfo` first, so
 * recognising the service is tested along with building its page.
 */
import { getVideoInfo } from '@/common/videos';

import { type PlayOptions, providerPage } from './providerPages';

const pageOf = (url: string, options: PlayOptions = {}) => providerPage(getVideoInfo(url), options)?.html;

// Each string in `held` must occur in the page exactly as written, quotes and escapes included. In
// the Vimeo row `&amp;` has become `&` within a script, while in the Bunny row `&` has become
// `&amp;` within an attribute.
test.each<[what: string, url: string, options: PlayOptions, held: string[]]>([
  [
    'a list of YouTube',
    'https://www.youtube.com/embed/aqz-KE-bpKQ?list=PL12&amp;listType=playlist',
    { controls: false },
    ['"videoId":"aqz-KE-bpKQ"', '"controls":0', '"list":"PL12"', '"listType":"playlist"'],
  ],
  [
    'a YouTube video again and again',
    'https://youtu.be/aqz-KE-bpKQ',
    { loop: true, muted: true },
    ['"loop":1', '"playlist":"aqz-KE-bpKQ"', '"mute":1'],
  ],
  [
    'a private Vimeo video',
    '<iframe src="//player.vimeo.com/video/76979871?h=ab12&amp;title=0"></iframe>',
    {},
    ['"url":"https://player.vimeo.com/video/76979871?h=ab12&title=0"'],
  ],
  [
    'a Bunny video by itself',
    'https://iframe.mediadelivery.net/embed/1/a?autoplay=false&t=9',
    { autoPlay: true },
    ['src="https://iframe.mediadelivery.net/embed/1/a?autoplay=true&amp;t=9"'],
  ],
])('%s', (_what, url, options, held) => {
  const html = pageOf(url, options);
  for (const part of held) expect(html).toContain(part);
});

test('services without a player of theirs have no page', () => {
  expect(pageOf('https://www.dailymotion.com/video/x8abc')).toBeUndefined();
  expect(pageOf('https://club.example/film')).toBeUndefined();
});

test('an address stays an address', () => {
  for (const url of [
    'https://vimeo.com/1#</script><script>alert(1)</script>',
    'https://iframe.mediadelivery.net/embed/1/a?x="><script>alert(1)</script>',
  ]) {
    const page = new DOMParser().parseFromString(pageOf(url) ?? '', 'text/html');
    const scripts = [...page.querySelectorAll('script')].map(({ text }) => text.trim());
    expect(scripts).not.toContain('alert(1)');
    // The tools, the one library and the closing script make three. A fourth would mean that part
    // of the address had been read as markup.
    expect(scripts).toHaveLength(3);
  }
});
