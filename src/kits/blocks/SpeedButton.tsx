/*
 * Shows the current playback rate on a button and lets the user pick another from a sheet. Only
 * whether the sheet is open is kept here; the rate belongs to the parent, so a choice shows on the
 * button once the parent passes it back.
 */
import { useState } from 'react';
import { StyleSheet, Text } from 'react-native';

import { t } from '@/config/languages/i18n';
import { useTheme } from '@/store/useTheme';
import { AppTouchableOpacity } from '@/ui/buttons/AppTouchableOpacity';
import { OptionSheet } from '@/ui/filters/OptionSheet';

/**
 * Offered in this order, with two decimals: 0.5 reads "0.50x" in the sheet but "0.5x" on the
 * button.
 */
const rates = [0.5, 0.75, 1, 1.25, 1.5, 1.75, 2];

interface Props {
  rate: number;
  onChange(rate: number): void;
}

/** How fast a sound is played. */
export function SpeedButton({ rate, onChange }: Props) {
  const { global, colors } = useTheme();
  const [isOpen, setOpen] = useState(false);
  const close = () => setOpen(false);
  return (
    <>
      <AppTouchableOpacity
        role="button"
        accessibilityLabel={`${t('media:speed')}, ${rate}x`}
        onPress={() => setOpen(true)}
        style={styles.button}
      >
        <Text style={[global.text, { color: colors.linkColor }]}>{`${rate}x`}</Text>
      </AppTouchableOpacity>
      <OptionSheet
        title={t('media:speed')}
        visible={isOpen}
        options={rates.map(value => ({ value, label: `${value.toFixed(2)}x` }))}
        selected={rate}
        onSelect={({ value }) => {
          close();
          // Number makes sure that the parent gets a number, as onChange promises, whatever form
          // the option's value has.
          onChange(Number(value));
        }}
        onHide={close}
      />
    </>
  );
}

const styles = StyleSheet.create({
  button: { minWidth: 52, minHeight: 44, alignItems: 'center', justifyContent: 'center' },
});
