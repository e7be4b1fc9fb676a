/*
 * Shows a send button, or a spinner in a box of the same size while busy, so that nothing beside
 * it shifts.
 */
import { ActivityIndicator, StyleSheet } from 'react-native';

import { t } from '@/config/languages/i18n';
import { useTheme } from '@/store/useTheme';
import { IconButton } from '@/ui/buttons/IconButton';

interface Props {
  isActive: boolean;
  isBusy: boolean;
  onPress(): void;
}

export function SendButton({ isActive, isBusy, onPress }: Props) {
  const { colors } = useTheme();
  // No press can arrive while busy. `isActive`, however, only changes the colour: a grey button
  // still calls `onPress`.
  if (isBusy) return <ActivityIndicator size="small" style={styles.send} />;
  return (
    <IconButton
      icon={{ fontIconName: 'paper-plane', weight: 200 }}
      size={32}
      accessibilityLabel={t('common:send')}
      tintColor={isActive ? colors.primaryColor : colors.greyColor}
      hitSlop={10}
      pressHandler={onPress}
      touchableStyle={styles.send}
    />
  );
}

const styles = StyleSheet.create({
  send: { width: 44, height: 44, alignItems: 'center', justifyContent: 'center' },
});
