/*
 * Turns a form record into fields, holds what the member enters in a host form, and hands the
 * outcome to the caller. The form is filled from the last values; Apply reads it back, builds the
 * parameters and passes both on before hiding the sheet. Reset takes the same way out with an
 * empty list and an empty object. The raw values travel beside the parameters because the form is
 * refilled from them, not from the flattened pairs.
 */
import { useMemo } from 'react';
import { ActivityIndicator, StyleSheet, View } from 'react-native';

import { shadeColor } from '@/common/colors';
import { t } from '@/config/languages/i18n';
import { GUTTER } from '@/config/theme/dimensions';
import type { ThemeColors } from '@/config/theme/globalStyle';
import { formFieldToViewModel } from '@/kits/forms/fields/formField';
import { FormItems } from '@/kits/forms/fields/FormItems';
import { createHostForm } from '@/kits/forms/fields/hostForm';
import type { FormTheme } from '@/kits/forms/formThemes';
import { fetchMembersAdvancedSearchForm, type SearchParams } from '@/kits/people/memberActions';
import type { MemberSearchFormRecord } from '@/records/profile';
import { useAppDispatch } from '@/store/hooks';
import { useTheme } from '@/store/useTheme';
import { AppButton } from '@/ui/buttons/AppButton';
import { buttonRow } from '@/ui/buttons/buttonRow';
import { ListFailure } from '@/ui/lists/ListFailure';

import { buildSearchParams, restoreValues, type SearchValues } from './searchParams';

export interface SearchFormProps {
  form?: MemberSearchFormRecord;
  loading?: boolean; // the form
  submitInProgress?: boolean; // the members
  advancedSearchValues: SearchValues;
  setAdvancedSearchParams(search: {
    advancedSearchParams: SearchParams;
    advancedSearchValues: SearchValues;
  }): void;
  hideModal(): void;
}

const getFormTheme = ({ textColor, borderColor, bodyBg }: ThemeColors): FormTheme => ({
  labelColor: shadeColor(textColor, 0.5),
  placeholderColor: shadeColor(textColor, 0.5),
  inactiveTint: shadeColor(textColor, 0.7),
  textColor,
  borderColor,
  backgroundColor: bodyBg,
  tint: textColor,
});

/** Finds members by what they tell about themselves. */
export function MembersSearchForm(props: SearchFormProps) {
  const { form: record, loading, submitInProgress, advancedSearchValues, setAdvancedSearchParams } = props;
  const { global, colors } = useTheme();
  const dispatch = useAppDispatch();
  // A hidden field without a type is dropped; a hidden one with a type stays, and apply reads it
  // with the rest. The memo matters for more than speed: the form below depends on this array, so
  // a new array on each render would make a new form and lose what is being entered.
  const fields = useMemo(
    () =>
      (record?.fields ?? [])
        .map(formFieldToViewModel)
        .filter(({ type, display }) => type || display !== 'hidden'),
    [record],
  );
  // Another form or another search begins anew.
  const form = useMemo(() => {
    const created = createHostForm();
    // The fields are needed here because their types decide whether a value is put back whole or
    // in parts.
    restoreValues(created, advancedSearchValues, fields);
    return created;
  }, [advancedSearchValues, fields]);
  // Asked before the record is, since a record that is still on its way is missing too and would
  // show as a failure. Both early returns stand below the hooks, which React must meet in the same
  // order on each render.
  if (loading) return <ActivityIndicator color={colors.primaryButtonBg} style={styles.waiting} />;
  // Only a missing field list counts as a failure. An empty one passes and shows just the two
  // buttons.
  if (!record?.fields)
    return <ListFailure t={t} onRetry={() => dispatch(fetchMembersAdvancedSearchForm())} />;

  const close = (advancedSearchParams: SearchParams, values: SearchValues) => {
    setAdvancedSearchParams({ advancedSearchParams, advancedSearchValues: values });
    props.hideModal();
  };
  const apply = () => {
    // An id that is null or undefined becomes an empty array, which flatMap drops, so such fields
    // are shown but never read.
    const values = form.getValues(fields.flatMap(({ id }) => id ?? []));
    close(buildSearchParams(values, fields, record?.id), values);
  };
  return (
    <View style={styles.form}>
      {fields.map((field, at) => (
        <FormItems
          key={field.id ?? at}
          field={field}
          form={form}
          formTheme={getFormTheme}
          labelStyle={global.advancedSearchLabel}
        />
      ))}
      <View style={[buttonRow.row, styles.buttons]}>
        <AppButton
          isSecondary
          global={global}
          label={t('common:reset')}
          onPress={() => close([], {})}
          style={buttonRow.button}
        />
        <AppButton
          global={global}
          label={t('common:apply')}
          loading={submitInProgress}
          onPress={apply}
          style={buttonRow.button}
        />
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  waiting: { marginVertical: 60 },
  form: { padding: GUTTER, gap: 20 },
  buttons: { marginTop: 10 },
});
