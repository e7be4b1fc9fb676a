/*
 * Draws the web views inside the app and plays the page's part: messages are dispatched on the
 * window as if the frame had sent them, and the tests look at sizes, callbacks and opened links.
 * Calls to the platform get prepared answers and are recorded, so no other app opens. A test draws
 * first, then gets the frame through pageOf, and only then can speak for the page. The last group
 * calls the builders of addresses and headers directly, without drawing.
 */
import { act, fireEvent, screen } from '@testing-library/react';

import { initLanguage } from '@/config/languages/i18n';
import { getExternalCodeSetup } from '@/hooks/registry';
import { platformTest } from '@/platform/testing/observe';
import { changeNetworkStatus } from '@/store/site/network';
import { useTheme } from '@/store/useTheme';
import { renderInApp } from '@/testing/renderInApp';

import { AutoheightWebView, type AutoheightWebViewProps } from './AutoheightWebView';
import { DynamicBlocks } from './DynamicBlocks';
import { buildCourseEmbedUrl, buildEmbedUrlHeaders } from './embedUrls';
import { ResizingWebView } from './ResizingWebView';

const site = 'https://club.example';

beforeAll(() => initLanguage());
beforeEach(() => {
  platformTest.reset();
  // The fixed id is the same text that tell puts into its messages as their mark.
  platformTest.answer('random', 'uuid', 'mark');
  platformTest.answer('links', 'canOpen', true);
  platformTest.answer('links', 'open', () => Promise.resolve());
});

/** Says yes to a question about another app. */
const agree = async () => {
  const yes = screen.queryByRole('button', { name: 'Open link' });
  if (yes) await act(async () => void fireEvent.click(yes));
};
const opened = () => platformTest.calls('links', 'open').map(({ args }) => args[0]);

/** Speaks as the page in the view does. */
async function pageOf() {
  const frame = await screen.findByTitle<HTMLIFrameElement>('Page');
  // The source is the frame's own window, as with a real message. Waiting for an animation frame
  // inside act lets the view draw the change before the test goes on.
  const tell = (message: object) =>
    act(async () => {
      const data = { mark: 'mark', ...message };
      window.dispatchEvent(new MessageEvent('message', { source: frame.contentWindow, data }));
      await new Promise(resolve => requestAnimationFrame(resolve));
    });
  const send = (data: string) => tell({ kind: 'message', data });
  return { frame, tell, send };
}

describe('a page as high as its content', () => {
  async function draw(props: Partial<AutoheightWebViewProps> = {}) {
    renderInApp(<AutoheightWebView source={{ html: '<p>Tea</p>', baseUrl: site }} {...props} />);
    const page = await pageOf();
    // The size is set two levels above the frame, not on the frame itself.
    const box = page.frame.parentElement?.parentElement;
    // Starts from an ordinary link of the site; a case names only the fields in which it differs.
    const press = (link: object) =>
      page.send(JSON.stringify({ shell: 'link', url: `${site}/a`, href: '/a', target: '', ...link }));
    return { ...page, press, size: () => [box?.style.height, box?.style.minHeight] };
  }

  // 200px is the height before any report. The height report is used up by the view, while "hello"
  // goes on to onMessage.
  test('follows every report, unless it scrolls by itself', async () => {
    const heard: string[] = [];
    const page = await draw({ onMessage: ({ nativeEvent }) => heard.push(nativeEvent.data) });
    expect(page.size()).toEqual(['200px', '']);
    await page.send('{"shell":"height","height":640}');
    await page.send('hello');
    expect(page.size()).toEqual(['640px', '']);
    expect(heard).toEqual(['hello']);
  });

  test('a scrolling one keeps its place', async () => {
    const page = await draw({ scrollEnabled: true });
    await page.send('{"shell":"height","height":640}');
    expect(page.size()).toEqual(['', '200px']);
  });

  // What onLinkPress hears is in taken, what the system is asked to open in bySystem; a case that
  // names neither expects that nothing happens. A handled link is left alone, but not one in a
  // frame, which is taken all the same.
  test.each<{ what: string; link: object; taken?: string[]; bySystem?: string[]; props?: object }>([
    { what: 'a link', link: {}, taken: [`${site}/a`] },
    { what: 'a page with its app', link: { url: 'intent://a.example/' }, taken: ['https://a.example/'] },
    { what: 'a script', link: { url: 'javascript:alert(1)' } },
    { what: 'a link that the page handled', link: { isHandled: true } },
    { what: 'one for a new window that it handled', link: { isHandled: true, target: '_blank' } },
    { what: 'one in a frame', link: { isHandled: true, isInFrame: true }, taken: [`${site}/a`] },
    { what: 'a link to a new window', link: { target: '_blank' }, bySystem: [`${site}/a`] },
    {
      what: 'any link when none may leave',
      link: {},
      props: { onLinkPress: undefined, allowWebViewNavigation: false },
    },
    {
      what: 'mail',
      link: { url: 'mailto:a@b.example' },
      props: { onLinkPress: undefined },
      bySystem: ['mailto:a@b.example'],
    },
  ])('presses: $what', async ({ link, taken = [], bySystem = [], props }) => {
    const heard: string[] = [];
    const { press } = await draw({ onLinkPress: url => void heard.push(url), ...props });
    await press(link);
    // Mail must wait for the member's yes: nothing may be open before agree presses the button.
    if (bySystem[0]?.startsWith('mailto:')) expect(opened()).toEqual([]);
    await agree();
    expect([heard, opened()]).toEqual([taken, bySystem]);
  });

  // All of these begin like a report of the shell, so they don't reach onMessage either. 1e999 is
  // valid JSON but is read as Infinity, which is no height.
  test.each([
    ['a link that is no text', '{"shell":"link","url":5}'],
    ['no link', '{"shell":"link"}'],
    ['no report', '{"shell":null}'],
    ['an endless page', '{"shell":"height","height":1e999}'],
  ])('%s changes nothing', async (_what, report) => {
    const heard: unknown[] = [];
    const page = await draw({ onMessage: event => heard.push(event), onLinkPress: url => heard.push(url) });
    await page.send(report);
    expect([heard, page.size(), opened()]).toEqual([[], ['200px', ''], []]);
  });

  test('one that doesn’t come is asked for again, also when the connection comes back', async () => {
    const begun = jest.fn();
    const source = { uri: 'http://127.0.0.1:1/about', headers: { pagemode: 'template' } };
    const { store } = renderInApp(<AutoheightWebView source={source} onLoadStart={begun} />);
    fireEvent.click(await screen.findByRole('button'));
    expect(begun).toHaveBeenCalledTimes(2);
    // The button has to be back, that is, the second try has failed too, before the connection
    // changes. Otherwise the third start couldn't be put down to the network.
    await screen.findByRole('button');
    for (const isOnline of [false, true]) act(() => void store.dispatch(changeNetworkStatus(isOnline)));
    expect(begun).toHaveBeenCalledTimes(3);
  });

  test('what the page loads by itself', async () => {
    const asked: string[] = [];
    const { tell, press } = await draw({
      onLinkPress: () => undefined,
      // push returns the new length, which is at least 1, so this notes each address and always
      // answers false.
      onShouldStartLoadWithRequest: ({ url }) => asked.push(url) === 0,
    });
    // The press comes first: the load of the same address that follows it must not be asked about
    // again. Only /b reaches the callback, and the intent address goes to the system as https.
    await press({ url: `${site}/framed`, isInFrame: true });
    const go = (url: string) => tell({ kind: 'go', how: 'click', url });
    await go(`${site}/framed`);
    await go(`${site}/b`);
    await go('intent://maps.example/x');
    expect(asked).toEqual([`${site}/b`]);
    expect(opened()).toEqual(['https://maps.example/x']);
  });
});

test('an item’s page has the app’s ground and fills the screen until it is whole: no button below moves', async () => {
  const Page = () => <DynamicBlocks {...useTheme()} source={{ html: '<p>Tea</p>', baseUrl: site }} />;
  const { container } = renderInApp(<Page />);
  // Looks for any div whose least height is that of the window, wherever it stands in the tree.
  const fillsScreen = () =>
    [...container.querySelectorAll('div')].some(
      box => getComputedStyle(box).minHeight === `${window.innerHeight}px`,
    );
  expect(fillsScreen()).toBe(true);
  const { frame, tell } = await pageOf();
  // Spied on before the load, so that no script sent to the page is missed. The colours are looked
  // for once the page has said it is ready.
  const run = jest.spyOn(frame.contentWindow as Window, 'postMessage');
  fireEvent.load(frame);
  expect(fillsScreen()).toBe(false);
  await tell({ kind: 'ready' });
  expect(JSON.stringify(run.mock.calls)).toMatch(/html body \{ background-color: #/);
});

describe('a resizing page', () => {
  const wait = (time: number) => act(() => new Promise(resolve => setTimeout(resolve, time)));
  const heightOf = (frame: HTMLElement) => frame.parentElement?.style.height;

  test('changes once, after a burst of heights, and is remembered', async () => {
    const heard: string[] = [];
    const view = (
      <ResizingWebView
        source={{ html: 'Tea' }}
        contentId="tea"
        defaultHeight={40}
        onMessage={({ nativeEvent }) => heard.push(nativeEvent.data)}
      />
    );
    const { unmount } = renderInApp(view);
    const { frame, send } = await pageOf();
    // The last usable height wins: 320.7 loses its fraction, and 0 and "x" are passed over. Until
    // the burst has settled the view keeps its 40px.
    for (const height of [300, '310px', 320.7, 0, 'x'])
      await send(JSON.stringify({ resizingWebViewHeight: height }));
    await send('{"resizingWebViewError":"x"}');
    await send('hello');
    expect(heightOf(frame)).toBe('40px');
    await wait(300);
    expect([heightOf(frame), heard]).toEqual(['320px', ['hello']]);
    unmount();

    // Drawn anew with the same contentId, it starts at the remembered 320px and not at
    // defaultHeight, before the page has reported anything.
    renderInApp(view);
    const again = await pageOf();
    expect(heightOf(again.frame)).toBe('320px');
  });

  test('a burst that ends where it began changes nothing, also later', async () => {
    const view = <ResizingWebView source={{ html: 'Tea' }} contentId="cake" defaultHeight={40} />;
    const { unmount } = renderInApp(view);
    const { frame, send } = await pageOf();
    // The 300 on the way must not be remembered, or the second drawing would start with it.
    for (const height of [300, 40]) await send(JSON.stringify({ resizingWebViewHeight: height }));
    await wait(300);
    expect(heightOf(frame)).toBe('40px');
    unmount();
    renderInApp(view);
    expect(heightOf((await pageOf()).frame)).toBe('40px');
  });
});

describe('pages of the site for one item', () => {
  const { appInitialisationApi } = getExternalCodeSetup();
  // The setup is shared, so a sandbox left on would add its headers in later tests.
  afterEach(() => void (appInitialisationApi.sandboxEnabled = false));

  test('the address always ends alike', () => {
    expect(buildCourseEmbedUrl(`${site}/c/?a=1`)).toBe(`${site}/c/?a=1?mobile-view-content=1`);
  });

  // The token goes by the whole host name: an address that merely begins like the site's gets no
  // header at all. The default token stands in only for undefined, so null stays null and gives an
  // empty accessToken.
  test.each([
    { address: `${site}/a`, headers: { accessToken: 'secret' } },
    { address: 'http://club.example/a', headers: { accessToken: 'secret' } }, // loaded over https
    { address: 'https://other.example/a', headers: {} },
    { address: 'https://club.example.evil.example/a', headers: {} },
    { address: `${site}/a`, token: null, headers: { accessToken: '' } },
  ])('headers for $address', ({ address, token = 'secret', headers }) => {
    expect(buildEmbedUrlHeaders(site, address, token)).toEqual(headers);
  });

  test('the same question gets the same record, with the headers of the sandbox', () => {
    appInitialisationApi.sandboxEnabled = true;
    appInitialisationApi.sandboxSessionHeaders = { session: 'x' };
    const first = buildEmbedUrlHeaders(site, site, 'secret');
    expect(first).toEqual({ accessToken: 'secret', session: 'x' });
    // toBe asks for the very same object, not just an equal one.
    expect(buildEmbedUrlHeaders(site, site, 'secret')).toBe(first);
  });
});
