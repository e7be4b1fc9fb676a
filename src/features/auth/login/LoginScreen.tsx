import { type NavigationProp, type ParamListBase, useIsFocused } from '@react-navigation/native';
import { useRef, useState } from 'react';
import { StyleSheet, Text, type TextInput, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { sourceFromConfigImage } from '@/config/images';
import { t } from '@/config/languages/i18n';
import { LIST_HEADER_BG } from '@/config/theme/fixedColors';
import { correctBottomSafeArea } from '@/config/theme/safeAreas';
import { HookComponent } from '@/hooks/HookComponent';
import { getExternalCodeSetup } from '@/hooks/registry';
import { navigateAction } from '@/navigation/navigateAction';
import type { RouteName } from '@/navigation/routes';
import { useScreenProps } from '@/navigation/screenProps';
import { isTabletOrIPad } from '@/platform/device';
import { useAppSelector } from '@/store/hooks';
import { Settings } from '@/store/platformSettingNames';
import { getPlatformSettings } from '@/store/platformSettings';
import { isSignUpEnabled, REGISTER_FLOW, whenToBuyOnRegister } from '@/store/site/settings';
import { useTheme } from '@/store/useTheme';
import { AppTouchableOpacity } from '@/ui/buttons/AppTouchableOpacity';
import { KeyboardAwareScrollView } from '@/ui/KeyboardAwareScrollView';
import { CardModalBG } from '@/ui/modals/CardModalBG';
import { ModalBgState } from '@/ui/modals/modalBgState';
import { useToast } from '@/ui/toasts/ToastProvider';

import { AgreementSheet } from '../agreement/AgreementSheet';
import { useAgreementPage } from '../agreement/useAgreementPage';
import { UserAgreementText } from '../agreement/UserAgreementText';
import type { AuthModalProps } from '../AuthModalComponent';
import { getAuthFormTheme } from '../formThemes';
import { SocialLogins } from '../social/SocialLogins';
import { GuestLink, mayEnterAsGuest } from './GuestLink';
import { LoginBackground } from './LoginBackground';
import { LoginButton } from './LoginButton';
import { LoginInputs } from './LoginInputs';
import { LoginLogo } from './LoginLogo';
import { SignUpLink, signUpLinkStyles } from './SignUpLink';
import { useClosedToMembers } from './useClosedToMembers';
import { useLoginForm } from './useLoginForm';
import { useSignIn } from './useSignIn';
import { useSignInOutcome } from './useSignInOutcome';

interface Props {
  navigation: NavigationProp<ParamListBase>;
  screenTitle?: string;
  hideLogo?: boolean;
  hideTitle?: boolean;
  hideForgotPassword?: boolean;
}

type Field = 'username' | 'password';

function createInputs() {
  const inputs: Partial<Record<Field, TextInput | null>> = {};
  return {
    set(name: Field, input: TextInput | null) {
      inputs[name] = input;
    },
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
  const authModal = screenProps.authModal as AuthModalProps | undefined;

  const config = useAppSelector(state => state.config);
  const auth = useAppSelector(state => state.auth);
  const demo = useAppSelector(state => state.settings.settings.demo_credentials);
  const maySignUp = useAppSelector(state => isSignUpEnabled(state) === true);
  const buyingTime = useAppSelector(whenToBuyOnRegister);
  const guestEnabled = useAppSelector(mayEnterAsGuest) && !authModal;
  const withCheckbox = useAppSelector(state =>
    Boolean(getPlatformSettings(state)[Settings.REGISTER_LEGAL_AGREEMENT]),
  );

  const { typed, type, addRequest } = useLoginForm(Boolean(authModal), {
    username: (demo?.is && demo.username) || '',
    password: (demo?.is && demo.password) || '',
  });
  const [agreementChecked, setAgreementChecked] = useState(false);
  const [inputs] = useState(createInputs);
  const footer = useRef<View>(null);
  // Of the whole app: the sign-out that follows draws this screen anew.
  const { showToast, setContainerStyle } = useToast();
  const refuse = () => {
    setContainerStyle?.(styles.toast);
    showToast(t('toasts:noPermissionToLogin'));
  };

  const go = (name: RouteName, params?: object) => navigation.dispatch(navigateAction({ name, params }));
  const signup = () => go(buyingTime === REGISTER_FLOW.BEFORE ? 'RegisterProductsScreen' : 'SignupScreen');
  const agreement = useAgreementPage(authModal && (url => go('UserAgreementScreen', { url })));
  const { termsOfService, privacyPolicy } = agreement;
  const signIn = useSignIn(
    {
      isNeeded: !maySignUp && withCheckbox && !agreementChecked,
      // Without content a page has no link, and without links there is no box to tick.
      hasTerms: Boolean(termsOfService?.content),
      hasPrivacy: Boolean(privacyPolicy?.content),
    },
    inputs.leave,
    addRequest,
  );
  useSignInOutcome({ isFocused, ...typed, go, signup });
  useClosedToMembers(refuse);

  const authBg = (cssApi.customColors as Record<string, string>).authBg ?? colors.authBg;
  const { backgroundColor, textColor, placeholderColor } = getAuthFormTheme(colors);
  const doLogin = () => signIn(typed);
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
  const behindCard = authModal ? LIST_HEADER_BG : '#000';
  const shared = { t, global, colors };

  return (
    <View style={[styles.screen, { backgroundColor: agreement.isOpen ? behindCard : authBg }]}>
      <CardModalBG
        modalState={agreement.isOpen ? ModalBgState.open : ModalBgState.closed}
        style={{ backgroundColor: authBg }}
      >
        <LoginBackground
          source={sourceFromConfigImage(config.login_background_img)}
          textColor={colors.authTextColor}
        />
        {authModal?.renderCloseButton()}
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
          {authApi.renderAuthInputs ? authApi.renderAuthInputs(inputProps) : <LoginInputs {...inputProps} />}
          {hideForgotPassword ? null : (
            <AppTouchableOpacity role="link" onPress={() => go('ForgotScreen')} style={styles.forgot}>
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
              if (!auth.isFetching) signup();
            }}
            footerRef={footer}
            styles={signUpLinkStyles(colors)}
          />
          {maySignUp ? null : (
            <HookComponent
              Custom={authApi.UserAgreementTextComponent}
              Default={UserAgreementText}
              {...shared}
              isSignUpEnabled={maySignUp}
              register={false}
              guestEnabled={guestEnabled}
              termsOfService={termsOfService}
              privacyPolicy={privacyPolicy}
              withCheckbox={withCheckbox}
              onPress={agreement.open}
              onAgreementChecked={setAgreementChecked}
              agreementChecked={agreementChecked}
              style={{ marginTop: guestEnabled ? 0 : 30 }}
            />
          )}
        </KeyboardAwareScrollView>
      </CardModalBG>
      <AgreementSheet
        agreement={agreement}
        headerStyle={authModal && styles.lowered}
        agreementChecked={agreementChecked}
        onAgreementChecked={setAgreementChecked}
      />
    </View>
  );
}

const styles = StyleSheet.create({
  screen: { flex: 1 },
  content: {
    flexGrow: 1,
    width: '100%',
    maxWidth: 680,
    alignSelf: 'center',
    paddingHorizontal: isTabletOrIPad() ? 110 : 30,
  },
  header: { alignItems: 'center', marginTop: 45 },
  logo: { width: 150, height: 100 },
  title: { textAlign: 'center', marginTop: 24, marginBottom: 45 },
  forgot: { alignSelf: 'flex-end', justifyContent: 'center', minHeight: 44, marginBottom: 12 },
  lowered: { marginTop: 20 },
  toast: { top: 60 },
});
