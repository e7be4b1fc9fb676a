/** Colours that no branding changes. */
export const WHITE_COLOR = '#FFFFFF';
/**
 * The constants must stand above fixedColors, which reads them while the module loads. A new value
 * here reaches both direct imports and the theme.
 */
export const PALE_WHITE_COLOR = '#EDEEF2';
export const BLACK_COLOR = '#000000';
export const DARK_BLUE_COLOR = '#122b46';
/**
 * Translucent, so the result depends on the ground: over white it comes out near #ABABAB, over
 * black it can't be seen.
 */
export const GREY_COLOR = 'rgba(0,0,0,0.33)';
/**
 * The reverse for dark grounds: about #545454 over black, invisible over white.
 */
export const LIGHT_WHITE_COLOR = 'rgba(255,255,255,0.33)';
export const MEDIUM_WHITE_COLOR = 'rgba(255,255,255,0.7)';
export const DARK_GREY_COLOR = 'rgba(0,0,0,0.55)';
/**
 * Over white this is nearly PALE_WHITE_COLOR, about rgb(237, 238, 243), but it tints a coloured
 * ground instead of covering it.
 */
export const LIGHT_GREY_COLOR = 'rgba(70,89,135,0.10)';
/**
 * Its contrast on white is about 2 to 1, less than the 4.5 that globalStyle.test.ts asks of the
 * built successColor on a page.
 */
export const SUCCESS_COLOR = '#10D639';
/**
 * A branding's own warningColor must not replace the built one; globalStyle.test.ts holds to that.
 */
export const WARNING_COLOR = '#FF3B30';
export const ERROR_TEXT_COLOR = '#A84B46';
export const XPROFILE_TEXT_COLOR = '#080808';
export const XPROFILE_META_TEXT_COLOR = '#787E8B';
export const FILTER_BG = 'rgba(98, 100, 151, 0.11)';
/**
 * Not in fixedColors, and neither is HEADER_BORDER_COLOR: code that wants them has to import them.
 */
export const LIST_HEADER_BG = '#F9F9F9';
export const TAG_BACKGROUND = '#F7F8F9';
export const BORDER_COLOR_ALT = '#c6c6c8';
export const INPUT_BORDER_COLOR_ALT = '#95A0AC';
export const OPTIONS_INACTIVE_COLOR = '#C3C5CA';
/**
 * Over white about rgb(188, 188, 189); a darker header makes the line darker, too.
 */
export const HEADER_BORDER_COLOR = 'rgba(87, 87, 91,0.4)';
export const DEFAULT_BLOCK_BUTTON_BACKGROUND_COLOR = '#32383B';
export const SHADOW_TEXT = 'rgba(0, 0, 0, 0.4)';
export const SHADOW = 'rgba(0, 0, 0, 0.05)';
export const FX_DARK_COLOR = '#333659';
export const FX_SIGNATURE_ORANGE_COLOR = '#df613c';

/** The ones that screens read from the theme. */
export const fixedColors = {
  shadow: SHADOW,
  shadowText: SHADOW_TEXT,
  xProfileTextColor: XPROFILE_TEXT_COLOR,
  xProfileMetaTextColor: XPROFILE_META_TEXT_COLOR,
  filterBg: FILTER_BG,
  whiteColor: WHITE_COLOR,
  paleWhiteColor: PALE_WHITE_COLOR,
  blackColor: BLACK_COLOR,
  darkBlueColor: DARK_BLUE_COLOR,
  greyColor: GREY_COLOR,
  lightWhite: LIGHT_WHITE_COLOR,
  mediumWhite: MEDIUM_WHITE_COLOR,
  darkGreyColor: DARK_GREY_COLOR,
  lightGreyColor: LIGHT_GREY_COLOR,
  successColor: SUCCESS_COLOR,
  errorTextColor: ERROR_TEXT_COLOR,
  warningColor: WARNING_COLOR,
  tagBackground: TAG_BACKGROUND,
  borderColorAlt: BORDER_COLOR_ALT,
  inputBorderColorAlt: INPUT_BORDER_COLOR_ALT,
  optionsInactiveColor: OPTIONS_INACTIVE_COLOR,
  defaultBlockButtonBackgroundColor: DEFAULT_BLOCK_BUTTON_BACKGROUND_COLOR,
  fxDarkColor: FX_DARK_COLOR,
  fxSignatureOrangeColor: FX_SIGNATURE_ORANGE_COLOR,
};

/** Markers in the quiz's question navigator. */
export const quizLabelColors = {
  currentLabel: '#235af3',
  reviewLabel: '#ED9615',
  answeredLabel: '#a1b6c9',
  correctLabel: '#00c349',
  incorrectLabel: '#f11414',
};

/** The rings of quiz results. */
export const quizResultColors = {
  passed: '#5DD27A',
  failed: '#ED413E',
  highScore: '#1AC13C',
  lowScore: '#E80C42',
};

/** They lie over everything, so their grounds are solid. */
export const toastColors = {
  plain: { backgroundColor: '#282a30', color: '#ffffff' },
  success: { backgroundColor: '#1f7a3d', color: '#ffffff' },
  error: { backgroundColor: '#ffcecb', color: '#8c1f1b' },
  warning: { backgroundColor: '#fdf0dc', color: '#8a5207' },
};
