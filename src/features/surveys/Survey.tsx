/*
 * Loads a survey by its id, shows its fields and sends the answers. Survey requests the form and
 * chooses between spinner, failure notice and Form; Form holds the error messages and field
 * positions, while useAnswers supplies the entries. A press of the button first checks the
 * required fields, and only a form without gaps is dispatched. The epics and the survey slice
 * carry the request, and useOutcome watches the slice for its end.
 */
import { useEffect, useRef, useState } from 'react';
import { ActivityIndicator, StyleSheet, Text, View } from 'react-native';

import type { Id } from '@/common/records';
import { t } from '@/config/languages/i18n';
import { CustomHTML } from '@/content/html/CustomHTML';
import { dialogs } from '@/platform/dialogs';
import { layoutSide } from '@/platform/texts';
import { useEffectEvent } from '@/platform/useEffectEvent';
import type { SurveyRecord } from '@/records/account';
import { useAppDispatch, useAppSelector } from '@/store/hooks';
import { useTheme } from '@/store/useTheme';
import { AppButton } from '@/ui/buttons/AppButton';
import { ListFailure } from '@/ui/lists/ListFailure';
import { useEndOf } from '@/ui/sharedHooks/useEndOf';

import { findEmptyFields, isShown } from './answers';
import { SurveyField } from './SurveyField';
import { requestSurveyData, requestSurveyEntries } from './surveySlice';
import { useAnswers } from './useAnswers';

interface Props {
  id: Id;
  onSuccess?(): void;
  scrollTo?(y: number): void; // points from the top of the form
}

/** Thanks for answers that were sent from here; of a failure the request itself tells. */
function useOutcome(title: string, succeeded: () => void) {
  const entries = useAppSelector(state => state.survey.entries);
  // The slice sets data to null when a send starts and a failure leaves it so, which means that
  // data found here belongs to the send that has just ended.
  useEndOf(entries.isLoading, () => {
    if (entries.data)
      dialogs.alert(t('common:success'), t('survey:successMessage', { title }), [
        { text: t('common:ok'), onPress: succeeded },
      ]);
  });
  return entries.isLoading;
}

interface FormProps extends Omit<Props, 'id'> {
  id: number;
  form: SurveyRecord;
}

function Form({ id, form, onSuccess, scrollTo }: FormProps) {
  const dispatch = useAppDispatch();
  const { global, colors } = useTheme();
  const { entries, answer, markSent, beginAnew } = useAnswers(id, form);
  const [errors, setErrors] = useState<Readonly<Record<number, string>>>({});
  // The top of each shown field within the form, by field id. It is a ref because a new measure
  // needs no new render.
  const places = useRef<Record<number, number>>({});
  const [round, setRound] = useState(0); // a drop-down keeps its own choice: it begins anew with each entry
  // Runs when the member presses OK in the alert, not when the reply arrives.
  const isSending = useOutcome(form.title, () => {
    beginAnew();
    // The round is part of each field's key, so field 5 goes from "0-5" to "1-5" and React mounts
    // it afresh, dropping whatever state its control held.
    setRound(round + 1);
    onSuccess?.();
  });
  const checkForEmptyFields = () => {
    const found = findEmptyFields(form.fields, entries, t('common:required'));
    // Set even when nothing was found, so that messages of an earlier try disappear.
    setErrors(found);
    // Searched through the form's fields, since the integer keys of found come out in numeric
    // order, which needn't be the order on the screen.
    const first = form.fields.find(({ id: field }) => found[field]);
    // Scrolls to the top of the form if the field has not been measured yet.
    if (first) scrollTo?.(places.current[first.id] ?? 0);
    return Object.keys(found).length;
  };
  const submit = () => {
    if (checkForEmptyFields() > 0) return;
    markSent();
    // Sends the entries whole, with the values of fields that aren't shown.
    dispatch(requestSurveyEntries(entries, id));
  };
  return (
    <View style={[styles.form, { backgroundColor: colors.bodyFrontBg }]}>
      <Text role="heading" style={[global.screenTitle, styles.centred]}>
        {form.title}
      </Text>
      {form.description ? (
        <CustomHTML source={{ html: form.description }} baseStyle={[global.textSmall, styles.centred]} />
      ) : null}
      {form.fields.filter(isShown).map(field => (
        <View
          key={`${round}-${field.id}`}
          onLayout={({ nativeEvent }) => {
            places.current[field.id] = nativeEvent.layout.y;
          }}
          style={styles.field}
        >
          {field.label ? (
            <Text style={global.text}>
              {field.label}
              {field.isRequired ? <Text style={{ color: colors.warningColor }}> *</Text> : null}
            </Text>
          ) : null}
          <SurveyField field={field} entries={entries} answer={answer} />
          {field.description ? (
            <CustomHTML source={{ html: field.description }} baseStyle={[layoutSide, global.textSmall]} />
          ) : null}
          {errors[field.id] ? (
            <Text role="alert" style={[global.smallText, { color: colors.warningColor }]}>
              {errors[field.id]}
            </Text>
          ) : null}
        </View>
      ))}
      <AppButton
        global={global}
        label={form.button?.text}
        loading={isSending}
        onPress={submit}
        style={{ backgroundColor: colors.primaryButtonBg }}
      />
    </View>
  );
}

/** A form of the site, filled in and sent here. */
export function Survey({ id: given, ...props }: Props) {
  // The id may come as text or number; "12" and 12 both end as 12, which serves the request, the
  // lookup in the slice and the key of Form.
  const id = Number.parseInt(String(given), 10);
  const { colors } = useTheme();
  const dispatch = useAppDispatch();
  // The slice keeps forms by id, but isLoading and error are shared by all of them.
  const { isLoading, data, error } = useAppSelector(state => state.survey.formData);
  const load = () => dispatch(requestSurveyData(id));
  const begin = useEffectEvent(load);
  // Asks for the form on mount and on a change of id, even when the slice already holds it. The
  // void keeps the dispatch result from being returned to React as a cleanup.
  useEffect(() => void begin(), [id]);
  const form = data[id];
  // The second condition covers the first render, before the effect has dispatched anything: no
  // form, no error, and not loading yet.
  if (isLoading || (!form && !error))
    return <ActivityIndicator size="small" color={colors.textIconColor} style={styles.waiting} />;
  // Reached only after a failure with no earlier copy; a form loaded before is still shown when
  // reloading it fails.
  if (!form) return <ListFailure t={t} onRetry={load} />;
  // The key gives another survey a Form of its own, so errors, positions and round don't pass from
  // one to the next.
  return <Form key={id} id={id} form={form} {...props} />;
}

const styles = StyleSheet.create({
  waiting: { marginTop: 20 },
  form: { paddingHorizontal: 15, paddingVertical: 20, gap: 20 },
  centred: { textAlign: 'center' },
  field: { gap: 8 },
});
