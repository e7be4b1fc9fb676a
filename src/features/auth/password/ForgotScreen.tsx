/*
 * Asks for an e-mail address and requests the message for a forgotten password. Submitting
 * dispatches forgotRequested; the epic and the slice then carry the request, and useOutcome shows
 * a dialog when it ends. Success leads back to the former screen, while a failure leaves the form
 * as it was.
 */
import { useRef, useState } from 'react';
import { StyleSheet, Text, type TextInput } from 'react-native';

import { messageToShow } from '@/common/errors';
import { t } from '@/config/languages/i18n';
import { boxedInput } from '@/kits/forms/boxedInput';
import { getAuthFormTheme } from '@/kits/forms/formThemes';
import { DoorPage } from '@/kits/session/DoorPage';
import type { ScreenNavigation } from '@/navigation/types';
import { dialogs } from '@/platform/dialogs';
import { useAppDispatch, useAppSelector } from '@/store/hooks';
import { useTheme } from '@/store/useTheme';
import { AppInput } from '@/ui/inputs/AppInput';
import { useEndOf } from '@/ui/sharedHooks/useEndOf';

import { AuthButton } from '../AuthButton';
import { forgotRequested } from './passwordActions';
import { nothingAsked } from './passwordSlices';

/**
 * Used for an empty field as well as for an error of the request.
 */
const sayFailure = (message: string) =>
  dialogs.alert(t('forgot:failModalTitle'), message, [{ text: t('forgot:failModalOk') }]);

/** Tells how each request has ended. */
function useOutcome(goBack: () => void) {
  const forgot = useAppSelector(state => state.forgot);
  useEndOf(forgot.isFetching, () => {
    // Compares by identity, not by content. Leaving, changing the site or signing out puts this
    // very record back, whereas a success stores a copy with equal fields and so passes on to the
    // dialog.
    if (forgot === nothingAsked) return; // nobody waits for the answer any more
    if (forgot.errorMessage) sayFailure(messageToShow(forgot.errorMessage, t));
    else
      dialogs.alert(t('forgot:successModalTitle'), t('forgot:successModalText'), [
        { text: t('forgot:successModalOk'), onPress: goBack },
      ]);
  });
  return forgot.isFetching;
}

export function ForgotScreen({ navigation }: { navigation: ScreenNavigation & { goBack(): void } }) {
  const dispatch = useAppDispatch();
  const { global, colors, calcFontSize } = useTheme();
  const [email, setEmail] = useState('');
  const input = useRef<TextInput | null>(null);
  // The hook also supplies the flag that both blocks a second submit and shows the button as
  // loading.
  const isSending = useOutcome(() => navigation.goBack());
  const theme = getAuthFormTheme(colors);

  const submit = () => {
    // The keyboard's submit key calls this too, without passing through the button, so the check
    // has to stand here.
    if (isSending) return;
    input.current?.blur();
    // Trimming merely decides whether anything was entered: "   " gives the failure dialog, while
    // an address is sent just as it was typed.
    if (email.trim()) dispatch(forgotRequested({ email }));
    else sayFailure(t('forgot:empty_username'));
  };
  return (
    <DoorPage
      navigation={navigation}
      title={t('forgot:pageTitle')}
      footer={<AuthButton label={t('forgot:submit')} loading={isSending} onPress={submit} />}
    >
      <Text style={[global.regularText, styles.description, { color: theme.labelColor }]}>
        {t('forgot:pageDescription')}
      </Text>
      <AppInput
        {...boxedInput(theme, calcFontSize)}
        placeholder={t('forgot:email')}
        keyboardType="email-address"
        autoComplete="username"
        textContentType="username"
        returnKeyType="next"
        value={email}
        onChangeText={setEmail}
        onSubmitEditing={submit}
        getInputRef={attached => {
          // Kept so that submit can take the focus off the field before a dialog appears.
          input.current = attached;
        }}
      />
    </DoorPage>
  );
}

const styles = StyleSheet.create({
  description: { textAlign: 'center', alignSelf: 'center', maxWidth: 300, marginBottom: 32 },
});
