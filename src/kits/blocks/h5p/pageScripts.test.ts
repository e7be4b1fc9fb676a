/*
 * Runs the page scripts as text in the test's own window and watches their effects. For signing, a
 * small request class takes the place of XMLHttpRequest and records the headers it is given; for
 * resizing, a frame's postMessage is replaced to collect the replies. The last test checks that
 * the drawings keep colours that can be swapped.
 */
import { H5PContentTypeIcons, replaceColor } from './contentTypeIcons';
import { getInjectedJavaScriptBeforeContentLoaded, resizingScript, tokenAnswer } from './pageScripts';

/** As a page runs it. */
// oxlint-disable-next-line typescript/no-implied-eval -- What is tested is the text of a script.
const run = (script: string) => void new Function(script)();

/** Which of the page's requests carry the token, when the page itself is at http://localhost. */
function signedRequests(serverUrl: string, ...addresses: string[]): string[] {
  const signed: string[] = [];
  // Made anew for each call, because the script wraps open and send on the prototype and the
  // wrappers would otherwise pile up.
  class Request {
    address = '';
    /**
     * The script signs a waiting request only while its state is 1, that is opened.
     */
    readyState = 1;
    open(_method: string, address: string) {
      this.address = address;
    }
    setRequestHeader(name: string, value: string) {
      signed.push(`${this.address} ${name} ${value}`);
    }
    send() {}
  }
  const usual = window.XMLHttpRequest;
  // Has to happen before the script runs, which takes the prototype from the window at that
  // moment.
  window.XMLHttpRequest = Request as unknown as typeof XMLHttpRequest;
  run(getInjectedJavaScriptBeforeContentLoaded(serverUrl));
  for (const address of addresses) {
    const request = new XMLHttpRequest();
    request.open('GET', address);
    request.send();
  }
  // Requests to the site are held back until the token arrives, so none may be signed yet.
  expect(signed).toEqual([]);
  run(tokenAnswer('secret'));
  window.XMLHttpRequest = usual;
  return signed;
}

// The script leaves this function on the window, where a later test would find it.
afterEach(() => {
  delete (window as { takeMemberToken?: unknown }).takeMemberToken;
});

test("only a page of the site signs its requests in, and only the site's own", () => {
  // The last address only begins with the site's name; hosts are compared whole, so it must stay
  // unsigned.
  const addresses = [
    '/wp-json/a',
    'http://localhost/b',
    'https://example.org/c',
    '//localhost.example.org/d',
  ];
  expect(signedRequests('http://localhost', ...addresses)).toEqual([
    '/wp-json/a accesstoken secret',
    'http://localhost/b accesstoken secret',
  ]);
  expect(signedRequests('https://example.org', ...addresses)).toEqual([]);
  // The host is the same, but the page is on http and the site on https, so the script stops at
  // its first check.
  expect(signedRequests('https://localhost', ...addresses)).toEqual([]);
});

test('a frame becomes as tall as it says; others are not heard', () => {
  // Two frames, to show that only the one that spoke is resized. Neither has a src, so the script
  // sends them no ready message.
  document.body.innerHTML = '<iframe></iframe><iframe></iframe>';
  const [frame, other] = document.querySelectorAll('iframe');
  const answers: unknown[] = [];
  const source = frame!.contentWindow!;
  source.postMessage = (message: unknown) => void answers.push(message);
  // The tags go, as run takes bare code. The script marks the window as initialized and would do
  // nothing a second time.
  run(resizingScript.replace(/<\/?script[^>]*>/g, ''));
  const say = (data: object, from: Window | null = source) =>
    window.dispatchEvent(new MessageEvent('message', { data, source: from, origin: 'http://localhost' }));

  say({ context: 'h5p', action: 'hello' });
  expect(frame!.style.width).toBe('100%');
  // 300 and 200 differ, so the step isn't skipped: the frame first takes the clientHeight of 200,
  // and the 300 follows with resize.
  say({ context: 'h5p', action: 'prepareResize', scrollHeight: 300, clientHeight: 200 });
  expect(frame!.style.height).toBe('200px');
  say({ context: 'h5p', action: 'resize', scrollHeight: 300 });
  // This and the next two must change nothing: a foreign context, an action name that objects
  // merely inherit, and a sender that is none of the frames.
  say({ context: 'other', action: 'resize', scrollHeight: 1 });
  say({ context: 'h5p', action: 'constructor' });
  say({ context: 'h5p', action: 'resize', scrollHeight: 2 }, window);
  expect([frame!.style.height, other!.style.height]).toEqual(['300px', '']);
  expect(answers).toEqual([
    { context: 'h5p', action: 'hello' },
    { context: 'h5p', action: 'resizePrepared' },
  ]);
});

test('each drawing has one part that takes the colour', () => {
  for (const svg of Object.values(H5PContentTypeIcons)) {
    expect(replaceColor(svg, '#123456')).toContain('fill="#123456"');
    // Only the first match is replaced, so a drawing with the accent in two places would fail
    // here.
    expect(replaceColor(svg, '#123456')).not.toContain('#607DFF');
    expect(replaceColor(svg, '#ffffff', '#222222')).not.toContain('#000000');
  }
});
