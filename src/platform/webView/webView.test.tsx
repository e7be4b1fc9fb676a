/*
 * Tests both ends of the talk between view and page. `open` draws a view over faked answers, and
 * `tell` plays its page by dispatching messages to the window. `runPage` takes the other end: it
 * writes a framed page into a real iframe and collects what its scripts post. Both use the same
 * mark, which the faked uuid gives to the view.
 */
import { act, render, waitFor } from '@testing-library/react';

import { platformTest } from '../testing/observe';
import { framePage } from './framePage.web';
import { WebView } from './index';
import type { WebSource, WebViewProps } from './types';

const site = 'https://club.example';
/**
 * With a header to send, the view fetches its pages itself; without one it would get only an
 * address.
 */
const headers = { accessToken: 'secret' };
const firstPage = `${site}/first, signed in`;

beforeEach(() => {
  platformTest.reset();
  platformTest.answer('random', 'uuid', 'mark');
  platformTest.answer('http', 'send', ({ url, headers: sent }) => {
    const data = `<p>${url}, ${sent?.accessToken ? 'signed in' : 'a guest'}</p>`;
    return Promise.resolve({ status: 200, url, headers: { 'content-type': 'text/html' }, data });
  });
});

async function open(source: WebSource, props: Partial<WebViewProps> = {}) {
  const { container } = render(<WebView source={source} {...props} />);
  await waitFor(() => expect(container.querySelector('iframe')).toBeTruthy());
  const frame = () => container.querySelector('iframe')!;
  // The default replaces only undefined, so an explicit `null` stays and stands for a message
  // without a sender.
  const tell = (message: object, from: MessageEventSource | null = frame().contentWindow) =>
    act(async () => {
      // `message` is spread last, so that a test can replace the mark.
      window.dispatchEvent(new MessageEvent('message', { source: from, data: { mark: 'mark', ...message } }));
    });
  return { frame, tell };
}

test('hears only the page in its own frame', async () => {
  const heard: string[] = [];
  const { frame, tell } = await open(
    { html: '<p>Tea' },
    { onMessage: ({ nativeEvent }) => heard.push(nativeEvent.data) },
  );
  await tell({ kind: 'message', data: 'ours' });
  await tell({ kind: 'message', data: 'of another window' }, window);
  await tell({ kind: 'message', data: 'of nobody' }, null);
  await tell({ kind: 'message', data: 'of a page that came later', mark: 'guessed' });
  expect(heard).toEqual(['ours']);
  // Without allow-same-origin the page gets an origin of its own and can't reach the app's
  // document or storage.
  expect(frame().getAttribute('sandbox')).not.toContain('same-origin');
});

test.each<{ what: string; url: string; refusal?: boolean; shows: string; opens?: string }>([
  { what: 'the same site, with its headers', url: `${site}/next`, shows: `${site}/next, signed in` },
  { what: 'a foreign site, without them', url: 'https://other.example/', shows: 'https://other.example/' },
  { what: 'what the app refuses', url: `${site}/next`, refusal: true, shows: firstPage },
  {
    what: 'mail, for the system',
    url: 'mailto:a@b.example',
    shows: firstPage,
    opens: 'mailto:a@b.example',
  },
  { what: 'a script', url: 'javascript:alert(1)', shows: firstPage },
  { what: 'a file of the phone', url: 'file:///etc/hosts', shows: firstPage },
])('a link leads to $what', async ({ url, refusal, shows, opens }) => {
  const asked: string[] = [];
  const { frame, tell } = await open(
    { uri: `${site}/first`, headers },
    {
      onShouldStartLoadWithRequest: request => {
        asked.push(request.url);
        return !refusal;
      },
    },
  );
  await tell({ kind: 'go', url, how: 'click' });
  // A foreign page stands in `src`; a fetched one has none, and its paragraph is read out of
  // `srcdoc`.
  expect(frame().getAttribute('src') ?? /<p>(.*)<\/p>/.exec(frame().srcdoc)?.[1]).toBe(shows);
  // The app is asked once, even about a script or a phone's file, and not about the first page.
  expect(asked).toEqual([url]);
  expect(platformTest.calls('links', 'open').map(({ args }) => args[0])).toEqual(opens ? [opens] : []);
});

test('reports files and failures', async () => {
  const files: object[] = [];
  const { frame, tell } = await open({ uri: site, headers }, { onFileDownload: file => files.push(file) });
  await tell({ kind: 'go', url: `${site}/rules%20of%20tea.pdf?v=2`, how: 'click' });
  // The name is the last part of the path, decoded and without the query.
  expect(files).toMatchObject([{ filename: 'rules of tea.pdf', extension: 'pdf', canShowMIMEType: false }]);
  expect(frame().srcdoc).toContain(`<p>${site}`);

  platformTest.fail('http', 'send', 'network');
  const { findByText } = render(
    <WebView source={{ uri: site, headers }} renderError={code => <>{`Failed: ${code}`}</>} />,
  );
  expect(await findByText('Failed: network')).toBeTruthy();
});

/** The page's side, run in a frame of the test's own page. */
function runPage(html: string) {
  const told: object[] = [];
  // The frame's page posts to its parent, which is this window; the spy collects the messages
  // instead of sending them.
  const listen = jest.spyOn(window, 'postMessage').mockImplementation(message => void told.push(message));
  const frame = document.body.appendChild(document.createElement('iframe'));
  const page = frame.contentDocument!;
  page.open();
  // The quote and `<` in the address and the `</script>` in the script would break the page if
  // they went in unescaped.
  page.write(
    framePage({ html, baseUrl: `${site}/tea/?a="<b>`, mark: 'mark', before: 'var early = "</script>"' }),
  );
  page.close();
  return { page, told, end: () => [listen.mockRestore(), frame.remove()] };
}

test('the page tells where its links, forms and windows lead, unless it handles them itself', () => {
  const { page, told, end } = runPage(`<head><title>Tea</title></head>
    <a id="link" href="cups">x</a> <a id="own" href="cups" onclick="event.preventDefault()">x</a>
    <a id="window" href="/all" target="_blank">x</a> <a id="anchor" href="#top">x</a>
    <form id="search" action="/find?old=1"><input name="q" value="a b"></form>
    <form id="post" method="post" enctype="multipart/form-data"><input name="n" value="1"></form>
    <script>ReactNativeWebView.postMessage(early.length); localStorage.setItem('a', 1); open('/new')</script>`);
  // `splice(0)` also empties the list, so the clicks below start from none. 9 is the length of
  // `</script>`: the early script arrived whole. The window message shows that localStorage didn't
  // throw before `open`.
  expect(told.splice(0)).toMatchObject([
    { kind: 'message', data: '9' },
    { kind: 'window', url: `${site}/new` },
  ]);
  // `own` prevents the default and `anchor` stays on the page, so neither tells anything.
  for (const id of ['link', 'own', 'window', 'anchor']) page.getElementById(id)!.click();
  // `submit()` fires no submit event, so the page has to catch the call itself.
  for (const id of ['search', 'post']) (page.getElementById(id) as HTMLFormElement).submit();
  // A get form's fields replace the query of its action, so `old=1` goes. The post form has no
  // action and leads to the page's own address.
  expect(told).toEqual([
    { mark: 'mark', kind: 'go', how: 'click', url: `${site}/tea/cups` },
    { mark: 'mark', kind: 'window', url: `${site}/all` },
    { mark: 'mark', kind: 'go', how: 'formsubmit', url: `${site}/find?q=a+b` },
    {
      mark: 'mark',
      kind: 'go',
      how: 'formsubmit',
      url: `${site}/tea/?a=%22%3Cb%3E`,
      fields: [['n', '1']],
      hasFiles: true,
    },
  ]);
  end();
});
