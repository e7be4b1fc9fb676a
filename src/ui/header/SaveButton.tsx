/*
 * Shows the button that ends a form, or a spinner in its place while the form is being saved; both
 * flags and the callback belong to the form.
 */
import { ActivityIndicator, StyleSheet } from 'react-native';

import { t } from '@/config/languages/i18n';
import { useTheme } from '@/store/useTheme';

import { AppTouchableOpacity } from '../buttons/AppTouchableOpacity';
import { BarButtonText, toMargin } from './BarText';

interface Props {
  label?: string; // what finishes this form; without it "Save"
  isSaving?: boolean;
  isDisabled?: boolean;
  save(): void;
}

/** Finishes a form from its header. */
export function SaveButton({ label = t('profile:save'), isSaving = false, isDisabled = false, save }: Props) {
  const { global, colors } = useTheme();
  // Without a button there is nothing to press, so a running save can't be started again from
  // here.
  if (isSaving)
    return <ActivityIndicator size="small" color={colors.headerIconColor} style={styles.button} />;
  return (
    <AppTouchableOpacity role="button" disabled={isDisabled} onPress={save} style={styles.button}>
      <BarButtonText style={[global.headerText, isDisabled && { color: colors.headerRestingColor }]}>
        {label}
      </BarButtonText>
    </AppTouchableOpacity>
  );
}

/**
 * Minimums, not fixed sizes: a short label still gets 44 by 44 points to press, and a long one may
 * grow.
 */
const styles = StyleSheet.create({
  button: {
    minWidth: 44,
    minHeight: 44,
    marginEnd: toMargin,
    alignItems: 'flex-end',
    justifyContent: 'center',
  },
});
