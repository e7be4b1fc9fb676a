/*
 * Supplies the named styles for signing in, settings, searching and form fields, as one part of
 * the table that createTable merges. A few shapes used by several entries are prepared first,
 * together with the platform's text corrections, and are then spread into the entries that need
 * them. Sign-in and registration have their own colour names, which withFallbacks fills from the
 * general ones when a site sends none, so no entry has to handle a missing colour there.
 */
import { device } from '@/platform/device';

import { GUTTER } from '../dimensions';
import { type Styler, table } from './styler';

/** Signing in, forms and their fields. */
export function formStyles({
  c,
  text,
  uncoloured,
  heading,
  plain,
  tint,
  hairline,
  square,
  round,
  row,
  center,
}: Styler) {
  const isAndroid = device.os === 'android';
  // Android pads its font boxes and aligns input text differently, so letters would sit off centre
  // in a field. Elsewhere this stays undefined, which adds nothing when spread.
  const centredOnAndroid = isAndroid
    ? ({ includeFontPadding: false, textAlignVertical: 'center' } as const)
    : undefined;
  // Shared by the sign-in and registration buttons, which add only their ground; a change here
  // alters both.
  const wideButton = { ...center, height: 50, borderRadius: 12 } as const;
  // A minimum height lets a field grow with large letters instead of cutting them off. The
  // dropdowns and profileInput use this, but formInput has values of its own with a minimum of 50,
  // so a change here doesn't reach it.
  const field = {
    minHeight: 48,
    borderRadius: 10,
    paddingHorizontal: 14,
    backgroundColor: c.bodyBg,
  } as const;

  // Both radios are built on round(25) and differ by border: a width of 8 on each side leaves an
  // open middle of 25 - 16 = 9, while 1.5 leaves 22. The uncoloured texts are given no colour
  // here, so whoever draws them has to choose one. The select container clips its rows, as their
  // corners would otherwise stick out of its rounded ones. Its rows split their padding, start on
  // the outer part and end on the inner, so anything drawn along the inner part's edge begins at
  // the text and runs to the far side.
  return table({
    developmentSessionTitle: heading(16, c.headingsColor, 'bold'),
    accessDeniedHeader: heading(22, c.headingsColor, 'bold'),
    accessDeniedText: text(15, c.descTextColor),
    signUpTitle: text(24, c.headingsColor, 'bold'),
    viewAsRestoreHeaderTitle: uncoloured(12),
    viewAsRestoreHeaderUser: uncoloured(14, 'semiBold'),
    viewAsRestoreTitle: uncoloured(16),
    viewAsRestoreUser: uncoloured(18, 'semiBold'),
    codeVerificationConfirmation: {},
    resetPasswordInputLabel: text(13, c.secondaryButtonColor, 'medium'),
    resetPasswordInstructions: text(15, c.descTextColor),
    resetPasswordInstructionsSteps: text(15, c.descLightTextColor),
    authButtonContainer: { ...wideButton, backgroundColor: c.authButtonBgColor },
    authButtonLabel: text(16, c.authButtonTextColor, 'semiBold'),
    regButtonContainer: { ...wideButton, backgroundColor: c.regButtonBgColor },
    regButtonLabel: text(16, c.regButtonTextColor, 'semiBold'),
    twitterLoginButton: {},
    facebookLoginButton: {},
    googleLoginButton: {},
    appleLoginButton: {},
    logo: { maxWidth: 150, maxHeight: 100, resizeMode: 'contain' },
    authHeader: text(28, c.authTextColor, 'bold'),
    sitesTitle: text(24, c.headingsColor, 'bold'),
    siteTitle: text(17, c.textColor, 'semiBold'),

    radio: { ...round(25), borderWidth: 1.5, borderColor: c.optionsInactiveColor },
    activeRadio: { ...round(25), borderWidth: 8, borderColor: c.primaryColor },
    nativeConfirmText: text(17, c.primaryColor, 'semiBold'),
    nativeCancelText: text(17, c.primaryColor),
    searchBarText: text(17, c.textColor, 'regular', { flex: 1, paddingVertical: 0, ...centredOnAndroid }),
    formLabel: heading(20, c.headingsColor, 'bold'),
    formSubLabel: text(13, c.descTextColor),
    formItemContainer: { marginBottom: 24 },
    formInput: {
      minHeight: 50,
      borderRadius: 10,
      paddingHorizontal: 14,
      justifyContent: 'center',
      backgroundColor: c.bodyBg,
    },
    formInputText: text(16, c.textColor, isAndroid ? 'regular' : 'medium', centredOnAndroid),
    formTextArea: { minHeight: 150, paddingVertical: 12, textAlignVertical: 'top' },
    formDropdown: { ...row, ...field },
    formCheckboxOuter: { overflow: 'hidden', borderRadius: 10 },
    formCheckboxInner: { ...row, minHeight: 48 },
    selectContainer: { overflow: 'hidden', borderRadius: 10, backgroundColor: c.bodyBg },
    selectItemOuter: { paddingStart: 14 },
    selectItemInner: { ...row, minHeight: 48, paddingEnd: 14, justifyContent: 'space-between' },
    nativeAccessoryText: plain(undefined, c.primaryColor),
    repeaterButtonText: text(16, c.primaryColor, 'medium'),
    input: text(16, c.textColor),
    invalidField: { borderColor: c.warningColor },
    inputDesc: text(13, c.descLightTextColor),
    label: text(12, c.textColor),
    inputWrap: { marginBottom: 16 },
    profileInputText: text(16, c.textColor),
    profileInput: { ...field, justifyContent: 'center' },
    profileDropdown: { ...row, ...field },
    profileInputLabel: text(15, c.headingsColor, 'semiBold'),
    profileInputDesc: text(13, c.descLightTextColor),
    profileItemIconWrap: { ...center, ...square(32) },
    profileItemIcon: square(20),
    radioBoxTitle: text(16, c.textColor, 'medium'),
    radioBoxDesc: text(13, c.descTextColor),

    privacySettingsHeader: heading(22, c.headingsColor, 'bold'),
    privacySettingsItemText: text(16, c.textColor),
    settingsFormContainer: { padding: GUTTER, backgroundColor: c.bodyFrontBg },
    settingsFormLoader: { padding: GUTTER },
    settingsFormErrorText: text(13, c.warningColor),
    settingsFormInfoContainer: { padding: GUTTER },
    quizTextInput: text(16, c.textColor, 'regular', {
      minHeight: 48,
      borderWidth: hairline,
      borderRadius: 10,
      paddingHorizontal: 14,
      borderColor: tint(c.textColor, 0.2),
    }),
  });
}
