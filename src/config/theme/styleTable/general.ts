/*
 * Turns one site's colours and typography into the named styles for containers, dividers, running
 * text, links, placeholders and widgets. The helpers come ready-made in the Styler argument. A few
 * values are worked out first because several entries share them or because they depend on the
 * platform, and then one large literal goes through the table helper. No state is kept here: each
 * call builds a new table from the colours, the font settings and the window width of that moment,
 * so a change in any of them shows only after another call.
 */
import { device } from '@/platform/device';

import { FontManager } from '../../fonts/FontManager';
import { fontFamilyMappingFunction } from '../../fonts/mapping';
import { GUTTER } from '../dimensions';
import { FontWeights } from '../fontWeights';
import { windowSize } from '../windowSize';
import { type Styler, table } from './styler';

/** Layout, running text, headings and links. */
export function generalStyles({
  c,
  text,
  heading,
  fonts,
  typography,
  uncoloured,
  tint,
  faint,
  hairline,
  row,
  overlayColor,
}: Styler) {
  // The branding gives its scale in percent, and a missing one counts as 100. Font sizes go
  // through the font setter, but a line height passed as an extra is spread over its result
  // untouched, so it has to be multiplied here. At 110 the factor is 1.1 and the line height of
  // emptyDesc becomes 20 * 1.1 = 22.
  const scale = (typography.bodyText.scale ?? 100) / 100;
  const { family } = typography.bodyText;
  // A bare font family for elements that bring their own size and colour. The name 'Default' is a
  // marker and goes through the mapping; other families are handed to FontManager at weight 400.
  // contentText and inputLabel hold this same object, so changing it in place would alter both.
  const face =
    family === 'Default'
      ? { fontFamily: fontFamilyMappingFunction(family) }
      : (FontManager.createFontStyles(family, { weight: 400 }) as object);
  // With all four edges at 0 the layer stretches over its parent without needing a width or
  // height. The opacity applies to the whole view, children included, on top of whatever
  // transparency overlayColor already has. The const assertion keeps 'absolute' a literal type; as
  // a plain string it would not fit a style.
  const cover = { position: 'absolute', top: 0, start: 0, end: 0, bottom: 0, opacity: 0.5 } as const;
  // Each heading level asks for the same size, colour and weight, so a difference between h1 and
  // h6 can come only from what the font setter makes of the tag. widgetTitle starts from the h5
  // result and adds flexShrink, which lets a long title give way inside a row.
  const tag = (headingTag: 'h1' | 'h2' | 'h3' | 'h4' | 'h5' | 'h6') =>
    fonts.setHeadingFont({
      headingTag,
      size: 26,
      color: c.headingsColor,
      weight: FontWeights.semiBold,
    });
  // Used by seeLink alone. It is the size before branding, since text still hands it to the font
  // setter.
  const linkSize = device.os === 'ios' ? 17 : 16;

  // The table helper returns this very object and only narrows its type, so a misspelt name is
  // caught where it is used. In text entries the fourth argument is spread last and wins over the
  // font's own fields. widgetProgressItemText shrinks on narrow windows and never grows: a width
  // of 378 gives 13 * 0.9 = 11.7, and from 420 on it stays 13. Its line height is rounded up, so
  // at scale 1 the 16.06 becomes 17. The entries row and linkWithArrow are one shared object.
  return table({
    shadow: {
      shadowColor: c.blackColor,
      shadowOpacity: 0.08,
      shadowRadius: 12,
      shadowOffset: { width: 0, height: 4 },
      elevation: 3,
    },
    shadowBelow: {
      shadowColor: c.blackColor,
      shadowOpacity: 0.06,
      shadowRadius: 6,
      shadowOffset: { width: 0, height: 3 },
      elevation: 2,
    },
    container: { flex: 1, backgroundColor: c.bodyFrontBg },
    listWrap: { flex: 1, backgroundColor: c.bodyFrontBg },
    dotSep: {
      width: 3,
      height: 3,
      borderRadius: 1.5,
      marginHorizontal: 6,
      backgroundColor: c.descLightTextColor,
    },
    bottomBorder: { borderBottomWidth: hairline, borderBottomColor: c.borderColor },
    topBorder: { borderTopWidth: hairline, borderTopColor: c.borderColor },
    borderTop: { borderTopWidth: hairline, borderTopColor: c.borderColor },
    avatarWrap: { marginEnd: 12 },
    listSeparator: { height: 22, backgroundColor: c.bodyBg },
    listSeparatorBordered: { height: hairline, backgroundColor: c.borderColor },
    separator: { height: hairline, backgroundColor: c.borderColor },
    roundBox: { borderRadius: 12, padding: 16, backgroundColor: c.bodyFrontBg },
    row,
    column: { flexDirection: 'column' },
    coverImage: { width: '100%', height: '100%' },
    overlay: { ...cover, backgroundColor: overlayColor },
    flexColumnCenter: { flex: 1, alignItems: 'center', justifyContent: 'center' },
    locked: { opacity: 0.4 },

    smallText: text(12, c.headingsColor),
    helperText: text(13, c.descLightTextColor),
    title: text(18, c.textColor),
    heading: heading(16, c.headingsColor, 'medium'),
    boldText: text(16, c.textColor, 'bold'),
    semiboldText: text(16, c.textColor, 'semiBold'),
    text: text(16, c.textColor),
    desc: text(16, c.descTextColor),
    textAlt: text(14, c.textColor),
    textAltMedium: text(14, c.textColor, 'medium'),
    textAltSemi: text(14, c.textColor, 'semiBold'),
    textMeta: text(13, c.descLightTextColor),
    textMetaSemiBold: text(14, c.descLightTextColor, 'semiBold'),
    regularText: text(15, c.textColor),
    countText: text(34, c.textColor),
    textSmall: text(14, faint(c.textColor, 0.64)),
    content: text(16, c.textColor, 'regular', { lineHeight: 23.52 * scale }),
    contentPlain: text(16, c.textColor),
    caption: text(16, c.descLightTextColor, 'regular', { textAlign: 'center', marginTop: 10 }),
    bigTitle: text(28, c.textColor, 'bold'),
    subtitle: text(14, c.primaryColor, 'medium'),
    contentText: face,
    inputLabel: face,

    textHtml: text(15, c.textColor),
    notificationHtml: text(15, c.textColor, 'medium'),
    activityHtml: text(16, c.textColor),
    activityHtmlrawtext: text(16, c.textColor),
    activityHtmlp: text(15, c.textColor),
    activityHtmla: text(15, c.textColor, 'semiBold'),
    linkContent: text(16, c.primaryColor),
    h1: tag('h1'),
    h2: tag('h2'),
    h3: tag('h3'),
    h4: tag('h4'),
    h5: tag('h5'),
    h6: tag('h6'),
    readMore: text(13, c.primaryColor, 'semiBold', { minWidth: 100 }),

    link: text(14, c.primaryColor),
    deleteLink: text(14, c.warningColor),
    cancelSearch: text(16, c.headerIconColor),
    seeLink: text(linkSize, c.primaryColor),
    linkRegular: text(16, c.primaryColor),
    linkArrow: { width: 10, height: 8 },
    linkArrowRight: { width: 10, height: 8 },
    linkWithArrow: row,
    linkMeta: text(13, c.primaryColor),

    emptyIcon: {
      height: 90,
      minWidth: 90,
      marginBottom: 24,
      opacity: 0.8,
      tintColor: tint(c.descLightTextColor, 0.4),
    },
    emptyTitle: text(20, c.descLightTextColor, 'semiBold', { textAlign: 'center' }),
    emptyDesc: text(15, faint(c.descLightTextColor, 0.4), 'regular', {
      lineHeight: 20 * scale,
      textAlign: 'center',
    }),
    placeholder: { borderRadius: 4, backgroundColor: tint(c.textColor, 0.08) },
    placeholderDark: { borderRadius: 4, backgroundColor: tint(c.headingsColor, 0.1) },
    placeholderDarkTin: { height: 9, borderRadius: 4.5, backgroundColor: tint(c.headingsColor, 0.1) },
    place: { borderRadius: 4, backgroundColor: tint(c.whiteColor, 0.15) },
    placeDark: { borderRadius: 4, backgroundColor: tint(c.headingsColor, 0.05) },
    placeDarkTin: { height: 9, borderRadius: 4.5, backgroundColor: tint(c.headingsColor, 0.05) },
    holderOneLine: { width: 100 },

    widget: { paddingVertical: 0 }, // the inner one has the room
    widgetItemTitle: uncoloured(17, 'semiBold'),
    widgetNotif: { paddingVertical: 12 },
    widgetInner: { paddingVertical: 25 },
    widgetHeader: {
      flexDirection: 'row',
      alignItems: 'flex-end',
      justifyContent: 'space-between',
      marginHorizontal: GUTTER,
      marginBottom: 18,
    },
    widgetContent: { marginHorizontal: GUTTER },
    widgetBorder: {
      marginHorizontal: GUTTER,
      borderBottomWidth: hairline,
      borderBottomColor: c.borderColor,
    },
    widgetNotifTitle: text(15, c.textColor, 'medium'),
    widgetItemDesc: text(13, c.descTextColor),
    widgetItemDescFat: text(13, c.textColor, 'medium'),
    widgetTitle: { ...tag('h5'), flexShrink: 1 },
    widgetSeeLink: { marginStart: 10 },
    widgetProgressItemText: text(13 * Math.min(windowSize().width / 420, 1), c.textColor, 'bold', {
      lineHeight: Math.ceil(11 * scale * 1.46),
    }),
    quickLinksContainer: {},
    courseDescriptionTitle: text(17, c.headingsColor, 'semiBold'),
    h5pTitle: text(18, c.secondaryButtonColor, 'semiBold', { backgroundColor: 'transparent' }),
    blockListItemContainer: { overflow: 'hidden' },
    blockListItemVisibleContainer: { overflow: 'visible', marginTop: -1 },
    blockScreenBlockWrap: { paddingHorizontal: GUTTER, paddingVertical: 8 },
    videoBlockContainer: { borderRadius: 10, overflow: 'hidden' },

    tabBarText: text(10, c.textColor),
    headerFakeRight: { width: 50 },
  });
}
