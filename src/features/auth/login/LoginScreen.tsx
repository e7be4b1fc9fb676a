/*
 * Draws the sign-in form, either as a full page or inside a sheet when the screen props carry an
 * authModal. Typed values live in the form of useLoginForm. The login button and the social logins
 * both end in signIn, which checks the agreement, takes the focus off the inputs, dispatches the
 * login and hands its cancel function back to that form. The store then reports the end of the
 * request, and useSignInOutcome turns it into a dialog or the next screen. The logo, inputs,
 * button and sign-up link can each be replaced through authApi, so the props given to them are
 * shared with external code.
 */
import { type NavigationProp, type ParamListBase, useIsFocused } from '@react-navigation/native';
import { useRef, useState } from 'react';
import { StyleSheet, Text, type TextInput, type View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { sourceFromConfigImage } from '@/config/images';
import { t } from '@/config/languages/i18n';
import { correctBottomSafeArea } from '@/config/theme/safeAreas';
import { drawnBy, HookComponent } from '@/hooks/HookComponent';
import { getExternalCodeSetup } from '@/hooks/registry';
import { getAuthFormTheme } from '@/kits/forms/formThemes';
import type { AuthModalProps } from '@/kits/session/authModal';
import { doorColumn } from '@/kits/session/doorColumn';
import { navigateAction } from '@/navigation/navigateAction';
import { useScreenProps } from '@/navigation/screenProps';
import type { PlainRequest, RouteRequest } from '@/navigation/types';
import { useAppSelector } from '@/store/hooks';
import { isSignUpEnabled, REGISTER_FLOW, whenToBuyOnRegister } from '@/store/site/settings';
import { useTheme } from '@/store/useTheme';
import { AppTouchableOpacity } from '@/ui/buttons/AppTouchableOpacity';
import { KeyboardAwareScrollView } from '@/ui/KeyboardAwareScrollView';
import { tell } from '@/ui/toasts/tell';

import { AgreementText } from '../agreement/AgreementText';
import { useAgreement } from '../agreement/useAgreement';
import { DoorCard } from '../DoorCard';
import { SocialLogins } from '../social/SocialLogins';
import { GuestLink, mayEnterAsGuest } from './GuestLink';
import { LoginButton } from './LoginButton';
import { LoginInputs } from './LoginInputs';
import { LoginLogo } from './LoginLogo';
import { SignUpLink, signUpLinkStyles } from './SignUpLink';
import { useClosedToMembers } from './useClosedToMembers';
import { useLoginForm } from './useLoginForm';
import { useSignIn } from './useSignIn';
import { useSignInOutcome } from './useSignInOutcome';

/**
 * A hide flag that is left out counts as shown. screenTitle falls back to the translated title
 * when it is null or undefined, so an empty string gives an empty heading.
 */
interface Props {
  navigation: NavigationProp<ParamListBase>;
  screenTitle?: string;
  hideLogo?: boolean;
  hideTitle?: boolean;
  hideForgotPassword?: boolean;
}

type Field = 'username' | 'password';

/**
 * Holds the text inputs by field name, outside React state, so that attaching one causes no
 * redraw. An entry may be null or absent.
 */
function createInputs() {
  const inputs: Partial<Record<Field, TextInput | null>> = {};
  return {
    set(name: Field, input: TextInput | null) {
      inputs[name] = input;
    },
    // Looks the inputs up at the moment of the call, so it reaches whatever is attached by then;
    // the optional call skips a field that holds null.
    leave: () => Object.values(inputs).forEach(input => input?.blur()),
  };
}

const userIcon = { fontIconName: 'user', weight: 400 };
const passwordIcon = { fontIconName: 'lock', weight: 400 };

export function LoginScreen({ navigation, screenTitle, hideLogo, hideTitle, hideForgotPassword }: Props) {
  const { authApi, cssApi } = getExternalCodeSetup();
  const isFocused = useIsFocused();
  const insets = useSafeAreaInsets();
  const { global, colors, calcFontSize } = useTheme();
  const screenProps = useScreenProps();
  // Its presence is what tells the sheet from the page: the sheet gets a form of its own, no guest
  // link and no top inset.
  const authModal = screenProps.authModal as AuthModalProps | undefined;

  const config = useAppSelector(state => state.config);
  const auth = useAppSelector(state => state.auth);
  const demo = useAppSelector(state => state.settings.settings.demo_credentials);
  // Compared with true, so that any other answer of the selector counts as closed sign-up.
  const maySignUp = useAppSelector(state => isSignUpEnabled(state) === true);
  const buyingTime = useAppSelector(whenToBuyOnRegister);
  const guestEnabled = useAppSelector(mayEnterAsGuest) && !authModal;

  // The demo credentials are merely a start value. When a form from a screen just replaced is
  // still held, its typed text wins and these are ignored.
  const { typed, type, addRequest } = useLoginForm(Boolean(authModal), {
    username: (demo?.is && demo.username) || '',
    password: (demo?.is && demo.password) || '',
  });
  // The initializer runs once per mounted screen, so the attached inputs and the identity of
  // inputs.set survive redraws. Calling createInputs in the body would lose the inputs at each
  // keystroke.
  const [inputs] = useState(createInputs);
  const footer = useRef<View>(null);
  // Serves both the guest link and useClosedToMembers. The latter keeps the function of the first
  // render, so this must not come to depend on props or state that change.
  const refuse = () => {
    tell(t('toasts:noPermissionToLogin'), 'error');
  };

  const go = (route: RouteRequest | PlainRequest) => navigation.dispatch(navigateAction(route));
  // Where products are bought before registering, they are chosen first; otherwise the form opens
  // directly. useSignInOutcome calls this too, when the site asks for further fields.
  const signup = () =>
    go({ name: buyingTime === REGISTER_FLOW.BEFORE ? 'RegisterProductsScreen' : 'SignupScreen' });
  const agreement = useAgreement(navigation);
  const { termsOfService, privacyPolicy } = agreement;
  // Consent is demanded here under the same !maySignUp condition that draws AgreementText below.
  // With sign-up open, isNeeded is false and a sign-in goes through without a tick, since this
  // screen then shows no agreement text.
  const signIn = useSignIn(
    {
      isNeeded: !maySignUp && agreement.withCheckbox && !agreement.isChecked,
      // Without content a page has no link, and without links there is no box to tick.
      hasTerms: Boolean(termsOfService?.content),
      hasPrivacy: Boolean(privacyPolicy?.content),
    },
    inputs.leave,
    addRequest,
  );
  // Gets the typed values anew with each render: the username and password are needed after the
  // request, for the step that verifies a code.
  useSignInOutcome({ isFocused, ...typed, go, signup });
  useClosedToMembers(refuse);

  // A colour from the external setup wins over the theme's. The fallback applies to null and
  // undefined alone.
  const authBg = (cssApi.customColors as Record<string, string>).authBg ?? colors.authBg;
  const { backgroundColor, textColor, placeholderColor } = getAuthFormTheme(colors);
  // Passes no isSocial, so signIn returns quietly while either field is empty.
  const doLogin = () => signIn(typed);
  // One object feeds both the external renderAuthInputs and the default LoginInputs, so renaming a
  // key here changes what external code receives. Both setters are the same function and take a
  // partial change: with username "ann" and password "x" typed, type({ username: "anna" }) leaves
  // "x" in place.
  const inputProps = {
    t,
    authBg,
    global,
    backgroundColor,
    textColor,
    placeholderColor,
    calcFontSize,
    userIcon,
    passwordIcon,
    stateUsername: typed.username,
    statePassword: typed.password,
    setUsernameState: type,
    setPasswordState: type,
    doLogin,
    setInputRef: inputs.set,
  };
  const shared = { t, global, colors };

  // In the sheet the top padding is 0, and a bottomPaddingFix of 0 is respected because of the ??
  // operator; without one the corrected safe area applies. The agreement text stands 30 below what
  // precedes it, or 0 when the guest link is drawn.
  return (
    <DoorCard
      agreement={agreement}
      backgroundColor={authBg}
      textColor={colors.authTextColor}
      picture={config.login_background_img}
    >
      <KeyboardAwareScrollView
        showsVerticalScrollIndicator={false}
        contentContainerStyle={[
          styles.content,
          {
            paddingTop: authModal ? 0 : insets.top,
            paddingBottom: authModal?.bottomPaddingFix ?? correctBottomSafeArea(insets.bottom),
          },
        ]}
      >
        <HookComponent
          Custom={authApi.LoginLogo}
          Default={LoginLogo}
          hideLogo={hideLogo}
          headerStyle={styles.header}
          logoStyle={styles.logo}
          source={sourceFromConfigImage(config.login_logo)}
        />
        {hideTitle ? null : (
          <Text role="heading" style={[global.title, styles.title, { color: colors.authTextColor }]}>
            {screenTitle ?? t('login:title')}
          </Text>
        )}
        {auth.wasEnded ? (
          <Text role="status" style={[global.text, styles.ended, { color: colors.authTextColor }]}>
            {t('login:sessionEnded')}
          </Text>
        ) : null}
        {drawnBy(authApi.renderAuthInputs, inputProps, <LoginInputs {...inputProps} />)}
        {hideForgotPassword ? null : (
          <AppTouchableOpacity role="link" onPress={() => go({ name: 'ForgotScreen' })} style={styles.forgot}>
            <Text style={[global.regularText, { color: colors.authTextColor, fontSize: calcFontSize(12) }]}>
              {t('login:forgot')}
            </Text>
          </AppTouchableOpacity>
        )}
        <HookComponent
          Custom={authApi.LoginButton}
          Default={LoginButton}
          {...shared}
          auth={auth}
          doLogin={doLogin}
          stateUsername={typed.username}
          statePassword={typed.password}
          screenProps={screenProps}
        />
        <SocialLogins socialLoginRequested={result => signIn({ ...result, isSocial: true })} />
        {guestEnabled ? <GuestLink onNavigate={go} onRefused={refuse} /> : null}
        <HookComponent
          Custom={authApi.SignUpLink}
          Default={SignUpLink}
          {...shared}
          isSignUpEnabled={maySignUp}
          onPress={() => {
            // A tap during a sign-in is ignored. Leaving now would take the focus from this
            // screen, and useSignInOutcome says nothing of a failure once the focus is gone.
            if (!auth.isFetching) signup();
          }}
          footerRef={footer}
          styles={signUpLinkStyles(colors)}
        />
        {maySignUp ? null : (
          <AgreementText
            agreement={agreement}
            register={false}
            isSignUpEnabled={maySignUp}
            guestEnabled={guestEnabled}
            style={{ marginTop: guestEnabled ? 0 : 30 }}
          />
        )}
      </KeyboardAwareScrollView>
    </DoorCard>
  );
}

/**
 * The notice of an ended session follows the title, whose bottom margin is 45; its own -30 pulls
 * it up to a gap of 15.
 */
const styles = StyleSheet.create({
  content: doorColumn(30),
  header: { alignItems: 'center', marginTop: 45 },
  logo: { width: 150, height: 100 },
  title: { textAlign: 'center', marginTop: 24, marginBottom: 45 },
  ended: { textAlign: 'center', marginTop: -30, marginBottom: 30 },
  forgot: { alignSelf: 'flex-end', justifyContent: 'center', minHeight: 44, marginBottom: 12 },
});
