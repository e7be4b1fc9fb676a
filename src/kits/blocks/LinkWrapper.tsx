import type { ReactNode } from 'react';
import { type StyleProp, View, type ViewStyle } from 'react-native';

import { AppTouchableOpacity } from '@/ui/buttons/AppTouchableOpacity';

import type { BlockComponentProps } from './types';

interface Props extends Pick<BlockComponentProps, 'htmlHandleClicks'> {
  linkSrc?: string;
  label?: string; // spoken, where nothing in it can be
  style?: StyleProp<ViewStyle>;
  children?: ReactNode;
}

/** Opens the link of what it holds, when there is one. */
export function LinkWrapper({ linkSrc, label, style, htmlHandleClicks, children }: Props) {
  if (!linkSrc) return <View style={style}>{children}</View>;
  return (
    <AppTouchableOpacity
      role="link"
      accessibilityLabel={label || linkSrc}
      activeOpacity={1}
      onPress={() => htmlHandleClicks(undefined, linkSrc)}
      style={style}
    >
      {children}
    </AppTouchableOpacity>
  );
}
