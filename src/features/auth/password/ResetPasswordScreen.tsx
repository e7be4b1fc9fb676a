/*
 * Lets the user choose a new password with the key and login taken from the route. Submitting
 * dispatches resetPasswordRequested, the slice follows the request, and useOutcome reports its
 * end. Going back is tied to the OK of the dialog, so the user sees the result first. When the
 * screen is unmounted it resets the slice, and the next opening starts without an old result.
 */
import { useEffect, useRef, useState } from 'react';
import { StyleSheet, Text, type TextInput, View } from 'react-native';

import { messageToShow, NO_INTERNET_ERROR_CODE } from '@/common/errors';
import { t } from '@/config/languages/i18n';
import { boxedInput } from '@/kits/forms/boxedInput';
import { getAuthFormTheme } from '@/kits/forms/formThemes';
import { DoorPage } from '@/kits/session/DoorPage';
import type { ParamsIn } from '@/navigation/routes';
import type { ScreenNavigation } from '@/navigation/types';
import { dialogs } from '@/platform/dialogs';
import { useAppDispatch, useAppSelector } from '@/store/hooks';
import { useTheme } from '@/store/useTheme';
import { AppInput } from '@/ui/inputs/AppInput';
import { useEndOf } from '@/ui/sharedHooks/useEndOf';
import { tellOutcome } from '@/ui/toasts/tellOutcome';

import { AuthButton } from '../AuthButton';
import { resetPasswordExit, resetPasswordRequested } from './passwordActions';

/**
 * Both params are optional, and so is the whole object; whatever is absent is sent as undefined
 * and left for the site to judge.
 */
interface Props {
  navigation: ScreenNavigation & { goBack(): void };
  route: { params?: { key?: string; login?: string } };
}

/**
 * Adds this route to the app-wide map of routes by declaration merging, with the params derived
 * from Props, so that a change there reaches the callers' types.
 */
declare module '@/navigation/routes' {
  interface RouteParams {
    ResetPasswordScreen: ParamsIn<Props>;
  }
}

/**
 * Gives the keys resetPassword:instructions1 to resetPassword:instructions4. The const assertions
 * keep them as literal types instead of plain strings. A fifth rule needs its number here and a
 * text under that key.
 */
const rules = ([1, 2, 3, 4] as const).map(number => `resetPassword:instructions${number}` as const);

/**
 * Reports one of three ends: no connection, a failure with a message, or success. A slice that was
 * reset in the meantime has no code, no message and success false, so no branch applies and
 * nothing is said.
 */
function useOutcome(goBack: () => void) {
  const dispatch = useAppDispatch();
  const { isFetching, errorMessage, errorCode, success } = useAppSelector(state => state.resetPassword);
  useEndOf(isFetching, () => {
    // The link works once: a second try would only say that it is spent.
    if (errorCode === NO_INTERNET_ERROR_CODE) tellOutcome(errorCode, '', 'resetPassword:mayBeSaved');
    else if (errorMessage) {
      // With a spent link another try is pointless, so OK goes back. After other failures OK
      // merely closes the dialog, and the typed password stays for a new attempt.
      const isLinkSpent = errorCode === 'invalid_password_reset_key';
      dialogs.alert(t('resetPassword:failModalTitle'), messageToShow(errorMessage, t), [
        { text: t('resetPassword:failModalOk'), onPress: isLinkSpent ? goBack : undefined },
      ]);
    } else if (success)
      dialogs.alert(t('resetPassword:successModalTitle'), t('resetPassword:successModalText'), [
        { text: t('resetPassword:successModalOk'), onPress: goBack },
      ]);
  });
  // The work is in the cleanup: nothing happens on mounting, and the exit action goes out on
  // unmounting. It clears success or error from the slice, and it is also among the action types
  // the epic is told to watch for.
  useEffect(() => () => void dispatch(resetPasswordExit()), [dispatch]);
  return isFetching;
}

/** Opens with the link of the site's e-mail, whether or not somebody is signed in. */
export function ResetPasswordScreen({ navigation, route }: Props) {
  const dispatch = useAppDispatch();
  const { global, colors, calcFontSize } = useTheme();
  const [password, setPassword] = useState('');
  const input = useRef<TextInput | null>(null);
  const isSending = useOutcome(() => navigation.goBack());
  const theme = getAuthFormTheme(colors);
  // The fallback to an empty object keeps the destructuring from throwing when the route was
  // opened without params.
  const { key, login } = route.params ?? {};

  const submit = () => {
    // The button is disabled for an empty password, but the keyboard's done key bypasses it, hence
    // the same test here.
    if (!password || isSending) return;
    input.current?.blur();
    // The request wants the password twice, while the screen has a single field with a toggle to
    // reveal it; so both values are the same by construction.
    dispatch(resetPasswordRequested({ password, confirm_password: password, key, login }));
  };
  const color = theme.labelColor;
  return (
    <DoorPage
      navigation={navigation}
      title={t('resetPassword:pageTitle')}
      footer={
        <AuthButton
          label={t('resetPassword:submit')}
          loading={isSending}
          disabled={!password}
          onPress={submit}
        />
      }
    >
      <Text style={[global.resetPasswordInputLabel, styles.label, { color }]}>
        {t('resetPassword:passwordLabel')}
      </Text>
      <AppInput
        {...boxedInput(theme, calcFontSize)}
        secureTextEntry
        secureToggle
        testID="reset_password_input"
        aria-label={t('resetPassword:passwordLabel')}
        placeholder={t('resetPassword:password')}
        autoComplete="new-password"
        textContentType="newPassword"
        returnKeyType="done"
        value={password}
        onChangeText={setPassword}
        onSubmitEditing={submit}
        getInputRef={attached => {
          // Lets submit take the focus off the field.
          input.current = attached;
        }}
      />
      <Text style={[global.resetPasswordInstructions, styles.instructions, { color }]}>
        {t('resetPassword:instructions')}
      </Text>
      {rules.map(rule => (
        <View key={rule} style={styles.rule}>
          <View style={[styles.dot, { backgroundColor: color }]} />
          <Text style={[global.resetPasswordInstructionsSteps, styles.ruleText, { color }]}>{t(rule)}</Text>
        </View>
      ))}
    </DoorPage>
  );
}

/**
 * A radius of 4 on a square of 7 exceeds half its side, 3.5, so the dot comes out round.
 */
const styles = StyleSheet.create({
  label: { marginTop: 15, marginBottom: 8 },
  instructions: { marginTop: 24, marginBottom: 8 },
  rule: { flexDirection: 'row', alignItems: 'center', marginTop: 8 },
  dot: { width: 7, height: 7, borderRadius: 4, marginEnd: 10 },
  ruleText: { flex: 1 },
});
