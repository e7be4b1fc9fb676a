/*
 * Draws the two buttons beside a swiped row and slides them in with the swipe. SwipeActions
 * chooses their looks and gives each SwipeAction its own starting distance; both follow the same
 * shared progress, so they move together without React rendering again.
 */
import { StyleSheet, Text, View } from 'react-native';

import { t } from '@/config/languages/i18n';
import { Animated, type SharedValue, useAnimatedStyle } from '@/platform/animation';
import { useTheme } from '@/store/useTheme';
import { AppTouchableOpacity } from '@/ui/buttons/AppTouchableOpacity';
import { Icon } from '@/ui/icons/Icon';

interface ButtonProps {
  icon: string;
  label: string;
  color: string;
  comesFrom: number; // points
  progress: Readonly<SharedValue<number>>;
  onPress(): void;
}

export function SwipeAction({ icon, label, color, comesFrom, progress, onPress }: ButtonProps) {
  const { global, colors } = useTheme();
  // With comesFrom 160 the button stands 160 points to the right at progress 0, 80 at 0.5 and in
  // its place at 1. Nothing clamps it, so progress beyond 1 carries it on to the left.
  const sliding = useAnimatedStyle(() => ({ transform: [{ translateX: comesFrom * (1 - progress.get()) }] }));
  return (
    <Animated.View style={[styles.place, sliding]}>
      <AppTouchableOpacity
        accessibilityLabel={label}
        onPress={onPress}
        style={[styles.button, { backgroundColor: color }]}
      >
        <Icon icon={{ fontIconName: icon, weight: 400 }} size={24} tintColor={colors.primaryButtonColor} />
        <Text numberOfLines={1} style={[global.smallText, { color: colors.primaryButtonColor }]}>
          {label}
        </Text>
      </AppTouchableOpacity>
    </Animated.View>
  );
}

interface Props {
  isNew: boolean;
  width: number;
  progress: Readonly<SharedValue<number>>;
  onMore(): void;
  onMark(): void;
}

/** Beside a row that is swiped open. */
export function SwipeActions({ isNew, width, progress, onMore, onMark }: Props) {
  const { colors } = useTheme();
  // In a row 160 points wide the buttons rest at 0 and 80. Offsets of 160 and 80 start both at
  // 160, the far edge, and they spread out from there.
  return (
    <View style={styles.row}>
      <SwipeAction
        icon="ellipsis-h"
        label={t('common:more')}
        color={colors.textIconColor}
        comesFrom={width}
        progress={progress}
        onPress={onMore}
      />
      <SwipeAction
        icon={isNew ? 'eye' : 'eye-slash'}
        label={t(isNew ? 'messages:read' : 'messages:unread')}
        color={colors.primaryColor}
        comesFrom={width / 2}
        progress={progress}
        onPress={onMark}
      />
    </View>
  );
}

const styles = StyleSheet.create({
  row: { flex: 1, flexDirection: 'row' },
  place: { flex: 1 },
  button: { flex: 1, alignItems: 'center', justifyContent: 'center', gap: 4 },
});
