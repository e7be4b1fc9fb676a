/*
 * Lets the member edit the login form, with typed values and the names of touched fields in local
 * state and the form itself in the store. When the form object in the store changes, its fields
 * are copied into the values during render. Edits set both values and touched, and from these the
 * errors and the state of the save button are worked out on each render. A save is marked as this
 * screen's own before it is dispatched, so that its end reaches the callback that tells the
 * outcome.
 */
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';

import { stripHTMLTags } from '@/common/text';
import { t } from '@/config/languages/i18n';
import { GUTTER } from '@/config/theme/dimensions';
import { dialogs } from '@/platform/dialogs';
import { useAppDispatch, useAppSelector } from '@/store/hooks';
import { useTheme } from '@/store/useTheme';
import { FadingLoader } from '@/ui/loaders/FadingLoader';
import { tellOutcome } from '@/ui/toasts/tellOutcome';

import { requestLoginInfo, updateLoginInfo } from '../account/accountActions';
import { FormScreen, type FormScreenProps } from './FormScreen';
import { LoginInfoField } from './LoginInfoField';
import { emptyValues, loginInfoErrors, toFields, type Values, withFields } from './loginInfoForm';
import { useOwnSave } from './useOwnSave';

/**
 * Compared by identity: the first edit replaces it, and a reset has to put back this very object.
 * A new {} would still count as unsaved.
 */
const untouched: Readonly<Record<string, boolean>> = {};

function FadingLoginInfoItem({ count = 1 }: { count?: number }) {
  const { global, colors } = useTheme();
  const look = { global, colors, duration: 3000 };
  return Array.from({ length: count }, (_, at) => (
    <View key={at} style={styles.waiting}>
      <FadingLoader {...look} width="40%" />
      <FadingLoader {...look} type="image" width="100%" height={50} borderRadius={10} />
    </View>
  ));
}

/** The email address and the password of the member's account. */
export function LoginInfoScreen({ navigation }: FormScreenProps) {
  const { global } = useTheme();
  const dispatch = useAppDispatch();
  const form = useAppSelector(state => state.accountSettings.loginInfo);
  const [values, setValues] = useState<Values>(emptyValues);
  const [touched, setTouched] = useState(untouched);
  const [seen, setSeen] = useState<typeof form>();
  if (seen !== form) {
    // Setting state during render makes React render again before anything is shown, and the check
    // above stops the loop. In this pass `seen` is still the form before, which the next lines
    // rely on.
    setSeen(form);
    // What is typed while the form comes again stays; what was saved comes back as the site has it.
    const isSaved = seen?.updateInProgress;
    const fresh = form.data?.filter(({ name = '' }) => isSaved || !touched[name]);
    // A failed save also gets here with isSaved true, but its data is still the same object, so
    // what was typed stays for another try. The same holds when the answer to a save has no
    // fields.
    if (fresh && form.data !== seen?.data) setValues(withFields(values, fresh));
  }
  const errors = loginInfoErrors(values, touched);
  // Typing a value back to what it was doesn't undo this, as marks are cleared for all fields at
  // once after a save.
  const isUnsaved = touched !== untouched;
  const canSave = isUnsaved && Object.keys(errors).length === 0;

  const ownSave = useOwnSave(form.updateInProgress, () => {
    const { updateError, updateSuccessMessage: message } = form;
    if (updateError) {
      tellOutcome(updateError, t('loginInfo:errorAlertTitle'), 'loginInfo:mayBeSaved');
      return;
    }
    // Comes before the check of the message, so the form counts as saved even when the site says
    // nothing. After an error the marks stay.
    setTouched(untouched);
    if (!message) return;
    const text = typeof message === 'string' ? stripHTMLTags(message) : t('login:info_update_success');
    dialogs.alert(t('loginInfo:successTitle'), text);
  });
  const save = () => {
    ownSave.begin();
    const fields = toFields(values);
    // Names here, unlike the constant above. With an email that was loaded and 'knots' typed into
    // pass1, `fields` holds both and this is ['account_email']; the epic then loads the form again
    // to send that field's newest value.
    const untouched = Object.keys(fields).filter(name => !touched[name]);
    dispatch(updateLoginInfo({ fields }, untouched));
  };
  return (
    <FormScreen
      title={t('loginInfo:title')}
      navigation={navigation}
      form={form}
      load={() => void dispatch(requestLoginInfo())}
      save={save}
      isSaveDisabled={!canSave}
      isUnsaved={isUnsaved}
      waiting={<FadingLoginInfoItem count={4} />}
    >
      <View role="form" style={global.settingsFormContainer}>
        {form.data?.map((field, at) => {
          const { name = '' } = field;
          return (
            <LoginInfoField
              key={name || at}
              field={field}
              value={String(values[name] ?? '')}
              error={errors[name]}
              onChange={text => {
                setValues({ ...values, [name]: text });
                setTouched({ ...touched, [name]: true });
              }}
            />
          );
        })}
      </View>
    </FormScreen>
  );
}

const styles = StyleSheet.create({ waiting: { gap: 8, padding: GUTTER, paddingBottom: 0 } });
