/*
 * Builds the named styles for screen headers, the bars that stand in for them, and the buttons of
 * the app. Shapes that recur, such as the slot at a header's edge or the standard button, are set
 * up once and then spread into the entries, which add their colour or side afterwards. The bar
 * heights come from the shared dimensions, so a header and the offset of the content below it
 * agree. Window width and platform are read during the call, and the table keeps those values
 * until it is built again.
 */
import { device } from '@/platform/device';

import { FontManager } from '../../fonts/FontManager';
import { BARHEIGHT, GUTTER, HEADERHEIGHT, NAV_HEIGHT, TOUCH_SIZE } from '../dimensions';
import { FontWeights } from '../fontWeights';
import { windowSize } from '../windowSize';
import { type Styler, table } from './styler';

/** Screen headers, navigation bars and buttons. */
export function headerStyles({
  c,
  text,
  fonts,
  typography,
  tint,
  uncoloured,
  hairline,
  square,
  row,
  center,
  plain,
}: Styler) {
  // Decides two entries: the top padding of scrollHeaderContainer and the size of
  // loadMoreButtonText, 16 here against 17 elsewhere. Where it is false, spreading the false value
  // adds no key, so the container then has no paddingTop at all.
  const isAndroid = device.os === 'android';
  // Pins an element to the top edge and both sides but leaves the bottom open, so the entry that
  // spreads it must set a height, as fakeBar does with NAV_HEIGHT.
  const absoluteTop = { position: 'absolute', top: 0, start: 0, end: 0 } as const;
  // Top and bottom at 0 make the slot as tall as the header, and the minimum width keeps a small
  // icon easy to hit. It names no side: headerButtonLeft adds start and headerButtonRight adds
  // end, which swap places in right-to-left languages, where left and right would stay put.
  const headerSlot = {
    position: 'absolute',
    top: 0,
    bottom: 0,
    minWidth: TOUCH_SIZE,
    justifyContent: 'center',
  } as const;
  // The common shape of the four full-size buttons; each adds its background after the spread.
  // Content is centred on both axes, so buttonSecondary can switch to a row and its icon and label
  // still sit in the middle. Changing the height or radius here changes all four together.
  const button = { ...center, height: 46, borderRadius: 12, paddingHorizontal: 16 } as const;
  // Pushes content down by the same sum that fakeHeader takes as its minimum height, so the two
  // must change together. With a bar of 20 and a header of 44, say, both come to 64. Three entries
  // hold this one object, and an edit in place would reach all of them.
  const belowHeader = { marginTop: HEADERHEIGHT + BARHEIGHT };
  // Large titles go through the list header font rather than the body font, so they follow a
  // typography setting of their own. Both uses are bold, at 34 and 16.
  const headerTitleFont = (size: number, color: string) =>
    fonts.setListHeaderFont({ size, color, weight: FontWeights.bold });

  // The order within an entry matters: the shared part comes first, so later keys override it, as
  // justifyContent does after row. The plain labels pass undefined as size and therefore carry no
  // fontSize key, which leaves the size to the style they are combined with. Most round ends are
  // half the height, for example 38 and 19 in playButton, so change both numbers together. Widths
  // taken from the window are fractions of it: at 400 points headerCustomTitle may reach 156 and
  // headerText 80.
  return table({
    headerRightButton: {
      ...center,
      height: 28,
      minWidth: 63,
      borderRadius: 14,
      paddingHorizontal: 14,
      backgroundColor: c.headerIconColor,
    },
    headerRightButtonText: text(15, c.headerBg, 'bold'),
    reportHeaderTitle: text(17, c.headerColor, 'semiBold', { width: 200, textAlign: 'center' }),
    schedulePostHeaderTitle: text(17, c.headerColor, 'semiBold', { width: 200 }),
    textHeaderTitle: fonts.setFont({
      family: typography.appHeadings.family,
      size: 28,
      weight: FontWeights.semiBold,
      color: c.headingsColor,
    }),
    textHeaderTitleCodeVerification: {},
    textHeaderTitleForgotPassword: {},
    textHeaderMeta: text(13, c.descLightTextColor),
    textHeaderShortContent: text(15, c.descTextColor),
    textHeaderActionButton: text(16, c.headerIconColor, 'medium'),
    textSingleScreenTab: text(17, c.textColor, 'semiBold'),
    textGroupBreadCrumb: text(13, c.descLightTextColor, 'medium'),
    textItemSubtitle: text(13, c.descTextColor),
    screenTitle: text(20, c.headingsColor, 'bold'),
    iosStyleScreenTitle: headerTitleFont(34, c.headerColor),
    iosStyleScreenSubtitle: headerTitleFont(16, c.descLightTextColor),
    titleWithButton: { ...row, justifyContent: 'space-between' },
    screenDescription: text(15, c.descTextColor, 'regular', { width: 279, textAlign: 'center' }),
    screenMetas: { ...row, flexWrap: 'wrap' },
    screenMeta: text(13, c.descLightTextColor),
    screenHeaderBottom: { paddingHorizontal: GUTTER, paddingBottom: 12 },
    appHeaderTitle: fonts.setFont({
      family: typography.appHeaderTitle.family,
      size: 17,
      weight: FontWeights.semiBold,
      color: c.headerColor,
    }),
    header: { backgroundColor: c.headerBg },
    headerTransparent: { backgroundColor: 'transparent' },
    headerBorder: { borderBottomWidth: hairline, borderBottomColor: c.borderColor },
    headerLogo: { height: 30, width: 120 },
    headerCustomTitle: { marginHorizontal: 16, maxWidth: windowSize().width * 0.39 },
    headerButtonLeft: { ...headerSlot, start: 0 },
    headerButtonRight: { ...headerSlot, end: 0, alignItems: 'center' },
    headerTitle: text(17, c.headerColor, 'semiBold'),
    headerText: text(17, c.headerIconColor, 'medium', { maxWidth: windowSize().width * 0.2 }),
    headerTextButton: text(16, c.headerIconColor, 'regular'),
    headerTextButtonLeft: { marginStart: GUTTER },
    headerTextButtonRight: { marginEnd: GUTTER },
    headerLeft: { ...row, justifyContent: 'flex-start' },
    headerRight: { ...row, justifyContent: 'flex-end' },
    scrollHeaderContainer: {
      flex: 1,
      backgroundColor: c.bodyFrontBg,
      ...(isAndroid && { paddingTop: NAV_HEIGHT }),
    },
    fakeHeader: { backgroundColor: c.headerBg, minHeight: HEADERHEIGHT + BARHEIGHT, paddingTop: BARHEIGHT },
    fakeBar: { ...absoluteTop, height: NAV_HEIGHT, width: '100%', backgroundColor: c.headerBg },
    fakeHeaderOffset: belowHeader,
    fakeHeaderForgotPassword: belowHeader,
    fakeHeaderCodeVerification: belowHeader,
    fakeBarOffset: { marginTop: BARHEIGHT },
    fakeHeaderFix: { paddingTop: 0 },

    viewAsSwitchButton: {
      ...center,
      height: 32,
      borderRadius: 16,
      paddingHorizontal: 14,
      backgroundColor: c.secondaryButtonBg,
    },
    viewAsSwitchButtonLabel: plain(undefined, c.secondaryButtonColor, 'semiBold'),
    loadMoreButton: {
      ...center,
      minHeight: 40,
      borderRadius: 20,
      paddingHorizontal: 20,
      backgroundColor: c.primaryButtonBg,
    },
    loadMoreButtonText: text(isAndroid ? 16 : 17, c.primaryButtonColor, 'medium'),
    primaryButtonColor: plain(undefined, c.primaryButtonColor),
    primaryButtonColorText: uncoloured(16, 'bold'),
    buttonLabel: text(16, c.secondaryButtonColor, 'semiBold'),
    singleScreenActionButton: {
      ...center,
      height: 28,
      borderRadius: 18.5,
      paddingHorizontal: 14,
      backgroundColor: c.whiteColor,
    },
    button: { ...button, backgroundColor: c.primaryButtonBg },
    buttonSecondary: { ...button, flexDirection: 'row', backgroundColor: c.secondaryButtonBg },
    buttonPrimaryLabel: text(16, c.primaryButtonColor, 'bold'),
    buttonSecondaryLabel: text(16, c.secondaryButtonColor, 'bold'),
    buttonText: text(16, c.secondaryButtonColor, 'medium'),
    listButton: { ...row, height: 50 },
    roundButton: { ...center, height: 38, borderRadius: 19, paddingHorizontal: 16 },
    playButton: { ...center, ...square(38), borderRadius: 19, borderWidth: 1.2, borderColor: c.whiteColor },
    primaryButtonContainer: { ...button, backgroundColor: c.primaryButtonBg },
    secondaryButtonContainer: { ...button, backgroundColor: c.secondaryButtonBg },
    primaryButtonLabel: plain(undefined, c.primaryButtonColor),
    secondaryButtonLabel: plain(undefined, c.secondaryButtonColor),
    footerButton: { ...center, height: 48, backgroundColor: c.bodyFrontBg },
    buttonInner: { ...row, justifyContent: 'center' },
    actionButtonWrap: {
      ...row,
      minHeight: 48,
      borderBottomWidth: hairline,
      borderBottomColor: c.borderColor,
    },
    wrappedButton: {
      ...center,
      height: FontManager.applyFontHeightAdjustment(30, 'bodyText'),
      borderRadius: 15,
      paddingHorizontal: 14,
      backgroundColor: c.secondaryButtonBg,
    },
    wrappedIconButton: {
      ...center,
      ...square(48),
      borderRadius: 24,
      backgroundColor: tint(c.whiteColor, 0.18),
    },
    wrappedIconButtonHighlight: {
      ...center,
      ...square(48),
      borderRadius: 24,
      backgroundColor: c.primaryColor,
    },
    wrappedActionIcon: { ...center, ...square(32), borderRadius: 15 },
    actionIconText: text(13, c.textColor, 'medium'),
    wrappedTextButton: {
      ...center,
      height: FontManager.applyFontHeightAdjustment(28, 'bodyText'),
      minWidth: 50,
      borderRadius: 14,
      paddingHorizontal: 12,
    },
    wrappedTextButtonLabel: text(15, c.primaryColor, 'semiBold'),
    footerButtonFixed: { position: 'absolute', bottom: 0, start: 0, end: 0 },
    topButton: { borderBottomStartRadius: 0, borderBottomEndRadius: 0 },
    bottomButton: { borderTopStartRadius: 0, borderTopEndRadius: 0 },
  });
}
