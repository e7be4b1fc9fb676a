/*
 * Draws the name and password fields of the sign-in form with one shared look. The values live
 * with the caller: a change goes out through setUsernameState or setPasswordState and comes back
 * as a prop. Submitting leads from the name to the password and from there to doLogin.
 */
import { useRef } from 'react';
import { StyleSheet, type TextInput, View } from 'react-native';

import type { SignInInputs } from '@/hooks/apis/authApi';
import { formBox } from '@/kits/forms/boxedInput';
import { getAuthFormTheme } from '@/kits/forms/formThemes';
import { useTheme } from '@/store/useTheme';
import { AppInput } from '@/ui/inputs/AppInput';

/**
 * Leaves out two props that aren't read here, so the caller needn't give them.
 */
type Props = Omit<SignInInputs, 'authBg' | 'global'>;

/** Name and password, named so that password managers know them. */
export function LoginInputs(props: Props) {
  const { t, backgroundColor, textColor, placeholderColor, calcFontSize, setInputRef } = props;
  const { borderColor } = getAuthFormTheme(useTheme().colors);
  // Kept here besides being handed to setInputRef, because the name field needs it to move the
  // focus.
  const passwordInput = useRef<TextInput | null>(null);
  // Spread first into both fields, so a prop written after it would win. "submit" sends the event
  // without taking the focus away, which keeps the keyboard up on the way to the password.
  const look = {
    tintColor: textColor,
    placeholderTextColor: placeholderColor,
    inputWrapStyle: [formBox({ backgroundColor, borderColor }), styles.field],
    style: { color: textColor, fontSize: calcFontSize(16), paddingStart: 12 },
    autoCapitalize: 'none' as const,
    autoCorrect: false,
    submitBehavior: 'submit' as const,
  };
  return (
    <View role="form" style={styles.fields}>
      <AppInput
        {...look}
        icon={props.userIcon}
        placeholder={t('login:username')}
        testID="login_username_input"
        autoComplete="username"
        textContentType="username"
        returnKeyType="next"
        value={props.stateUsername}
        onChangeText={username => props.setUsernameState({ username })}
        onSubmitEditing={() => passwordInput.current?.focus()}
        getInputRef={input => setInputRef('username', input)}
      />
      <AppInput
        {...look}
        icon={props.passwordIcon}
        placeholder={t('login:password')}
        testID="login_password_input"
        autoComplete="current-password"
        textContentType="password"
        returnKeyType="done"
        secureTextEntry
        secureToggle
        value={props.statePassword}
        onChangeText={password => props.setPasswordState({ password })}
        onSubmitEditing={props.doLogin}
        getInputRef={input => {
          passwordInput.current = input;
          setInputRef('password', input);
        }}
      />
    </View>
  );
}

const styles = StyleSheet.create({ fields: { gap: 12 }, field: { paddingHorizontal: 14 } });
