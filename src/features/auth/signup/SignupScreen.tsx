/*
 * Draws the page for signing up: a bar, a large title, the providers' buttons or a message in
 * their place, the form and the agreement. The form's records come from the store, pass through
 * the customer's filter and go down to SignupForm, whose input leaves through useSignupRequest
 * while useSignupOutcome watches the result. When a membership is bought decides the title, the
 * button's label and whether a provider may be used yet. The scroll position comes from the
 * wrapper at the end and drives both titles.
 */
import { type ComponentType, type RefAttributes, useMemo, useRef } from 'react';
import { type ScrollView, type ScrollViewProps, StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { t } from '@/config/languages/i18n';
import { barTextScale } from '@/config/theme/dimensions';
import { correctBottomSafeArea } from '@/config/theme/safeAreas';
import { CustomHTML } from '@/content/html/CustomHTML';
import { drawnBy } from '@/hooks/HookComponent';
import { getExternalCodeSetup } from '@/hooks/registry';
import { formFieldToViewModel } from '@/kits/forms/fields/formField';
import type { AuthModalProps } from '@/kits/session/authModal';
import { DoorBar } from '@/kits/session/DoorBar';
import { doorColumn } from '@/kits/session/doorColumn';
import { useScreenProps } from '@/navigation/screenProps';
import type { ScreenNavigation } from '@/navigation/types';
import { Animated, useAnimatedStyle, withTiming } from '@/platform/animation';
import { dialogs } from '@/platform/dialogs';
import { useAppSelector, useAppStore } from '@/store/hooks';
import { REGISTER_FLOW, whenToBuyOnRegister } from '@/store/site/settings';
import { useTheme } from '@/store/useTheme';
import { AnimatedListHeader } from '@/ui/header/AnimatedListHeader';
import { fade } from '@/ui/header/scrollMotion';
import { KeyboardAwareScrollView } from '@/ui/KeyboardAwareScrollView';
import { type AnimatedScroll, SCROLL_RANGE, withAnimatedhandler } from '@/ui/scroll';

import { AgreementText } from '../agreement/AgreementText';
import { useAgreement } from '../agreement/useAgreement';
import { DoorCard } from '../DoorCard';
import { SocialLogins } from '../social/SocialLogins';
import { LEGAL_AGREEMENT_KEY } from './signupFieldsSlice';
import { SignupForm } from './SignupForm';
import { useSignupFields, useSignupOutcome, useSignupRequest } from './useSignup';

/**
 * hideTitle removes the small title in the bar as well as the large one. A screenTitle replaces
 * the text of both.
 */
interface Props {
  navigation: ScreenNavigation;
  screenTitle?: string;
  hideTitle?: boolean;
  hideBackButton?: boolean;
}

const noAction = { actionOnGuestLogin: 'hide' } as const;

/**
 * Made once, outside the component: a component type created during render would be new each time,
 * and React would mount the form afresh and lose what was typed. The cast gives it a ScrollView
 * ref, which scrollTo is called on.
 */
const FormScroll = Animated.createAnimatedComponent(
  KeyboardAwareScrollView as ComponentType<ScrollViewProps & RefAttributes<ScrollView>>,
);

function Signup(props: Props & AnimatedScroll) {
  const buyingTime = useAppSelector(whenToBuyOnRegister);
  // Buying before or after makes this one step of several, so the title speaks of account details.
  // Buying during sign-up happens on this page and keeps the usual title, though its button also
  // says continue.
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
  // Present when the page is shown in a sheet. It then supplies the way to close the sheet and may
  // set the bottom padding in place of the safe area's.
  const authModal = useScreenProps().authModal as AuthModalProps | undefined;
  const picture = useAppSelector(state => state.config.register_background_img);
  // The store itself is taken, not a selected value, so that the chosen product is read at the
  // moment of the press and a change to it doesn't redraw the page.
  const { getState } = useAppStore();
  const scroll = useRef<ScrollView>(null);
  // Where the form begins within the scrolled content. SignupForm reports places relative to
  // itself: with the form at 300 and a field at 120 the page scrolls to 300 + 120 - 12 = 408,
  // leaving a little room above the field. A ref will do, as nothing drawn depends on it.
  const formTop = useRef(0);
  const agreement = useAgreement(navigation);
  const { withCheckbox, isChecked } = agreement;

  const { records, message, isLoading } = useSignupFields();
  // The legal agreement is taken out because it is drawn separately. Memoised, so the customer's
  // filter runs when the records change and not on each render. The form is keyed by the number of
  // fields: a list of another length mounts it anew, one of equal length keeps what was typed.
  const fields = useMemo(() => {
    const shown = records.filter(({ id }) => id !== LEGAL_AGREEMENT_KEY).map(formFieldToViewModel);
    return authApi.filterSignUpInputs(shown) as typeof shown;
  }, [records, authApi]);
  const isSending = useSignupOutcome(authModal?.hideModal);
  // Undefined means that there is no checkbox to tick, which is different from false, a box left
  // unticked.
  const { send, sendSocial } = useSignupRequest(withCheckbox ? isChecked : undefined);

  const regBg = cssApi.customColors.regBg ?? colors.regBg;
  const textColor = colors.regTextColor;
  // The bar's title fades in once the page has scrolled past SCROLL_RANGE, and out again at or
  // below it.
  const fading = useAnimatedStyle(() => ({
    opacity: withTiming(adjustedScroll.value > SCROLL_RANGE ? 1 : 0, fade),
  }));
  // One element with two possible places: inside the form when it has a checkbox, below the form
  // when it is text alone.
  const agreementText = <AgreementText agreement={agreement} register isSignUpEnabled guestEnabled={false} />;
  return (
    <DoorCard agreement={agreement} backgroundColor={regBg} textColor={textColor} picture={picture} isCalm>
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
            maxFontSizeMultiplier={barTextScale}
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
              // When the product is bought during sign-up, a provider's button may not go ahead
              // before a product is chosen, since the purchase belongs to the account. At other
              // times there is nothing to wait for.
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
            scrollTo={place => scroll.current?.scrollTo({ y: formTop.current + place - 12, animated: true })}
            signupFields={fields}
            signupFieldsLoading={isLoading}
            signupInProgress={isSending}
            signupRequest={send}
            isAgreementChecked={!withCheckbox || isChecked}
            agreement={withCheckbox ? agreementText : null}
            afterInputs={drawnBy(authApi.renderSignUpScreenAfterInputs, props, null)}
            buttonLabel={t(buyingTime ? 'signup:continue' : 'signup:createAccount')}
          />
        </View>
        {withCheckbox ? null : agreementText}
      </FormScroll>
    </DoorCard>
  );
}

/**
 * The wrapper supplies adjustedScroll and onScroll, so callers pass just the props above. Wrapped
 * once here for the same reason as FormScroll.
 */
const ScrollingSignup = withAnimatedhandler()<Props>(Signup);

/** Where a new member fills in the site's form. */
export const SignupScreen = (props: Props) => <ScrollingSignup {...props} />;

const styles = StyleSheet.create({
  content: { ...doorColumn(20), paddingTop: 4 },
  title: { marginBottom: 20 },
  message: { marginBottom: 20 },
  barTitle: { flex: 1, textAlign: 'center', marginEnd: 34 }, // as wide as the way back
});
