import { FontManager } from '@/config/fonts/FontManager';

import { blockExternalLinksClicks, sendMessageToRN } from './bridge';
import { generateAssetsCustomFonts, generateAssetsFontCss } from './fontCss';
import { readPageMessage } from './pageMessages';
import { composePageScript, pageScreenJS } from './pageScreenJS';
import { generateInjectCssScript } from './scripts';
import { readShellReport, shellScript } from './shellScript';

const observers: MutationObserver[] = [];
/**
 * The scripts create observers and keep no handle on them. This class takes the place of the
 * page's MutationObserver and notes each one, so that afterEach can disconnect it.
 */
class EndingObserver extends MutationObserver {
  constructor(callback: MutationCallback) {
    super(callback);
    observers.push(this);
  }
}

/** A page of its own for each test, with the bridge that web views give theirs. */
function openPage(html: string) {
  const frame = document.body.appendChild(document.createElement('iframe'));
  const page = frame.contentWindow as Window & typeof globalThis & Record<string, CallableFunction>;
  page.document.body.innerHTML = html;
  const told: string[] = [];
  const bridge = { postMessage: (text: string) => told.push(text) };
  // The names are looked up at each call, after beforeEach has put in the fake timers. A frame has
  // timers of its own, which advanceTimersByTime wouldn't move.
  const clock = { setTimeout, clearTimeout, setInterval };
  Object.assign(page, { ReactNativeWebView: bridge, MutationObserver: EndingObserver, ...clock });
  // A script element runs as soon as it is appended. It is made by the frame's document, so the
  // script sees the frame's window and not that of the tests.
  const run = (script: string) => {
    const element = page.document.createElement('script');
    element.text = script;
    page.document.body.append(element);
  };
  return { page, run, told };
}

beforeEach(() => jest.useFakeTimers());
afterEach(() => {
  jest.useRealTimers();
  // splice(0) hands over the observers and empties the list in one step, so the next test starts
  // with none.
  for (const observer of observers.splice(0)) observer.disconnect();
});

test('style sheets arrive as they are, the last one first', () => {
  const { page, run } = openPage('');
  // Holds what could break a template literal: a backslash, a backtick and a dollar sign with a
  // brace. String.raw keeps the backslashes, and the inner expression puts in the placeholder as
  // plain text. Unescaped, it would be replaced by the page's title.
  const odd = String.raw`a::after { content: "\201C\`"; } /* ${'${document.title}'} </style> */`;
  run(generateInjectCssScript(odd, 'b { color: red }'));
  expect(Array.from(page.document.head.children, each => each.textContent)).toEqual([
    'b { color: red }',
    odd,
  ]);
});

describe('the script of the page screen', () => {
  const open = (html = '') => {
    const opened = openPage(html);
    opened.page.document.title = 'Document';
    // The sandbox of the tests has no page to go back to.
    jest.spyOn(opened.page.history, 'back').mockImplementation(() => undefined);
    // The opener ends in a line comment on purpose: without the line break that setTimeoutBlock
    // adds after a body, the comment would swallow the closing brace.
    opened.run(
      composePageScript({ opener: 'sendMessageToRN("opener") // hello', theme: 'sendMessageToRN("theme")' }),
    );
    return opened;
  };
  // Lets the zero-delay timer send the title first, then empties the list. The array must stay the
  // same one, since the bridge goes on pushing into it.
  const openQuiet = (html?: string) => {
    const opened = open(html);
    jest.advanceTimersByTime(0);
    opened.told.length = 0;
    return opened;
  };

  test.each([
    { html: '<h1 id="norvel-title">Tea &amp; <b>cake</b></h1>', title: 'Tea &amp; <b>cake</b>' },
    { html: '<h1>Tea</h1>', title: 'Document' },
  ])('tells the title, and then runs the script of whoever opened the page', ({ html, title }) => {
    const { told } = open(html);
    jest.advanceTimersByTime(0);
    // The theme stands last in the script but runs at once, while the title and the opener wait
    // for the timer.
    expect(told).toEqual(['theme', title, 'opener']);
  });

  test('reports pictures that are held, and nothing else', () => {
    const { page, told } = openQuiet('<img src="https://a.example/b.png"><p>text</p>');
    const touch = (target: string, type: string) =>
      page.document.querySelector(target)?.dispatchEvent(new page.Event(type, { bubbles: true }));
    touch('p', 'touchstart');
    jest.advanceTimersByTime(900);
    // Letting go or moving after 700 of the 800 ms must stop the timer. The 900 ms that follow
    // would otherwise set it off.
    for (const end of ['touchend', 'touchmove']) {
      touch('img', 'touchstart');
      jest.advanceTimersByTime(700);
      touch('img', end);
      jest.advanceTimersByTime(900);
    }
    expect(told).toEqual([]);
    touch('img', 'touchstart');
    jest.advanceTimersByTime(800);
    expect(told).toEqual(['image:https://a.example/b.png']);
  });

  test('gives the site its switches', () => {
    const { page, told } = openQuiet();
    page.enablePullToRefresh?.();
    page.disablePullToRefresh?.();
    // Only a strict true forces; the call without an argument above gives the plain switch.
    page.disablePullToRefresh?.(true);
    page.enableSingleWebViewNavigation?.();
    expect(told).toEqual([
      'action:enable-pull-refresh',
      'action:disable-pull-refresh',
      'action:force-disable-pull-refresh',
      'action:enable-single-webview-navigation',
    ]);
  });

  // Runs in the tests' own window, where pushState can change the address. As going back is
  // mocked, the address stays on the document, and pushing it again shows that an unchanged
  // address isn't reported twice.
  test('reports documents, however they are reached, and goes back to their page', () => {
    const told: string[] = [];
    const back = jest.spyOn(window.history, 'back').mockImplementation(() => undefined);
    const { MutationObserver: usual } = window;
    const bridge = { postMessage: (text: string) => told.push(text) };
    Object.assign(window, { ReactNativeWebView: bridge, MutationObserver: EndingObserver });
    const script = document.createElement('script');
    script.text = `${sendMessageToRN()}${pageScreenJS}`;
    document.body.append(script);
    // Only the PDF address counts here: "=pdf" has no dot, and ".pdf.html" neither ends in ".pdf"
    // nor has a question mark after it.
    for (const address of ['/page?of=pdf', '/RULES.PDF?v=2', '/RULES.PDF?v=2', '/a.pdf.html'])
      window.history.pushState({}, '', address);
    window.history.replaceState({}, '', '/b.pdf');
    expect(told.map(text => JSON.parse(text) as object)).toEqual([
      { type: 'pdf_url', url: 'http://localhost/RULES.PDF?v=2' },
      { type: 'pdf_url', url: 'http://localhost/b.pdf' },
    ]);
    // readPageMessage searches for this exact text before it parses, so a space after the colon
    // would turn the report into a title.
    expect(told[0]).toContain('"type":"pdf_url"');
    expect(back).toHaveBeenCalledTimes(2);
    Object.assign(window, { MutationObserver: usual });
  });

  test('hides what would open a window, also when it comes later', async () => {
    // Comes before open, so that the frame gets real timers too, and the wait below can end by
    // itself.
    jest.useRealTimers();
    const { page } = open();
    page.document.body.insertAdjacentHTML('beforeend', '<a aria-label="Pop-out">x</a>');
    await new Promise(resolve => setTimeout(resolve, 0));
    expect(page.document.querySelector('a')?.style.display).toBe('none');
  });
});

// Rows without a read expect nothing. The download holds "action:" in its address and is still a
// download, as that rule comes first; its missing height becomes 0. "Call to action: join us" is
// no title, because the action rule takes it and finds no exact match.
test.each([
  { text: '{"type":"pdf_url","url":"https://a.example/b.pdf"}', read: { kind: 'pdf' } },
  { text: '{"type":"pdf_url","url":"file:///b.pdf"}' },
  { text: '{"type":"pdf_url","url":' },
  {
    text: '{"type":"download","url":"https://a.example/action:b","fileName":""}',
    read: { kind: 'download', fileName: undefined, contentHeight: 0 },
  },
  { text: 'action:disable-pull-refresh', read: { kind: 'action', action: 'disable-pull-refresh' } },
  { text: 'Call to action: join us' },
  { text: 'image:https://a.example/b.png', read: { kind: 'image', url: 'https://a.example/b.png' } },
  { text: 'image:data:image/png;base64,AAAA', read: undefined },
  { text: 'An image: boats', read: { kind: 'title', title: 'An image: boats' } },
  { text: 'Tea &amp; <b>cake</b> ', read: { kind: 'title', title: 'Tea & cake' } },
])('the page screen reads $text', ({ text, read }) => {
  const message = readPageMessage(text);
  if (read) expect(message).toMatchObject(read);
  else expect(message).toBeUndefined();
});

describe('the shell around a page', () => {
  const open = (html: string) => {
    const opened = openPage(html);
    opened.run(shellScript({ css: 'p { color: red }', height: 'auto', width: 'auto' }));
    // Reads the list anew at each call and keeps the links only, as the shell reports heights over
    // the same bridge.
    const pressed = () =>
      opened.told.map(readShellReport).flatMap(report => (report?.shell === 'link' ? [report] : []));
    return { ...opened, pressed };
  };

  test('reports links, and leaves places and further pages of an article to the page', () => {
    const { page, pressed } = open(
      '<a id="out" class="x" target="_blank" href="https://a.example/"><b>a</b></a><a id="own" href="https://b.example/">b</a>' +
        '<a id="place" href="#top">c</a><a id="next" class="post-page-numbers" href="https://c.example/">d</a>',
    );
    // As picture viewers do, and after the shell has begun to listen.
    page.document.addEventListener('click', event => {
      // Added after the shell's listener, yet heard before it: with each press the shell moves its
      // own to the end. So #own arrives as handled.
      if ((event.target as Element).id === 'own') event.preventDefault();
    });
    // The window hears a click after the document does, so this can't make #out look handled.
    page.addEventListener('click', event => event.preventDefault()); // the sandbox can't follow links
    for (const link of ['#out b', '#own', '#place', '#next'])
      page.document.querySelector<HTMLElement>(link)?.click();
    // The lengths must match too, so #place and #next have reported nothing. The click on the b
    // inside #out was traced to its link.
    expect(pressed()).toMatchObject([
      { url: 'https://a.example/', target: '_blank', isHandled: false, isInFrame: false },
      { url: 'https://b.example/', isHandled: true },
    ]);
  });

  test.each(['hello', '{"shell":', '{"type":"pdf_url"}'])('leaves %s to the page screen', message => {
    expect(readShellReport(message)).toBeUndefined();
  });
});

test.each([
  { request: { url: 'about:blank' }, allowed: true },
  { request: { url: 'https://a.example', isTopFrame: false }, allowed: true },
  { request: { url: 'https://a.example', navigationType: 'click' }, allowed: false },
])('content without ways out: $request', ({ request, allowed }) => {
  expect(blockExternalLinksClicks()(request)).toBe(allowed);
});

describe('fonts of the branding', () => {
  afterEach(() => void (FontManager.fontData = {}));

  test('all faces of the family come along', () => {
    // Two of the three names belong to the family once its space is dropped; Lato must stay out.
    FontManager.fontData = { 'OpenSans-Regular': 'AAA', Lato: 'BBB', 'OpenSans-Bold': 'CCC' };
    const css = generateAssetsFontCss('Open Sans');
    expect(css.match(/@font-face/g)).toHaveLength(2);
    expect(css).toContain('font-family: OpenSans-Regular,OpenSans-Bold,sans-serif !important');
    expect(generateAssetsCustomFonts('Open Sans')).toMatchObject([
      { name: 'OpenSans-Regular,OpenSans-Bold' },
    ]);
  });

  test('several pages at once get the data, which then goes', async () => {
    await new FontManager().cacheFontData({ Lato: 'BBB' });
    const read = () => FontManager.withFontData(() => generateAssetsCustomFonts('Lato')[0]?.css);
    // Both reads begin before either is awaited, so neither may clear the data while the other
    // still needs it.
    const sheets = await Promise.all([read(), read()]);
    expect(sheets).toEqual(Array(2).fill(expect.stringContaining('base64,BBB')));
    expect(FontManager.fontData).toEqual({});
  });

  test.each([
    { family: 'Open Sans', rule: 'font-family: OpenSans,sans-serif !important' },
    { family: 'Default', rule: 'font-family: sans-serif !important' },
  ])('without a file for $family', ({ family, rule }) => {
    expect(generateAssetsFontCss(family)).toContain(rule);
  });
});
