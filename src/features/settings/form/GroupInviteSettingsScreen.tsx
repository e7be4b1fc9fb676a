/*
 * Shows the site's checkboxes for group invitations as rows to tick. The values from the site stay
 * in the store's form, while `useFormChanges` holds what the member has altered; each row shows
 * the altered value if there is one. Saving dispatches the changes, and `FormScreen` takes care of
 * loading, waiting and leaving.
 */
import { StyleSheet, Text, View } from 'react-native';

import { t } from '@/config/languages/i18n';
import { FontWeights } from '@/config/theme/fontWeights';
import { useAppDispatch, useAppSelector } from '@/store/hooks';
import { useTheme } from '@/store/useTheme';
import { AppTouchableOpacity } from '@/ui/buttons/AppTouchableOpacity';
import { CheckBox } from '@/ui/inputs/Check';
import { AppActivityIndicator } from '@/ui/loaders/AppActivityIndicator';

import { FormScreen, type FormScreenProps } from './FormScreen';
import { requestGroupInviteSettings, updateGroupInviteSettings } from './inviteSettingsActions';
import { useFormChanges } from './useFormChanges';

/**
 * Holds no state: the whole row is the checkbox for touch and for screen readers, and the mark
 * only displays `isOn`.
 */
function TickRow({ label, isOn, onPress }: { label: string; isOn: boolean; onPress(): void }) {
  const { global, colors } = useTheme();
  return (
    <AppTouchableOpacity
      role="checkbox"
      aria-checked={isOn}
      aria-label={label}
      onPress={onPress}
      style={[styles.row, { backgroundColor: colors.bodyBg }]}
    >
      <Text style={[global.text, styles.label]}>{label}</Text>
      <CheckBox isChecked={isOn} tintColor={colors.highlightColor} />
    </AppTouchableOpacity>
  );
}

/** Who may invite the member to groups. */
export function GroupInviteSettingsScreen({ navigation }: FormScreenProps) {
  const { global, colors } = useTheme();
  const dispatch = useAppDispatch();
  const form = useAppSelector(state => state.accountSettings.groupInviteSettings);
  // The type argument says that changes are booleans, which the rows below rely on. `isUnsaved`
  // both enables the save button and turns on the question before leaving.
  const { changes, change, isUnsaved, save } = useFormChanges<boolean>(
    form,
    fields => dispatch(updateGroupInviteSettings({ fields })),
    t('groupInviteSetting:successTitle'),
  );
  // These children are built even while `FormScreen` shows something else, so the list below has
  // to cope with `data` being null.
  return (
    <FormScreen
      title={t('groupInviteSetting:title')}
      navigation={navigation}
      form={form}
      load={() => void dispatch(requestGroupInviteSettings())}
      save={save}
      isSaveDisabled={!isUnsaved}
      isUnsaved={isUnsaved}
      waiting={
        <View style={[global.settingsFormContainer, global.settingsFormLoader]}>
          <AppActivityIndicator colors={colors} />
        </View>
      }
    >
      <View style={global.settingsFormInfoContainer}>
        <Text style={[global.textAlt, styles.message]}>{t('groupInviteSetting:message')}</Text>
      </View>
      {form.data?.map(({ name = '', label = '', type, value }, at) => {
        // Only checkboxes can be drawn here; fields of another type are left out.
        if (type !== 'checkbox') return null;
        // `??` and not `||`, because a change to false must count. A field with value 1 starts
        // ticked; a press stores false for it, and `false ?? true` stays false, whereas `||` would
        // tick it again.
        const isOn = changes[name] ?? Boolean(value);
        // The position stands in as key when a field has no name. The press passes on the opposite
        // of what is shown, so a changed row can be set back.
        return <TickRow key={name || at} label={label} isOn={isOn} onPress={() => change(name, !isOn)} />;
      })}
    </FormScreen>
  );
}

const styles = StyleSheet.create({
  message: { lineHeight: 22 },
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 16,
    minHeight: 56,
    marginHorizontal: 16,
    marginBottom: 12,
    padding: 16,
    borderRadius: 10,
  },
  label: { flex: 1, fontWeight: FontWeights.medium },
});
