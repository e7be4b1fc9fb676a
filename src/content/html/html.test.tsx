/*
 * Draws pieces of HTML into a test page and checks the texts, styles and addresses that come out;
 * some tests call the parser, the table widths or the tempering directly. Most go through `show`,
 * which draws at a width of 300, and many read the result back with `lines`. Expected sizes often
 * follow from that width or from a base font size given in the test. Parts that load late are
 * imported before the tests that look for them.
 */
import { fireEvent, screen } from '@testing-library/react';
import { Text } from 'react-native';

import { initLanguage } from '@/config/languages/i18n';
import { platformTest } from '@/platform/testing/observe';
import { renderInApp } from '@/testing/renderInApp';
import { AppRadios } from '@/ui/inputs/AppRadios';

import { register } from '../register';
import { CustomHTML, type CustomHTMLProps } from './CustomHTML';
import type { HtmlElement } from './dom';
import { elementDomTempering } from './domTempering';
import { inlineStyleOf } from './inlineStyles';
import { parseHtml } from './parseHtml';
import { iframeRender } from './renderers/iframeRender';
import { inputRenderer } from './renderers/inputRenderer';
import { aTagRenderer, dateRenderer } from './renderers/links';
import { sourceRenderer } from './renderers/sourceRenderer';
import { spanRenderer } from './renderers/spacedTexts';
import { openSanitiser } from './sanitiser';
import { columnWidths, readTable } from './tables';

// The test of links compares the whole list of recorded calls, so none may remain from a test
// before it.
beforeEach(() => platformTest.reset());

/**
 * Options come last and can replace the width. Tests that leave it alone count on 300: a frame of
 * 50% is expected to be 150 wide.
 */
const show = (html: string, options: Partial<CustomHTMLProps> = {}) =>
  renderInApp(<CustomHTML source={{ html }} contentWidth={300} {...options} />);

/** Every text view, from top to bottom. Texts inside texts belong to theirs. */
const lines = (container: Element) =>
  Array.from(container.querySelectorAll('[dir="auto"]'))
    .filter(each => !each.parentElement?.closest('[dir="auto"]'))
    .map(each => each.textContent);

// One entry of `shown` stands for one outermost text view. List marks are views of their own:
// start="9" gives "9.", "a", "10.", "b", and an item without a mark still gives an empty entry.
// `all` switches to the sanitiser that lets all tags through.
test.each<{ what: string; html: string; shown: string[]; all?: boolean }>([
  {
    what: 'blanks and line ends of the markup count once',
    html: '\n<p>\n  One   <b> two</b>\n three </p>\n\n<p> four<strong> and\n  five </strong>six</p>\n',
    shown: ['One two three', 'four and five six'],
  },
  {
    what: 'a break begins a line, but none at the end',
    html: '<p>One<br />\ntwo <br></p><p><br></p>three',
    shown: ['One\ntwo', ' ', 'three'],
  },
  { what: 'preformatted text stays', html: '<pre>\na  b\n  c</pre>', shown: ['a  b\n  c'] },
  {
    what: 'references and signs',
    html: 'Tea &amp; cake &#8211; &lt;b&gt; a < b <3 & more',
    shown: ['Tea & cake – <b> a < b <3 & more'],
  },
  {
    what: 'powers, quotations and what is hidden',
    html: 'She said <q>10<sup>2</sup></q>, 1<sup>st</sup> note<sup><a href="#n">3</a></sup><i hidden>!</i>',
    shown: ['She said "10²", 1st note³'],
  },
  {
    what: 'small pictures of the site that stand for a character',
    html: '<p>Ahoy <img class="emoji" src="x.svg" alt="⚓">!</p>',
    shown: ['Ahoy ⚓!'],
  },
  {
    what: 'icons in their line, and larger pictures between the lines',
    html: '<p>a<img src="/x.png" width="20">b<img src="/x.png" width="200" height="20">c</p>',
    shown: ['ab', 'c'],
  },
  {
    what: 'lists with their marks',
    html: '<ol start="9"><li>a<li>b<ul><li>c</ul></ol><ol type="I"><li value="4">d</li></ol>',
    shown: ['9.', 'a', '10.', 'b', '◦', 'c', 'IV.', 'd'],
  },
  {
    what: 'lists that count down, and galleries without marks',
    html: '<ol reversed><li>a<li>b</ol><ul class="blocks-gallery-grid"><li>c</ul>',
    shown: ['2.', 'a', '1.', 'b', '', 'c'],
  },
  {
    what: 'tables, whatever their markup lacks',
    html: '<table><caption>t</caption>\n<tr>u<td>a<td colspan=2>b<tr><td>c<td>d<td>e</table>f',
    shown: ['t', 'u', 'a', 'b', 'c', 'd', 'e', 'f'],
  },
  {
    what: 'blocks in a piece of text',
    html: '<p>one <span>two <div>three</div> four</span> five</p>',
    shown: ['one two', 'three', 'four five'],
  },
  {
    what: 'no scripts, styles, comments or hidden parts',
    html: 'a<script>alert("<p>x</p>")</script><style>b{}</style><!-- c > --><i style="display:none">d</i><noscript>e</noscript><span class="screen-reader-text">g</span>f',
    shown: ['af'],
    all: true,
  },
  {
    what: 'what can be shown of a damaged text',
    html: '</p>One <b>two</i> <p class="x>three</p> four',
    shown: ['One two', 'three', 'four'],
  },
  {
    what: 'tags, classes and styles that are named like parts of the language',
    html: '<constructor>a</constructor><ul class="constructor __proto__" style="constructor: 1; list-style-type: toString"><li>b</li></ul>',
    shown: ['a', '•', 'b'],
    all: true,
  },
  {
    what: 'what stands between the items of a list',
    html: '<ul>a\n<li>b</li>\n<b>c</b><ul><li>d</li></ul></ul>',
    shown: ['', 'a', '•', 'b', '', 'c', '', '◦', 'd'],
  },
  { what: 'a text cut in a tag', html: '<p>One <a href="https://club.ex', shown: ['One'] },
  {
    what: 'no fields and players unless asked for',
    html: '<p>a</p><i><video>b</video> <button>c</button></i><p>d</p>',
    shown: ['a', 'd'],
    all: true,
  },
])('shows $what', ({ html, shown, all }) => {
  const { container } = show(html, { allowedAllTags: all });
  // Compares the full list in order, so an empty text view too many fails as well as a missing
  // word.
  expect(lines(container)).toEqual(shown);
});

// Repeats openings that are never closed. A search that started over at each of 50,000 places
// would take up to 2.5 billion steps, far more than the time allows; plain forward reading stays
// well below.
test('endless and hostile texts are read at once', () => {
  const began = performance.now();
  for (const part of ['<div>', '<b a="', '</div', "<a '", '<!--', '<script>', '<td><table>', '&', '< '])
    parseHtml(part.repeat(50_000), openSanitiser);
  // Long runs of digits and words put the patterns for style values to the same test, where
  // backtracking would show.
  inlineStyleOf(`width: ${'1'.repeat(50_000)}x; border: ${'a '.repeat(50_000)}`);
  // One allowance for all the inputs together, wide enough for a slow machine.
  expect(performance.now() - began).toBeLessThan(3000);
});

test.each([
  ['font-size: 0', '1px'],
  ['font-size: -3em', '1px'],
  ['font-size: 9999px', '300px'],
  ['font-size: 99999999999px', '21px'],
])('letters have a size that phones can draw: %s', (style, fontSize) => {
  // A heading of this level is 1.5em, which is 21 at a base of 14. The last case ends there, so
  // its absurd size is dropped, whereas 9999px is cut to 300 and zero or less becomes 1.
  show(`<h2 style="${style}">Tea</h2>`, { allowedAllTags: true, baseStyle: { fontSize: 14 } });
  expect(screen.getByRole('heading').style.fontSize).toBe(fontSize);
});

test('styles: later ones win, sizes are relative, and what the text may not set stays', () => {
  show(
    '<h2 class="loud" style="font-family: Papyrus; color: red; margin: 0">Title</h2>' +
      '<p style="font-size: 150%; color: #00f">Text</p>',
    {
      allowedAllTags: true,
      baseStyle: { fontSize: 20, lineHeight: 30 },
      tagsStyles: { h2: { fontSize: '2em' as never, marginTop: 9 }, p: { color: 'green', lineHeight: 18 } },
      classesStyles: { loud: { textTransform: 'uppercase' } },
      ignoredStyles: ['color'],
    },
  );
  // The title's 2em doubles the base of 20 to 40, and the line height of 30 grows with it to 60.
  // The margin of 0 in the text beats the 9 of the tag's style.
  const title = screen.getByRole('heading').style;
  // Red would be written with a 255 among its numbers, so the last entry proves that the text's
  // own colour was not taken.
  expect([title.fontSize, title.lineHeight, title.marginTop, title.textTransform, title.color]).toEqual([
    '40px',
    '60px',
    '0px',
    'uppercase',
    expect.not.stringContaining('255'),
  ]);
  // Only the colour is ignored by the options, so something other than ignoredStyles keeps this
  // font out.
  expect(title.fontFamily).not.toContain('Papyrus');
  const text = screen.getByText('Text').style;
  // 150% of 20 is 30, and the line height keeps the base's ratio of 1.5, which makes 45 and not
  // the 18 of the tag's style. Green comes from tagsStyles, as the blue in the text is ignored.
  expect([text.fontSize, text.lineHeight, text.color]).toEqual(['30px', '45px', 'rgb(0, 128, 0)']);
});

// The usual colour tells what ground to expect: dark letters mean a light one. An empty result
// means that the piece sets no colour and takes that of the text around it; with a background of
// its own it keeps the colour it asks for.
test.each([
  { ground: 'light', usual: '#122', css: 'color: white', color: '' },
  { ground: 'dark', usual: '#eee', css: 'color: #222', color: '' },
  { ground: 'dark', usual: '#eee', css: 'color: #f88', color: 'rgb(255, 136, 136)' },
  { ground: 'its own', usual: '#eee', css: 'color: #222; background: #fff', color: 'rgb(34, 34, 34)' },
])('a text of "$css" can be read on $ground ground', ({ usual, css, color }) => {
  show(`<p>a <b style="${css}">b</b></p>`, { allowedAllTags: true, baseStyle: { color: usual } });
  expect(screen.getByText('b').style.color).toBe(color);
});

test.each([
  { text: 'Ahoy', order: 'row', side: 'borderLeftWidth' },
  { text: 'مرحبا', order: 'row-reverse', side: 'borderRightWidth' },
  { text: '<bdo dir="ltr">12</bdo>', order: 'row', side: 'borderLeftWidth' },
] as const)('marks and quotation lines stand where $text begins', ({ text, order, side }) => {
  // The direction "auto" is neither of the two that isReadBackwards accepts as an answer, so the
  // letters decide, or the `dir` of the element in the last case.
  const { container } = show(`<ul><li>${text}</li></ul><blockquote>${text}</blockquote>`, {
    baseStyle: { writingDirection: 'auto' as never },
  });
  expect(getComputedStyle(screen.getByRole('listitem')).flexDirection).toBe(order);
  // Finds the quotation as the element right after the list, so nothing may be put between the
  // two. Its line is the borderStartWidth of 3 from the usual styles, which changes sides with the
  // direction.
  const quote = container.querySelector<HTMLElement>('[role="list"] + *');
  expect(quote?.style[side]).toBe('3px');
});

test('in a list of several languages each mark stands beside its words', () => {
  show('<ul><li>مرحبا</li><li>Ahoy</li><li>12</li></ul>', {
    baseStyle: { writingDirection: 'auto' as never },
  });
  // For "12" beginsAtRight has no answer, so isTurned asks the list, whose text begins with the
  // Arabic item.
  const rows = screen.getAllByRole('listitem').map(row => getComputedStyle(row).flexDirection);
  expect(rows).toEqual(['row-reverse', 'row', 'row-reverse']); // a bare number follows the list
});

test.each([
  { cells: '<td>Day<td>19:00', order: 'row' },
  { cells: '<td>اليوم<td>19:00', order: 'row-reverse' },
])('the columns of $cells begin where they are read from', ({ cells, order }) => {
  show(`<table><tr>${cells}</table>`);
  // Two steps up from the text: first its cell, then the row. The time has no direction, so the
  // word in the first cell decides for the whole table.
  const row = screen.getByText('19:00').parentElement?.parentElement ?? document.body;
  expect(getComputedStyle(row).flexDirection).toBe(order);
});

test('what is folded away shows once its summary is pressed', async () => {
  // Loads the component ahead of the drawing, which otherwise fetches it when it first meets the
  // element.
  await import('./Details');
  show('<details><summary>What to <b>bring</b></summary><p>Gloves</p></details><details open>Tea</details>');
  const summary = await screen.findByRole('button', { name: 'What to bring', expanded: false });
  // Folded content isn't drawn at all, rather than drawn and hidden, while the second element
  // starts open.
  expect([screen.queryByText('Gloves'), screen.queryByText('Tea')]).toEqual([null, expect.anything()]);
  fireEvent.click(summary);
  expect(screen.getByText('Gloves')).toBeTruthy();
});

test('what is made for wide pages fits a narrow one', () => {
  show(
    '<p style="width: 900px">a</p><p style="margin-left: 280px">b</p><p style="margin-left: -50px">c</p>' +
      '<p style="margin-left: 40px">d</p><div align="center">e</div>',
    { allowedAllTags: true },
  );
  const styleOf = (text: string) => screen.getByText(text).style;
  expect(styleOf('a').width).toBe('');
  // Of 300 points a margin of 280 would leave 20 for the words, so it goes, as does the negative
  // one; 40 is harmless and stays.
  expect(['b', 'c', 'd'].map(text => styleOf(text).marginLeft)).toEqual(['', '', '40px']);
  expect(styleOf('e').textAlign).toBe('center');
});

describe('links', () => {
  // The reference in the address has to be decoded once: the handler is to hear "&" and not
  // "&amp;".
  const link = '<a href="/members/ben/?a=1&amp;b=2">@ben</a>';

  test('go to the newest handler, with a whole address; other settings do not draw the text again', () => {
    const heard: string[] = [];
    // Counts how often the link is drawn, and leaves the drawing itself to the usual way.
    const drawn = jest.fn(({ drawUsual }: { drawUsual(): React.ReactNode }) => drawUsual());
    const draw = (name: string) => (
      <CustomHTML
        source={{ html: link }}
        tagsStyles={{ a: { color: name } }}
        renderers={{ a: props => drawn(props) }}
        renderersProps={{ a: { onPress: (_: unknown, url: string) => heard.push(`${name} ${url}`) } }}
      />
    );
    const { rerender } = renderInApp(draw('red'));
    rerender(draw('blue'));
    fireEvent.click(screen.getByRole('link', { name: '@ben' }));
    // "blue" shows that the handler is looked up at the press, although the link was drawn while
    // "red" was set. The single drawing below would be easy to reach by keeping the old handler,
    // so both are checked.
    expect(heard).toEqual(['blue http://localhost/members/ben/?a=1&b=2']);
    expect(drawn).toHaveBeenCalledTimes(1);
  });

  test('without a handler belong to the system, which refuses scripts', () => {
    platformTest.answer('links', 'open', () => Promise.resolve());
    show(
      '<a href="https://a.example">one</a> <a href="#top">two</a> <a href=" javascript:alert(1)">three</a> <a>@ben</a>',
    );
    // Four elements, two calls: absoluteAddress turns "#top" into an empty string, and the script
    // keeps its scheme and is refused.
    for (const each of screen.getAllByRole('link')) fireEvent.click(each);
    expect(platformTest.calls('links', 'open').map(({ args }) => args[0])).toEqual([
      'https://a.example',
      'http://localhost/members/ben/', // some sites take the address of a mention away
    ]);
  });

  test.each([
    { what: 'photos of posts are left out', renderer: aTagRenderer(), shown: '@ben now' },
    { what: 'times are left out', renderer: dateRenderer, shown: '@ben photo' },
  ])('$what', ({ renderer, shown }) => {
    // The same three links serve both cases; each renderer leaves out one kind and must keep the
    // other.
    const html =
      '<a class="bp-suggestions-mention" href="/ben">@ben</a> <a class="x fenwix-media-photo-wrap">photo</a> <a class="activity-time-since">now</a>';
    const { container } = show(html, { renderers: { a: renderer } });
    // Blanks between the links remain when one is left out, so runs of them are made one before
    // comparing.
    expect(container.textContent?.trim().replace(/\s+/g, ' ')).toBe(shown);
  });
});

test('texts with blanks around them keep their pictures', () => {
  const smile = '<img class="emoji" src="x.svg" alt="⚓">';
  // The renderer for pictures writes their description, which lets "Boat" appear among the lines.
  // Its span has no words, and must not be taken for an empty one.
  const { container } = show(
    `<p>a<span>b</span><span> </span><span>${smile}</span></p><span><img src="data:," alt="Boat"></span>`,
    { renderers: { span: spanRenderer, img: ({ element }) => <Text>{element.attribs.alt}</Text> } },
  );
  expect(lines(container)).toEqual(['a b  ⚓ ', 'Boat']);
});

test('callers can leave out and change elements before they are drawn', () => {
  const { container } = show('<p>one</p><table><tr><td>two</td></tr></table><i>three</i><i>four</i>', {
    ignoredDomTags: ['table'],
    // Matches the lower-case word, so it works only if nodes are left out before onText changes
    // them; in the other order "THREE" would still be there.
    ignoreDomNode: (node, parent) => node.type === 'text' && node.data === 'three' && parent.name === 'i',
    domVisitors: { onText: text => void (text.data = text.data.toUpperCase()) },
  });
  expect(lines(container)).toEqual(['ONE', 'FOUR']);
});

test('gaps in a text report what is written into them', () => {
  const heard: string[] = [];
  // An input is a silent tag, and survives here because a renderer for it is given.
  show('<p>Port is <input name="gap" value="l"> and red.</p>', {
    allowedAllTags: true,
    renderers: { input: inputRenderer((name, text) => heard.push(`${name}: ${text}`)) },
  });
  const field = screen.getByRole<HTMLInputElement>('textbox', { name: 'gap' });
  expect(field.value).toBe('l');
  fireEvent.change(field, { target: { value: 'left' } });
  // One entry means that the value the field starts with is not reported, only what is typed.
  expect(heard).toEqual(['gap: left']);
});

test('titles of options are drawn by the same rules', () => {
  register();
  // No renderer for videos is given here, so the element goes with everything in it, the spare
  // link included.
  const title =
    '<b>High</b> tide <video><source src="/a.mp4" type="video/mp4"><a href="/a">spare</a></video>';
  renderInApp(<AppRadios radios={[{ title }]} />);
  expect(screen.getByRole('radio').textContent?.trim()).toBe('High tide');
});

describe('embedded media', () => {
  // Loads the words and the video component once, before the tests below wait for frames to
  // appear.
  beforeAll(() => Promise.all([initLanguage(), import('../video/AppVideo')]));

  // Offers renderers for frames and sources as a screen does. The second argument stands for
  // whether that screen is in front, and 320 is the width that films get.
  const frameOf = (html: string, isFocused = true) => {
    const navigation = { isFocused: () => isFocused };
    const { container } = show(html, {
      allowedAllTags: true,
      renderers: {
        iframe: iframeRender('https://club.example', false, false, true),
        source: sourceRenderer(navigation, { bodyBg: '#fff' }, 320),
      },
    });
    return container;
  };

  test.each([
    { src: 'https://player.vimeo.com/video/76979871', shown: 'player.vimeo.com/video/76979871' },
    { src: 'https://www.youtube.com/embed/aqz-KE-bpKQ', shown: '"videoId":"aqz-KE-bpKQ"' },
  ])('a frame of $src is a video', async ({ src, shown }) => {
    // The two services are embedded differently: one by its address, the other by the id taken
    // from the end of the path.
    frameOf(`<iframe src="${src}"></iframe>`);
    const frame = await screen.findByTitle<HTMLIFrameElement>('Video');
    expect(frame.srcdoc).toContain(shown);
  });

  test.each([
    { width: '100%', shown: '300px' },
    { width: '50%', shown: '150px' },
    { width: '200', shown: '200px' },
  ])('a frame of width $width', ({ width, shown }) => {
    const html = `<iframe src="https://maps.example/harbour" width="${width}" height="90"></iframe>`;
    // The box is found by the height of 90 that the markup asks for, so the cases can differ in
    // width alone.
    const box = frameOf(html).querySelector<HTMLElement>('[style*="height: 90px"]');
    expect(box?.style.width).toBe(shown);
  });

  test('frames without an address, other kinds of files and other screens show nothing', () => {
    const audio = '<audio><source src="/a.ogg" type="audio/ogg"></audio>';
    // Covers a missing address, a script behind a blank and in mixed case, and a page inside the
    // address itself. Without "height" in the markup no box was reserved for a frame.
    for (const src of ['', ' JavaScript:alert(1)', 'data:text/html,<script>alert(1)</script>'])
      expect(frameOf(`<iframe src="${src}"></iframe>`).innerHTML).not.toContain('height');
    expect(frameOf('<video><source src="/a.webm" type="video/webm"></video>').textContent).toBe('');
    // The same sound that would be drawn on the screen in front is left out on one behind it.
    expect(frameOf(audio, false).innerHTML).not.toContain('height');
  });

  test.each([
    '<audio controls src="/a.mp3?_=1"></audio>',
    '<audio><source src="/a.flac"><source src="/a.mp3"><a href="/a.mp3">spare</a></audio>',
    '<audio><source src="/a" type="audio/mpeg; codecs=mp3"><source src="/a.mp3"></audio>',
  ])('a sound plays, however the text names it: %s', async html => {
    frameOf(html);
    const frames = await screen.findAllByTitle<HTMLIFrameElement>('Page');
    // A list with one entry also proves that there is one player: neither a second source nor the
    // spare link adds another.
    expect(frames.map(({ srcdoc }) => /type="([^"]*)"/.exec(srcdoc)?.[1])).toEqual(['audio/mpeg']);
  });

  test('a film gets a page of its size, and its address stays an address', async () => {
    frameOf(`<video><source src='/a"onerror="alert(1).mp4' type="video/mp4"></video>`);
    const frame = await screen.findByTitle<HTMLIFrameElement>('Page');
    // The height follows from 16 to 9: 320 / (16 / 9) = 180.
    expect(frame.srcdoc).toContain('width: 320px; height: 180px');
    // Parsing the page shows what a browser makes of the quotation mark. A search in the string
    // couldn't tell an attribute from the same letters inside an address.
    const page = new DOMParser().parseFromString(frame.srcdoc, 'text/html');
    expect(page.querySelector('video')?.getAttribute('onerror')).toBeNull();
    expect(page.querySelector('source')?.getAttribute('src')).toBe(
      'http://localhost/a"onerror="alert(1).mp4#t=0.001',
    );
  });
});

// The picture shrinks by half, so its height goes from 100 to 50. A frame is stretched from 1 to
// the full width, percentages stay, and a paragraph isn't touched at all.
test.each<{ name: string; attribs: Record<string, string>; fitted: object }>([
  {
    name: 'iframe',
    attribs: { width: '1', style: 'position: absolute; top: 0' },
    fitted: { width: '320', height: '180', style: 'top: 0' },
  },
  { name: 'img', attribs: { width: '640', height: '100' }, fitted: { width: '320', height: '50' } },
  { name: 'img', attribs: { width: '100%' }, fitted: { width: '100%' } },
  { name: 'p', attribs: { width: '640' }, fitted: { width: '640' } },
])('fits $name into a column', ({ name, attribs, fitted }) => {
  // The tempering writes into the attributes, so it gets a copy and the table of cases stays as it
  // is.
  const element = { name, attribs: { ...attribs } };
  elementDomTempering(320)(element);
  expect(element.attribs).toEqual(fitted);
});

// Letters are 10 wide here and each column has 8 of padding. The long words have 13 and 10
// letters, 230 + 16 = 246; the expected 252 is more because wide letters count for more. Were
// breaks ignored, "MonTueWed" and "ab" would need 98 + 28 = 126 and not fit into 100.
test.each([
  { what: 'fills the width', available: 300, cells: ['a', 'bb'], sum: 300 },
  { what: 'breaks long texts', available: 200, cells: ['one two three four five six', 'x'], sum: 200 },
  {
    what: 'never breaks words, and knows wide letters',
    available: 100,
    cells: ['harbourmaster', 'lighthouse'],
    sum: 252,
  },
  {
    what: 'has lines in its cells',
    available: 100,
    cells: ['Mon<br>Tue<br>Wed', '<p>a</p><p>b</p>'],
    sum: 100,
  },
  { what: 'leaves pictures room', available: 100, cells: ['<img width="640">', 'x'], sum: 136 },
])('a table $what', ({ available, cells, sum }) => {
  const html = `<table><tr>${cells.map(cell => `<td>${cell}</td>`).join('')}</tr></table>`;
  const table = readTable(parseHtml(html, openSanitiser).children[0] as HtmlElement);
  const widths = columnWidths(table, available, 10, 8);
  // Widths are fractions, so their sum is rounded before it is compared.
  expect(Math.round(widths.reduce((all, width) => all + width, 0))).toBe(sum);
});

test('cells keep their columns beside cells of several rows', () => {
  const html = '<table><tr><td rowspan="2">a<td>b<tr><td>c<td>d</table>';
  const { rows, columnCount } = readTable(parseHtml(html, openSanitiser).children[0] as HtmlElement);
  // The first cell reaches into the second row and holds column 0 there, so "c" starts at 1 and
  // "d" makes a third column.
  expect(rows.map(row => row.map(({ column }) => column))).toEqual([
    [0, 1],
    [1, 2],
  ]);
  expect(columnCount).toBe(3);
});
