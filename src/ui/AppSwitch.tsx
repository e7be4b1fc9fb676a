import { Switch, type SwitchProps } from 'react-native';

import type { ThemeColors } from '@/config/theme/globalStyle';

interface Props extends Omit<SwitchProps, 'thumbColor' | 'trackColor'> {
  colors: Pick<ThemeColors, 'primaryButtonColor' | 'highlightColor' | 'borderColor'>;
}

/** In the browser a switch that is on has a colour of its own for its thumb. */
export function AppSwitch({ colors, ...rest }: Props) {
  const thumb = { thumbColor: colors.primaryButtonColor, activeThumbColor: colors.primaryButtonColor };
  return (
    <Switch {...rest} {...thumb} trackColor={{ true: colors.highlightColor, false: colors.borderColor }} />
  );
}
