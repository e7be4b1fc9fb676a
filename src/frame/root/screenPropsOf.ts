import { sourceFromConfigImage } from '@/config/images';
import { t } from '@/config/languages/i18n';
import { globalStyle } from '@/config/theme/globalStyle';
import type { ScreenProps } from '@/navigation/screenProps';
import { device } from '@/platform/device';
import { isFeatureEnabled } from '@/store/site/features';

import type { ContainerValues } from './containerValues';

type Values = Pick<ContainerValues, 'config' | 'auth' | 'online'>;

/** Screens read the values of the root's first drawing; live ones are in the store. */
export function screenPropsOf({ config, auth, online }: Values): ScreenProps {
  const { calcFontSize, global, _globalStyles, colors } = globalStyle(config.styles);
  return {
    calcFontSize,
    _globalStyles,
    global,
    colors,
    config,
    platform: device.os,
    logo: sourceFromConfigImage(config.home_screen_logo_v1),
    t,
    auth,
    online,
    isFeatureEnabled,
  };
}
