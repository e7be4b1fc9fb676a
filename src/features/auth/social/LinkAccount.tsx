/*
 * Asks for the email and password of an account on the site and sends them along with the
 * provider's login result, so that the two can be joined. The result comes in through the route as
 * `loginParams` and is never changed; what is typed lives in the page's own state until submit
 * merges both into one object. No callback is given to useAccountSignIn, so dealing with a refusal
 * is left to that hook.
 */
import { useRef, useState } from 'react';
import { StyleSheet, Text, type TextInput, View } from 'react-native';

import { capitalizeString } from '@/common/text';
import { t } from '@/config/languages/i18n';
import { DoorPage } from '@/kits/session/DoorPage';
import type { SocialLoginResult } from '@/kits/session/sessionActions';
import { navigateAction } from '@/navigation/navigateAction';
import type { ScreenNavigation } from '@/navigation/types';
import { keyboard } from '@/platform/keyboard';
import { useTheme } from '@/store/useTheme';
import { AppTouchableOpacity } from '@/ui/buttons/AppTouchableOpacity';

import { AuthButton } from '../AuthButton';
import { AccountInput } from './AccountInput';
import { useAccountLook } from './useAccountLook';
import { useAccountSignIn } from './useAccountSignIn';

type LinkParams = SocialLoginResult & { email?: string };

/**
 * Adds the route's name and params to the navigation's types, so that opening this page without
 * `loginParams` is a type error. It does nothing at run time.
 */
declare module '@/navigation/routes' {
  interface RouteParams {
    LinkAccountScreen: { loginParams: LinkParams };
  }
}

interface Props {
  navigation: ScreenNavigation;
  route: { params: { loginParams: LinkParams } };
}

const userIcon = { fontIconName: 'user', weight: 400 };
const passwordIcon = { fontIconName: 'lock', weight: 400 };

/** Joins an account from elsewhere with the member's own on this site. A customer's code leads here. */
export function LinkAccount({ navigation, route }: Props) {
  const { loginParams } = route.params;
  const { global, calcFontSize } = useTheme();
  const look = useAccountLook();
  const { send, isSending } = useAccountSignIn();
  const [username, setUsername] = useState(loginParams.email ?? '');
  const [password, setPassword] = useState('');
  // Lets the keyboard's "next" key move on to the password. `submitBehavior="submit"` keeps the
  // first field from losing focus by itself, so the keyboard stays up during the move.
  const passwordInput = useRef<TextInput | null>(null);
  const submit = () => {
    keyboard.dismiss();
    // A name is sent as `email` only if it differs from the provider's. With no email from the
    // provider and the field left empty, both sides are '' and no key is added; an email that was
    // given and then cleared is sent as ''.
    const other = username === (loginParams.email ?? '') ? {} : { email: username };
    // The order matters: `other` comes after the provider's result, so a changed name replaces the
    // email in it.
    send({ ...loginParams, ...other, link_password: password });
  };
  return (
    <DoorPage
      navigation={navigation}
      title={t('login:linkPageTitle', { service: capitalizeString(loginParams.service) })}
      look={look}
      footer={<AuthButton label={t('login:login')} loading={isSending} onPress={submit} />}
    >
      <Text style={[global.regularText, styles.description, { color: look.textColor }]}>
        {t('login:linkPageDesc', { email: loginParams.email ?? '' })}
      </Text>
      <View role="form" style={styles.fields}>
        <AccountInput
          icon={userIcon}
          placeholder={t('login:email')}
          keyboardType="email-address"
          autoComplete="username"
          textContentType="username"
          returnKeyType="next"
          submitBehavior="submit"
          value={username}
          onChangeText={setUsername}
          onSubmitEditing={() => passwordInput.current?.focus()}
        />
        <AccountInput
          icon={passwordIcon}
          placeholder={t('login:password')}
          autoComplete="current-password"
          textContentType="password"
          returnKeyType="done"
          secureTextEntry
          secureToggle
          value={password}
          onChangeText={setPassword}
          onSubmitEditing={submit}
          getInputRef={input => {
            passwordInput.current = input;
          }}
        />
        <AppTouchableOpacity
          role="link"
          onPress={() => navigation.dispatch(navigateAction({ name: 'ForgotScreen' }))}
          style={styles.forgot}
        >
          <Text style={[global.regularText, { color: look.textColor, fontSize: calcFontSize(12) }]}>
            {t('login:forgot')}
          </Text>
        </AppTouchableOpacity>
      </View>
    </DoorPage>
  );
}

/**
 * The link's text is small, so `forgot` has a minimum height of 44 to be easy to press.
 */
const styles = StyleSheet.create({
  description: { textAlign: 'center', alignSelf: 'center', maxWidth: 340, marginBottom: 24 },
  fields: { gap: 12 },
  forgot: { alignSelf: 'flex-end', justifyContent: 'center', minHeight: 44 },
});
