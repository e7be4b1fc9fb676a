import { type ComponentType, type ReactNode, type RefAttributes, useMemo, useRef, useState } from 'react';
import { type ScrollView, type ScrollViewProps, StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { sourceFromConfigImage } from '@/config/images';
import { t } from '@/config/languages/i18n';
import { LIST_HEADER_BG } from '@/config/theme/fixedColors';
import { correctBottomSafeArea } from '@/config/theme/safeAreas';
import { CustomHTML } from '@/content/html/CustomHTML';
import { HookComponent } from '@/hooks/HookComponent';
import { getExternalCodeSetup } from '@/hooks/registry';
import { navigateAction } from '@/navigation/navigateAction';
import { useScreenProps } from '@/navigation/screenProps';
import type { ScreenNavigation } from '@/navigation/types';
import { Animated, useAnimatedStyle, withTiming } from '@/platform/animation';
import { isTabletOrIPad } from '@/platform/device';
import { dialogs } from '@/platform/dialogs';
import { useAppSelector, useAppStore } from '@/store/hooks';
import { Settings } from '@/store/platformSettingNames';
import { getPlatformSettings } from '@/store/platformSettings';
import { REGISTER_FLOW, whenToBuyOnRegister } from '@/store/site/settings';
import { useTheme } from '@/store/useTheme';
import { AnimatedListHeader } from '@/ui/header/AnimatedListHeader';
import { fade } from '@/ui/header/scrollMotion';
import { KeyboardAwareScrollView } from '@/ui/KeyboardAwareScrollView';
import { CardModalBG } from '@/ui/modals/CardModalBG';
import { ModalBgState } from '@/ui/modals/modalBgState';
import { type AnimatedScroll, SCROLL_RANGE, withAnimatedhandler } from '@/ui/scroll';

import { AgreementSheet } from '../agreement/AgreementSheet';
import { useAgreementPage } from '../agreement/useAgreementPage';
import { UserAgreementText } from '../agreement/UserAgreementText';
import type { AuthModalProps } from '../AuthModalComponent';
import { DoorBar } from '../DoorBar';
import { formFieldToViewModel } from '../formFields/formField';
import { LoginBackground } from '../login/LoginBackground';
import { SocialLogins } from '../social/SocialLogins';
import { LEGAL_AGREEMENT_KEY } from './signupFieldsSlice';
import { SignupForm } from './SignupForm';
import { useSignupFields, useSignupOutcome, useSignupRequest } from './useSignup';

interface Props {
  navigation: ScreenNavigation;
  screenTitle?: string;
  hideTitle?: boolean;
  hideBackButton?: boolean;
}

const noAction = { actionOnGuestLogin: 'hide' } as const;

const FormScroll = Animated.createAnimatedComponent(
  KeyboardAwareScrollView as ComponentType<ScrollViewProps & RefAttributes<ScrollView>>,
);

function Signup(props: Props & AnimatedScroll) {
  const buyingTime = useAppSelector(whenToBuyOnRegister);
  const isPartOfMore = buyingTime === REGISTER_FLOW.BEFORE || buyingTime === REGISTER_FLOW.AFTER;
  const {
    navigation,
    screenTitle = t(isPartOfMore ? 'signup:accountDetails' : 'signup:pageTitle'),
    hideTitle,
    hideBackButton,
    adjustedScroll,
  } = props;
  const { authApi, cssApi } = getExternalCodeSetup();
  const { global, colors } = useTheme();
  const insets = useSafeAreaInsets();
  const authModal = useScreenProps().authModal as AuthModalProps | undefined;
  const picture = useAppSelector(state => state.config.register_background_img);
  const withCheckbox = useAppSelector(state =>
    Boolean(getPlatformSettings(state)[Settings.REGISTER_LEGAL_AGREEMENT]),
  );
  const { getState } = useAppStore();
  const scroll = useRef<ScrollView>(null);
  const formTop = useRef(0);
  const [agreementChecked, setAgreementChecked] = useState(false);
  const agreement = useAgreementPage(
    authModal &&
      (url => navigation.dispatch(navigateAction({ name: 'UserAgreementScreen', params: { url } }))),
  );

  const { records, message, isLoading } = useSignupFields();
  const fields = useMemo(() => {
    const shown = records.filter(({ id }) => id !== LEGAL_AGREEMENT_KEY).map(formFieldToViewModel);
    return authApi.filterSignUpInputs(shown) as typeof shown;
  }, [records, authApi]);
  const isSending = useSignupOutcome(authModal?.hideModal);
  const { send, sendSocial } = useSignupRequest(withCheckbox ? agreementChecked : undefined);

  const regBg = cssApi.customColors.regBg ?? colors.regBg;
  const textColor = colors.regTextColor;
  const fading = useAnimatedStyle(() => ({
    opacity: withTiming(adjustedScroll.value > SCROLL_RANGE ? 1 : 0, fade),
  }));
  const agreementText: ReactNode = (
    <HookComponent
      Custom={authApi.UserAgreementTextComponent}
      Default={UserAgreementText}
      t={t}
      global={global}
      colors={colors}
      register
      isSignUpEnabled
      guestEnabled={false}
      termsOfService={agreement.termsOfService}
      privacyPolicy={agreement.privacyPolicy}
      withCheckbox={withCheckbox}
      agreementChecked={agreementChecked}
      onAgreementChecked={setAgreementChecked}
      onPress={agreement.open}
      style={undefined}
    />
  );
  return (
    <View
      style={[
        styles.screen,
        { backgroundColor: agreement.isOpen ? (authModal ? LIST_HEADER_BG : '#000') : regBg },
      ]}
    >
      <CardModalBG
        modalState={agreement.isOpen ? ModalBgState.open : ModalBgState.closed}
        style={{ backgroundColor: regBg }}
      >
        <LoginBackground source={sourceFromConfigImage(picture)} textColor={textColor} isCalm />
        <DoorBar
          navigation={navigation}
          color={textColor}
          isInSheet={Boolean(authModal)}
          hideBackButton={hideBackButton}
        >
          {hideTitle ? null : (
            <Animated.Text
              aria-hidden
              numberOfLines={1}
              style={[global.appHeaderTitle, styles.barTitle, { color: textColor }, fading]}
            >
              {screenTitle}
            </Animated.Text>
          )}
        </DoorBar>
        <FormScroll
          ref={scroll}
          onScroll={props.onScroll}
          scrollEventThrottle={16}
          contentContainerStyle={[
            styles.content,
            { paddingBottom: authModal?.bottomPaddingFix ?? correctBottomSafeArea(insets.bottom) + 40 },
          ]}
        >
          {hideTitle ? null : (
            <AnimatedListHeader
              title={screenTitle}
              scrollY={adjustedScroll}
              titleStyle={{ color: textColor }}
              authWrapperProps={noAction}
              style={styles.title}
            />
          )}
          {message ? (
            <CustomHTML
              source={{ html: message }}
              baseStyle={{ color: textColor }}
              containerStyle={styles.message}
            />
          ) : (
            <SocialLogins
              isSignUp
              socialLoginRequested={sendSocial}
              isSocialLoginAllowed={() => {
                if (buyingTime !== REGISTER_FLOW.DURING) return true;
                if (getState().inAppPurchases.purchasing.readyForPurchasing) return true;
                dialogs.alert(t('signup:selectProductTitle'), t('signup:selectProductMessage'));
                return false;
              }}
            />
          )}
          <View
            onLayout={({ nativeEvent }) => {
              formTop.current = nativeEvent.layout.y;
            }}
          >
            <SignupForm
              key={fields.length}
              scrollTo={place =>
                scroll.current?.scrollTo({ y: formTop.current + place - 12, animated: true })
              }
              signupFields={fields}
              signupFieldsLoading={isLoading}
              signupInProgress={isSending}
              signupRequest={send}
              isAgreementChecked={!withCheckbox || agreementChecked}
              agreement={withCheckbox ? agreementText : null}
              afterInputs={authApi.renderSignUpScreenAfterInputs?.(props)}
              buttonLabel={t(buyingTime ? 'signup:continue' : 'signup:createAccount')}
            />
          </View>
          {withCheckbox ? null : agreementText}
        </FormScroll>
        {authModal?.renderCloseButton(undefined, textColor)}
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

const ScrollingSignup = withAnimatedhandler()<Props>(Signup);

/** Where a new member fills in the site's form. */
export const SignupScreen = (props: Props) => <ScrollingSignup {...props} />;

const styles = StyleSheet.create({
  screen: { flex: 1 },
  content: {
    flexGrow: 1,
    width: '100%',
    maxWidth: 680,
    alignSelf: 'center',
    paddingTop: 4,
    paddingHorizontal: isTabletOrIPad() ? 110 : 20,
  },
  title: { marginBottom: 20 },
  message: { marginBottom: 20 },
  barTitle: { flex: 1, textAlign: 'center', marginEnd: 34 }, // as wide as the way back
  lowered: { marginTop: 20 },
});
