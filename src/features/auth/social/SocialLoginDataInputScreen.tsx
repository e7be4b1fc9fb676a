/*
 * Asks for whichever of email, first name and last name the provider's login result lacks, then
 * sends that result again with the typed values added. SocialLoginScreen opens it when the site
 * refuses an account for want of such data. The missing fields are worked out once, and the
 * inputs, their state and the added keys all follow from that list.
 */
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';

import { t } from '@/config/languages/i18n';
import { DoorPage } from '@/kits/session/DoorPage';
import type { SocialLoginResult } from '@/kits/session/sessionActions';
import type { ScreenNavigation } from '@/navigation/types';
import { keyboard } from '@/platform/keyboard';

import { AuthButton } from '../AuthButton';
import { AccountInput } from './AccountInput';
import { useAccountLook } from './useAccountLook';
import { useAccountSignIn } from './useAccountSignIn';

declare module '@/navigation/routes' {
  interface RouteParams {
    SocialLoginDataInputScreen: { loginParams: SocialLoginResult };
  }
}

interface Props {
  navigation: ScreenNavigation;
  route: { params: { loginParams: SocialLoginResult } };
}

/**
 * Each `name` is both the key looked up in the login result and the key the typed value is sent
 * under, so it can't be renamed for display.
 */
const fields = [
  {
    name: 'email',
    label: 'signup:email',
    look: { keyboardType: 'email-address', autoComplete: 'email', textContentType: 'emailAddress' },
  },
  {
    name: 'first_name',
    label: 'signup:firstName',
    look: { autoComplete: 'given-name', textContentType: 'givenName' },
  },
  {
    name: 'last_name',
    label: 'signup:lastName',
    look: { autoComplete: 'family-name', textContentType: 'familyName' },
  },
] as const;

/** What the site wants to know of a new member and the provider hasn't told. */
export function SocialLoginDataInputScreen({ navigation, route }: Props) {
  const { loginParams } = route.params;
  const look = useAccountLook();
  const { send, isSending } = useAccountSignIn();
  // An empty text counts as missing, just like an absent key: a result with an email, first_name
  // '' and no last_name shows two inputs.
  const [missing] = useState(() => fields.filter(({ name }) => !loginParams[name]));
  const [typed, setTyped] = useState<Readonly<Record<string, string>>>(() =>
    Object.fromEntries(missing.map(({ name }) => [name, ''])),
  );
  const submit = () => {
    keyboard.dismiss();
    // `typed` has keys for the missing fields alone, so spreading it last can't overwrite anything
    // the provider told. A field left empty goes out as ''.
    send({ ...loginParams, ...typed });
  };
  return (
    <DoorPage
      navigation={navigation}
      title={t('login:missing_social_info')}
      look={look}
      footer={<AuthButton label={t('login:login')} loading={isSending} onPress={submit} />}
    >
      <View role="form" style={styles.fields}>
        {missing.map(({ name, label, look: inputLook }) => (
          <AccountInput
            key={name}
            {...inputLook}
            placeholder={t(label)}
            returnKeyType="done"
            value={typed[name]}
            onChangeText={text => setTyped(current => ({ ...current, [name]: text }))}
          />
        ))}
      </View>
    </DoorPage>
  );
}

const styles = StyleSheet.create({ fields: { gap: 12, marginTop: 16 } });
