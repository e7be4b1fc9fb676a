/*
 * Chooses a light or dark style for the system's status bar and passes it on only when it differs
 * from the last one. On Android the bar's own colour goes first, then the style that suits it; on
 * iOS the header's colour decides. Edge to edge on Android, neither gets through.
 */
import { isColorDark } from '@/common/colors';
import { device } from '@/platform/device';
import { screen } from '@/platform/screen';
import type { BarStyle } from '@/platform/screen/types';

import type { ConfigRecord } from './build/types';
import { isAndroidEdgeToEdge } from './theme/dimensions';

type Styled = Pick<ConfigRecord, 'styles'>;

/**
 * Undefined until the first request, so that one goes through.
 */
let lastStyle: BarStyle | undefined;
let lastColor: string | undefined;

const isIos = device.os === 'ios';

function setBarColor(color: string | undefined) {
  if (isAndroidEdgeToEdge || !color || color === lastColor) return;
  lastColor = color;
  screen.setBarColor(color, true);
}

/** The system's status bar: readable over the header's colour, or over a cover picture. */
export const StatusBarWrapper = {
  lightStyle: 'light-content',
  darkStyle: 'dark-content',

  getDefaultStyle(
    config?: Styled | null,
    fallback: BarStyle = isIos ? 'dark-content' : 'light-content',
  ): BarStyle {
    // The fallback serves a missing config only; with one, #ffffff behind the bar gives
    // dark-content.
    if (!config) return fallback;
    const colors = config.styles?.colors;
    return isColorDark(isIos ? colors?.headerBg : colors?.androidStatusBgColor)
      ? 'light-content'
      : 'dark-content';
  },

  setBarStyle(style: BarStyle, isAnimated = false) {
    if (isAndroidEdgeToEdge || style === lastStyle) return;
    lastStyle = style;
    screen.setBarStyle(style, isAnimated);
  },

  setDefaultStyle(config: Styled) {
    if (!isIos) setBarColor(config.styles?.colors?.androidStatusBgColor);
    StatusBarWrapper.setBarStyle(StatusBarWrapper.getDefaultStyle(config), true);
  },

  setCoverStyle(config: Styled) {
    const style = config.styles?.statusBar?.iosStatusWithCoverColor as BarStyle | undefined;
    // Android keeps its style over a cover; iOS takes light-content when none is configured.
    if (isIos) StatusBarWrapper.setBarStyle(style ?? 'light-content', true);
  },
} as const;
