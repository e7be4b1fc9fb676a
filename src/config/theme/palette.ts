import { shadeColor, shadeColorForBackground } from '@/common/colors';

import type { BrandingStyles } from '../build/types';
import { fixedColors } from './fixedColors';

type Branding = BrandingStyles['colors'];

/** Colours that screens read though a site may not send them. */
export function withFallbacks(colors: Branding) {
  const fallbacks = {
    authBgColor: colors.bodyFrontBg,
    regBgColor: colors.bodyFrontBg,
    authFieldBgColor: colors.bodyBg,
    regFieldBgColor: colors.bodyBg,
    authTextColor: colors.headingsColor,
    regTextColor: colors.headingsColor,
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

export const derivedColorsOf = (colors: Palette) => ({
  searchColor: shadeColor('#000000', 0.9),
  searchPlaceholderColor: shadeColorForBackground('#000000', colors.headerBg, 0.6),
  searchBgColor: shadeColorForBackground('#000000', colors.headerBg, 0.1),
  lightSearchColor: shadeColor('#FFFFFF', 0.95),
  searchPlaceholderLightColor: shadeColorForBackground('#FFFFFF', colors.headerBg, 0.8),
  lightSearchBg: shadeColorForBackground('#FFFFFF', colors.headerBg, 0.2),
  authBg: colors.authBgColor,
  regBg: colors.regBgColor,
  linkColor: colors.primaryColor,
  lightTextColor: colors.descLightTextColor,
  linkArrowColor: shadeColor(colors.primaryColor, 0.45),
  iconsColor: fixedColors.greyColor,
  coursesBg: colors.bodyBg,
  highlightColor: colors.primaryColor,
  filterBottomSheetBg: colors.bodyBg,
  textIconColor: shadeColor(colors.textColor, 0.5),
  placeholderColor: shadeColor(colors.textColor, 0.5),
  iapBenefitsCheckmarkBg: shadeColor(colors.iapBenefitsCheckmark, 0.2),
});

/** Of the fields in which members sign in and up. */
export function inputColorsOf(
  { textColor }: Palette,
  ofCustomer: Readonly<Record<string, string | undefined>> | null,
) {
  return {
    inputPlaceholderColor: ofCustomer?.inputPlaceholderColor || shadeColor(textColor, 0.28),
    inputBorderColor: ofCustomer?.inputBorderColor || shadeColor(textColor, 0.12),
    inputFocusBorderColor: ofCustomer?.inputFocusBorderColor || textColor,
    inputIconColor: ofCustomer?.inputIconColor || shadeColor(textColor, 0.28),
  };
}
