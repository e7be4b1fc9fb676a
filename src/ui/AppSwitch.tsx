import { Switch, type SwitchProps } from 'react-native';

import { isColorDark } from '@/common/colors';
import type { ThemeColors } from '@/config/theme/globalStyle';

interface Props extends Omit<SwitchProps, 'thumbColor' | 'trackColor'> {
  colors: Pick<ThemeColors, 'primaryButtonColor' | 'highlightColor' | 'borderColor'>;
}

const centred = { alignSelf: 'center' } as const; // in its row: on iPhones the toolkit puts switches at the top

/** In the browser a switch that is on has a colour of its own for its thumb. */
export function AppSwitch({ colors, style, ...rest }: Props) {
  const activeThumbColor = colors.primaryButtonColor;
  const isLost = !rest.value && isColorDark(colors.borderColor) && isColorDark(activeThumbColor);
  const thumb = { thumbColor: isLost ? '#ffffff' : activeThumbColor, activeThumbColor };
  return (
    <Switch
      {...rest}
      {...thumb}
      trackColor={{ true: colors.highlightColor, false: colors.borderColor }}
      style={[centred, style]}
    />
  );
}
