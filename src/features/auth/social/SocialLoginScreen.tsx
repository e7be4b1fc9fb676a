/*
 * Shows a sign-in button for each known provider that is in the build and switched on for the
 * site, in the order the customer's setup gives. A press first gets the account from the provider
 * and then sends it to the site. If the site refuses for lack of data, the account is handed to
 * SocialLoginDataInputScreen; other refusals are told by sayRefused. Below the buttons, links lead
 * to the sign-in with email and, where the site allows it, to the sign-up.
 */
import { useIsFocused } from '@react-navigation/native';
import { useState } from 'react';
import { ScrollView, StyleSheet, Text, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { buildConfig } from '@/config/build/buildConfig';
import { sourceFromConfigImage } from '@/config/images';
import { t } from '@/config/languages/i18n';
import { FontWeights } from '@/config/theme/fontWeights';
import { correctBottomSafeArea } from '@/config/theme/safeAreas';
import { getExternalCodeSetup } from '@/hooks/registry';
import { LoginBackground } from '@/kits/session/LoginBackground';
import { navigateAction } from '@/navigation/navigateAction';
import type { ScreenNavigation } from '@/navigation/types';
import { dialogs } from '@/platform/dialogs';
import { Picture } from '@/platform/pictures';
import { useAppSelector } from '@/store/hooks';
import { isFeatureEnabled } from '@/store/site/features';
import { isSignUpEnabled } from '@/store/site/settings';
import { useTheme } from '@/store/useTheme';
import { AppTouchableOpacity } from '@/ui/buttons/AppTouchableOpacity';
import { Icon } from '@/ui/icons/Icon';

import { AccountButton } from './AccountButton';
import { type AccountProvider, accounts, isAccountProvider } from './accounts';
import { useAccountLook } from './useAccountLook';
import { sayRefused, useAccountSignIn } from './useAccountSignIn';

/** The site wants to know more of the member than the provider has told. */
const wantsData = new Set(['full_name_required', 'no_email']);

/**
 * For failures at the provider, before the site has been asked. Apple's are told as a network
 * error, Twitter's get no message here, and the others get a title without text.
 */
function sayFailed(provider: AccountProvider) {
  if (provider === 'apple') dialogs.alert(t('login:networkErrorTitle'), t('login:networkErrorMessage'));
  else if (provider !== 'twitter')
    dialogs.alert(t('login:failModalTitle'), '', [{ text: t('login:failModalOk') }]);
}

function useAccounts(navigation: ScreenNavigation) {
  const isFocused = useIsFocused();
  // The provider whose own sign-in is under way. Once the account is sent, `service` takes over,
  // and a button is busy in either phase.
  const [asked, setAsked] = useState<AccountProvider>();
  const { send, service, isSending } = useAccountSignIn(refusal => {
    // The screen can stay mounted beneath another one. A refusal that comes while it is covered is
    // dropped, so that no page or alert opens over what the member is looking at.
    if (!isFocused) return;
    const { code, account: loginParams } = refusal;
    if (wantsData.has(code))
      navigation.dispatch(navigateAction({ name: 'SocialLoginDataInputScreen', params: { loginParams } }));
    else sayRefused(refusal);
  });
  const signIn = async (provider: AccountProvider) => {
    setAsked(provider);
    try {
      // Nothing waits for the site here: a refusal comes through the callback above, while a
      // provider's failure lands in the catch below.
      send(await accounts[provider].signIn(buildConfig));
    } catch (error) {
      // Closing the provider's dialog is the member's own choice and needs no message. An error
      // without a code counts as a failure.
      if ((error as { code?: unknown }).code !== 'CANCELED') sayFailed(provider);
    } finally {
      // Clears only its own mark. If Apple is pressed and then Twitter before Apple has ended,
      // `asked` is 'twitter' by the time Apple's call finishes, and Twitter's button stays busy.
      setAsked(current => (current === provider ? undefined : current));
    }
  };
  return { signIn, isSending, isBusy: (provider: AccountProvider) => [asked, service].includes(provider) };
}

const arrow = { fontIconName: 'angle-right', weight: 400 };

/** For sites that lead with their members' accounts from elsewhere; the usual sign-in is one press away. */
export function SocialLoginScreen({ navigation }: { navigation: ScreenNavigation }) {
  const { cssApi, screenHooksApi } = getExternalCodeSetup();
  const insets = useSafeAreaInsets();
  const { global } = useTheme();
  const { isLight, backgroundColor, picture, textColor, arrowColor } = useAccountLook();
  const logo = sourceFromConfigImage(useAppSelector(state => state.config.login_logo));
  // Compared with true, so the link to the sign-up stays away unless the setting is a definite
  // yes.
  const maySignUp = useAppSelector(state => isSignUpEnabled(state) === true);
  // The selector yields a function, which is called below with each provider's feature.
  const isEnabled = useAppSelector(isFeatureEnabled);
  const { signIn, isSending, isBusy } = useAccounts(navigation);

  // The type guard has to come first: the second filter looks each name up in `accounts`, and the
  // customer's list may hold names that aren't account providers.
  const providers = screenHooksApi.socialLoginButtonsOrder
    .filter(isAccountProvider)
    .filter(provider => accounts[provider].isInBuild(buildConfig) && isEnabled(accounts[provider].feature));
  const { authBottomBg, authBottomText1Color, authBottomText2Color } = cssApi.customColors;
  const bottom = correctBottomSafeArea(insets.bottom);
  return (
    <View style={[styles.screen, { backgroundColor }]}>
      <LoginBackground source={picture} textColor={textColor} isCalm={isLight} />
      <ScrollView contentContainerStyle={[styles.content, { paddingTop: insets.top + 45 }]}>
        {logo ? <Picture source={logo} resizeMode="contain" style={styles.logo} /> : null}
        <View style={styles.accounts}>
          {providers.map(provider => (
            <AccountButton
              key={provider}
              provider={provider}
              isColored={isLight}
              isBusy={isBusy(provider)}
              onPress={() => void signIn(provider)}
            />
          ))}
        </View>
        <AppTouchableOpacity
          role="link"
          onPress={() => navigation.dispatch(navigateAction({ name: 'LoginScreen' }))}
          style={styles.link}
        >
          <Text style={[global.regularText, { color: textColor }]}>{t('login:withEmail')}</Text>
          <Icon icon={arrow} size={18} tintColor={arrowColor} />
        </AppTouchableOpacity>
      </ScrollView>
      {maySignUp ? (
        <AppTouchableOpacity
          role="link"
          onPress={() => {
            // Presses are ignored while an account is being sent, so the sign-up doesn't open in
            // the middle of a sign-in.
            if (!isSending) navigation.dispatch(navigateAction({ name: 'SignupScreen' }));
          }}
          style={[
            styles.footer,
            { paddingBottom: bottom, backgroundColor: authBottomBg ?? (isLight ? shade : shine) },
          ]}
        >
          <Text style={[global.regularText, styles.footerText, { color: authBottomText1Color ?? textColor }]}>
            {t('login:haveAccount')}{' '}
            <Text style={[styles.strong, { color: authBottomText2Color ?? textColor }]}>
              {t('login:signup')}
            </Text>
          </Text>
        </AppTouchableOpacity>
      ) : null}
    </View>
  );
}

/**
 * Used behind the footer when the customer's colours give no `authBottomBg`: the first darkens a
 * light page a little, the second brightens a dark one. They may stand below the component because
 * it reads them when it renders, after the module has run.
 */
const shade = 'rgba(0,0,0,0.1)';
const shine = 'rgba(255,255,255,0.2)';

/**
 * `content` and `accounts` both grow, which pushes the buttons towards the bottom on a tall
 * screen; on a short one the page scrolls instead.
 */
const styles = StyleSheet.create({
  screen: { flex: 1 },
  content: {
    flexGrow: 1,
    width: '100%',
    maxWidth: 460,
    alignSelf: 'center',
    paddingHorizontal: 30,
    paddingBottom: 20,
  },
  logo: { alignSelf: 'center', width: 150, height: 100 },
  accounts: { flexGrow: 1, justifyContent: 'flex-end', gap: 12, paddingTop: 40 },
  link: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: 6,
    minHeight: 44,
    marginTop: 16,
  },
  footer: { alignItems: 'center', paddingHorizontal: 20 },
  footerText: { textAlign: 'center', paddingVertical: 16 },
  strong: { fontWeight: FontWeights.semiBold },
});
