/*
 * Draws a secondary AppButton with a plus before its label. While busy, both give way to a
 * spinner, but the accessibility label stays, so the button keeps its name for screen readers.
 */
import type { StyleProp, ViewStyle } from 'react-native';

import { useTheme } from '@/store/useTheme';

import { Icon } from '../icons/Icon';
import { AppButton } from './AppButton';

interface Props {
  label: string;
  isBusy?: boolean; // the spinner takes the place of the label
  disabled?: boolean;
  style?: StyleProp<ViewStyle>;
  onPress(): void;
}

/** Adds one more to what stands above it. */
export function AddButton({ label, isBusy, ...button }: Props) {
  const { global, colors } = useTheme();
  // Shared by the plus and the spinner, so the color stays the same when one replaces the other.
  const color = colors.secondaryButtonColor;
  return (
    <AppButton
      {...button}
      isSecondary
      global={global}
      accessibilityLabel={label}
      label={isBusy ? undefined : label}
      loading={isBusy}
      spinnerColor={color}
    >
      {isBusy ? null : <Icon fontIconName="plus" weight={400} size={18} tintColor={color} />}
    </AppButton>
  );
}
