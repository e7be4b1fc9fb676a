/*
 * Tests how rich texts are shown: which ones count as markup, how a short one is held to its
 * lines, and when a long one is cut behind "Read more". The last group shares helpers: `draw`
 * renders with a limit of 300, and `shown` reads back the HTML string that the component hands to
 * its child. The language has to be set up first, since the buttons are found by their English
 * labels.
 */
import { act, fireEvent, screen } from '@testing-library/react';
import { Text } from 'react-native';

import { initI18n, t } from '@/config/languages/i18n';
import { globalStyle } from '@/config/theme/globalStyle';
import { createSimpleStore } from '@/store/configureStore';
import { renderInApp } from '@/testing/renderInApp';
import { ActionBottomSheetProvider } from '@/ui/actions/ActionBottomSheet';

import { previewOf, ReadMore, type ReadMoreProps } from './ReadMore';
import { isMarkup, RichHtmlText } from './RichHtmlText';

beforeAll(() => initI18n('en'));
const { global, colors } = globalStyle(createSimpleStore({}).getState().config.styles);

// A line break inside the paragraph or capitals in its tag are enough for a no. The last text has
// 60,000 signs and no closed tag, which would keep a pattern that backtracks busy for long.
test.each([
  { text: 'a < b and c > d', markup: false },
  { text: 'one<br>two', markup: true },
  { text: 'one<br />two', markup: true },
  { text: '<p class="x">one</p>', markup: true },
  { text: '<p class="x">one\ntwo</p>', markup: false },
  { text: '<P CLASS="x">one</P>', markup: false },
  { text: `${'<a '.repeat(20_000)}`, markup: false },
])('$text is markup: $markup', ({ text, markup }) => {
  expect(isMarkup(text)).toBe(markup);
});

test.each([
  { what: 'plain', richText: 'Tea &amp; cake <3', shown: 'Tea & cake <3' },
  {
    what: 'marked up',
    richText: '<p>Tea &amp; <a href="https://a.example">cake</a></p>',
    shown: 'Tea & cake',
  },
])('a short text, $what, keeps to its lines', ({ richText, shown }) => {
  const { container } = renderInApp(
    <RichHtmlText richText={richText} style={{ fontSize: 20 }} colors={colors} numberOfLines={2} />,
  );
  // On the web a native text is an element with dir="auto", and numberOfLines becomes its line
  // clamp.
  const line = container.querySelector<HTMLElement>('[dir="auto"]');
  expect(line?.textContent).toBe(shown);
  expect(line?.style).toMatchObject({ fontSize: '20px', WebkitLineClamp: '2' });
});

describe('read more', () => {
  // The props come last, so a test can override the limit and skipLoading. The test id tells the
  // text in place from the one in the sheet.
  const draw = (content: string, props: Partial<ReadMoreProps> = {}) =>
    renderInApp(
      <ActionBottomSheetProvider>
        <ReadMore content={content} size={300} skipLoading t={t} global={global} colors={colors} {...props}>
          {(html, isInSheet) => <Text testID={isInSheet ? 'sheet' : 'text'}>{html}</Text>}
        </ReadMore>
      </ActionBottomSheetProvider>,
    );
  const shown = () => screen.getByTestId('text').textContent;
  // Five signs a word: 70 words make 350 and 90 make 450, both beyond the limit.
  const words = (count: number) => 'abcd '.repeat(count);
  const card = `<div><div class="activity-link-preview-excerpt">${words(70)}</div></div>`;

  // Letters count as they are read: 299 times "&#8217;" is 2,093 signs of HTML but 299 letters, so
  // it stays whole. The limit itself, 300, is already too long.
  test.each<{ what: string; content: string; props?: Partial<ReadMoreProps>; label: boolean }>([
    { what: 'shorter than the limit', content: 'a'.repeat(299), label: false },
    { what: 'as long as the limit', content: 'a'.repeat(300), label: true },
    { what: 'long by its markup alone', content: `<p class="${words(70)}">a</p>`, label: false },
    { what: 'long by the way its signs are written', content: `${'&#8217;'.repeat(299)}`, label: false },
    { what: 'long by the preview of a link', content: `a${card}`, label: false },
    { what: 'longer than that preview', content: `${card}${words(70)}`, label: true },
    { what: 'with many pictures', content: `a${'<img src="/a.png">'.repeat(9)}`, label: true },
    { what: 'asked for as a whole', content: words(90), props: { renderFullContent: true }, label: false },
    { what: 'without a button', content: words(90), props: { showMoreButton: false }, label: false },
  ])('a text $what', ({ content, props, label }) => {
    draw(content, props);
    expect(Boolean(screen.queryByText('Read more'))).toBe(label);
    // Without a button the text may be cut though no label says so, hence the exception.
    if (!label && props?.showMoreButton !== false) expect(shown()).toBe(content);
  });

  test('unfolds and folds in place', () => {
    draw(words(90));
    const preview = shown();
    expect(preview?.length).toBe(300);
    fireEvent.click(screen.getByText('Read more'));
    expect(shown()).toBe(words(90));
    fireEvent.click(screen.getByText('Read less'));
    expect(shown()).toBe(preview);
  });

  test('opens a sheet with the whole text', async () => {
    // With a sheet the label is there even though showMoreButton is false.
    draw(words(90), { showModalOnMore: true, showMoreButton: false });
    const preview = shown();
    fireEvent.click(screen.getByText('Read more'));
    expect((await screen.findByTestId('sheet')).textContent).toBe(words(90));
    expect(shown()).toBe(preview);
  });

  test('the text comes a moment after its row', async () => {
    draw('abc', { skipLoading: false });
    expect(screen.queryByTestId('text')).toBeNull();
    // The text is due after one animation frame; act lets React finish the update before the
    // check.
    await act(() => new Promise(resolve => requestAnimationFrame(resolve)));
    expect(shown()).toBe('abc');
  });

  test('the preview is made of words', () => {
    const html =
      '<p style="color:red" class="a">Tea &amp; <b>more<script>x</script> &lt;tea&gt;</b><iframe src="x">y</iframe></p>';
    expect(previewOf(html, 100)).toBe('<p class="a">Tea &amp; <b>more &lt;tea&gt;</b></p>');
    // The "…" counts too, and "&amp;" is one letter: "Tea & m…" makes exactly 8.
    expect(previewOf(html, 8)).toBe('<p class="a">Tea &amp; <b>m…</b></p>');
    const icon = '<img src="/plus.png" width="20">';
    // "Press " uses up all 6 letters. The small icon after it still stays, the wide picture goes.
    expect(previewOf(`<p>Press ${icon}<img src="/boat.jpg" width="900"></p>`, 6)).toBe(
      `<p>Press ${icon}</p>`,
    );
  });
});
