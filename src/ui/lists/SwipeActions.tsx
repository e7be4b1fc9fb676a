/*
 * Draws two buttons side by side, each taking half of the width behind a swiped row, that slide
 * into place as the row opens. SwipeActions passes one shared progress to both, and each
 * SwipeAction turns it into a shift of its own inside an animated style, so that the buttons
 * follow the finger without a new render.
 */
import { StyleSheet, Text, View } from 'react-native';

import { labelled } from '@/common/colors';
import { t } from '@/config/languages/i18n';
import { Animated, type SharedValue, useAnimatedStyle } from '@/platform/animation';
import { useTheme } from '@/store/useTheme';

import { AppTouchableOpacity } from '../buttons/AppTouchableOpacity';
import { glyph } from '../icons/glyph';
import type { GlyphName } from '../icons/glyphs/names';
import { Icon } from '../icons/Icon';

interface ButtonProps {
  icon: GlyphName;
  label: string;
  color: string;
  comesFrom: number; // points
  progress: Readonly<SharedValue<number>>;
  onPress(): void;
}

function SwipeAction({ icon, label, color, comesFrom, progress, onPress }: ButtonProps) {
  const { global, colors } = useTheme();
  const look = labelled(color, colors.bodyFrontBg);
  // At progress 0 a button stands comesFrom points to the right of its place, at 1 in it. Laid out
  // from left to right with a width of 160, both start at 160 (0 + 160 and 80 + 80); halfway they
  // stand at 80 and 120.
  const sliding = useAnimatedStyle(() => ({ transform: [{ translateX: comesFrom * (1 - progress.get()) }] }));
  return (
    <Animated.View style={[styles.place, sliding]}>
      <AppTouchableOpacity
        accessibilityLabel={label}
        onPress={onPress}
        style={[styles.button, { backgroundColor: look.backgroundColor }]}
      >
        <Icon icon={glyph(icon)} size={24} tintColor={look.color} />
        <Text numberOfLines={1} style={[global.smallText, { color: look.color }]}>
          {label}
        </Text>
      </AppTouchableOpacity>
    </Animated.View>
  );
}

/**
 * These four go to the second button as they are; the first has a fixed icon and label.
 */
interface Props extends Pick<ButtonProps, 'icon' | 'label' | 'progress' | 'onPress'> {
  width: number; // of both
  onMore(): void;
}

/** Beside a row that is swiped open: what else there is, and what members do most. */
export function SwipeActions({ width, progress, onMore, ...action }: Props) {
  const { colors } = useTheme();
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
      <SwipeAction {...action} color={colors.primaryColor} comesFrom={width / 2} progress={progress} />
    </View>
  );
}

const styles = StyleSheet.create({
  row: { flex: 1, flexDirection: 'row' },
  place: { flex: 1 },
  button: { flex: 1, alignItems: 'center', justifyContent: 'center', gap: 4 },
});
