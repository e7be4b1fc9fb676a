import {
  contrastOf,
  ICON_CONTRAST,
  labelled,
  readableOn,
  shadeColor,
  shadeColorForBackground,
  TEXT_CONTRAST,
} from '@/common/colors';

import type { BrandingStyles } from '../build/types';
import { fixedColors } from './fixedColors';

type Branding = BrandingStyles['colors'];

/** Cards and fields have no other edge than their ground: one that is the page's own becomes a little stronger. */
function withTwoGrounds(colors: Branding): Branding {
  const { bodyBg, bodyFrontBg, textColor } = colors;
  const areAlike = contrastOf(bodyBg, bodyFrontBg) < 1.02;
  return areAlike
    ? { ...colors, bodyBg: shadeColorForBackground(textColor ?? '#000000', bodyFrontBg, 0.05) }
    : colors;
}

/** Colours that screens read though a site may not send them. */
export function withFallbacks(branding: Branding) {
  const colors = withTwoGrounds(branding);
  const fallbacks = {
    authBgColor: colors.bodyFrontBg,
    regBgColor: colors.bodyFrontBg,
    authFieldBgColor: colors.bodyBg,
    regFieldBgColor: colors.bodyBg,
    authTextColor: readableOn(colors.headingsColor ?? '', colors.authBgColor ?? colors.bodyFrontBg),
    regTextColor: readableOn(colors.headingsColor ?? '', colors.regBgColor ?? colors.bodyFrontBg),
    authFieldTextColor: colors.textColor,
    regFieldTextColor: colors.textColor,
    authButtonBgColor: colors.primaryButtonBg,
    regButtonBgColor: colors.primaryButtonBg,
    authButtonTextColor: colors.primaryButtonColor,
    regButtonTextColor: colors.primaryButtonColor,
    iapBenefitsCheckmark: colors.successColor,
    iapStatusCheckmark: colors.successColor,
    coursesLabelCompleted: colors.successColor,
    coursesLabelFree: colors.successColor,
    coursesLabelProgress: colors.primaryColor,
    coursesLabelStart: colors.primaryColor,
    coursesLabelNotEnrolled: colors.descTextColor,
    coverImageBg: colors.borderColor,
  };
  return { ...fallbacks, ...colors } as Palette;
}

type BrandingName =
  | 'bodyBg'
  | 'bodyFrontBg'
  | 'borderColor'
  | 'primaryColor'
  | 'headerBg'
  | 'headerColor'
  | 'headerIconColor'
  | 'bottomTabsBg'
  | 'bottomTabsColor'
  | 'bottomTabsActiveColor'
  | 'primaryButtonBg'
  | 'primaryButtonColor'
  | 'secondaryButtonBg'
  | 'secondaryButtonColor'
  | 'textColor'
  | 'headingsColor'
  | 'descTextColor'
  | 'descLightTextColor'
  | 'notifColor'
  | 'androidStatusBgColor'
  | 'authBgColor'
  | 'regBgColor'
  | 'authFieldBgColor'
  | 'regFieldBgColor'
  | 'authTextColor'
  | 'regTextColor'
  | 'authFieldTextColor'
  | 'regFieldTextColor'
  | 'authButtonBgColor'
  | 'regButtonBgColor'
  | 'authButtonTextColor'
  | 'regButtonTextColor'
  | 'iapBenefitsCheckmark'
  | 'iapStatusCheckmark'
  | 'coursesLabelCompleted'
  | 'coursesLabelFree'
  | 'coursesLabelProgress'
  | 'coursesLabelStart'
  | 'coursesLabelNotEnrolled'
  | 'coverImageBg';

/** The branding's colours; a site may add others. */
export type Palette = Readonly<Record<BrandingName, string>> & {
  readonly contentLoaderColor?: string;
  readonly [other: string]: string | undefined;
};

type Grounds = Pick<Palette, 'bodyBg' | 'bodyFrontBg'>;

/** Pages and the cards on them have the two grounds; most texts stand on either. */
const onPages = (color: string, { bodyBg, bodyFrontBg }: Grounds, contrast = TEXT_CONTRAST) =>
  readableOn(readableOn(color, bodyBg, contrast), bodyFrontBg, contrast);

/** A colour let through to the given part, as far as it can still be read. */
export const faintOnPages = (color: string, strength: number, grounds: Grounds, contrast = TEXT_CONTRAST) =>
  onPages(shadeColorForBackground(color, grounds.bodyFrontBg, strength), grounds, contrast);

/** Letters in the colour also stand on a weak tint of itself, as on chosen chips. */
export function onPagesAndTint(color: string, strength: number, grounds: Grounds): string {
  const readable = onPages(color, grounds);
  const tint = shadeColorForBackground(readable, grounds.bodyFrontBg, strength);
  return readableOn(readable, tint, TEXT_CONTRAST * 1.05); // the tint follows a little
}

/**
 * Sites choose their colours one by one and seldom look at the pairs: letters and icons that would be lost on
 * their ground become darker or lighter. Texts of the sign-in stay, as a picture may lie below them.
 */
export function withReadableColors(colors: Palette): Palette {
  const { bodyBg, bodyFrontBg } = colors;
  const text = (color: string) => onPages(color, { bodyBg, bodyFrontBg });
  const header = labelled(colors.headerBg, colors.headerColor);
  const primaryButton = labelled(colors.primaryButtonBg, colors.primaryButtonColor);
  const secondaryButton = labelled(colors.secondaryButtonBg, colors.secondaryButtonColor);
  const authButton = labelled(colors.authButtonBgColor, colors.authButtonTextColor);
  const regButton = labelled(colors.regButtonBgColor, colors.regButtonTextColor);
  return {
    ...colors,
    textColor: text(colors.textColor),
    headingsColor: text(colors.headingsColor),
    descTextColor: text(colors.descTextColor),
    descLightTextColor: text(colors.descLightTextColor),
    primaryColor: onPagesAndTint(colors.primaryColor, 0.1, colors),
    notifColor: onPagesAndTint(colors.notifColor, 0.2, colors),
    headerBg: header.backgroundColor,
    headerColor: header.color,
    headerIconColor: readableOn(colors.headerIconColor, header.backgroundColor),
    bottomTabsColor: readableOn(colors.bottomTabsColor, colors.bottomTabsBg),
    bottomTabsActiveColor: readableOn(colors.bottomTabsActiveColor, colors.bottomTabsBg),
    primaryButtonBg: primaryButton.backgroundColor,
    primaryButtonColor: primaryButton.color,
    secondaryButtonBg: secondaryButton.backgroundColor,
    secondaryButtonColor: secondaryButton.color,
    authButtonBgColor: authButton.backgroundColor,
    authButtonTextColor: authButton.color,
    regButtonBgColor: regButton.backgroundColor,
    regButtonTextColor: regButton.color,
    authFieldTextColor: readableOn(colors.authFieldTextColor, colors.authFieldBgColor),
    regFieldTextColor: readableOn(colors.regFieldTextColor, colors.regFieldBgColor),
    iapBenefitsCheckmark: onPagesAndTint(colors.iapBenefitsCheckmark, 0.2, colors),
    iapStatusCheckmark: text(colors.iapStatusCheckmark),
  };
}

/** The app's own colours as they are seen on the site's grounds. */
export function fixedColorsOn(colors: Palette): typeof fixedColors {
  const { xProfileTextColor, xProfileMetaTextColor, successColor, warningColor, errorTextColor } =
    fixedColors;
  const isLost = (color: string) => contrastOf(color, colors.bodyFrontBg) < ICON_CONTRAST;
  return {
    ...fixedColors,
    xProfileTextColor: isLost(xProfileTextColor) ? colors.textColor : xProfileTextColor,
    xProfileMetaTextColor: isLost(xProfileMetaTextColor)
      ? colors.descTextColor
      : onPages(xProfileMetaTextColor, colors),
    successColor: onPages(successColor, colors),
    warningColor: onPages(warningColor, colors),
    errorTextColor: onPages(errorTextColor, colors),
    greyColor: shadeColor(colors.textColor, 0.33),
  };
}

/** Fields stand out from the header, as far as their letters allow. */
function fieldInHeader(letters: string, headerBg: string, strength: number, hint: number) {
  const grounds = [strength, strength / 2, 0].map(part => shadeColorForBackground(letters, headerBg, part));
  const ground = grounds.find(each => contrastOf(letters, each) >= TEXT_CONTRAST) ?? headerBg;
  return { ground, placeholder: readableOn(shadeColorForBackground(letters, headerBg, hint), ground) };
}

export const derivedColorsOf = (
  colors: Palette,
  dark = fieldInHeader('#000000', colors.headerBg, 0.1, 0.6),
  light = fieldInHeader('#FFFFFF', colors.headerBg, 0.2, 0.8),
) => ({
  headerRestingColor: readableOn(
    shadeColorForBackground(colors.headerIconColor, colors.headerBg, 0.5),
    colors.headerBg,
    ICON_CONTRAST,
  ), // of words in the bar that can't be pressed yet
  searchColor: shadeColor('#000000', 0.9),
  searchPlaceholderColor: dark.placeholder,
  searchBgColor: dark.ground,
  lightSearchColor: shadeColor('#FFFFFF', 0.95),
  searchPlaceholderLightColor: light.placeholder,
  lightSearchBg: light.ground,
  authBg: colors.authBgColor,
  regBg: colors.regBgColor,
  linkColor: colors.primaryColor,
  lightTextColor: colors.descLightTextColor,
  linkArrowColor: shadeColor(colors.primaryColor, 0.45),
  iconsColor: faintOnPages(colors.textColor, 0.33, colors, ICON_CONTRAST),
  coursesBg: colors.bodyBg,
  highlightColor: colors.primaryColor,
  filterBottomSheetBg: colors.bodyBg,
  textIconColor: faintOnPages(colors.textColor, 0.5, colors, ICON_CONTRAST),
  placeholderColor: faintOnPages(colors.textColor, 0.5, colors),
  softGround: shadeColor(colors.textColor, 0.05), // of bubbles, waiting rows and pictures on their way
  markedGround: shadeColor(colors.textColor, 0.15),
  iapBenefitsCheckmarkBg: shadeColor(colors.iapBenefitsCheckmark, 0.2),
});

/** Of the fields in which members sign in and up. */
export function inputColorsOf(
  colors: Palette,
  ofCustomer: Readonly<Record<string, string | undefined>> | null,
) {
  const { textColor } = colors;
  return {
    inputPlaceholderColor: ofCustomer?.inputPlaceholderColor || faintOnPages(textColor, 0.28, colors),
    inputBorderColor: ofCustomer?.inputBorderColor || shadeColor(textColor, 0.12),
    inputFocusBorderColor: ofCustomer?.inputFocusBorderColor || textColor,
    inputIconColor: ofCustomer?.inputIconColor || faintOnPages(textColor, 0.28, colors, ICON_CONTRAST),
  };
}
