/*
 * Draws a button that offers the opposite of the present state: while isPlaying is true, both icon
 * and spoken label say pause.
 */
import type { StyleProp, ViewStyle } from 'react-native';

import { t } from '@/config/languages/i18n';
import { IconButton } from '@/ui/buttons/IconButton';

interface Props {
  /**
   * The button keeps no state; the caller passes this in and picks the matching onPress.
   */
  isPlaying: boolean;
  size: number;
  onPress(): void;
  style: StyleProp<ViewStyle>;
}

/** White, over pictures and dark bars. */
export const PlayButton = ({ isPlaying, size, onPress, style }: Props) => (
  <IconButton
    icon={{ fontIconName: isPlaying ? 'pause' : 'play', weight: 200 }}
    size={size}
    tintColor="white"
    rtlStyleFix="handled"
    accessibilityLabel={t(isPlaying ? 'videos:pause' : 'videos:play')}
    pressHandler={onPress}
    touchableStyle={style}
  />
);
