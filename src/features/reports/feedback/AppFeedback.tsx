import { CommonActions } from '@react-navigation/native';
import { useState } from 'react';
import { StyleSheet, Text, TextInput, View } from 'react-native';

import { getErrorMessage } from '@/common/errors';
import { t } from '@/config/languages/i18n';
import { GUTTER } from '@/config/theme/dimensions';
import { getExternalCodeSetup } from '@/hooks/registry';
import { Header } from '@/kits/composer/frame/ComposerHeader';
import type { ScreenNavigation } from '@/navigation/types';
import { device } from '@/platform/device';
import { AppAlert } from '@/platform/dialogs';
import { useAppDispatch, useAppSelector } from '@/store/hooks';
import { isMainNavigator } from '@/store/site/sites';
import { useTheme } from '@/store/useTheme';
import { KeyboardAwareScrollView } from '@/ui/KeyboardAwareScrollView';
import { useOwnRequest } from '@/ui/sharedHooks/useOwnRequest';

import { type AttachedFile, Attachment } from './Attachment';
import { appFeedbackRequest } from './feedbackActions';
import {
  createRequestPayload,
  feedbackErrors,
  type FeedbackField,
  type FeedbackType,
  type FeedbackValues,
  getAppFeedbackParams,
  getFormFields,
} from './feedbackForm';

interface ScreenProps {
  navigation: ScreenNavigation & { isFocused(): boolean };
  route: { params?: { isMainNavigator?: boolean; isMoreNavigator?: boolean } };
}

interface FieldProps {
  field: FeedbackField;
  value: string;
  error?: string;
  onChange(text: string): void;
}

function Field({ field: { type, label, placeholder }, value, error, onChange }: FieldProps) {
  const { global, colors } = useTheme();
  const isEmail = type === 'email';
  return (
    <View style={global.formItemContainer}>
      <Text style={[global.profileInputLabel, styles.label]}>{label}</Text>
      <TextInput
        aria-label={label}
        value={value}
        onChangeText={onChange}
        placeholder={placeholder}
        placeholderTextColor={colors.descLightTextColor}
        multiline={!isEmail}
        inputMode={isEmail ? 'email' : 'text'}
        autoComplete={isEmail ? 'email' : 'off'}
        autoCapitalize={isEmail ? 'none' : 'sentences'}
        underlineColorAndroid="transparent"
        style={[
          global.formInput,
          global.formInputText,
          !isEmail && global.formTextArea,
          styles.input,
          { borderColor: colors.borderColor },
        ]}
      />
      {error ? (
        <Text role="alert" style={[global.settingsFormErrorText, styles.error]}>
          {error}
        </Text>
      ) : null}
    </View>
  );
}

const names = getAppFeedbackParams(device.os);
const nothing: FeedbackValues = {};

/** Sends the form; what was typed stays until the site has taken it. */
function useSubmission({ navigation }: ScreenProps, onSent: () => void) {
  const dispatch = useAppDispatch();
  const state = useAppSelector(({ appFeedback }) => appFeedback);
  const { begin } = useOwnRequest(
    state,
    () => {
      onSent();
      if (navigation.isFocused()) navigation.dispatch(CommonActions.goBack());
    },
    () => AppAlert.alert(t('common:errorAlertTitle'), getErrorMessage(state.error, t)),
  );
  const send = (body: ReturnType<typeof createRequestPayload>) => {
    begin();
    dispatch(appFeedbackRequest(body));
  };
  return { isSending: state.loading, send };
}

function AppFeedback({ type, title, ...screen }: ScreenProps & { type: FeedbackType; title: string }) {
  const { route, navigation } = screen;
  const { global } = useTheme();
  const namespace = type === 'bug' ? 'appReportBug' : 'appFeedback';
  const [fields] = useState(() =>
    getFormFields(t, getExternalCodeSetup().appInitialisationApi.sandboxEnabled, names, namespace),
  );
  const [values, setValues] = useState(nothing);
  const [errors, setErrors] = useState(nothing);
  const [file, setFile] = useState<AttachedFile>();
  const { isSending, send } = useSubmission(screen, () => {
    // As a tab the screen stays.
    setValues(nothing);
    setFile(undefined);
  });

  const submit = () => {
    if (isSending) return;
    const found = feedbackErrors(fields, values, t);
    setErrors(found);
    if (Object.keys(found).length > 0) return;
    const attachment = file && { uri: file.uri, name: file.name, type: file.type };
    send(createRequestPayload(type, attachment, fields, values, names, device));
  };
  return (
    <View style={global.container}>
      <Header
        title={title}
        showBackArrow
        cancelLabel={route.params?.isMoreNavigator ? '' : t('common:back')}
        isMainNavigator={isMainNavigator(route)}
        rightButtonType="secondary"
        postLabel={t(`${namespace}:send`)}
        submitLoading={isSending}
        handleSubmit={submit}
        navigation={navigation}
      />
      <KeyboardAwareScrollView contentContainerStyle={styles.body}>
        {fields.map(field => (
          <Field
            key={field.id}
            field={field}
            value={values[field.id] ?? ''}
            error={errors[field.id]}
            onChange={text => {
              setValues(before => ({ ...before, [field.id]: text }));
              setErrors(before => ({ ...before, [field.id]: '' }));
            }}
          />
        ))}
        <Attachment namespace={namespace} file={file} onChange={setFile} />
      </KeyboardAwareScrollView>
    </View>
  );
}

export const SendFeedbackScreen = (props: ScreenProps) => (
  <AppFeedback {...props} type="feedback" title={t('sendFeedback:title')} />
);

export const ReportBugScreen = (props: ScreenProps) => (
  <AppFeedback {...props} type="bug" title={t('reportBug:title')} />
);

const styles = StyleSheet.create({
  body: { padding: GUTTER, paddingBottom: 100 },
  label: { marginBottom: 8 },
  input: { borderWidth: 1 },
  error: { marginTop: 5 },
});
