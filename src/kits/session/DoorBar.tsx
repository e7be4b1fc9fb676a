import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import type { ScreenNavigation } from '@/navigation/types';
import { backButton } from '@/ui/buttons/backButton';

interface Props {
  navigation: ScreenNavigation;
  color: string;
  isInSheet: boolean;
  hideBackButton?: boolean;
  onBack?(): void;
  children?: ReactNode;
}

/** The top of the sign-in's pages: without a colour of its own, the site's picture goes on behind it. */
export function DoorBar({ navigation, color, isInSheet, hideBackButton, onBack, children }: Props) {
  const insets = useSafeAreaInsets();
  return (
    <View style={[styles.bar, { marginTop: isInSheet ? 8 : insets.top }]}>
      {hideBackButton ? null : backButton({ navigation, headerColor: color, handlePressParam: onBack })}
      {children}
    </View>
  );
}

const styles = StyleSheet.create({
  bar: { minHeight: 48, flexDirection: 'row', alignItems: 'center', paddingHorizontal: 10 },
});
