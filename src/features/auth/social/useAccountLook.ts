import { sourceFromConfigImage } from '@/config/images';
import { WHITE_COLOR } from '@/config/theme/fixedColors';
import { getExternalCodeSetup } from '@/hooks/registry';
import { useAppSelector } from '@/store/hooks';
import { useTheme } from '@/store/useTheme';

const softWhite = 'rgba(255,255,255,0.6)';

/** Colours of the pages for accounts from elsewhere. They lie on the site's main colour, unless the customer says otherwise. */
export function useAccountLook() {
  const { colors } = useTheme();
  const config = useAppSelector(state => state.config);
  const { auth, customColors } = getExternalCodeSetup().cssApi;
  const isLight = (auth.style ?? config.styles.auth?.style) === 'light-content';
  const backgroundColor = customColors.authBg ?? colors.primaryColor;
  const picture = sourceFromConfigImage(config.login_background_img);
  // Links have the main colour too, and can't be read on it.
  const hasLinkColors = isLight && (picture !== undefined || backgroundColor !== colors.linkColor);
  const inputs = colors.authInputColors;
  return {
    isLight,
    backgroundColor,
    picture,
    textColor: hasLinkColors ? colors.linkColor : WHITE_COLOR,
    arrowColor: hasLinkColors ? colors.linkArrowColor : WHITE_COLOR,
    inputs: hasLinkColors
      ? {
          textColor: colors.textColor,
          placeholderColor: inputs.inputPlaceholderColor,
          borderColor: inputs.inputBorderColor,
          focusColor: inputs.inputFocusBorderColor,
          iconColor: inputs.inputIconColor,
        }
      : {
          textColor: WHITE_COLOR,
          placeholderColor: softWhite,
          borderColor: softWhite,
          focusColor: WHITE_COLOR,
          iconColor: WHITE_COLOR,
        },
  };
}
