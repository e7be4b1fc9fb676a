/*
 * Draws the link from signing in to signing up, or nothing at all while sign-up is closed. Its
 * looks arrive as a prop: the login screen builds them with signUpLinkStyles from the theme
 * colours and gives the same object to a replacement component.
 */
import type { Ref } from 'react';
import { StyleSheet, Text, View } from 'react-native';

import type { Translate } from '@/common/text';
import { FontWeights } from '@/config/theme/fontWeights';
import type { GlobalStyles, ThemeColors } from '@/config/theme/globalStyle';
import { AppTouchableOpacity } from '@/ui/buttons/AppTouchableOpacity';
import { Icon } from '@/ui/icons/Icon';

/** Its looks, as a customer's link gets them too. */
export const signUpLinkStyles = (colors: ThemeColors) => ({
  buttonContainer: styles.place,
  viewContainer: styles.row,
  text: { color: colors.authTextColor, flexShrink: 1 },
  signUpText: styles.strong,
  iconStyle: styles.icon,
  iconTintColor: colors.authTextColor,
});

/**
 * The type of styles is derived from signUpLinkStyles, so the two cannot drift apart.
 */
interface Props {
  isSignUpEnabled: boolean;
  onPress(): void;
  footerRef?: Ref<View>;
  styles: ReturnType<typeof signUpLinkStyles>;
  t: Translate;
  global: GlobalStyles;
}

const arrow = { fontIconName: 'arrow-right', weight: 300 };

/**
 * The prop is renamed to look because styles already names the module's own sheet. While sign-up
 * is closed no View is mounted, so footerRef stays empty.
 */
export const SignUpLink = ({ isSignUpEnabled, onPress, footerRef, styles: look, t, global }: Props) =>
  isSignUpEnabled ? (
    <AppTouchableOpacity role="link" hitSlop={15} onPress={onPress} style={look.buttonContainer}>
      <View ref={footerRef} style={look.viewContainer}>
        <Text style={[global.regularText, look.text]}>
          {t('login:haveAccount')} <Text style={look.signUpText}>{t('login:signup')}</Text>
        </Text>
        <Icon icon={arrow} size={18} tintColor={look.iconTintColor} styles={look.iconStyle} />
      </View>
    </AppTouchableOpacity>
  ) : null;

const styles = StyleSheet.create({
  place: { alignSelf: 'center', justifyContent: 'center', minHeight: 44, marginTop: 16, marginBottom: 16 },
  row: { flexDirection: 'row', alignItems: 'center', justifyContent: 'center' },
  strong: { fontWeight: FontWeights.semiBold },
  icon: { marginStart: 6 },
});
