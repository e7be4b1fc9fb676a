/*
 * Checks the whole set of styles that a branding produces: names, sizes, faces, direction,
 * colours, contrast and a customer's changes. Most tests lay a few values over the build's own
 * branding, build a set and look at single entries. The customer's look, the font manager and the
 * platform's answers are shared between tests, so they are put back after each one.
 */
import { contrastOf, shadeColorForBackground } from '@/common/colors';
import { platformTest } from '@/platform/testing/observe';

import { staticConfig } from '../build/staticConfig';
import { FontManager } from '../fonts/FontManager';
import { provideCustomerLook } from './customerLook';
import { buildGlobalStyles, globalStyle } from './globalStyle';
import { sampleBrands } from './sampleBrands';

// as on phones
jest.mock('@/platform/texts', () => jest.requireActual<object>('../../platform/texts/index.ts'));

const { colors, typography } = staticConfig.styles;
/**
 * Makes new objects at each call, which the last tests need to tell one branding from another with
 * the same content.
 */
const branding = (roles: object = {}, others: Record<string, string> = {}) => ({
  colors: { ...colors, ...others },
  typography: { ...typography, ...roles },
});
const scaled = (scale: number) => ({ family: 'Default', scale });

/**
 * A name that the colours lack is dropped silently, so whoever renames a colour has to rename it
 * in the lists below, or it is no longer checked.
 */
const pick = (colors: object, names: readonly string[]) =>
  Object.fromEntries(Object.entries(colors).filter(([name]) => names.includes(name)));

const untouched = {
  inputColors: null,
  customColors: {},
  filterContentCss: (css: string) => css,
  applyStyles: <S>(styles: S) => styles,
};
/**
 * Lays the given hooks over ones that change nothing, so a test names only what differs.
 */
const withCustomer = (look: object) => provideCustomerLook(() => ({ ...untouched, ...look }));

/**
 * Held here because one test assigns its own function to the manager, which no reset of the
 * platform would undo.
 */
const usualFaces = FontManager.createFontStyles;
afterEach(() => {
  platformTest.reset();
  withCustomer({});
  FontManager.createFontStyles = usualFaces;
});

test('every named style exists', () => {
  const { global } = buildGlobalStyles(branding());
  const names = Object.keys(global);
  // 511 that customers' code may name, and two that only our own screens read
  expect(names).toHaveLength(511 + 2);
  // One name from each group: the customers' and our own screens'.
  expect(names).toEqual(expect.arrayContaining(['widget', 'headerFakeRight']));
  // Sixteen styles are empty but present, so code that names one finds an object and not
  // undefined.
  expect(Object.values(global).filter(style => Object.keys(style).length === 0)).toHaveLength(16);
});

test('sizes follow the scale of their role', () => {
  // A scale of 0 counts as none, so the text keeps its 16.
  expect(buildGlobalStyles(branding({ bodyText: scaled(0) })).global.text).toMatchObject({ fontSize: 16 });
  const { global, htmlContentCss, htmlCourseMaterials } = buildGlobalStyles(
    branding({ bodyText: scaled(120), appHeadings: scaled(150) }),
  );
  // Body sizes grow by 1.2, as from 16 to 19.2. Headings start at 26 times 1.5, which is 39: h1
  // doubles it to 78, h2 has 62.4 and h6 23.4, both cut to whole numbers. The line heights 24 and
  // 17 are whole numbers, while that of content keeps its fraction.
  expect(global).toMatchObject({
    text: { fontSize: 19.2 },
    xProfileNicename: { fontSize: 20.16 },
    messageExcerpt: { fontSize: 21.6, lineHeight: 24 },
    content: { lineHeight: 28.224 },
    notificationBoxText: { lineHeight: 17 },
    h1: { fontSize: 78 },
    h2: { fontSize: 62 },
    h6: { fontSize: 23 },
    appHeaderTitle: { fontSize: 20.4 },
  });
  expect(htmlContentCss).toContain('font-size: 19.2px');
  expect(htmlCourseMaterials).toContain('font-size: 18px');
});

test('a face brings its own weight; Android gives traditional Chinese taller lines', () => {
  // The face says normal, but its name says SemiBold; the name has to win with 600, even for
  // boldText.
  FontManager.createFontStyles = family => ({ fontFamily: `${family}-SemiBold`, fontWeight: 'normal' });
  const chinese = branding({ bodyText: { family: 'NotoSansTC', scale: 100 } });
  const { boldText, regularText } = buildGlobalStyles(chinese).global;
  expect(boldText).toMatchObject({ fontFamily: 'NotoSansTC-SemiBold', fontWeight: '600', lineHeight: 24 });
  expect(regularText.lineHeight).toBe(23); // 22.5
  // The system is read again for each new style, so a second build is enough and no module has to
  // be reloaded.
  platformTest.answer('device', 'os', 'ios');
  expect(buildGlobalStyles(chinese).global.boldText).not.toHaveProperty('lineHeight');
});

test('texts run the way the layout runs', () => {
  expect(buildGlobalStyles(branding()).global.text).not.toHaveProperty('writingDirection');
  platformTest.answer('languages', 'isRTL', true);
  const { text, activeText, contentText } = buildGlobalStyles(branding()).global;
  expect(text.writingDirection).toBe('rtl');
  // These two carry no direction of their own, even when the layout runs from right to left.
  expect([activeText, contentText].some(style => 'writingDirection' in style)).toBe(false);
});

test('branding changes its own colours, but neither warnings nor what follows the primary colour', () => {
  const set = buildGlobalStyles(
    branding(
      {},
      { primaryColor: '#123456', warningColor: '#000000', linkColor: '#000000', ofSite: '#abcdef' },
    ),
  );
  // The given linkColor loses to the primary colour and the given warningColor to the fixed one,
  // while a name that only the site knows passes through.
  expect(set.colors).toMatchObject({
    primaryColor: '#123456',
    linkColor: '#123456',
    warningColor: buildGlobalStyles(branding()).colors.warningColor,
    ofSite: '#abcdef',
    authButtonBgColor: set.colors.primaryButtonBg,
  });
  expect(set.global.deleteLink.color).toBe(set.colors.warningColor);
});

/**
 * The last one sets dark and middle grounds but no text colours, so readable letters have to be
 * worked out from the grounds.
 */
const brands = {
  'the build’s own': {},
  ...sampleBrands,
  'one that forgot the letters': { bodyBg: '#222222', bodyFrontBg: '#333333', headerBg: '#777777' },
};

test.each(Object.entries(brands))('everything can be read: %s', (_name, given) => {
  const { colors: c, global } = buildGlobalStyles(branding({}, given));
  const onPages = [c.bodyBg, c.bodyFrontBg];
  // Each entry is a ground, the texts on it and, where there are some, its icons. Both page
  // grounds get the full list, since a text may stand on either.
  const pairs: [ground: string, texts: object, icons?: object][] = [
    ...onPages.map((ground): [string, object, object] => [
      ground,
      {
        ...pick(c, ['textColor', 'headingsColor', 'descTextColor', 'descLightTextColor', 'placeholderColor']),
        ...pick(c, ['linkColor', 'successColor', 'warningColor', 'errorTextColor', 'notifColor']),
        ...pick(c, ['xProfileTextColor', 'xProfileMetaTextColor']),
        small: global.textSmall.color,
        empty: global.emptyDesc.color,
        section: global.sectionHeader.color,
        price: global.iapProductPrice.color,
      },
      pick(c, ['textIconColor', 'iconsColor', 'iapBenefitsCheckmark']),
    ]),
    [c.headerBg, pick(c, ['headerColor', 'headerIconColor']), pick(c, ['headerRestingColor'])],
    [c.bottomTabsBg, pick(c, ['bottomTabsColor', 'bottomTabsActiveColor'])],
    [c.primaryButtonBg, pick(c, ['primaryButtonColor'])],
    [c.secondaryButtonBg, pick(c, ['secondaryButtonColor'])],
    [c.authBgColor, pick(c, ['authTextColor'])],
    [c.authFieldBgColor, pick(c, ['authFieldTextColor'])],
    [c.authButtonBgColor, pick(c, ['authButtonTextColor'])],
    [shadeColorForBackground(c.primaryColor, c.bodyFrontBg, 0.1), pick(c, ['linkColor'])],
  ];
  // Texts need a contrast of at least 4.5, icons 3. Every miss is collected with its name, ground
  // and contrast, so one failing run shows them all.
  const lost = pairs.flatMap(([ground, texts, icons = {}]) =>
    [...Object.entries(texts).map(each => [...each, 4.5]), ...Object.entries(icons).map(each => [...each, 3])]
      .map(([name, color, least]) => ({ name, color, ground, least, contrast: contrastOf(color, ground) }))
      .filter(({ contrast, least }) => contrast < least),
  );
  expect(lost).toEqual([]);
});

test('a customer’s colours and styles', () => {
  withCustomer({
    customColors: { primaryColor: '#111111', sectionHeader: '#222222', currentLabel: '#333333' },
    inputColors: { inputBorderColor: '#444444' },
    // The pattern below ends with a dollar sign, so the customer's rule has to be the last in the
    // CSS, where it wins over equal ones before it.
    filterContentCss: (css: string) => `${css} p { margin: 0; }`,
    // A customer may turn a style into a list; the styles for HTML classes must still come out as
    // one flat object with both weight and letter spacing.
    applyStyles: (styles: Record<string, object>) => ({
      ...styles,
      boldText: [styles.boldText, { letterSpacing: 1 }],
    }),
  });
  const set = buildGlobalStyles(branding());
  // The customer's primaryColor takes effect, but the quiz's label stays fixed. Of the input
  // colours only the border was given, so the focused border falls back to the text colour.
  expect(set.colors).toMatchObject({
    primaryColor: '#111111',
    currentLabel: '#235af3',
    authInputColors: { inputBorderColor: '#444444', inputFocusBorderColor: colors.textColor },
  });
  expect(set.global.link.color).toBe(set.colors.linkColor);
  // The overlay takes its ground from the customer's sectionHeader colour.
  expect(set.global.overlay.backgroundColor).toBe('#222222');
  expect(set.htmlContentCss).toMatch(/p \{ margin: 0; \}$/);
  expect(set.classesStyles['fx-post-title']).toMatchObject({
    fontWeight: '700',
    letterSpacing: 1,
    fontSize: 15,
  });
});

test('the latest branding’s set is kept', () => {
  const [a, b] = [branding(), branding()];
  const first = globalStyle(a);
  expect(globalStyle(a)).toBe(first);
  expect(globalStyle(b)).not.toBe(first);
  // Only one set is kept, and brandings are told apart by identity: b has pushed out a's set, so a
  // is built anew.
  expect(globalStyle(a)).not.toBe(first);
  // The name and the number lead to the same shared record, not just to equal ones.
  expect(first.baseFontStyle('regular')).toBe(first.baseFontStyle(16));
});

// The spelling counts, with its semicolon and space: the same rule written otherwise would no
// longer be found.
test('a screen that lets its page scroll finds the text that it takes out', () =>
  expect(buildGlobalStyles(branding()).htmlStylesCss).toContain(';overflow: hidden'));
