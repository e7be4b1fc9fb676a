import { ActivityIndicator, StyleSheet, Text } from 'react-native';

import { t } from '@/config/languages/i18n';
import { useTheme } from '@/store/useTheme';

import { AppTouchableOpacity } from '../buttons/AppTouchableOpacity';

interface Props {
  isSaving: boolean;
  isDisabled?: boolean;
  save(): void;
}

/** Saves a form from its header. */
export function SaveButton({ isSaving, isDisabled = false, save }: Props) {
  const { global, colors } = useTheme();
  if (isSaving) return <ActivityIndicator size="small" color={colors.headerIconColor} />;
  return (
    <AppTouchableOpacity
      role="button"
      disabled={isDisabled}
      onPress={save}
      style={[styles.button, isDisabled && styles.disabled]}
    >
      <Text style={global.textHeaderActionButton}>{t('profile:save')}</Text>
    </AppTouchableOpacity>
  );
}

const styles = StyleSheet.create({
  button: { minWidth: 44, minHeight: 44, alignItems: 'center', justifyContent: 'center' },
  disabled: { opacity: 0.5 },
});
