/*
 * Asks a new member for the code sent by e-mail and leaves the state and the submitting to
 * useCodeVerification. The route's params seed that hook, typing goes in through form.type, and
 * the button in the footer calls form.submit. Inside the auth sheet the screen also holds off
 * closing by gesture for as long as it is mounted.
 */
import { useEffect } from 'react';
import { StyleSheet, Text } from 'react-native';

import { t } from '@/config/languages/i18n';
import { getRegFormTheme } from '@/kits/forms/formThemes';
import type { AuthModalProps } from '@/kits/session/authModal';
import { DoorPage } from '@/kits/session/DoorPage';
import { navigateAction } from '@/navigation/navigateAction';
import type { ParamsIn } from '@/navigation/routes';
import { useScreenProps } from '@/navigation/screenProps';
import type { ScreenNavigation } from '@/navigation/types';
import { useTheme } from '@/store/useTheme';

import { SignupButton } from '../signup/SignupButton';
import { CodeInput } from './CodeInput';
import { codeLength, useCodeVerification } from './useCodeVerification';

interface Props {
  navigation: ScreenNavigation;
  route: { params?: { email?: string; code?: string; fromPurchase?: boolean } };
}

/**
 * Merges this screen's params into the shared route map, so they are typed wherever that map is
 * used.
 */
declare module '@/navigation/routes' {
  interface RouteParams {
    CodeVerificationScreen: ParamsIn<Props>;
  }
}

/** The last step of a new account: the code from the site's e-mail. */
export function CodeVerificationScreen({ navigation, route }: Props) {
  const { global, colors } = useTheme();
  // The params may be missing altogether, and the form then starts from empty strings.
  const { email = '', code = '', fromPurchase } = route.params ?? {};
  const form = useCodeVerification({ email, code });
  const theme = getRegFormTheme(colors);

  const authModal = useScreenProps().authModal as AuthModalProps | undefined;
  // Taken out of authModal because AuthModalComponent makes that record anew on each render.
  // Depending on the whole record would run the effect below every time.
  const setGesture = authModal?.setGestureCloseEnabled;
  // A stray swipe would otherwise close the sheet in the middle of this step. The cleanup gives
  // the gesture back to the screens that follow, and outside the sheet both calls do nothing.
  useEffect(() => {
    setGesture?.(false);
    return () => setGesture?.(true);
  }, [setGesture]);

  // After a purchase the way back is replaced by a step to LoginScreen. In other cases onBack is
  // undefined, which leaves going back to DoorPage.
  return (
    <DoorPage
      isSignUp
      navigation={navigation}
      onBack={fromPurchase ? () => navigation.dispatch(navigateAction({ name: 'LoginScreen' })) : undefined}
      title={t('verification:confirmationTitle')}
      footer={
        <SignupButton label={t('verification:submit')} loading={form.isSubmitting} doSignup={form.submit} />
      }
    >
      <Text style={[global.regularText, styles.message, { color: theme.labelColor }]}>
        {`${t('verification:confirmationMessage')} ${form.email}`}
      </Text>
      <CodeInput
        value={form.code}
        length={codeLength}
        onChange={form.type}
        theme={theme}
        label={t('verification:confirmationTitle')}
      />
    </DoorPage>
  );
}

const styles = StyleSheet.create({
  message: { textAlign: 'center', alignSelf: 'center', maxWidth: 300, marginBottom: 32 },
});
