import { type NavigationProp, type ParamListBase, useIsFocused } from '@react-navigation/native';
import { type ComponentType, useEffect, useRef, useState } from 'react';
import { ScrollView, StyleSheet, Text, type TextInput, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { sourceFromConfigImage } from '@/config/images';
import { t } from '@/config/languages/i18n';
import { correctBottomSafeArea } from '@/config/theme/safeAreas';
import { HookComponent } from '@/hooks/HookComponent';
import { getExternalCodeSetup } from '@/hooks/registry';
import { navigateAction } from '@/navigation/navigateAction';
import type { RouteName } from '@/navigation/routes';
import { useScreenProps } from '@/navigation/screenProps';
import { isTabletOrIPad } from '@/platform/device';
import { dialogs } from '@/platform/dialogs';
import { Picture } from '@/platform/pictures';
import { useAppDispatch, useAppSelector, useAppStore } from '@/store/hooks';
import { getPlatformSettings } from '@/store/platformSettings';
import { isSignUpEnabled, REGISTER_FLOW, whenToBuyOnRegister } from '@/store/site/settings';
import { useTheme } from '@/store/useTheme';
import { AppTouchableOpacity } from '@/ui/buttons/AppTouchableOpacity';
import { CardModalBG } from '@/ui/modals/CardModalBG';
import { ModalBgState } from '@/ui/modals/modalBgState';
import type { SheetHandle } from '@/ui/sheets/BottomSheet';
import { Toast, type ToastHandle } from '@/ui/toasts/Toast';

import type { SocialLoginResult } from '../actions';
import { type AgreementPage, UserAgreementModal } from '../agreement/UserAgreementModal';
import { type AgreementKind, UserAgreementText } from '../agreement/UserAgreementText';
import type { AuthModalProps } from '../AuthModalComponent';
import { getAuthFormTheme } from '../formThemes';
import { login as signIn } from '../signIn';
import { logout } from '../signOut';
import { GuestLink } from './GuestLink';
import { LoginButton } from './LoginButton';
import { LoginInputs } from './LoginInputs';
import { LoginLogo } from './LoginLogo';
import { SignUpLink } from './SignUpLink';
import { useSignInOutcome } from './useSignInOutcome';

interface Props {
  navigation: NavigationProp<ParamListBase>;
  screenTitle?: string;
  hideLogo?: boolean;
  hideTitle?: boolean;
  hideForgotPassword?: boolean;
}

const agreementKey = (hasPrivacy: boolean, hasTerms: boolean) =>
  `login:user_agreement_message${hasPrivacy ? '_privacy' : ''}${hasTerms ? '_terms' : ''}`;

export function LoginScreen({ navigation, screenTitle, hideLogo, hideTitle, hideForgotPassword }: Props) {
  const { authApi, cssApi } = getExternalCodeSetup();
  const dispatch = useAppDispatch();
  const { getState } = useAppStore();
  const isFocused = useIsFocused();
  const insets = useSafeAreaInsets();
  const { global, colors, calcFontSize } = useTheme();
  const { authModal } = useScreenProps(['authModal']) as { authModal?: AuthModalProps };

  const config = useAppSelector(state => state.config);
  const auth = useAppSelector(state => state.auth);
  const { settings, termsOfService, privacyPolicy } = useAppSelector(state => state.settings);
  const maySignUp = useAppSelector(state => isSignUpEnabled(state) === true);
  const buyingTime = useAppSelector(whenToBuyOnRegister);
  const withCheckbox = useAppSelector(state =>
    Boolean((getPlatformSettings(state) as Record<string, unknown>)['register-legal-agreement']),
  );

  const demo = settings.demo_credentials;
  const [username, setUsername] = useState(() => (demo?.is ? (demo.username ?? '') : ''));
  const [password, setPassword] = useState(() => (demo?.is ? (demo.password ?? '') : ''));
  const [agreementChecked, setAgreementChecked] = useState(false);
  const [page, setPage] = useState<AgreementPage | null>(null);
  const [pageTitle, setPageTitle] = useState<string | null>(null);
  const inputs = useRef<Partial<Record<'username' | 'password', TextInput | null>>>({});
  const requests = useRef<(() => void)[]>([]);
  const agreement = useRef<SheetHandle>(null);
  const toast = useRef<ToastHandle>(null);

  useEffect(() => {
    const running = requests.current;
    return () => running.forEach(cancel => cancel());
  }, []);
  useEffect(() => {
    const { can_access: mayEnter, restrict_action: action } =
      getState().settings.settings.access_controls?.app ?? {};
    if (
      !getState().auth.isLoggedIn ||
      mayEnter === undefined ||
      mayEnter === true ||
      action !== 'login_screen'
    )
      return;
    setTimeout(() => toast.current?.present(), 0);
    dispatch(logout());
  }, [dispatch, getState]);

  const go = (name: RouteName, params?: object) => navigation.dispatch(navigateAction({ name, params }));
  const signup = () => go(buyingTime === REGISTER_FLOW.BEFORE ? 'RegisterProductsScreen' : 'SignupScreen');
  useSignInOutcome({ isFocused, username, password, go, signup });

  const login = (social?: SocialLoginResult) => {
    if (!social && (!username || !password)) return;
    const hasPages = Boolean(termsOfService || privacyPolicy);
    if (!maySignUp && withCheckbox && hasPages && !agreementChecked)
      return dialogs.alert(
        t('login:user_agreement_title'),
        t(agreementKey(Boolean(privacyPolicy), Boolean(termsOfService))),
      );
    Object.values(inputs.current).forEach(input => input?.blur());
    const running = dispatch(signIn(social ? { ...social, isSocial: true } : { username, password }));
    if (running) requests.current.push(running.cancel);
    return undefined;
  };

  const openAgreement = (kind: AgreementKind, content: string) => {
    const uri = { termsOfService, privacyPolicy }[kind]?.link ?? '';
    if (authModal) return go('UserAgreementScreen', { url: uri });
    setPage({ content, uri });
    setPageTitle(t(`common:${kind}`));
    agreement.current?.open();
    return undefined;
  };

  const authBg = (cssApi.customColors as Record<string, string>).authBg ?? colors.authBg;
  const theme = getAuthFormTheme(colors);
  const background = sourceFromConfigImage(config.login_background_img);
  const isAgreementOpen = page !== null;
  const inputProps = {
    t,
    authBg,
    global,
    backgroundColor: theme.backgroundColor,
    textColor: theme.textColor,
    placeholderColor: theme.placeholderColor,
    calcFontSize,
    userIcon: { fontIconName: 'user', weight: 400 },
    passwordIcon: { fontIconName: 'lock', weight: 400 },
    stateUsername: username,
    statePassword: password,
    setUsernameState: (state: { username: string }) => setUsername(state.username),
    setPasswordState: (state: { password: string }) => setPassword(state.password),
    doLogin: () => void login(),
    setInputRef(name: 'username' | 'password', input: TextInput | null) {
      inputs.current[name] = input;
    },
  };
  const sides = isTabletOrIPad() ? 110 : 30;

  return (
    <View style={[styles.screen, { backgroundColor: isAgreementOpen ? '#000' : authBg }]}>
      <CardModalBG
        modalState={isAgreementOpen ? ModalBgState.open : ModalBgState.closed}
        style={{ backgroundColor: authBg }}
      >
        {background ? (
          <Picture source={background} style={StyleSheet.absoluteFill} resizeMode="cover" />
        ) : null}
        {authModal?.renderCloseButton()}
        <ScrollView
          keyboardShouldPersistTaps="handled"
          showsVerticalScrollIndicator={false}
          contentContainerStyle={[
            styles.content,
            {
              paddingHorizontal: sides,
              paddingTop: insets.top,
              paddingBottom: authModal?.bottomPaddingFix ?? correctBottomSafeArea(insets.bottom),
            },
          ]}
        >
          <HookComponent
            Custom={authApi.LoginLogo as ComponentType<never> | null}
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
            <AppTouchableOpacity onPress={() => go('ForgotScreen')} hitSlop={10} style={styles.forgot}>
              <Text style={{ color: colors.authTextColor, fontSize: calcFontSize(14) }}>
                {t('login:forgot')}
              </Text>
            </AppTouchableOpacity>
          )}
          <HookComponent
            Custom={authApi.LoginButton as ComponentType<never> | null}
            Default={LoginButton}
            t={t}
            global={global}
            colors={colors}
            auth={auth}
            doLogin={inputProps.doLogin}
            stateUsername={username}
            statePassword={password}
          />
          <GuestLink
            isInModal={Boolean(authModal)}
            onNavigate={go}
            onRefused={() => toast.current?.present()}
          />
          <HookComponent
            Custom={authApi.SignUpLink as ComponentType<never> | null}
            Default={SignUpLink}
            isSignUpEnabled={maySignUp}
            onPress={() => !auth.isFetching && signup()}
            styles={styles}
            t={t}
            global={global}
            colors={colors}
          />
          {maySignUp ? null : (
            <HookComponent
              Custom={authApi.UserAgreementTextComponent as ComponentType<never> | null}
              Default={UserAgreementText}
              isSignUpEnabled={maySignUp}
              register={false}
              colors={colors}
              global={global}
              t={t}
              termsOfService={termsOfService}
              privacyPolicy={privacyPolicy}
              withCheckbox={withCheckbox}
              onPress={openAgreement}
              onAgreementChecked={setAgreementChecked}
              agreementChecked={agreementChecked}
              style={styles.agreement}
            />
          )}
        </ScrollView>
      </CardModalBG>
      <UserAgreementModal
        ref={agreement}
        modalContent={page}
        modalHeader={pageTitle}
        hideModal={() => agreement.current?.close()}
        onClosed={() => {
          setPage(null);
          setPageTitle(null);
        }}
        headerStyle={authModal && styles.lowered}
      />
      <Toast ref={toast} title={t('toasts:noPermissionToLogin')} style={styles.toast} />
    </View>
  );
}

const styles = StyleSheet.create({
  screen: { flex: 1 },
  content: { flexGrow: 1, width: '100%', maxWidth: 640, alignSelf: 'center' },
  header: { alignItems: 'center', marginTop: 45 },
  logo: { width: 150, height: 100 },
  title: { textAlign: 'center', marginTop: 24, marginBottom: 32 },
  forgot: { alignSelf: 'flex-end', marginTop: 12, marginBottom: 24 },
  agreement: { marginTop: 30 },
  lowered: { marginTop: 20 },
  toast: { top: 60 },
});
