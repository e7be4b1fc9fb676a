/*
 * Shows the profile's fields under their headlines and lets the member choose who sees each one.
 * The fields come from the store, and useFormChanges keeps the choices on top of them until they
 * are saved. A press on a row puts its field in `selected` and opens the one sheet that all rows
 * share; a choice there becomes a change under the field's name. Rows and sheet both read through
 * valueOf, so they agree before and after saving.
 */
import { useState } from 'react';
import { ActivityIndicator, StyleSheet, Text, View } from 'react-native';

import { t } from '@/config/languages/i18n';
import { GUTTER } from '@/config/theme/dimensions';
import { getPrivacyIcon } from '@/kits/posts/components/header/privacyIcons';
import { PrivacyOptions } from '@/kits/posts/components/header/PrivacyOptions';
import type { FormFieldRecord } from '@/records/common';
import { useAppDispatch, useAppSelector } from '@/store/hooks';
import { useTheme } from '@/store/useTheme';
import { AppTouchableOpacity } from '@/ui/buttons/AppTouchableOpacity';
import { Icon } from '@/ui/icons/Icon';
import { useLargeLetters } from '@/ui/sharedHooks/useLargeLetters';

import { requestPrivacySettings, updatePrivacySettings } from '../account/accountActions';
import { FormScreen, type FormScreenProps } from './FormScreen';
import { knownValue, privacyGroups, toSent } from './privacyGroups';
import { useFormChanges } from './useFormChanges';

/**
 * Labels by value: the key is what is stored, the text is what the member reads.
 */
type Options = Readonly<Record<string, string>>;

/**
 * A list has no values to look labels up by, so it counts as no options, as do null and undefined.
 * Lookups then miss, and the row shows the bare value.
 */
const optionsOf = ({ options }: FormFieldRecord): Options => (Array.isArray(options) ? {} : (options ?? {}));

interface RowProps {
  field: FormFieldRecord;
  /**
   * Comes from valueOf, so a pending choice is already in it.
   */
  value: string;
  isLast: boolean;
  onPress(): void;
}

/** One field of the profile and who sees it. */
function FieldRow({ field, value, isLast, onPress }: RowProps) {
  const { global, colors } = useTheme();
  // A field without a type can't be changed: its row is disabled, drawn at half opacity, and its
  // value keeps the ordinary text colour.
  const { label = '', type } = field;
  // With options { onlyme: 'Only Me' }, 'onlyme' reads 'Only Me', while a value the options lack,
  // such as 'friends', is shown as it is.
  const audience = optionsOf(field)[value] ?? value;
  // With large letters the row styles are dropped and the label stands above the value, each with
  // the full width to wrap in.
  const isLarge = useLargeLetters();
  return (
    <AppTouchableOpacity
      role="button"
      aria-label={`${label}, ${audience}`}
      disabled={!type}
      onPress={onPress}
      style={[styles.row, !isLast && global.bottomBorder, !type && styles.fixed]}
    >
      <View style={[styles.texts, !isLarge && styles.beside]}>
        <Text style={[global.privacySettingsItemText, !isLarge && styles.label]}>{label}</Text>
        <Text style={[global.privacySettingsItemText, type && { color: colors.descLightTextColor }]}>
          {audience}
        </Text>
      </View>
      <Icon icon={getPrivacyIcon(value)} size={22} tintColor={colors.descLightTextColor} />
      <Icon fontIconName="angle-down" weight={400} size={20} tintColor={colors.descLightTextColor} />
    </AppTouchableOpacity>
  );
}

/** Who may see which part of the member's profile. */
export function PrivacySettingsScreen({ navigation }: FormScreenProps) {
  const { global, colors } = useTheme();
  const dispatch = useAppDispatch();
  const form = useAppSelector(state => state.accountSettings.privacySettings);
  // `changes` holds saved choices as well as unsaved ones, since a site may answer a save without
  // its fields. `save` sends just the unsaved ones.
  const { changes, change, isUnsaved, save } = useFormChanges<string>(
    form,
    fields => dispatch(updatePrivacySettings({ fields })),
    t('privacySettings:successTitle'),
  );
  // Undefined until the first press on a row; up to then the sheet isn't mounted at all.
  const [selected, setSelected] = useState<FormFieldRecord>();
  const [isOpen, setOpen] = useState(false); // the sheet keeps its field while it closes

  // A choice made here goes before the loaded value. The name is then matched to the options:
  // after picking 'onlyme', the change holds 'adminsonly'; if the options have just 'onlyme',
  // knownValue turns it back, and label and selection are found.
  const valueOf = (field: FormFieldRecord) =>
    knownValue(optionsOf(field), changes[field.name ?? ''] ?? String(field.value ?? ''));
  return (
    <>
      <FormScreen
        title={t('settings:privacySettings')}
        navigation={navigation}
        form={form}
        load={() => void dispatch(requestPrivacySettings())}
        save={save}
        isSaveDisabled={!isUnsaved}
        isUnsaved={isUnsaved}
        backgroundColor={colors.bodyBg}
        waiting={<ActivityIndicator size="large" color={colors.primaryColor} style={styles.waiting} />}
      >
        <View style={global.settingsFormInfoContainer}>
          <Text style={global.textAlt}>{t('privacySettings:message')}</Text>
        </View>
        {privacyGroups(form.data ?? []).map(({ headline, fields }) => (
          <View key={headline} style={[global.formItemContainer, styles.group]}>
            <Text role="heading" style={global.privacySettingsHeader}>
              {headline}
            </Text>
            <View style={[styles.card, { backgroundColor: colors.bodyFrontBg }]}>
              {fields.map((field, at) => (
                <FieldRow
                  key={field.name ?? at}
                  field={field}
                  value={valueOf(field)}
                  isLast={at === fields.length - 1}
                  onPress={() => {
                    // Both states change in one press and are rendered together, so the sheet
                    // opens with the field of this row and not the one before.
                    setSelected(field);
                    setOpen(true);
                  }}
                />
              ))}
            </View>
          </View>
        ))}
      </FormScreen>
      {selected ? (
        <PrivacyOptions
          visible={isOpen}
          options={optionsOf(selected)}
          selectedPrivacy={valueOf(selected)}
          onRequestClose={() => setOpen(false)}
          onPrivacySelect={({ value }) => {
            setOpen(false);
            // Stored in the form the site takes, so `save` can send the changes as they are.
            // Picking the value that is already shown also counts as a change.
            change(selected.name ?? '', toSent(value));
          }}
        />
      ) : null}
    </>
  );
}

/**
 * Rows have a least height and not a fixed one, so they can grow when large letters stack or wrap
 * their texts.
 */
const styles = StyleSheet.create({
  waiting: { marginTop: 60 },
  group: { paddingHorizontal: GUTTER, gap: 16 },
  card: { borderRadius: 10, paddingStart: 16 },
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 8,
    minHeight: 60,
    paddingVertical: 8,
    paddingEnd: 12,
  },
  fixed: { opacity: 0.5 },
  texts: { flex: 1 },
  beside: { flexDirection: 'row', alignItems: 'center', gap: 8 },
  label: { flex: 1 },
});
