/*
 * Draws a pressable cross on a ground of the given colour and leaves the emptying to onPress. The
 * cross takes its colour from labelled, which works it out from that ground.
 */
import type { StyleProp, ViewStyle } from 'react-native';

import { labelled } from '@/common/colors';
import { t } from '@/config/languages/i18n';

import { AppTouchableOpacity } from '../buttons/AppTouchableOpacity';
import { Icon } from '../icons/Icon';

const glyph = { fontIconName: 'times', weight: 300 };

interface Props {
  onPress(): void;
  style?: StyleProp<ViewStyle>;
  size?: number;
  color: string; // of its ground
}

/** The small round cross that empties a field. */
export function CancelSearchButton({ onPress, style, size = 17, color }: Props) {
  // The radius only has to exceed half the width: at size 17 with 4 points of padding that is
  // 12.5.
  return (
    <AppTouchableOpacity
      aria-label={t('common:clearSearch')}
      activeOpacity={0.9}
      hitSlop={5}
      onPress={onPress}
      style={[{ padding: 4, borderRadius: size, backgroundColor: color }, style]}
    >
      <Icon icon={glyph} size={size} tintColor={labelled(color).color} />
    </AppTouchableOpacity>
  );
}
