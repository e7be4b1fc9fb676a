/*
 * Shows one form for two purposes, feedback and bug reports, which differ in their type, title and
 * table of texts. Typed values live in component state, start from what was left unsent, and on
 * submit are checked, built into a form body and dispatched. The outcome comes back through the
 * appFeedback slice: success empties the form and leaves the screen, while failure shows a message
 * and keeps the words. The leave guard and the unsent store work together, so what the member
 * gives up is not kept.
 */
import { CommonActions } from '@react-navigation/native';
import { useEffect, useRef, useState } from 'react';
import { StyleSheet, View } from 'react-native';

import { t } from '@/config/languages/i18n';
import { GUTTER } from '@/config/theme/dimensions';
import { getExternalCodeSetup } from '@/hooks/registry';
import { Header } from '@/kits/composer/frame/ComposerHeader';
import { useLeaveGuard } from '@/kits/forms/useLeaveGuard';
import type { ScreenNavigation } from '@/navigation/types';
import { device } from '@/platform/device';
import { useEffectEvent } from '@/platform/useEffectEvent';
import { useAppDispatch, useAppSelector } from '@/store/hooks';
import { isMainNavigator } from '@/store/site/sites';
import { useTheme } from '@/store/useTheme';
import { FormScrollView } from '@/ui/FormScrollView';
import { Field } from '@/ui/inputs/Field';
import { createUnsent, useKeptOnLeaving } from '@/ui/sharedHooks/createUnsent';
import { useOwnRequest } from '@/ui/sharedHooks/useOwnRequest';
import { tellOutcome } from '@/ui/toasts/tellOutcome';

import { type AttachedFile, Attachment } from './Attachment';
import { appFeedbackRequest } from './feedbackActions';
import {
  createRequestPayload,
  feedbackErrors,
  type FeedbackType,
  type FeedbackValues,
  getAppFeedbackParams,
  getFormFields,
} from './feedbackForm';

interface ScreenProps {
  navigation: ScreenNavigation & { isFocused(): boolean };
  route: { params?: { isMainNavigator?: boolean; isMoreNavigator?: boolean } };
}

/**
 * Worked out once, as the platform can't change while the app runs. The same names key the typed
 * values, the errors and the parts of the sent form.
 */
const names = getAppFeedbackParams(device.os);
const nothing: FeedbackValues = {};
const useUnsentFeedback = createUnsent<FeedbackValues>({ name: 'feedback', lasting: values => values });
const emailInput = { inputMode: 'email', autoComplete: 'email', autoCapitalize: 'none' } as const;

/** Sends the form; what was typed stays until the site has taken it. */
function useSubmission(onSent: () => void) {
  const dispatch = useAppDispatch();
  const state = useAppSelector(({ appFeedback }) => appFeedback);
  const { isSending, begin, sent } = useOwnRequest(state, onSent, () =>
    tellOutcome(state.error, t('common:errorAlertTitle')),
  );
  const send = (body: ReturnType<typeof createRequestPayload>) => {
    begin();
    dispatch(appFeedbackRequest(body));
  };
  // The slice is shared by both kinds of report, so a request under way from one of them also
  // holds back the other.
  return { isSending: state.loading || isSending, sent, send };
}

function AppFeedback({ type, title, ...screen }: ScreenProps & { type: FeedbackType; title: string }) {
  const { route, navigation } = screen;
  const { global } = useTheme();
  const namespace = type === 'bug' ? 'appReportBug' : 'appFeedback';
  // Fixed at the first render, so the ids that key the values and errors stay the same while the
  // screen lives.
  const [fields] = useState(() =>
    getFormFields(t, getExternalCodeSetup().appInitialisationApi.sandboxEnabled, names, namespace),
  );
  const unsent = useUnsentFeedback(type);
  const [values, setValues] = useState(() => unsent.read() ?? nothing);
  const [errors, setErrors] = useState(nothing);
  const [file, setFile] = useState<AttachedFile>();
  const { isSending, sent, send } = useSubmission(() => {
    // As a tab the screen stays.
    unsent.forget();
    setValues(nothing);
    setFile(undefined);
  });
  // Blanks alone don't count as written: with a message of two spaces and no file, the member may
  // leave unasked.
  const isWritten = Object.values(values).some(value => value.trim() !== '');
  // A ref, because the guard sets it while the screen is being left and the next reader needs it
  // at once, without another render.
  const isGivenUp = useRef(false);
  useLeaveGuard(Boolean(file) || isWritten, 'composer', () => {
    isGivenUp.current = true;
  });
  // Only the words are handed over, not the attached file. Blank or given-up words yield
  // undefined.
  useKeptOnLeaving(unsent, () => (isWritten && !isGivenUp.current ? values : undefined));
  const leave = useEffectEvent(() => {
    // The answer may come after the member has moved on; going back then would close a screen that
    // has nothing to do with the report.
    if (navigation.isFocused()) navigation.dispatch(CommonActions.goBack());
  });
  // The effect also runs on mount, when a count of zero must not close the screen.
  useEffect(() => {
    if (sent > 0) leave();
  }, [sent]);

  const submit = () => {
    // A second press while the first report is on its way would send it twice.
    if (isSending) return;
    const found = feedbackErrors(fields, values, t);
    // Set even when nothing was found, which clears the messages of an earlier try.
    setErrors(found);
    if (Object.keys(found).length > 0) return;
    // Takes over three properties by name, so the poster, a whole picture in base64, stays out of
    // the action and the request.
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
      <FormScrollView contentContainerStyle={styles.body}>
        {fields.map(({ id, type: fieldType, label, placeholder }) => (
          <Field
            key={id}
            label={label}
            placeholder={placeholder}
            value={values[id] ?? ''}
            error={errors[id]}
            onChangeText={text => {
              setValues(before => ({ ...before, [id]: text }));
              // An empty string hides the message as soon as the member types; the field is
              // checked again at the next submit.
              setErrors(before => ({ ...before, [id]: '' }));
            }}
            {...(fieldType === 'email' ? emailInput : { multiline: true, autoComplete: 'off' })}
          />
        ))}
        <Attachment namespace={namespace} file={file} onChange={setFile} />
      </FormScrollView>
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
  body: { padding: GUTTER, paddingBottom: 100, gap: 24 },
});
