import { type ComponentProps, useState } from 'react';
import { StyleSheet, Text, View } from 'react-native';

import { t } from '@/config/languages/i18n';
import { DatePicker } from '@/platform/controls';
import { useTheme } from '@/store/useTheme';

import { AppTouchableOpacity } from '../buttons/AppTouchableOpacity';

interface Props extends Omit<ComponentProps<typeof DatePicker>, 'inline' | 'wheels' | 'onChange'> {
  onTurn?(date: Date): void;
  onDone(date: Date): void;
  onCancel?(): void; // without it every turn counts at once
}

/** The way to choose a date on iPhones: the wheels stay until the member is done. What they show at first can be meant. */
export function DateWheels({ onTurn, onDone, onCancel, ...picker }: Props) {
  const { global } = useTheme();
  const [shown, setShown] = useState(picker.value);
  const button = (label: string, press: () => void) => (
    <AppTouchableOpacity role="button" hitSlop={12} onPress={press}>
      <Text style={global.link}>{label}</Text>
    </AppTouchableOpacity>
  );
  return (
    <View>
      <View style={styles.buttons}>
        {onCancel ? button(t('common:cancel'), onCancel) : <View />}
        {button(t('common:done'), () => onDone(shown))}
      </View>
      <DatePicker
        {...picker}
        inline
        wheels
        value={shown}
        onChange={date => {
          if (!date) return; // wheels can't be dismissed
          setShown(date);
          onTurn?.(date);
        }}
      />
    </View>
  );
}

const styles = StyleSheet.create({
  buttons: { flexDirection: 'row', justifyContent: 'space-between', paddingVertical: 12 },
});
