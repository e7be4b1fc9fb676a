/*
 * Draws a cross in a round box by passing fixed styles to IconButton, which also disables the
 * button when there is no onClose. Without theme colors, both cross and circle are translucent
 * black.
 */
import type { StyleProp, ViewStyle } from 'react-native';

import { t } from '@/config/languages/i18n';
import type { ThemeColors } from '@/config/theme/globalStyle';

import { IconButton } from './IconButton';

interface Props {
  onClose?: () => void;
  size?: number;
  style?: StyleProp<ViewStyle>;
  colors?: Pick<ThemeColors, 'headerBg' | 'headerIconColor'>;
}

const icon = { fontIconName: 'times', weight: 300 };

/**
 * The size is the diameter of the circle, not of the cross. The radius is half of it, rounded up:
 * 30 gives 15 and 31 gives 16.
 */
export const BottomSheetCloseButton = ({ onClose, size = 30, style, colors }: Props) => (
  <IconButton
    icon={icon}
    pressHandler={onClose}
    accessibilityLabel={t('common:close')}
    hitSlop={10}
    tintColor={colors?.headerIconColor ?? 'rgba(0,0,0,0.4)'}
    style={{ width: 20, height: 20 }}
    touchableStyle={[
      {
        width: size,
        height: size,
        borderRadius: Math.ceil(size / 2),
        alignItems: 'center',
        justifyContent: 'center',
        backgroundColor: colors?.headerBg ?? 'rgba(0,0,0,0.05)',
      },
      style,
    ]}
  />
);
